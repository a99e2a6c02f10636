// The left side of the arena's screen.
#pragma once

#include <functional>
#include <set>
#include <string>
#include <vector>

#include "ui/assistant_widget.h"

class Button;
class PlayerPlate;
class Toggle;
class UICustomWrap;

enum class ArenaTab { RANK, ATTACK_HISTORY, DEFENCE_HISTORY, SEASON_REWARD };

// The player's standing over four tabs: the ranking, the two histories and the tiers with their rewards.
class ArenaBoard : public AssistantWidget {
public:
    COMPONENT(ArenaBoard, AssistantWidget);

    // Shows a tab, after fetching its list if that is stale. After a failure it shows what is known.
    Routine CoOpen(ArenaTab tab);
    // Makes the ranking stale.
    void ForgetRanking() { m_stale.insert(ArenaTab::RANK); }
    void RedrawHistory();

    // The tab that is shown, or is to be.
    ArenaTab m_type = ArenaTab::RANK;
    // The player wants to see a past battle.
    std::function<void(bool is_attack, std::string replay_id)> on_replay;

private:
    void Init() override;
    void OnDisableProcess() override { ShowCoolTime(0); }

    void UpdateInfoGroup();
    void UpdateList();
    Routine CoRefreshCoolTime();
    void ShowCoolTime(int seconds);

    HANDLER(OnToggle_rdb_tab_)(int number, bool on);
    CO_HANDLER(OnClick_btn_refresh)();

    std::vector<Ref<Toggle>> NODE(m_tabs, "rdb_tab_*");
    Ref<Button> NODE(m_refresh, "btn_refresh");
    Ref<Label> NODE(m_cool_time, "btn_refresh/lbl_time");
    Ref<PlayerPlate> NODE(m_player, "grp_info");
    Ref<Node> NODE(m_ranking_group, "grp_ranking");
    Ref<Label> NODE(m_rank, "grp_ranking/lbl_rank");
    Ref<Label> NODE(m_record, "lbl_record");
    Ref<UICustomWrap> NODE(m_wrap_rank, "scv_rank/grid");
    Ref<UICustomWrap> NODE(m_wrap_battle_history, "scv_atk_def/grid");
    Ref<UICustomWrap> NODE(m_wrap_reward, "scv_reward/grid");
    Ref<Node> NODE(m_empty, "lbl_empty_record");

    // The attacks are fetched only once, since every battle that is reported joins them.
    std::set<ArenaTab> m_stale = {ArenaTab::RANK, ArenaTab::ATTACK_HISTORY, ArenaTab::DEFENCE_HISTORY};
};
