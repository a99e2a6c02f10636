// How the reward of a quest, a mission or a goal is collected.
//
//     Start(*this, CoCollect<protos::InventoryDelta>({
//         .rewards = quest.rewards,
//         .send = [=] { return ReqDungeonQuestReward(schedule_id, quest.id); },
//         .redraw = [this] { DrawList(); },
//     }));
//
// The panel owns the routine, never the row: the redraw may hide that.
#pragma once

#include <functional>
#include <vector>

#include "ui/busy.h"
#include "ui/input_lock.h"
#include "ui/rewards.h"
#include "ui/room_checks.h"

inline constexpr UiText QUEST_IS_STALE{1856};
inline constexpr UiText REWARD_RECEIVED{2415};

// The items of a whole reply, of a delta or of a list.
template <class Reply>
RewardItems LootOf(const Reply& reply) {
    if constexpr (requires { reply.drops; }) {
        return OrEmpty(reply.drops);
    } else {
        return reply;
    }
}

// The two ways to show them: in a pop-up, or for a moment.
template <class Reply, ReceiveRewardType TYPE = ReceiveRewardType::QUEST_REWARD>
Routine CoShowLoot(Reply reply) {
    co_await ShowRewards(LootOf(reply), TYPE);
}

template <class Reply>
Routine CoToastLoot(Reply reply) {
    co_await ShowRewardToast(LootOf(reply), REWARD_RECEIVED);
}

// What differs from one kind of quest to the next.
template <class Reply>
struct Collection {
    // There must be room for these.
    std::vector<ItemInfo> rewards{};
    std::function<Request<Reply>()> send;
    LoadingImgType loading = LoadingImgType::Progress;
    // A refusal that this doesn't take gets the common notice.
    std::function<void(const Outcome&)> on_refused{};
    // After a success, in this order.
    std::function<void()> on_paid{};
    std::function<Routine(Reply)> show = CoShowLoot<Reply>;
    std::function<void()> redraw{};
};

// Checks the room, asks, shows the reward and redraws. The tap that began it holds the input until a pop-up is there.
template <class Reply>
Routine CoCollect(Collection<Reply> collection) {
    const std::shared_ptr<InputHold> tap = KUCamera::ClickHold();
    if (!co_await CheckMaxItemCountPopup(collection.rewards)) co_return;
    const Answer<Reply> reply = co_await Busy(collection.send(), collection.loading);
    if (!reply) {
        if (collection.on_refused && !reply.IsGivenUp()) collection.on_refused(reply);
        co_return;
    }
    if (collection.on_paid) collection.on_paid();
    co_await collection.show(*reply);
    if (collection.redraw) collection.redraw();
}

// Takes the refusals which mean that a list of the board or the guide is out of date, and tells the player. True if it
// was one of them.
bool TakeStaleQuest(const Outcome& refusal);
