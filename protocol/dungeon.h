// Stage battles of the chapters, the rune dungeon and the event dungeons, and an event dungeon's quests and shop.

#pragma once

#include "protocol/battle_summary.h"
#include "protocol/common.h"
#include "protocol/deltas.h"
#include "protocol/event_ids.h"
#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// The player's balance of one event dungeon's points.
struct DungeonPoint {
    MESSAGE(DungeonPoint);
    int FIELD(schedule_id, 1);
    int FIELD(point, 2);
};

// The counter of one deed: its growth in a delta, its total in an info.
struct DungeonQuestCount {
    MESSAGE(DungeonQuestCount);
    DungeonEventID FIELD(id, 1);
    int FIELD(count, 2);
};

// Progress of one event dungeon's quests.
struct DungeonQuestDelta {
    MESSAGE(DungeonQuestDelta);
    int FIELD(schedule_id, 1);
    std::vector<DungeonQuestCount> FIELD(counts, 2);
    std::vector<int> FIELD(cleared, 3);
};

// The state of one event dungeon's quests.
struct DungeonQuestInfo {
    MESSAGE(DungeonQuestInfo);
    int FIELD(schedule_id, 1);
    std::vector<DungeonQuestCount> FIELD(counts, 2);
    std::vector<int> FIELD(rewarded, 3);
};

// Asks for the progress in some chapters.
struct DungeonInfoRequest {
    MESSAGE(DungeonInfoRequest);
    POSTED_TO("api/dungeon/info", DungeonInfoResponse);
    std::vector<int> FIELD(chapter_ids, 1);
};

// The reply: a record for each chapter.
struct DungeonInfoResponse {
    // The progress in one stage.
    struct Stage {
        MESSAGE(Stage);
        int FIELD(id, 1);
        int FIELD(star, 2);  // 0 while it is not cleared
    };

    // The progress in one chapter.
    struct Chapter {
        MESSAGE(Chapter);
        int FIELD(id, 1);
        std::vector<Stage> FIELD(stages, 2);
        std::vector<Flag> FIELD(clearstars, 3);  // which of the three star rewards are collected
        Optional<Timestamp> FIELD(last_clear, 4);
        int FIELD(clear_count, 5);
    };

    MESSAGE(DungeonInfoResponse);
    ResultCode FIELD(result, 1);
    std::vector<Chapter> FIELD(chapters, 2);
    Optional<Timestamp> FIELD(when, 3);
};

// Enters a stage with a party.
struct DungeonEnterRequest {
    MESSAGE(DungeonEnterRequest);
    POSTED_TO("api/dungeon/enter", DungeonEnterResponse);
    int FIELD(stage_id, 1);
    std::vector<int64_t> FIELD(party, 2);
};

// The reply: the battle's seed.
struct DungeonEnterResponse {
    MESSAGE(DungeonEnterResponse);
    ResultCode FIELD(result, 1);
    int FIELD(rand_seed, 2);
};

// Reports the battle, with the seed of the entry.
struct DungeonExitRequest {
    // Which of the runes that drop are recycled at once.
    struct AutoRecycle {
        MESSAGE(AutoRecycle);
        bool FIELD(rune_rarity_r, 1);
        bool FIELD(rune_rarity_sr, 2);
    };

    MESSAGE(DungeonExitRequest);
    POSTED_TO("api/dungeon/exit", DungeonExitResponse);
    int FIELD(stage_id, 1);
    int FIELD(rand_seed, 2);
    int FIELD(star, 3);  // 0 for a lost battle
    Optional<AutoRecycle> FIELD(auto_recycle, 4);
    Optional<BattleSummary> FIELD(summary, 5);
};

// The reply: all that the battle earned.
struct DungeonExitResponse {
    MESSAGE(DungeonExitResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(drops, 2);
    Optional<Stamina> FIELD(stamina, 3);
    Optional<ExpDelta> FIELD(user_exp, 4);
    std::vector<CharacterExpUpVerbose> FIELD(character_verbose, 5);
    Optional<EventMissionDelta> FIELD(event_mission, 6);
    Optional<QuestDelta> FIELD(quest, 7);
    Optional<DungeonPoint> FIELD(point, 8);
    Optional<DungeonQuestDelta> FIELD(dungeon_quest, 9);
    Optional<GuildQuestDelta> FIELD(guild_quest, 10);
};

// Collects a star reward of a chapter.
struct DungeonRewardClearRequest {
    MESSAGE(DungeonRewardClearRequest);
    POSTED_TO("api/dungeon/reward/clear", DungeonRewardClearResponse);
    int FIELD(chapter_id, 1);
    int FIELD(reward, 2);  // 0 to 2
};

// The reply: the reward.
struct DungeonRewardClearResponse {
    MESSAGE(DungeonRewardClearResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(drops, 2);
};

// Collects the reward of an event dungeon's quest.
struct DungeonQuestRewardRequest {
    MESSAGE(DungeonQuestRewardRequest);
    POSTED_TO("api/dungeon/quest/reward", DungeonQuestRewardResponse);
    int FIELD(schedule_id, 1);
    int FIELD(quest_id, 2);
};

// The reply: the reward.
struct DungeonQuestRewardResponse {
    MESSAGE(DungeonQuestRewardResponse);
    ResultCode FIELD(result, 1);
    Optional<InventoryDelta> FIELD(drops, 2);
    Optional<DungeonQuestDelta> FIELD(dungeon_quest, 3);
};

// Asks what was bought in an event dungeon's shop.
struct DungeonShopInfoRequest {
    MESSAGE(DungeonShopInfoRequest);
    POSTED_TO("api/dungeon/shop/info", DungeonShopInfoResponse);
    int FIELD(schedule_id, 1);
};

// The reply: the counts.
struct DungeonShopInfoResponse {
    // How many of one product were bought.
    struct Product {
        MESSAGE(Product);
        int FIELD(id, 1);
        int FIELD(buy, 2);
    };

    // The shop of one event.
    struct Shop {
        MESSAGE(Shop);
        int FIELD(schedule_id, 1);
        std::vector<Product> FIELD(products, 2);
    };

    MESSAGE(DungeonShopInfoResponse);
    ResultCode FIELD(result, 1);
    Optional<Shop> FIELD(shop, 2);
};

// Buys with an event dungeon's points.
struct DungeonShopBuyRequest {
    MESSAGE(DungeonShopBuyRequest);
    POSTED_TO("api/dungeon/shop/buy", DungeonShopBuyResponse);
    int FIELD(schedule_id, 1);
    int FIELD(product_id, 2);
    int FIELD(howmany, 3);
    int FIELD(cost, 4);  // of one unit
    int FIELD(has, 5);
};

// The reply: the goods and the points left.
struct DungeonShopBuyResponse {
    MESSAGE(DungeonShopBuyResponse);
    ResultCode FIELD(result, 1);
    Optional<DungeonPoint> FIELD(point, 2);
    Optional<InventoryDelta> FIELD(drops, 3);
    Optional<DungeonQuestDelta> FIELD(dungeon_quest, 4);
};

}  // namespace protos
