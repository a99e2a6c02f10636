// A row of the list of expeditions.
#pragma once

#include <functional>

#include "data/tables/mode_tables.h"
#include "ui/assistant_widget.h"

class Label;
class ProgressBar;
class ThumbBasicWdgt;

// What one expedition brings and how long it takes, with the button that starts it or the one that stops it.
class SiExploreWdgt : public AssistantWidget {
public:
    COMPONENT(SiExploreWdgt, AssistantWidget);

    // The function is called when the player may have started or stopped it.
    void UpdateView(const GameData::ExploreInfo& info, int index, std::function<void()> on_changed);
    // Moves the countdown on. One that has run out stays as it is until the row is drawn again.
    void UpdateSearchingTime() const;

private:
    void ShowCountdown(int64_t left, int64_t total) const;

    CO_HANDLER(OnClick_btn_move)();
    HANDLER(OnClick_btn_explore)();

    Ref<Label> NODE(m_name, "lbl_explore_stage");
    Ref<ThumbBasicWdgt> NODE(m_drop_reward, "dummy_thumb");
    Ref<Label> NODE(m_exp, "grp_exp/lbl_exp");
    Ref<Label> NODE(m_gold, "grp_gold/lbl_gold");
    Ref<Node> NODE(m_idle, "grp_search");
    Ref<Node> NODE(m_running, "grp_searching");
    Ref<ProgressBar> NODE(m_progress, "prg_searching_bar");
    Ref<Label> NODE(m_time, "lbl_time");
    Ref<Node> NODE(m_lock, "grp_lock");
    Ref<Label> NODE(m_lock_reason, "lbl_reason");

    GameData::ExploreInfo m_explore_info;
    std::function<void()> m_on_changed;
};
