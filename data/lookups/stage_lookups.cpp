// Chapters and stages, and the modes beside them.
#include "base/numbers.h"
#include "data/local_game_data.h"
#include "data/lookups/query.h"

namespace GameData {

namespace {

// Ranks up to and including this one are rewarded by rank, those beyond it by boss level.
constexpr int LAST_RANKED_RAID_PLAYER = 100;

// A range is a lowest and a highest value, both included.
bool InRange(const std::vector<int>& range, int value) {
    // A list with fewer than two values matches nothing, so a tier that leaves its range empty is
    // passed over. Testing the size first also keeps the two accesses within the list.
    return range.size() >= 2 && value >= range[0] && value <= range[1];
}

// Ranks are a range or a single one.
bool InRanks(const std::vector<int>& ranks, int rank) {
    // The list {5} matches rank 5 alone, and {4, 10} matches 4 to 10. An empty list falls through
    // to InRange and matches no rank.
    return ranks.size() == 1 ? ranks[0] == rank : InRange(ranks, rank);
}

// Finds the area by an entry of its list; the hash comes from the entry's id, so an index on
// m_l_explore can serve it.
auto OffersExpedition(int explore_id) {
    return HoldsKey(&JoExploreRow::m_l_explore, Is(&ExploreInfo::m_n_id, explore_id));
}

}  // namespace

const JoChapterMasterRow* LocalGameData::GetChapterMasterData(int chapter_id) const {
    return First(m_chapter_master, Is(&JoChapterMasterRow::m_n_id, chapter_id));
}

RowList<JoChapterMasterRow> LocalGameData::GetChapterMasterData(DataDungeonType type) const {
    return All(m_chapter_master, Is(&JoChapterMasterRow::m_type, type));
}

RowList<JoChapterMasterRow> LocalGameData::GetChapterMasterDataBySchedule(int schedule_id) const {
    return All(m_chapter_master, Is(&JoChapterMasterRow::m_n_schedule_id, schedule_id));
}

// The ids keep table order, and there are none if no chapter has this type.
std::vector<int> LocalGameData::GetChapterMasterIds(DataDungeonType type) const {
    std::vector<int> ids;
    for (const JoChapterMasterRow* chapter : GetChapterMasterData(type)) ids.push_back(chapter->m_n_id);
    return ids;
}

const JoChapterStageRow* LocalGameData::GetChapterStageData(int stage_id) const {
    return First(m_chapter_stage, Is(&JoChapterStageRow::m_n_id, stage_id));
}

const JoChapterScheduleRow* LocalGameData::GetChapterScheduleInfo(int schedule_id) const {
    return First(m_chapter_schedule, Is(&JoChapterScheduleRow::m_n_id, schedule_id));
}

const JoContentOpenRow* LocalGameData::GetContentOpenInfo(TutorialType content) const {
    return First(m_content_open, Is(&JoContentOpenRow::m_type, content));
}

const JoContentOpenRow* LocalGameData::GetContentOpenInfo(int open_stage_id) const {
    return First(m_content_open, Is(&JoContentOpenRow::m_n_open_stage_id, open_stage_id));
}

const JoContentOpenRow* LocalGameData::GetContentOpenInfoById(int id) const {
    return First(m_content_open, Is(&JoContentOpenRow::m_n_id, id));
}

const JoCrusadeRow* LocalGameData::GetCrusadeInfo(int step_id) const {
    return First(m_crusade, Is(&JoCrusadeRow::n_step_id, step_id));
}

const JoCrusadeEnemyRow* LocalGameData::GetCrusadeEnemyInfo(CrusadeEnemyType type) const {
    return First(m_crusade_enemy, Is(&JoCrusadeEnemyRow::enemy_type, type));
}

const JoExploreRow* LocalGameData::GetExploreInfo(int area_id) const {
    return First(m_explore, Is(&JoExploreRow::m_n_explore_area_id, area_id));
}

// Takes the id of a single expedition and gives the area that offers it, while GetExploreInfo
// takes the area's own id. A miss is logged and returned as null.
const JoExploreRow* LocalGameData::GetExploreInfoUseListId(int explore_id) const {
    return LogMiss(First(m_explore, OffersExpedition(explore_id)), "Explore ID :{0} is not found!!", explore_id);
}

// An unknown id is logged by the inner look-up and then thrown as std::out_of_range.
const ExploreInfo& LocalGameData::GetExploreIdInfo(int explore_id) const {
    const JoExploreRow& area = Existing(GetExploreInfoUseListId(explore_id), explore_id);
    // This needs no null check: the area was found by this very condition, so its list has a
    // matching entry.
    return *FirstIn(area.m_l_explore, Is(&ExploreInfo::m_n_id, explore_id));
}

// Rank 0 and ranks above 100 are rewarded by boss level. A rank of 100 or less that no tier lists
// gives null; it does not fall back to the level.
const JoSoloRaidRewardRow* LocalGameData::GetSoloRaidReward(int rank, int boss_level) const {
    if (rank != 0 && rank <= LAST_RANKED_RAID_PLAYER) {
        return First(m_solo_raid_reward, [&](const auto& tier) { return InRanks(tier.m_ranks, rank); });
    }
    // Levels below 1 count as 1, so a player at level 0 gets the tier whose range begins at 1.
    const int level = std::max(boss_level, 1);
    return First(m_solo_raid_reward, [&](const auto& tier) { return InRange(tier.m_entrance_boss_lvs, level); });
}

const JoSoloRaidBossStatRow* LocalGameData::GetSoloRaidBoss(int boss_id, int boss_level) const {
    using Row = JoSoloRaidBossStatRow;
    // A boss has a row for each level, so the boss id narrows the search and the level decides.
    return First(m_solo_raid_boss, Is(&Row::m_n_boss_id, boss_id), Is(&Row::m_n_boss_level, boss_level));
}

RowList<JoSoloRaidBossStatRow> LocalGameData::GetSoloRaidBossList(int boss_id) const {
    return All(m_solo_raid_boss, Is(&JoSoloRaidBossStatRow::m_n_boss_id, boss_id));
}

const JoSoloRaidSeasonRow* LocalGameData::GetSoloRaidSeasonData(int boss_id) const {
    return First(m_solo_raid_season, Is(&JoSoloRaidSeasonRow::m_n_boss_id, boss_id));
}

const JoSoloRaidRotationRow* LocalGameData::GetSoloRaidRotationRow(int id) const {
    return First(m_solo_raid_rotation, Is(&JoSoloRaidRotationRow::m_n_id, id));
}

// Works like the raid reward, but the last ranked place comes from the constants. Rank 0 or a rank
// beyond that place is judged by score.
const JoArenaRewardRow* LocalGameData::GetArenaRewardByRankOrScore(int rank, int score) const {
    if (rank == 0 || rank > ConstData().max_arena_rank) return GetArenaRewardIdByScore(score);
    return First(m_arena_reward, [&](const JoArenaRewardRow& tier) { return InRanks(tier.ranks, rank); });
}

// Only tiers with a lowest and a highest score can match; the others are passed over.
const JoArenaRewardRow* LocalGameData::GetArenaRewardIdByScore(int score) const {
    return First(m_arena_reward, [&](const JoArenaRewardRow& tier) { return InRange(tier.scores, score); });
}

// No score leads into a ranked tier, so the bar of the tier below it is always full.
int LocalGameData::GetNextArenaTierScore(int rank, int score) const {
    // Throws if neither the rank nor the score leads to a tier.
    const JoArenaRewardRow& tier = Existing(GetArenaRewardByRankOrScore(rank, score), score);
    // A tier with ranks has no next score, which -1 tells the caller.
    if (!tier.ranks.empty()) return -1;
    // The next better tier has the id one lower, so the table must number its tiers from the best
    // down without gaps. A missing neighbour throws.
    const int next_id = WrapSub(tier.id, 1);
    const JoArenaRewardRow& next = Existing(First(m_arena_reward, Is(&JoArenaRewardRow::id, next_id)), next_id);
    // If tier 7 starts at 1000 and tier 6 at 1200, a player in tier 7 gets 1200. If tier 6 has
    // ranks, the answer is 1000, the start of the player's own tier. An empty score list makes
    // at() throw.
    return (next.ranks.empty() ? next : tier).scores.at(0);
}

const JoArenaBotRow* LocalGameData::GetArenaBot(int id) const {
    return First(m_arena_bot, Is(&JoArenaBotRow::id, id));
}

}  // namespace GameData
