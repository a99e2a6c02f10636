/*
 * Brings a figure into the shared character viewer when the roster opens, and gives the viewer
 * back on leaving. CoEnter hides the node while the figure loads, then sets it either at its first
 * position for a greeting or straight at its resting place. The greeting ends by sliding the node
 * to that same place, so both ways finish alike.
 */
#include "features/party/team_edit_gate/team_edit_gate_host.h"

#include "battle/view/figure/m_char.h"
#include "battle/view/figure/u_char_mgr.h"
#include "platform/device/random.h"
#include "platform/tween/tweens.h"
#include "state/game_states.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"

REGISTER_COMPONENT(TeamEditGateHost);

namespace {

constexpr char FIGURE[] = "cha_shaman";
constexpr Vec3 RESTING_PLACE(680, -140, 0);
// She greets one player in so many.
constexpr int GREETING_ODDS = 4;
constexpr float GREETING_SECONDS = 4.667f;
constexpr float APPEAR_SECONDS = 0.8f;
constexpr float MOVE_SECONDS = 0.5f;

bool RollGreeting() {
    // The flag is set even if the roll then fails, so there is one chance until something clears
    // it. A tutorial makes the greeting certain on that chance.
    if (std::exchange(Player().parties.m_b_enter_team_edit_gate, true)) return false;
    return GameStates::Get().IsTutorialPlaying() || Random::Whole(0, GREETING_ODDS) == 0;
}

void Animate(ANIM_TYPE motion) {
    if (const Ref<MChar> figure = UCharMgr::inst()->currentMChar) figure->AnimatePlay(motion);
}

}  // namespace

void TeamEditGateHost::Init() {
    // Kept from the layout, because CoEnter moves the node away from there.
    m_char_first_pos = GetNode().LocalPosition();
}

Routine TeamEditGateHost::CoEnter() {
    UCharMgr& viewer = *UCharMgr::inst();
    viewer.ShowOn(*m_picture, *m_spin);
    SetShown(this, false);
    co_await viewer.UpdateNPC(FIGURE, GameData::ContentsType::GATE, false);

    // The roll stands first, so the chance is used up even when no figure has loaded.
    const bool greets = RollGreeting() && viewer.currentMChar;
    // A slide left over from an earlier showing would pull the node away from the position set
    // next.
    Tweens::KillOn(&GetNode());
    GetNode().SetLocalPosition(greets ? m_char_first_pos : RESTING_PLACE);
    SetShown(this, true);
    if (greets) co_await CoGreet();
}

Routine TeamEditGateHost::CoGreet() {
    Animate(ANIM_TYPE::emotion_ui);
    co_await Wait::Seconds(GREETING_SECONDS);
    Animate(ANIM_TYPE::appear);
    co_await Wait::Seconds(APPEAR_SECONDS);
    Tweens::MoveLocal(&GetNode(), Axis::X, RESTING_PLACE.x, MOVE_SECONDS);
    co_await Wait::Seconds(MOVE_SECONDS);
    if (!GameStates::Get().IsTutorialPlaying()) UCharMgr::inst()->PlayCharSound(ANIM_TYPE::appear);
}

void TeamEditGateHost::Leave() {
    m_picture->SetTexture({});
    const Ref<UCharMgr> viewer = UCharMgr::inst();
    // The texture is cleared in any case, but the viewer may be gone or empty, which is tested
    // before the name is read.
    if (!viewer || !viewer->currentMChar || viewer->currentMChar->GetNode().Name() != FIGURE) return;
    viewer->StopCharSound();
    viewer->Release();
}

void TeamEditGateHost::OnClick_btn_spin_char() {
    UCharMgr& viewer = *UCharMgr::inst();
    // A tap while the entrance sound is playing does nothing.
    if (!viewer.CheckSoundPlaying(ANIM_TYPE::appear)) viewer.OnClickMChar();
}
