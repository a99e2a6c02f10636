/*
 * Counts the holds on input and makes Input ignore events while there are any. Taking a hold locks
 * at once, but giving it back only lowers the count; BeginFrame unlocks when neither holds nor
 * waiting frames are left. Each clearing starts a new era, by which an older InputHold knows that
 * it has nothing to return.
 */
#include "ui/input_lock.h"

#include <algorithm>
#include <utility>

#include "platform/input/input.h"
#include "platform/loop/loop.h"

namespace {

// One for whoever awaits the end of a hold, and one for whoever awaits him.
constexpr int WAITERS_FRAMES = 2;

int holds = 0;
// How many frames the lock stays on after the last hold.
int frames_left = 0;
uint64_t era = 1;
std::weak_ptr<InputHold> click_hold;

void EndHolds(int count) {
    // Ending holds when there are none doesn't prolong the lock.
    if (holds > 0) frames_left = WAITERS_FRAMES;
    holds = std::max(holds - count, 0);
}

void BeginFrame() {
    if (frames_left > 0) {
        --frames_left;
    } else if (holds == 0) {
        Input::IgnoreEvents(false);
    }
}

const PhaseHook FRAME(Phase::Events, BeginFrame);
const PhaseHook CLOSE(Phase::Close, KUCamera::ClearIgnoreAllEvents);

}  // namespace

InputHold::InputHold() : m_era(era) {
    KUCamera::Hold();
}

void InputHold::Release() {
    // The era starts at 1, so the 0 left here makes a second Release do nothing.
    if (std::exchange(m_era, 0) == era) KUCamera::Release();
}

bool KUCamera::ignoreAllEvents() {
    return Input::IsIgnoringEvents();
}

void KUCamera::Hold() {
    ++holds;
    Input::IgnoreEvents(true);
}

void KUCamera::Release() {
    EndHolds(1);
}

void KUCamera::ClearIgnoreAllEvents() {
    ++era;
    EndHolds(holds);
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

void KUCamera::LeaveClick(std::shared_ptr<InputHold>& hold) {
    const bool has_waiters = hold.use_count() > 1;
    // Dropping the last hold would set two waiting frames, so the earlier number is put back if
    // nobody else kept it.
    const int left = frames_left;
    hold = nullptr;
    if (!has_waiters) frames_left = left;
}
