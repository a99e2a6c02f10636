// The quest boards, the guide and the guild's quests.
#include "tests/state/player_test.h"

namespace {

using namespace protos;
using GameData::QuestType;
using testing::ElementsAre;
using enum QuestEventID;
using enum GameData::HardCodingGuideQuest;

// Runs quest deltas against a fresh player and collects the notices they raise, so that a test can
// check the kinds in order.
class QuestsTest : public PlayerTest {
protected:
    QuestsTest() {
        app->LoadLocaleData(Kiln::LANG::eng);
        StateHooks::on_quest_notice.Add(app.Get(), [this](const QuestNotice& notice) { notices.push_back(notice); });
    }

    // The kinds of the notices that an event raises.
    std::vector<QuestType> Count(QuestEventID event, int amount, bool b_show_notice = true) {
        quests.ApplyQuestDelta(QuestDelta{.count = {{.event_ = event, .count = amount}}}, b_show_notice);
        return TakeNotices();
    }

    std::vector<QuestType> TakeNotices() {
        std::vector<QuestType> types;
        // The list is swapped for an empty one, so a call returns just what was raised since the
        // last.
        for (const QuestNotice& notice : std::exchange(notices, {})) types.push_back(notice.type);
        return types;
    }

    // These references are bound once. Tests that open another session ask Player() again instead
    // of using them.
    Quests& quests = Player().m_quests;
    GuideQuests& guide = Player().m_guide;
    std::vector<QuestNotice> notices;
};

TEST_F(QuestsTest, TheStaminaQuestIsAnnouncedOnceWhetherItsTermIsHitOrJumped) {
    // 20 and 10 make 30, which hits the term; 20 and 15 make 35, which jumps over it. Both must
    // give one notice, and the 6 that follow none.
    for (const int second_lump : {10, 15}) {
        // Assigns through the reference, so the player's own board starts the round from zero.
        quests = {};
        EXPECT_THAT(Count(Q_USE_STAMINA, 20), ElementsAre());
        EXPECT_FALSE(quests.m_b_daily_quest_noti_mark);
        EXPECT_THAT(Count(Q_USE_STAMINA, second_lump), ElementsAre(QuestType::DAILY));
        EXPECT_THAT(Count(Q_USE_STAMINA, 6), ElementsAre());
        EXPECT_TRUE(quests.m_b_daily_quest_noti_mark);
    }
}

TEST_F(QuestsTest, OtherRecurringQuestsAreAnnouncedOnlyAtTheirVeryTerm) {
    // Four at once jump past the daily term: no notice, but the daily mark is set all the same.
    // The next one brings the weekly quest to exactly 5, which is announced.
    EXPECT_THAT(Count(Q_ARENA_JOIN, 4), ElementsAre());
    EXPECT_TRUE(quests.m_b_daily_quest_noti_mark);
    EXPECT_THAT(Count(Q_ARENA_JOIN, 1), ElementsAre(QuestType::WEEKLY));

    quests.ApplyQuestReceive(Quests::Board::Weekly, 1, Q_NULL);
    // Cleared by hand, so that the check below can tell whether the sixth join sets it again. It
    // must not, as the reward has been taken, though the count goes on.
    quests.m_b_weekly_quest_noti_mark = false;
    Count(Q_ARENA_JOIN, 1);
    EXPECT_EQ(quests.GetWeeklyQuest(Q_ARENA_JOIN)->m_n_count, 6);
    EXPECT_FALSE(quests.m_b_weekly_quest_noti_mark);
}

TEST_F(QuestsTest, AMainChainMovesOneRowADeltaAndEndsWithItsLastRow) {
    // Its term that asks for levels would be announced too.
    Tables().GetPactRow(2)->m_b_summoned = true;
    // However much a delta brings, it completes one row, so three rows take three deltas. The
    // fourth finds the chain at its end.
    for (const int completed : {101, 102, 103}) {
        EXPECT_THAT(Count(Q_USER_LEVEL_UP, 20), ElementsAre(QuestType::MAIN));
        EXPECT_EQ(quests.GetMainQuest(Q_USER_LEVEL_UP).m_n_completed_until, completed);
    }
    EXPECT_THAT(Count(Q_USER_LEVEL_UP, 20), ElementsAre());
    // Without notices the chain still moves on to row 201.
    EXPECT_THAT(Count(Q_GACHA_CHAR, 2, false), ElementsAre());
    EXPECT_EQ(quests.GetMainQuest(Q_GACHA_CHAR).m_n_completed_until, 201);

    const size_t known = quests.m_l_main_quest.size();
    // Events that no main chain listens to must not add an entry to the map.
    Count(static_cast<QuestEventID>(43), 1);
    Count(Q_MEAL_2, 1);
    EXPECT_EQ(quests.m_l_main_quest.size(), known);
}

TEST_F(QuestsTest, ANoticeNamesItsKindAndItsQuest) {
    // Id 0 and the kind NONE are passed over in silence, so just the third call leaves a notice.
    ShowQuestNoticeMsg(0, QuestType::DAILY);
    ShowQuestNoticeMsg(1, QuestType::NONE);
    ShowQuestNoticeMsg(1, QuestType::DAILY);
    ASSERT_EQ(notices.size(), 1u);
    EXPECT_EQ(notices[0].title + ": " + notices[0].message, "Daily quest done: Honest Work");
}

TEST_F(QuestsTest, TheGuideAnnouncesOnlyTheStepThatIsNextAndOnlyOnce) {
    int steps_done = 0;
    StateHooks::on_guide_step_done.Add(app.Get(), [&] { ++steps_done; });
    guide.m_b_available_guide = true;
    guide.NoteCollected(2);

    EXPECT_THAT(Count(Q_ARENA_JOIN, 1), ElementsAre());
    EXPECT_FALSE(guide.guideQuestRewardable());
    // The repeated step and those that aren't next raise no notice, so four calls announce one.
    for (const auto step : {GQ_CHAR_LV_UP, GQ_CHAR_LV_UP, GQ_EXPLORE, GQ_SHOP_ARTI_P}) guide.ShowGuideNoticeMsg(step);
    EXPECT_THAT(TakeNotices(), ElementsAre(QuestType::GUIDE));
    EXPECT_EQ(steps_done, 1);
    EXPECT_EQ(guide.m_n_new_proceedable_guide_quest_id, 6);

    guide.NoteCollected(4);
    // A step done ahead of its turn is remembered: once step 4 is collected, the guide has a
    // reward waiting without another call.
    EXPECT_TRUE(guide.m_b_available_guide && guide.guideQuestRewardable());
    guide.NoteCollected(11);
    EXPECT_FALSE(guide.m_b_available_guide);
}

TEST_F(QuestsTest, TheGuidesStageStepGoesByTheLastStage) {
    for (const int stage : {2, 3}) {
        Player().m_dungeons.m_n_last_dungeon_stage_id = stage;
        // The call alone doesn't complete this step. It looks at the last cleared stage, so 2 is
        // too early and 3 is enough.
        guide.ShowGuideNoticeMsg(GQ_STORY_DUNGEON_FIRST_CLEAR);
        EXPECT_EQ(guide.guideQuestRewardable(), stage == 3);
        EXPECT_EQ(TakeNotices().size(), stage == 3 ? 1u : 0u);
    }
}

TEST_F(QuestsTest, AGuideStepOutlivesAClientThatIsKilled) {
    guide.ShowGuideNoticeMsg(GQ_GUILD);
    // SaveData is left out on purpose: what the step itself wrote must be enough. This turn of the
    // loop lets that happen before the session is read back.
    Step();
    app->OpenSession(USER_ID);
    EXPECT_TRUE(Player().m_guide.CheckCompleteGuideQuest(GQ_GUILD));
}

TEST_F(QuestsTest, GuideStepsSurviveARestartAlsoFromAClientWithMoreOfThem) {
    guide.CompleteGuideQuest(GQ_GUILD);
    // A list of 25 stands for one stored by a client with more steps. Reading it must keep the
    // steps this client knows.
    guide.m_arr_completed_quest.resize(25);
    guide.m_arr_completed_quest.back() = true;
    app->SaveData();
    app->OpenSession(USER_ID);
    EXPECT_TRUE(Player().m_guide.CheckCompleteGuideQuest(GQ_GUILD));
    EXPECT_TRUE(Player().m_guide.CheckCompleteGuideQuest(GQ_CHAR_N_GET));
    EXPECT_FALSE(Player().m_guide.CheckCompleteGuideQuest(GQ_INVENTORY));
}

TEST_F(QuestsTest, GuildQuestsLastForAGameWeek) {
    GuildQuests& guild = Player().m_guild_quests;
    const auto days_ago = [](int days) { return Timestamp{.seconds = int(UtilityTime::curUnixTime()) - days * 86400}; };
    // The clock stands at Wednesday noon and the week turns on Sunday at 20:00. One day ago is
    // within this week; three days ago is Sunday noon, eight hours before the turn, so quest 2 is
    // dropped with its count of 7.
    guild.ApplyGuildQuestInfo(
        {{.id = 1, .update = days_ago(1), .count = 50}, {.id = 2, .update = days_ago(3), .count = 7}});
    EXPECT_TRUE(guild.Find(1)->m_b_rewardable);
    EXPECT_FALSE(guild.Find(2));

    guild.ApplyGuildQuestDelta(GuildQuestDelta{.count = {{.event = GuildEventID::G_ARENA_JOIN, .count = 19}}});
    // 19 and 1 make 20, so nothing of the old 7 was kept. The unknown id 99 does no harm, and
    // there is a single notice.
    guild.ApplyGuildQuestDelta(
        GuildQuestDelta{.count = {{.event = GuildEventID::G_ARENA_JOIN, .count = 1}}, .cleared = {2, 99}});
    EXPECT_EQ(guild.Find(2)->m_n_count, 20);
    EXPECT_TRUE(guild.Find(2)->m_b_rewardable);
    EXPECT_THAT(TakeNotices(), ElementsAre(QuestType::GUILD));

    now = {2024, 3, 10, 19, 59};
    EXPECT_FALSE(guild.CheckGuildQuestWeekOver());
    now = {2024, 3, 10, 20};
    EXPECT_TRUE(guild.CheckGuildQuestWeekOver());
    // The first count after the turn starts the quest anew: 1, not 21.
    guild.ApplyGuildQuestDelta(GuildQuestDelta{.count = {{.event = GuildEventID::G_ARENA_JOIN, .count = 1}}});
    EXPECT_EQ(guild.Find(2)->m_n_count, 1);
}

TEST_F(QuestsTest, WhatIsCountedAfterTheTurnOfDayOrWeekBeginsAnew) {
    // A Saturday, one minute before the day turns at 20:00. The daily count then restarts at 1
    // while the weekly one goes on to 4, until Sunday at 20:00 restarts that too.
    now = {2024, 3, 9, 19, 59};
    Count(Q_ARENA_JOIN, 3);
    now = {2024, 3, 9, 20};
    Count(Q_ARENA_JOIN, 1);
    EXPECT_EQ(quests.GetDailyQuest(Q_ARENA_JOIN)->m_n_count, 1);
    EXPECT_EQ(quests.GetWeeklyQuest(Q_ARENA_JOIN)->m_n_count, 4);
    now = {2024, 3, 10, 20};
    Count(Q_ARENA_JOIN, 1);
    EXPECT_EQ(quests.GetWeeklyQuest(Q_ARENA_JOIN)->m_n_count, 1);
}

}  // namespace
