// The crusade: a run of steps, at each of which the player turns one of three cards.
#pragma once

#include <string_view>

#include "features/crusade/crusade_cards.h"
#include "protocol/deltas.h"
#include "ui/assistant_panel.h"

class ClipPlayer;
class CrusadeChest;
class CrusadeMembers;
class CrusadeOpponents;
class NodeTween;
class ProgressBar;

// Shows how far the run has come, and plays what its record says comes next: cards to choose from, the chosen card's
// effect, or the way to the next step.
class CrusadeExplorePanel : public AssistantPanel {
public:
    COMPONENT(CrusadeExplorePanel, AssistantPanel);

    void UpdateView() const;
    void UpdateUserParty() const;
    // While it is hidden, this waits for its opening.
    void NextProcess(bool b_skip_move_motion, const Optional<protos::InventoryDelta>& drops = {});

    std::string GetPanelTitle() const override;
    bool HidesBackButton() const override;
    void OnClickBack() override;

private:
    void Init() override;
    void OnDisableProcess() override;
    Routine CoEnter() override;
    Routine CoLeave() override;
    void Pop(int outcome) override;

    Routine CoGoOn(Job<bool> request);
    Routine CoEndStep();

    Routine CoPlayCard(bool b_skip_move_motion);
    Routine CoWaitTurnCard();
    Routine CoWaitEncountUser();
    Routine CoWaitCommonMotion(CrusadeCardKind kind);
    Routine CoWaitWatchPoint();
    Routine CoWaitTreasure(CrusadeCardKind kind);
    Routine CoBlinkEye() const;
    Routine CoShowNotice(std::string sprite, std::string text, float seconds) const;

    void UpdateStep() const;
    void UpdateOwnWatchPoint() const;

    HANDLER(OnClick_btn_shop)();

    Ref<PositionTween> NODE(m_walk, "spr_bg_02");
    Ref<Label> NODE(m_progress, "grp_progress/lbl_clear");
    Ref<ProgressBar> NODE(m_gauge, "prg_dungeon_fille");
    Ref<Label> NODE(m_watch_points, "lbl_qtt_eye/lbl_own");
    Ref<Label> NODE(m_watch_goal, "lbl_qtt_eye/lbl_max");
    Ref<ScaleTween> NODE(m_eye, "spr_tween");
    Ref<CrusadeMembers> NODE(m_members, "grp_hero_info");
    Ref<CrusadeCards> NODE(m_cards, "grp_card");
    Ref<NodeTween> NODE(m_notice, "grp_noti");
    Ref<Sprite> NODE(m_notice_picture, "spr_noti");
    Ref<Label> NODE(m_notice_text, "lbl_noti");
    Ref<ClipPlayer> NODE(m_stranger, "grp_stranger");
    Ref<CrusadeOpponents> NODE(m_opponents, "grp_difficulty_select");
    Ref<ScaleTween> NODE(m_dark, "spr_dark_0");
    Ref<CrusadeChest> NODE(m_chest, "grp_reward_box");

    bool m_is_opening = false;
    bool m_shows_chest = false;
};
