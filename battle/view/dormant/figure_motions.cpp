/*
 * Extra motions for figures: delayed and one-time animations, idle speed, turning, scaling and
 * appearing. Delayed ones go through Queue, which starts a routine on the view itself and drops
 * the request if its node is inactive. The others act at once or hand the movement to a tween.
 */
#include "battle/view/dormant/figure_motions.h"

#include <cmath>

#include "battle/view/figure/m_char.h"
#include "battle/view/figure/m_char_mgr.h"
#include "data/local_game_data.h"
#include "platform/routine/wait.h"
#include "platform/tween/tweens.h"
#include "state/present.h"

namespace {

constexpr float TURN_SECONDS = 0.08f;
constexpr float SCALE_SECONDS = 0.01f;
constexpr std::string_view IDLE_SPEED = "idle_speed_mul";

Routine CoPlayLater(Ref<MChar> view, ANIM_TYPE atype, float f_cross_time, float seconds) {
    co_await Wait::Seconds(seconds);
    view->AnimateCrossFade(atype, f_cross_time);
}

// A view that has dissolved may still be told to play.
void Queue(MChar& view, ANIM_TYPE atype, float f_cross_time, float seconds) {
    if (view.GetNode().IsActive()) Start(view, CoPlayLater(view, atype, f_cross_time, seconds));
}

}  // namespace

void AnimateCrossFadeOnce(MChar& view, ANIM_TYPE atype, float f_cross_time) {
    const float length = view.AnimateCrossFade(atype, f_cross_time);
    // The way back to idle begins early by the length of the fade, so that it ends with the
    // animation: a length of 1 and a fade of 0.2 start it after 0.8 seconds.
    Queue(view, ANIM_TYPE::idle, f_cross_time, length - f_cross_time);
}

void AnimateCrossFadeWithDelay(MChar& view, ANIM_TYPE atype, float f_delay) {
    Queue(view, atype, 0, f_delay);
}

void ChangeMCharAnimationSpeed(float speed, ANIM_TYPE type) {
    // Idle is the one animation with a speed parameter here; other types are ignored.
    if (type != ANIM_TYPE::idle) return;
    for (const Ref<MChar> view : MCharMgr::inst()->ActiveChars()) {
        if (view && view->GetAnimator()) view->GetAnimator()->SetReal(IDLE_SPEED, speed);
    }
}

void ToggleAllAlteredStatusEffects(MChar& view, bool isOn) {
    // Goes through every status row of the tables and not through a list of what the figure wears,
    // so slots without an effect are skipped.
    for (const GameData::JoAlteredStatusRow& row : Tables().m_altered_status.Rows()) {
        const Ref<Node> effect = view.GetAddedAlteredStatus(row.motion_slot, row.category_2).m_go_effect;
        if (effect) effect->SetActive(isOn);
    }
}

bool HasFace(const MChar& view) {
    return view.prfData && view.prfData->m_face_mesh_renderer;
}

void RotationMCharByQuaternion(MChar& view, Rotation wantedRot) {
    // Must be noted before the tween starts to turn the node.
    view.m_prev_rotate = view.GetNode().WorldRotation();
    Tweens::Rotate(&view.GetNode(), wantedRot.Angles(), TURN_SECONDS);
}

void OnCompleteRotateAdd(MChar& view) {
    // Sets the local rotation outright to half a turn about y; whatever it was before is lost.
    view.GetNode().SetLocalRotation(Rotation::FromAngles({0, 180, 0}));
}

void CommonCharScale(const MChar& view, float scale, Ease ease) {
    // One that looks west is mirrored.
    const float depth = std::copysign(scale, view.GetNode().LocalScale().z);
    Tweens::Scale(&view.GetNode(), {scale, scale, depth}, SCALE_SECONDS).SetEase(ease);
}

Routine CoSpawnCharacter(const BeChar& bchar) {
    const Ref<MChar> view = ViewOf(&bchar);
    if (!view) co_return;
    using enum BattleEngine::CHAR_DIR;
    // Turned while it may still be inactive, so it doesn't appear facing the wrong way. Allies
    // look east, enemies west.
    view->RotationMCharByDirection(IsAlly(bchar) ? EAST : WEST, false);
    view->GetNode().SetActive(true);
    co_await Wait::NextFrame();
}
