// The left side of the raid's screen.
#pragma once

#include <vector>

#include "ui/assistant_widget.h"

class PlayerPlate;
class Toggle;
class UICustomWrap;
namespace GameData {
struct JoSoloRaidBossStatRow;
}

enum class SoloTabType { BOSS_INFO, SEASON_RANK, RAID_CLEAR_REWARD };

// The player's standing over three tabs: the boss, the season's ranking and the rewards of the boss's levels.
class RaidBoard : public AssistantWidget {
public:
    COMPONENT(RaidBoard, AssistantWidget);

    // Draws the standing, and turns to the boss.
    void UpdateView();

private:
    void Init() override;

    void UpdateRankInfo();
    void ShowTab(SoloTabType tab);
    Routine CoShowRanking();

    HANDLER(OnToggle_rdb_tab_)(int number, bool on);
    HANDLER(OnHoldPress_hdb_score)();
    HANDLER(OnHoldRelease_hdb_score)();

    std::vector<Ref<Toggle>> NODE(m_tabs, "rdb_tab_*");
    Ref<PlayerPlate> NODE(m_player, "grp_tier");
    Ref<Label> NODE(m_rank, "lbl_rank");
    Ref<Label> NODE(m_score, "grp_raid_score/lbl_score");
    Ref<Node> NODE(m_score_button, "hdb_score");
    Ref<Node> NODE(m_boss_tab, "grp_boss_info");
    Ref<UICustomWrap> NODE(m_wrap_rank, "scv_rank/grid");
    Ref<UICustomWrap> NODE(m_wrap_raid_reward, "scv_clear_reward/grid");
    Ref<Node> NODE(m_empty, "lbl_empty_record");

    std::vector<const GameData::JoSoloRaidBossStatRow*> m_l_sorted_raid_reward;
};
