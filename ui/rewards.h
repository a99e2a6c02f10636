// The pop-ups that show what the player gets. Each can be awaited, and gives 1 unless it was cancelled:
//
//     if (const auto got = co_await Busy(ReqMailReceive(tab, ids))) co_await ShowRewards(*got);
//
// The back key confirms, or cancels where that is offered. Without any item nothing comes up, and the answer is 1 at
// once.
#pragma once

#include <vector>

#include "base/texts.h"
#include "data/local_game_data.h"
#include "protocol/deltas.h"
#include "state/modes/arena.h"
#include "ui/panels.h"

// Items in any of the forms in which they arrive. Empty ones are left out.
struct RewardItems {
    RewardItems() = default;
    RewardItems(const ItemInfo& item) : RewardItems(std::vector{item}) {}
    RewardItems(std::vector<ItemInfo> list);
    RewardItems(const std::vector<protos::Item>& list);
    // Characters and runes follow the items.
    RewardItems(const protos::InventoryDelta& gain);

    std::vector<ItemInfo> items;
};

// The occasions that need nothing but their items. FESTIVAL_POINT_REWARD is a festival's reward for all its goals, and
// PACT_ITEM_GIVE asks whether to hand the item in.
ENUM(ReceiveRewardType, MAIL_RECEIVE, INVEN_REWARD, ITEM_COMPOSE, QUEST_REWARD, GUIDE_QUEST_REWARD, STORY_REWARD,
     FESTIVAL_REWARD, FESTIVAL_POINT_REWARD, DGACHA_BONUS_REWARD, EVENT_DUNGEON_REWARD, GUILD_ATTEND_REWARD,
     PACT_ITEM_GIVE, RAID_BUFF_REWARD, SHOP_PURCHASE, EVENT_MISSION_REWARD, FIRST_CLEAR_REWARD);
// A chapter's chest.
ENUM(RewardState, Lock, UnLock, Open);
// A day of an attendance board.
ENUM(AttendReward, TODAY, PREV, NEXT);

WhenClosed ShowRewards(RewardItems items, ReceiveRewardType type = ReceiveRewardType::QUEST_REWARD);
// Shows what a chest holds. One that is unlocked is claimed by the button.
WhenClosed ShowChestReward(RewardState state, int chapter_id, int reward_index);
// `is_opening` tells the newcomers' board from the comeback's, which share a kind of panel.
WhenClosed ShowAttendReward(RewardItems items, GAME_PANEL_TYPE board, AttendReward day, bool is_opening = false);
// Offers a reward that is given once; collecting it is the caller's work. A type without a row raises an error.
WhenClosed ShowOnetimeReward(GameData::ONETIME_REWARD_TYPE type);

// Where a player has ended a day, a week or a season.
struct SeasonStanding {
    RankReward::RewardType period{};
    GameData::TierType tier{};
    int tier_level = 0;
    int64_t score = 0;
    bool is_event = false;
};

WhenClosed ShowSeasonReward(RewardItems items, SeasonStanding standing);
// Shows items with a message for a moment, and takes no input meanwhile.
WhenClosed ShowRewardToast(RewardItems items, std::string message);
