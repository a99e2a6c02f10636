/*
 * Sends a recycling order in chunks, one after the other, and moves the progress bar between them.
 * UpdateView stores the order, and OnEnableProcess hands it to the coroutine, so UpdateView has to
 * come first. After the last chunk the reward panel takes the order over; a failed chunk goes to
 * Abandon instead.
 */
#include "features/growth/recycling/recycle_loading_panel.h"

#include <span>

#include "features/growth/recycling/recycle_reward_panel.h"
#include "net/characters/character_requests.h"
#include "net/characters/rune_requests.h"
#include "platform/controls/slider.h"
#include "ui/screen.h"

REGISTER_COMPONENT(RecycleLoadingPanel);

using GameData::ContentsType;

namespace {

constexpr size_t MAX_DISSOLVE_COUNT = 10;
constexpr float PAUSE_SECONDS = 0.5f;
constexpr UiText CHARACTERS_ARE_LEAVING{3503};
constexpr UiText RECYCLING{2710};

// Only a stack that goes alone can go in part.
Request<> ReqRecycle(ContentsType content, std::span<const RecycleInfo> chunk) {
    if (content == ContentsType::INVENTORY_ARTI) {
        std::vector<ItemInfo> stacks;
        for (const RecycleInfo& entry : chunk) stacks.emplace_back(entry.m_rcode, entry.m_n_quantity);
        // With several stacks the count is 0, and the quantities in the list stand alone.
        return ReqArtiRecycle(stacks, chunk.size() == 1 ? chunk.front().m_n_count : 0);
    }
    std::vector<int64_t> ids;
    for (const RecycleInfo& entry : chunk) ids.push_back(entry.m_n_inst_id);
    return content == ContentsType::GATE ? ReqRecycleChar(ids) : ReqRuneRecycle(ids);
}

}  // namespace

void RecycleLoadingPanel::UpdateView(RecycleOrder order) {
    m_order = std::move(order);
    SetText(m_help, m_order.ByKind(CHARACTERS_ARE_LEAVING, RECYCLING, RECYCLING));
    m_progress->SetValue(0);
}

void RecycleLoadingPanel::OnEnableProcess() {
    // The order moves into the coroutine, which then owns it, and m_order is left empty.
    Start(*this, CoWaitDissolve(std::exchange(m_order, {})));
}

Routine RecycleLoadingPanel::CoWaitDissolve(RecycleOrder order) {
    // The span points into the coroutine's own parameter, so it stays valid across the waits.
    const std::span<const RecycleInfo> entries = order.entries;
    for (size_t start = 0; start < entries.size(); start += MAX_DISSOLVE_COUNT) {
        // 25 entries go as 10, 10 and 5.
        const size_t count = std::min(MAX_DISSOLVE_COUNT, entries.size() - start);
        if (!co_await ReqRecycle(order.content, entries.subspan(start, count))) co_return Abandon(order.on_end);
        m_progress->SetValue(static_cast<float>(start) / entries.size());
        co_await Wait::Seconds(PAUSE_SECONDS);
    }
    m_progress->SetValue(1);
    co_await Wait::Seconds(PAUSE_SECONDS);
    Close();
    ShowPopUp<RecycleRewardPanel>(order);
}

void RecycleLoadingPanel::Abandon(const std::function<void()>& on_end) {
    // The callback is optional, and runs before the panel closes.
    if (on_end) on_end();
    Close();
}
