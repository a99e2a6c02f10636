// The rows that list a character's stats and statuses.
#pragma once

#include <optional>
#include <span>

#include "data/battle_enums.h"
#include "data/enums.h"
#include "ui/assistant_widget.h"

struct CharInfo;

// One row of a stat sheet: two stats with their values.
class SiStat0Wdgt : public AssistantWidget {
public:
    COMPONENT(SiStat0Wdgt, AssistantWidget);

    static constexpr int ROW_COUNT = 6;

    // A character with a negative instance id is a preview, and keeps its power and speed to itself.
    virtual void UpdateData(const CharInfo& character, int row);

private:
    Ref<Label> NODE(m_left, "grp_l/lbl_stat");
    Ref<Label> NODE(m_right, "grp_r/lbl_stat");
};

// The same, with what each stat means.
class SiStat1Wdgt : public SiStat0Wdgt {
public:
    COMPONENT(SiStat1Wdgt, SiStat0Wdgt);

    void UpdateData(const CharInfo& character, int row) override;

private:
    Ref<Label> NODE(m_left_info, "grp_l/lbl_info");
    Ref<Label> NODE(m_right_info, "grp_r/lbl_info");
};

// One status of a fighter with the turns that it lasts, 72 units wide. A touch shows its tooltip.
class SiStatusIconWdgt : public UiBase {
public:
    COMPONENT(SiStatusIconWdgt, UiBase);

    void UpdateView(BattleEngine::AlteredStatusType status, int turns);

private:
    HANDLER(OnHoldPress_hdb_icon)();
    HANDLER(OnHoldRelease_hdb_icon)();

    Ref<Sprite> NODE(m_icon, "spr_icon");
    Ref<Label> NODE(m_count, "lbl_status_cnt");

    BattleEngine::AlteredStatusType m_status{};
    int m_turns = 0;
};
