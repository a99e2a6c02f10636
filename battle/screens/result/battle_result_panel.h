// The screen after a battle.
#pragma once

#include <vector>

#include "battle/screens/result/after_battle_events.h"
#include "battle/screens/result/result_party.h"
#include "battle/view/result_offer.h"
#include "ui/assistant_panel.h"

class ChainCountdown;
class Label;
class ResultArenaSide;
class ResultButtons;
class ResultPlayer;
class ResultRewards;
class ThumbBasicWdgt;
struct StageResult;

// One screen for all modes. A view fills it while it is hidden; once it is shown, its music starts, its bars fill, the
// battle's events come up one by one, and then the player may go on.
class BattleResultPanel : public AssistantPanel {
public:
    COMPONENT(BattleResultPanel, AssistantPanel);

    // Before the battle: the ally whose picture stands beside the verdict.
    void ShowHerald(int char_no, int skin_id) const;

    void UpdateViewForStage(bool is_win, const StageResult& result);
    void UpdateViewForRaid(bool is_win, int64_t score, const protos::InventoryDelta* rewards);
    void UpdateViewForArena(bool is_win);
    void UpdateViewForCrusade(bool is_win);

    void OnClickBack() override;
    void LeaveForContents(GameData::ContentsType content, std::function<void()> usual_way) override;
    void UnloadAssets(AssistantPanel* next_panel) override;

    Ref<ResultButtons> NODE(buttons, "grp_buttons");
    Ref<ChainCountdown> NODE(countdown, "grp_countdown");

private:
    // The parts of the screen, of which each view shows its own.
    struct Parts {
        bool stars = false, player = false, stage_name = false, party = false, rewards = false, lose_tips = false;
        bool raid = false, raid_reward = false, crusade_tip = false, arena = false;
    };

    void Init() override;
    void OnEnableProcess() override;
    void OnDisableProcess() override;

    void BeginView(bool is_win, const Parts& parts);
    void ShowStageName() const;
    void ShowLoseTips() const;

    Routine CoEnableProcess();
    Routine CoMove();
    void ShowChainStrip() const;
    void Celebrate();
    Routine CoEventProcess();

    HANDLER(OnClick_btn_tip_)(int number);

    Ref<Sprite> NODE(m_herald, "grp_cutin_l/spr_cutin");
    Ref<Node> NODE(m_won, "grp_obj_l/grp_win");
    Ref<Node> NODE(m_lost, "grp_obj_l/grp_lose");
    // In place of the defeat: a raid that ends with its boss alive.
    Ref<Node> NODE(m_ended, "grp_result");
    std::vector<Ref<Node>> NODE(m_stars, "spr_star_*");
    Ref<Node> NODE(m_star_group, "grp_star");
    Ref<ResultPlayer> NODE(m_player, "grp_user_info");
    Ref<Node> NODE(m_stage_name, "grp_chapter_name");
    Ref<Label> NODE(m_chapter, "lbl_chapter");
    Ref<Label> NODE(m_stage, "lbl_stage");

    std::vector<Ref<Node>> NODE(m_contents, "grp_contents_*");
    std::vector<Ref<Node>> NODE(m_button_sides, "grp_bottom_*");
    Ref<ResultParty> NODE(m_party, "grp_heros_info");
    Ref<ResultRewards> NODE(m_rewards, "grp_reward");
    Ref<Node> NODE(m_lose_tips, "grp_lose_tip");
    std::vector<Ref<Label>> NODE(m_tips, "lbl_tip_*");
    Ref<Node> NODE(m_first_tip_button, "btn_tip_0");
    Ref<Node> NODE(m_crusade_tip, "grp_crusade_tip");

    Ref<Node> NODE(m_raid_info, "grp_raid_info");
    Ref<Label> NODE(m_raid_score, "lbl_raid_score");
    Ref<Node> NODE(m_raid_reward_group, "grp_raid_reward");
    Ref<ThumbBasicWdgt> NODE(m_raid_reward, "grp_raid_reward/dummy_thumb");

    Ref<Node> NODE(m_arena_group, "grp_arena");
    Ref<ResultArenaSide> NODE(m_arena_player, "grp_arena_info_l");
    Ref<ResultArenaSide> NODE(m_arena_opponent, "grp_arena_info_r");
    Ref<Sprite> NODE(m_opponent_herald, "grp_cutin_r/spr_cutin");
    Ref<Node> NODE(m_opponent_won, "grp_obj_r/grp_win");
    Ref<Node> NODE(m_opponent_lost, "grp_obj_r/grp_lose");

    AfterBattleEvents m_events;
    bool m_b_is_win = false;
    bool m_b_need_arena_close = false;
    std::optional<GameData::TutorialType> m_lesson;
    std::optional<GoToType> m_back_action;
    // Its motion is over, and the back key works.
    bool m_b_tween_finished = false;
};
