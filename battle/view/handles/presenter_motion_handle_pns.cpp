// The handle of every shown battle but the raid's.

#include "battle/view/battle_mgr.h"
#include "battle/view/battle_mode.h"
#include "battle/view/figure/m_char_mgr.h"
#include "battle/view/handles/presenter_motion_handle_base.h"
#include "battle/view/map/m_map_mgr.h"
#include "platform/widgets/panel.h"
#include "state/game_states.h"
#include "ui/assistant_panel.h"
#include "ui/loading.h"
#include "ui/panel_type.h"
#include "ui/panels.h"

// Its battles may belong to a series, and those that no party editor leads to begin without the appearance.
class PresenterMotionHandlePNS : public PresenterMotionHandleBase {
public:
    COMPONENT(PresenterMotionHandlePNS, PresenterMotionHandleBase);

private:
    // Depth levels between the battle screen and the strip: with the screen at 20, the strip lies
    // at 14.
    static constexpr int STRIP_BELOW_SCREEN = 6;

    void BeforeStart() override;
    Routine CoEnterField() override;
    void AfterStart() override;
};

REGISTER_COMPONENT(PresenterMotionHandlePNS);

void PresenterMotionHandlePNS::BeforeStart() {
    MMapMgr::inst()->ToggleMapCamera(true);
    const ChainBattle& chain = BattleMgr::inst()->chainBattle;
    if (!chain.active) return;
    if (AssistantPanel* strip = FindPanel(GAME_PANEL_TYPE::STAGE_CHAIN)) {
        strip->SetDepthRecursive(BattleScreenDepth() - STRIP_BELOW_SCREEN);
        strip->GetNode().SetActive(true);
    }
}

Routine PresenterMotionHandlePNS::CoEnterField() {
    // A tutorial, a reopened battle and a replay start with the figures already in place, so the
    // loading screen is taken away here without the appearance.
    if (GameStates::Get().IsTutorialPlaying() || BattleMgr::inst()->m_b_is_reopened_battle || Mode().is_replay) {
        HideLoading();
    } else {
        co_await CoAppearMotion();
    }
}

void PresenterMotionHandlePNS::AfterStart() {
    MCharMgr::inst()->PlayAnimationAll(ANIM_TYPE::idle);
    // Cleared after CoEnterField has read it to skip the appearance. Left set, it would make the
    // next close open the same battle again instead of going on to the next state.
    BattleMgr::inst()->m_b_is_reopened_battle = false;
}
