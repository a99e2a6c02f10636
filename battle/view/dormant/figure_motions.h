// What figures could do that no skill and no screen asks of them.
#pragma once

#include "battle/view/figure/anim_type.h"
#include "battle/view/on_show.h"
#include "platform/math/rotation.h"
#include "platform/routine/routine.h"
#include "platform/tween/ease.h"

// Both queue a play, which later plays don't cancel: idle after a motion, and a motion after seconds of game time.
void AnimateCrossFadeOnce(MChar& view, ANIM_TYPE atype, float f_cross_time);
void AnimateCrossFadeWithDelay(MChar& view, ANIM_TYPE atype, float f_delay);
// Sets the speed of all figures' motions of a kind. Only idle has one that can be changed.
void ChangeMCharAnimationSpeed(float speed, ANIM_TYPE type);

// Hides or shows the looping effects of all statuses, and forgets none.
void ToggleAllAlteredStatusEffects(MChar& view, bool isOn);

bool HasFace(const MChar& view);

// Turns a figure to any side.
void RotationMCharByQuaternion(MChar& view, Rotation wantedRot);
// Has it face the player at once.
void OnCompleteRotateAdd(MChar& view);
// Brings it to a size.
void CommonCharScale(const MChar& view, float scale, Ease ease);
// Turns a character's figure to the other side and shows it.
Routine CoSpawnCharacter(const BeChar& bchar);
