// The goals and points of either festival, as its screen needs them.
#pragma once

#include <span>
#include <vector>

#include "data/tables/event_tables.h"
#include "features/events/quest_entry.h"
#include "net/request.h"
#include "protocol/deltas.h"

struct EventEntry;

// The newcomers' festival and the general one have the same shape, but each its own tables, records and requests.
// Days count from 1, and a day that the table lacks has no categories.
class FestivalGoals {
public:
    explicit FestivalGoals(GameData::EventSheetType kind = GameData::EventSheetType::OPEN_FESTIVAL) : m_kind(kind) {}

    bool IsForNewcomers() const { return m_kind == GameData::EventSheetType::OPEN_FESTIVAL; }
    const GameData::JoEventScheduleRow& Schedule() const;
    std::span<const GameData::FestivalData> CategoriesOf(int day) const;
    // The goals that have a record: the collectable first, the collected last.
    std::vector<QuestEntry> List(const GameData::FestivalData& category) const;
    // Whether a goal waits to be collected. The search ends at the first goal without a record.
    bool HasReward(std::span<const GameData::FestivalData> categories) const;

    int Points() const;
    const GameData::JoFestivalPointRewardRow& PointReward() const;
    bool IsPointRewardCollected() const;

    Request<protos::InventoryDelta> Collect(int goal_id) const;
    Request<> CollectPointReward() const;

private:
    const EventEntry* RecordOf(int goal_id) const;
    QuestEntry EntryOf(const GameData::FestivalRowData& goal) const;

    GameData::EventSheetType m_kind;
};
