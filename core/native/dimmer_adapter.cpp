/*
 * Hands the screen back at the device's own brightness when focus is lost and decides on a new
 * value when it returns. Open creates the node whose component subscribes to both events.
 */
#include "core/native/dimmer_adapter.h"

#include <algorithm>

#include "platform/loop/loop.h"
#include "platform/native/brightness.h"
#include "platform/scene/node.h"

namespace Larch::Dimmer {

REGISTER_COMPONENT(DimmerBehaviour);
namespace {

void OnFocusLost() {
    // Passing false keeps the game's last value, which the return of focus may need.
    DimmerAdapter::ChangeBrightness(DimmerAdapter::GetInitialBrightness(), false);
}

void OnFocusGained() {
    // Kept before InitBrightness overwrites it, to detect a change made meanwhile.
    const float previous = DimmerAdapter::GetInitialBrightness();
    DimmerAdapter::InitBrightness();
    const float present = DimmerAdapter::GetInitialBrightness();
    if (!DimmerAdapter::unconditionalChangeBrightness) {
        // With the device at 0.8 and the game at 0.3, this sets 0.3.
        DimmerAdapter::ChangeBrightness(std::min(present, DimmerAdapter::GetLastBrightness()));
    } else if (present != previous) {
        DimmerAdapter::ChangeBrightness(present);
    }
}

}  // namespace

void DimmerAdapter::Open() {
    Node::Create("_Larch.Dimmer.DimmerAdapter")->Add<DimmerBehaviour>();
    InitBrightness();
    m_last_brightness = m_initial_brightness;
    unconditionalChangeBrightness = true;
}

void DimmerAdapter::InitBrightness() {
    m_initial_brightness = Brightness::Get();
}

void DimmerAdapter::ChangeBrightness(float f, bool b_change_last) {
    Brightness::Set(f);
    if (b_change_last) m_last_brightness = f;
}

void DimmerBehaviour::OnWake() {
    Loop::On(AppEvent::FocusLost).Add(this, OnFocusLost);
    Loop::On(AppEvent::FocusGained).Add(this, OnFocusGained);
}

}  // namespace Larch::Dimmer
