/*
 * Times an effect's show with a routine that calls back and then returns the effect to EffectMgr.
 * The flag marks a pending countdown, also on a hidden object, where OnEnable starts the routine
 * later.
 */
#include "core/effects/timed_removal.h"

#include "core/effects/effect_mgr.h"
#include "platform/routine/wait.h"
#include "platform/scene/guarded.h"

namespace Kiln {

REGISTER_COMPONENT(DestroyOnFinish);

void DestroyOnFinish::StartCountDown() {
    m_b_use_countdown = true;
    StopRoutines(*this);
    if (IsLive()) Start(*this, CoDestroyOnTime());
}

// The callback comes last, since it may take this very object back and show it anew.
void DestroyOnFinish::EndCountDown() {
    // The flag is cleared first, because reserving hides the object and its disable handler comes
    // back here.
    if (!std::exchange(m_b_use_countdown, false)) return;
    StopRoutines(*this);
    if (const Ref<EffectMgr> effects = EffectMgr::inst()) effects->ReserveDestroyEffect(&GetNode());
    Complete();
}

void DestroyOnFinish::OnEnable() {
    if (m_b_use_countdown) StartCountDown();
}

Routine DestroyOnFinish::CoDestroyOnTime() {
    co_await (m_b_ignore_timescale ? Wait::RealSeconds(m_f_destroy_time) : Wait::Seconds(m_f_destroy_time));
    Complete();
    co_await Wait::EndOfFrame();
    // Cleared before the effect goes back, or EndShow would end this countdown again.
    m_b_use_countdown = false;
    EffectMgr::inst()->DestroyEffect(&GetNode());
}

void DestroyOnFinish::Complete() {
    if (const std::function<void()> callback = std::exchange(m_on_complete, nullptr)) Guarded(callback);
}

}  // namespace Kiln
