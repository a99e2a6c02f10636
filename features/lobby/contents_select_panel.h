// The pop-up behind the lobby's battle button.
#pragma once

#include "core/view_timer.h"
#include "features/lobby/content_button.h"
#include "features/lobby/routing.h"
#include "ui/assistant_panel.h"
#include "ui/assistant_widget.h"

// One battle on offer. Its taps go to the panel.
class ContentsSelectRow : public AssistantWidget {
public:
    COMPONENT(ContentsSelectRow, AssistantWidget);

    // Shows the marks of a content, and the stage that opens a locked one. One that is closed for today looks locked
    // without naming a stage.
    void Show(GameData::ContentsType content, bool is_open_today = true) const;
    // Counts down to the end of the game day in which a time lies; none hides the countdown.
    void ShowTime(std::optional<int64_t> since) const;

    Ref<Label> NODE(m_sub, "lbl_sub");
    Ref<Label> NODE(m_time_caption, "lbl_time_loc");
    Ref<TicketCounter> OPTIONAL_NODE(m_entries, "lbl_qtt");

private:
    Ref<Label> NODE(m_lock_text, "lbl_lock");
    Ref<Node> NODE(m_time_group, "grp_time");
    Ref<Label> NODE(m_time, "lbl_time");
};

// Offers the solo raid, the crusade and the two rune dungeons, each with its entries and the time until it starts anew.
// When that time comes while it is open, it gives the entries back itself.
class ContentsSelectPanel : public AssistantPanel {
public:
    COMPONENT(ContentsSelectPanel, AssistantPanel);

    // Draws all four rows as they stand now.
    void UpdateView();
    std::string GetPanelTitle() const override;

private:
    using enum GameData::ContentsType;

    void OnEnableProcess() override { m_timer.Start(); }
    void OnDisableProcess() override { m_timer.Stop(); }

    void UpdateRaid() const;
    void UpdateCrusade() const;
    static void UpdateRuneDungeon(const ContentsSelectRow& row, int index);

    HANDLER(OnClick_btn_raid)() { Lobby::Open(SOLO_RAID); }
    HANDLER(OnClick_btn_crusade)() { Lobby::Open(CRUSADE); }
    HANDLER(OnClick_btn_rune_atk)() { Lobby::Open(WHITE_RUNE_DUNGEON); }
    HANDLER(OnClick_btn_rune_def)() { Lobby::Open(BLACK_RUNE_DUNGEON); }

    Ref<ContentsSelectRow> NODE(m_raid, "btn_raid");
    Ref<ContentsSelectRow> NODE(m_crusade, "btn_crusade");
    Ref<ContentsSelectRow> NODE(m_white_runes, "btn_rune_atk");
    Ref<ContentsSelectRow> NODE(m_black_runes, "btn_rune_def");

    ViewTimer m_timer{1, this, &ContentsSelectPanel::UpdateView};
};
