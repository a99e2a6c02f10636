#include "ui/input_lock.h"

#include <algorithm>
#include <utility>

#include "platform/input/input.h"
#include "platform/loop/loop.h"

namespace {

int holds = 0;
// Whether nobody has held it since this frame began.
bool is_free_frame = true;
uint64_t era = 1;
std::weak_ptr<InputHold> click_hold;

void SetHolds(int count) {
    holds = std::max(count, 0);
    if (holds == 0) return;
    is_free_frame = false;
    Input::IgnoreEvents(true);
}

void BeginFrame() {
    if (is_free_frame) Input::IgnoreEvents(false);
    is_free_frame = holds == 0;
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
