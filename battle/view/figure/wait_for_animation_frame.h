// How hits follow the animation.
#pragma once

#include "battle/view/figure/anim_type.h"
#include "platform/routine/wait.h"
#include "platform/scene/ref.h"

class MChar;

// Waits until a figure has come to a frame of a motion, at 30 frames a second. It ends at once when the figure has no
// such clip, is in another state, shows its imposter or is gone.
class WaitForAnimationFrame final : public Wait::Condition {
public:
    WaitForAnimationFrame(MChar* srcChar, ANIM_TYPE animationType, int frame);

    bool Holds() override;

private:
    Ref<MChar> m_src_char;
    ANIM_TYPE m_anim_type;
    int m_n_frame;
    int m_n_max_frame;
};
