#include "ui/input_lock.h"

#include <algorithm>
#include <utility>

#include "platform/input/input.h"
#include "platform/loop/loop.h"

namespace {

// One for whoever awaits the end of a hold, and one for whoever awaits him.
constexpr int FREE_FRAMES = 2;

int holds = 0;
// Whole frames since the last hold.
int free_frames = 0;
uint64_t era = 1;
std::weak_ptr<InputHold> click_hold;

void SetHolds(int count) {
    holds = std::max(count, 0);
    if (holds == 0) return;
    free_frames = -1;
    Input::IgnoreEvents(true);
}

void BeginFrame() {
    if (holds == 0 && ++free_frames == FREE_FRAMES) Input::IgnoreEvents(false);
}

const PhaseHook FRAME(Phase::Events, BeginFrame);
const PhaseHook CLOSE(Phase::Close, KUCamera::ClearIgnoreAllEvents);

}  // namespace

InputHold::InputHold() : m_era(era) {
    KUCamera::Hold();
}

void InputHold::Release() {
    if (std::exchange(m_era, 0) == era) KUCamera::Release();
}

bool KUCamera::ignoreAllEvents() {
    return Input::IsIgnoringEvents();
}

void KUCamera::Hold() {
    SetHolds(holds + 1);
}

void KUCamera::Release() {
    SetHolds(holds - 1);
}

void KUCamera::ClearIgnoreAllEvents() {
    ++era;
    SetHolds(0);
}

int KUCamera::HoldCount() {
    return holds;
}

std::shared_ptr<InputHold> KUCamera::HoldForClick() {
    auto hold = std::make_shared<InputHold>();
    click_hold = hold;
    return hold;
}

std::shared_ptr<InputHold> KUCamera::ClickHold() {
    return click_hold.lock();
}

void KUCamera::EndClickHold() {
    if (const auto hold = ClickHold()) hold->Release();
}
