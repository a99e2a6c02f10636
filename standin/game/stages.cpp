// The stages of all chapters: progress, entering, reporting a battle, and the rewards for stars.
#include <algorithm>
#include <climits>
#include <set>

#include "standin/game/event_dungeons.h"
#include "standin/game/missions.h"
#include "standin/game/routes.h"
#include "standin/game/stage_record.h"
#include "standin/game/tutorials.h"

namespace StandIn {
namespace {

using GameData::DataDungeonType;
using GameData::JoChapterMasterRow;
using GameData::JoChapterStageRow;

constexpr int MOST_STARS = 3;
constexpr int STAR_REWARDS = 3;
// Holds for stages whose own party limit is 0 or less.
constexpr int LARGEST_PARTY = 7;
// The first tutorial lends its fighters, who all go by this id.
constexpr int64_t LENT_CHARACTER = -1;
// The tutorials count on how these battles go.
constexpr int LAST_SCRIPTED_STAGE = 2;
constexpr int SCRIPTED_SEED = 7;

// The tables tell what a stage drops, but not how much or how often.
constexpr int GOLD_DROP = 200;
constexpr int POINT_DROP = 10;
// These odds are one in so many: an item comes every second time on average, a character every
// tenth.
constexpr int ITEM_ODDS = 2;
constexpr int CHARACTER_ODDS = 10;
constexpr int RUNE_ODDS = 12;

// Tests a range, so it relies on the story types standing together in the enumeration, from NORMAL
// to HELL_HARD. IsEvent does likewise with its own.
bool IsStory(const JoChapterMasterRow& chapter) {
    return chapter.m_type >= DataDungeonType::NORMAL && chapter.m_type <= DataDungeonType::HELL_HARD;
}

bool IsEvent(const JoChapterMasterRow& chapter) {
    return chapter.m_type >= DataDungeonType::EVENT && chapter.m_type <= DataDungeonType::EVENT_HELL_HARD;
}

ItemInfo StaminaFor(const JoChapterStageRow& stage) {
    return {ItemCategory::STAMINA, "0", stage.m_n_enter_stamina};
}

// Gives the count itself, so that CheckChapter can compare it and Exit can raise it. Going through
// here is what resets it.
int& WinsIn(Call& call, const JoChapterMasterRow& chapter) {
    int period = 0;
    if (chapter.m_reset_type == GameData::StageResetType::DAILY) period = static_cast<int>(GameDay(call.now));
    if (chapter.m_reset_type == GameData::StageResetType::WEEK) period = static_cast<int>(GameWeek(call.now));
    StageRecord& record = call.Part<StageRecord>();
    // Stores the present period and compares it with the one before: a daily chapter last counted
    // on day 100 starts from 0 on day 101. A chapter with neither reset keeps period 0, and its
    // count goes on.
    if (std::exchange(record.period_of_wins[chapter.m_n_id], period) != period) record.wins[chapter.m_n_id] = 0;
    return record.wins[chapter.m_n_id];
}

void Info(Call& call, const DungeonInfoRequest& request, DungeonInfoResponse& reply) {
    StageRecord& record = call.Part<StageRecord>();
    for (const int id : request.chapter_ids) {
        DungeonInfoResponse::Chapter chapter{.id = id, .last_clear = Stamp(0)};
        for (const int stage : Require(call.tables.GetChapterMasterData(id)).m_l_stage_ids) {
            chapter.stages.push_back({.id = stage, .star = record.StarsOf(stage)});
        }
        // Reads one bit per reward, the lowest first: a stored 5 is binary 101 and gives true,
        // false, true.
        for (int i = 0; i < STAR_REWARDS; ++i) chapter.clearstars.push_back((record.rewards[id] >> i & 1) != 0);
        reply.chapters.push_back(std::move(chapter));
    }
    reply.when = Stamp(call.now);
}

void CheckParty(Call& call, const std::vector<int64_t>& party, const JoChapterStageRow& stage) {
    // A stage with limit 3 takes one to three fighters; one with limit 0 takes up to seven.
    Require(!party.empty() && std::ssize(party) <= (stage.m_n_party_limit > 0 ? stage.m_n_party_limit : LARGEST_PARTY));
    std::set<int64_t> seen;
    for (const int64_t id : party) {
        // Until the login tutorial is passed, the lent id may occur and even repeat. Otherwise a
        // fighter must be owned and may stand in the party once, which the set ensures.
        if (id != LENT_CHARACTER || HasPassed(call, GameData::TutorialType::LOGIN))
            Require(seen.insert(call.OwnCharacter(id).id).second);
    }
}

// The first game day of all was a Thursday.
Week Weekday(const Call& call) {
    // Shifts Monday's bit by the days since Monday. Day 0 gives 3, a Thursday; day 4 gives 7 % 7 =
    // 0, a Monday. The flags must go up one bit per day.
    return static_cast<Week>(NumberOf(Week::MON) << (GameDay(call.now) + 3) % 7);
}

void CheckChapter(Call& call, const JoChapterMasterRow& chapter) {
    Require(HasAny(chapter.m_day_of_week, Week::ALL | Weekday(call)), ResultCode::DUNGEON_NOT_NOW);
    Require(!IsEvent(chapter) || IsEventOpen(call, chapter.m_n_schedule_id, false), ResultCode::DUNGEON_NOT_NOW);
    // A chapter whose required chapter has no row is open from the start.
    if (const JoChapterMasterRow* before = call.tables.GetChapterMasterData(chapter.m_n_clear_chapter)) {
        // Looking at the last stage is enough, since Enter asks for each stage's forerunner in
        // turn. The list must not be empty.
        const int stars = call.Part<StageRecord>().StarsOf(before->m_l_stage_ids.back());
        Require(stars > 0, ResultCode::DUNGEON_PREV_NOT_CLEARED);
    }
    // Wins are counted, not entries, so lost battles don't use up the limit. 0 or less means no
    // limit.
    Require(chapter.m_n_max_enter <= 0 || WinsIn(call, chapter) < chapter.m_n_max_enter,
            ResultCode::DUNGEON_ENTER_LIMIT_EXCEEDS);
}

// Nothing is taken yet: the client reads its stamina only from the report of a won battle.
void Enter(Call& call, const DungeonEnterRequest& request, DungeonEnterResponse& reply) {
    const JoChapterStageRow& stage = Require(call.tables.GetChapterStageData(request.stage_id));
    CheckParty(call, request.party, stage);
    StageRecord& record = call.Part<StageRecord>();
    const JoChapterMasterRow& chapter = ChapterOfStage(call, stage.m_n_id);
    CheckChapter(call, chapter);
    const std::vector<int>& stages = chapter.m_l_stage_ids;
    const auto place = std::ranges::find(stages, stage.m_n_id);
    // The first stage has no forerunner, and testing for it first keeps place[-1] inside the list.
    // The stage is sure to be found, as ChapterOfStage picked the chapter by it.
    Require(place == stages.begin() || record.StarsOf(place[-1]) > 0, ResultCode::DUNGEON_PREV_NOT_CLEARED);
    Require(call.account.stamina.val >= stage.m_n_enter_stamina, ResultCode::DUNGEON_NOT_ENOUGH_STAMINA);

    // Exit checks its report against what is stored here and trains this party. Entering again
    // replaces a battle that wasn't reported.
    record.entered_stage = stage.m_n_id;
    record.party = request.party;
    const int seed = 1 + call.Roll(INT_MAX);
    // Stages up to 2 get the fixed seed 7, others a rolled one of at least 1.
    reply.rand_seed = record.seed = stage.m_n_id <= LAST_SCRIPTED_STAGE ? SCRIPTED_SEED : seed;
}

ItemInfo RollDrop(Call& call, const std::string& rcode) {
    if (rcode.starts_with("GOLD:")) return {rcode, GOLD_DROP};
    if (rcode.starts_with("P_")) return {rcode, POINT_DROP};
    // A miss is still an item, with quantity 0. For "CHAR:" one roll in ten gives 1, for the rest
    // one in two.
    return {rcode, call.Roll(rcode.starts_with("CHAR:") ? CHARACTER_ODDS : ITEM_ODDS) == 0 ? 1 : 0};
}

// A rune stage drops one rune of its signs: an SSR once in its odds, and an SR three times.
ItemInfo RollRune(Call& call, const std::vector<GameData::RuneCategory>& signs) {
    using enum GameData::Rarity;
    // All signs listed are equally likely. The list must have one, which Exit checks before it
    // calls.
    const GameData::RuneCategory sign = signs[call.Roll(static_cast<int>(signs.size()))];
    const int roll = call.Roll(RUNE_ODDS);
    // Of twelve rolls, 0 gives an SSR, 1 to 3 an SR and the other eight an R.
    const auto& rune = Require(call.tables.GetRuneInfo(sign, roll == 0 ? SSR : roll <= 3 ? SR : R));
    return {ItemCategory::RUNE, Text::Format(rune.rune_no), 1};
}

// A rune that the player has asked to have recycled comes as its points.
ItemInfo Recycled(const Call& call, const ItemInfo& drop, const DungeonExitRequest::AutoRecycle& wish) {
    using GameData::Rarity;
    const Rarity rarity = Require(call.tables.GetRuneInfo(Text::Parse<int32_t>(drop.m_id).value_or(0))).rarity;
    // There are wishes for R and SR alone, so an SSR is kept whatever was asked.
    if (!(rarity == Rarity::R && wish.rune_rarity_r) && !(rarity == Rarity::SR && wish.rune_rarity_sr)) return drop;
    const int points = Require(call.tables.GetRuneRecycleInfo(rarity)).rune_point_profit;
    return {ItemCategory::P_RUNE, "0", points * drop.m_n_quantity};
}

void NoteStars(Call& call, int stage_id, int stars) {
    StageRecord& record = call.Part<StageRecord>();
    // Keeps the best: 3 stars followed by 1 stay 3.
    record.stars[stage_id] = std::max(record.StarsOf(stage_id), stars);
    // The furthest stage is the highest id, so replaying an early stage doesn't move it back. A
    // stage that no chapter lists is refused by the lookup.
    if (IsStory(ChapterOfStage(call, stage_id))) record.last_story_stage = std::max(record.last_story_stage, stage_id);
}

void TrainParty(Call& call, const JoChapterStageRow& stage, bool is_first, DungeonExitResponse& reply) {
    const int first_clear = is_first ? stage.m_n_first_clear_char_exp : 0;
    // The party is the one stored by Enter, as the report isn't asked who fought.
    for (const int64_t id : call.Part<StageRecord>().party) {
        if (id == LENT_CHARACTER) continue;
        Character& member = call.OwnCharacter(id);
        call.GrantExp(member, stage.m_n_char_exp + first_clear);
        // Added after the experience is granted, so the client gets the character as it now is. On
        // a first clear worth 50 on top of 100, base is 100 and both other fields are 50.
        reply.character_verbose.push_back(
            {.char_ = member, .base = stage.m_n_char_exp, .bonus = first_clear, .first_clear = first_clear});
    }
}

void CountClear(Call& call, const JoChapterStageRow& stage, Optional<QuestDelta>& quest) {
    const JoChapterMasterRow& chapter = ChapterOfStage(call, stage.m_n_id);
    call.CountQuest(QuestEventID::Q_USE_STAMINA, stage.m_n_enter_stamina, quest);
    if (chapter.m_type == DataDungeonType::RUNE) call.CountQuest(QuestEventID::Q_RUNE_DUNGEON_CLEAR, 1, quest);
    if (chapter.m_type >= DataDungeonType::NORMAL && chapter.m_type <= DataDungeonType::HELL_HARD)
        CountMission(call, EventClearTermID::E_NORMAL_DUNGEON_CLEAR, 1);
    if (IsEvent(chapter)) call.CountQuest(QuestEventID::Q_EVENT_DUNGEON_CLEAR, 1, quest);
}

// The steps depend on their order: the battle is closed, the old stars are read, then the win is
// noted and paid for, and the rewards follow.
void Exit(Call& call, const DungeonExitRequest& request, DungeonExitResponse& reply) {
    StageRecord& record = call.Part<StageRecord>();
    Require(request.star >= 0 && request.star <= MOST_STARS);
    // Clears the entered stage while comparing it, so a second report of the same battle finds 0
    // there and is refused.
    Require(std::exchange(record.entered_stage, 0) == request.stage_id && record.seed == request.rand_seed);
    const JoChapterStageRow& stage = Require(call.tables.GetChapterStageData(request.stage_id));
    // No stars means a lost battle: it is over, but costs no stamina, counts no win and brings
    // nothing.
    if (request.star == 0) return;

    const JoChapterMasterRow& chapter = ChapterOfStage(call, stage.m_n_id);
    // Has to be read before NoteStars, or no clear would look like the first.
    const int stars_before = record.StarsOf(stage.m_n_id);
    const bool is_first = stars_before == 0;
    ++WinsIn(call, chapter);
    NoteStars(call, stage.m_n_id, request.star);
    call.Pay(StaminaFor(stage), ResultCode::DUNGEON_NOT_ENOUGH_STAMINA);
    // The client adds to this reading what the drops bring.
    reply.stamina = call.account.stamina;
    for (const std::string& rcode : stage.m_arr_drop_rewards) call.Grant(RollDrop(call, rcode), reply.drops);
    if (const auto& signs = stage.m_l_rune_drop_reward; !signs.empty()) {
        // A request without recycling wishes counts as one that wishes for none.
        call.Grant(Recycled(call, RollRune(call, signs), OrEmpty(request.auto_recycle)), reply.drops);
    }
    if (is_first) call.Grant(stage.m_first_clear_reward, reply.drops);
    CountClear(call, stage, reply.quest);
    // Passes the change against the best so far: 2 on a first clear, then 1 for reaching 3. A
    // worse run gives a negative number.
    if (IsEvent(chapter)) CountEventClear(call, chapter.m_n_schedule_id, request.star - stars_before, reply);
    TrainParty(call, stage, is_first, reply);
    // The player's own experience equals the stamina that the stage costs.
    reply.user_exp = call.GrantUserExp(stage.m_n_enter_stamina, reply.quest);
}

void CollectStarReward(Call& call, const DungeonRewardClearRequest& request, DungeonRewardClearResponse& reply) {
    const JoChapterMasterRow& chapter = Require(call.tables.GetChapterMasterData(request.chapter_id));
    // Rewards count from 0. The check protects both the unchecked index in the grant and the shift
    // below.
    Require(request.reward >= 0 && request.reward < std::ssize(chapter.l_clear_star_rewards));
    StageRecord& record = call.Part<StageRecord>();
    int stars = 0;
    for (const int stage : chapter.m_l_stage_ids) stars += record.StarsOf(stage);
    Require(stars >= chapter.m_l_clear_star_count.at(request.reward), ResultCode::DUNGEON_NOT_COLLECTABLE);
    int& collected = record.rewards[chapter.m_n_id];
    Require((collected >> request.reward & 1) == 0, ResultCode::DUNGEON_ALREADY_COLLECTED);
    // Marks the reward by its bit: with reward 0 taken the value is 1, and taking reward 2 adds 4
    // to make 5.
    collected |= 1 << request.reward;
    call.Grant(chapter.l_clear_star_rewards[request.reward], reply.drops);
}

void TellLastStage(Call& call, const LobbyRequest& request, LobbyResponse& reply) {
    const int last = call.Part<StageRecord>().last_story_stage;
    // Leaves the reply's part unset before the first story stage is cleared.
    if (!request.quick && last > 0) Made(reply.dungeon_last).normal_stage_id = last;
}

// cleared STAGE [LAST] [stars=N]: one stage, or all from the one to the other. They bring no rewards.
void Cleared(Call& call, const Words& words) {
    const int stars = words.Option("stars", MOST_STARS);
    // "cleared 5 8 stars=2" notes stages 5, 6, 7 and 8; without LAST the loop runs once. Each id
    // in between must be listed by a chapter, and stars already higher stay.
    for (int stage = words.Number(0); stage <= words.Number(1, words.Number(0)); ++stage) NoteStars(call, stage, stars);
}

const Routes ROUTES(Info, Enter, Exit, CollectStarReward);
const Shares SHARES(TellLastStage);
const Verb CLEARED("cleared", Cleared);

}  // namespace

// Goes through the chapters in table order, and the first that lists the stage wins. The reference
// points into the tables, not into a copy.
const JoChapterMasterRow& ChapterOfStage(const Call& call, int stage_id) {
    for (const JoChapterMasterRow& chapter : call.tables.m_chapter_master.Rows()) {
        if (std::ranges::count(chapter.m_l_stage_ids, stage_id) > 0) return chapter;
    }
    throw Refusal{ResultCode::BAD_REQUEST};
}

}  // namespace StandIn
