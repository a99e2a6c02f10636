// What the journeys of the quests, the event choice and the book can't reach.
#include "features/events/book_filter.h"
#include "features/events/event_chapters.h"
#include "features/events/quest_lists.h"
#include "net/progress/quest_requests.h"
#include "tests/support/game/game_test.h"

namespace {

using Board = Quests::Board;
using GameData::JoChapterScheduleRow;
using protos::QuestEventID;
using testing::ElementsAre;

template <class Entries, class Member>
auto Each(const Entries& entries, Member member) {
    std::vector<std::decay_t<decltype(entries.front().*member)>> values;
    for (const auto& entry : entries) values.push_back(entry.*member);
    return values;
}

using QuestRules = GameTest;

TEST_F(QuestRules, TheServerPaysOnlyWhatIsDueAndOnlyOnce) {
    EnterLobby("diligent");
    using enum ResultCode;
    const std::tuple<Board, int, ResultCode> CLAIMS[] = {
        {Board::Daily, 1, QUEST_NOT_SCHEDULED},      {Board::Daily, 2, OK},
        {Board::Daily, 2, QUEST_ALREADY_COLLECTED},  {Board::Weekly, 2, QUEST_OLD_RECORD},
        {Board::Main, 102, QUEST_NOT_SCHEDULED},     {Board::Main, 101, OK},
        {Board::Main, 101, QUEST_ALREADY_COLLECTED}, {Board::Main, 201, QUEST_NOT_SCHEDULED},
        {Board::Guide, 1, QUEST_ALREADY_COLLECTED},
    };
    for (const auto& [board, id, code] : CLAIMS) EXPECT_EQ(Await(ReqQuestReward(board, id)).TakeCode(), code) << id;

    // A meal from 13:00 to 15:00.
    local.Skip(3);
    EXPECT_EQ(Await(ReqQuestReward(Board::Daily, 8)).TakeCode(), QUEST_NOT_SCHEDULED);
    local.Skip(22);
    EXPECT_EQ(Await(ReqQuestReward(Board::Daily, 8)).TakeCode(), OK);
    EXPECT_EQ(Await(ReqQuestReward(Board::Daily, 2)).TakeCode(), QUEST_OLD_RECORD);
}

TEST_F(QuestRules, AMainChainShowsLevelsAndEndsWithItsLastQuest) {
    EnterLobby("novice");
    Quests& quests = Player().m_quests;
    quests.GetMainQuest(QuestEventID::Q_USER_LEVEL_UP) = {QuestEventID::Q_USER_LEVEL_UP, 4, 102};
    const QuestEntry level = QuestLists::OfBoard(Board::Main).back();
    EXPECT_EQ(std::tuple(level.id, level.count, level.goal, level.IsCollectable()), std::tuple(103, 5, 10, false));

    quests.GetMainQuest(QuestEventID::Q_USER_LEVEL_UP).m_n_rewarded_until = 103;
    EXPECT_NE(QuestLists::OfBoard(Board::Main).back().event_id, QuestEventID::Q_USER_LEVEL_UP);
}

TEST_F(QuestRules, TheGuildListsWhatCanBeCollectedFirstAndDropsWhatWas) {
    EnterLobby("novice");
    Player().m_guild_quests.m_l_guild_quest = {QuestGuild{{.m_n_id = 2, .m_b_rewardable = true}}};
    EXPECT_EQ(QuestLists::OfGuild().front().id, 2);
    Player().m_guild_quests.Find(2)->m_b_rewarded = true;
    EXPECT_THAT(Each(QuestLists::OfGuild(), &QuestEntry::id), testing::Not(testing::Contains(2)));
}

TEST(EventChapters, TheOpeningEventComesFirstAndPhasesTurnWithTheDate) {
    const auto schedule = [](int id, int start_day, int lock_days = 0) {
        JoChapterScheduleRow row{.m_n_id = id};
        row.UpdateStartDateTime({2024, 3, start_day}, lock_days > 0, lock_days);
        return row;
    };
    const JoChapterScheduleRow opening = schedule(1, 5, 2);
    const auto listed =
        ListEventChapters({schedule(3, 4), schedule(4, 7), opening, schedule(2, 1), schedule(3, 2)}, {2024, 3, 6});
    EXPECT_THAT(Each(listed, &JoChapterScheduleRow::m_n_id), ElementsAre(1, 2, 3));

    EXPECT_EQ(PhaseOf(opening, {2024, 3, 6, 23, 59}), EventPhase::LOCKED);
    EXPECT_EQ(PhaseOf(opening, {2024, 3, 7}), EventPhase::BATTLES);
    EXPECT_EQ(PhaseOf(opening, {2024, 4, 4}), EventPhase::REWARDS);
    EXPECT_EQ(PhaseOf(opening, EndOfPhase(opening, {2024, 4, 4})), EventPhase::OVER);
}

TEST(Book, SortsByKindClassRarityAndIdAndFiltersByEitherBattleType) {
    using namespace GameData;
    LocalGameData tables;
    const auto add = [&](int id, ClassType class_type, Rarity rarity) -> JoCharAllyMasterRow& {
        JoCharAllyMasterRow& row = tables.m_char_ally_master.m_rows.emplace_back();
        std::tie(row.id, row.class_type, row.rarity, row.in_album) = std::tuple(id, class_type, rarity, true);
        return row;
    };
    add(1, ClassType::DEALER, Rarity::SSR).char_type = CharType::STAR;
    add(2, ClassType::TANKER, Rarity::SSR).battle_type2 = CharBattleType::BACK_ATTACK;
    add(3, ClassType::DEALER, Rarity::SSR).in_album = false;
    add(40, ClassType::DEALER, Rarity::SSR).battle_type1 = CharBattleType::JUMP_ATTACK;
    add(55, ClassType::DEALER, Rarity::SSR);
    add(60, ClassType::DEALER, Rarity::R);

    EXPECT_THAT(BookFilter().Apply(tables), ElementsAre(55, 40, 60, 2, 1));
    EXPECT_THAT(BookFilter{.battle_types = 0b00100}.Apply(tables), ElementsAre(2));
    EXPECT_THAT((BookFilter{InfoType::ATK, 0b11101}.Apply(tables)), ElementsAre(55, 60));
}

}  // namespace
