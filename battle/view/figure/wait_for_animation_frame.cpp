/*
 * Ends a wait once a motion has reached a given frame, worked out from how far the animator is
 * through the clip.
 */
#include "battle/view/figure/wait_for_animation_frame.h"

#include "base/numbers.h"
#include "battle/view/figure/m_char.h"

namespace {

constexpr float FRAMES_PER_SECOND = 30;

}  // namespace

WaitForAnimationFrame::WaitForAnimationFrame(MChar* srcChar, ANIM_TYPE animationType, int frame)
    : m_src_char(srcChar),
      m_anim_type(animationType),
      m_n_frame(frame),
      m_n_max_frame(srcChar ? RoundUp(srcChar->GetAnimationLength(animationType) * FRAMES_PER_SECOND) : 0) {}

bool WaitForAnimationFrame::Holds() {
    const Ref<Animator> animator = m_src_char ? m_src_char->GetAnimator() : nullptr;
    if (m_n_max_frame == 0 || !animator || !animator->IsIn(NameOf(m_anim_type))) return true;
    // A clip of 1.5 seconds has 45 frames. Halfway, 22.5 is cut to 22, which ends a wait for frame
    // 22 but not for 23.
    return Truncate(animator->NormalizedTime() * m_n_max_frame) >= m_n_frame;
}
