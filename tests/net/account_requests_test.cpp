// The requests of the account, of blobs, of progress and of quests, and the lobby reply's steps for them.
#include "net/account/account_requests.h"

#include "net/account/blob_requests.h"
#include "net/dormant/publisher_requests.h"
#include "net/dormant/requests.h"
#include "net/progress/progress_requests.h"
#include "net/progress/quest_requests.h"
#include "protocol/attendance.h"
#include "protocol/character.h"
#include "protocol/progress.h"
#include "protocol/publisher.h"
#include "tests/net/scripted_test.h"

namespace {

using namespace protos;
using GameData::TutorialType;
using Board = Quests::Board;
using AccountRequests = ScriptedTest;
using enum QuestEventID;

// Exchange takes the call, the message it should send and the reply to give, and hands back what
// the caller receives. Both check-ins are run on one board, so the second also shows that the
// first one's gold is kept.
TEST_F(AccountRequests, CheckingInPaysAndMovesTheBoards) {
    auto& board = Player().m_attendance;
    // Only the event's day is given. The last check-in date is left unset, which is why a day
    // counts as over.
    FillAttendance({.attendance_event = LobbyResponse::Attendance{.nth = 4}});
    EXPECT_TRUE(UtilityTime::CheckDaysOver(board.m_n_attend_last_date));
    EXPECT_FALSE(board.m_b_comeback_user);
    // Raised by hand, so that the two requests below can be seen to lower them, each its own.
    board.m_b_attend_reward_need = board.m_b_comeback_reward_need = true;

    const AttendanceRewards rewards =
        Exchange(ASK(ReqAttendance()), AttendanceRequest(),
                 {.nth = 3, .drops = Gift("GOLD:0", 70), .from_open = {{.item_id = "GOLD:0"}}});
    EXPECT_EQ(std::tuple(rewards.from_open.size(), rewards.from_normal.size(), Purse().gold()), std::tuple(1u, 0u, 70));
    // Day 3 comes from this reply, while event day 4 still stands from the lobby: checking in does
    // not overwrite it. The total goes to 1.
    EXPECT_EQ(std::tuple(board.m_n_attend_day, board.m_n_attend_event_day, board.m_n_total_days), std::tuple(3, 4, 1));
    EXPECT_FALSE(board.m_b_attend_reward_need || UtilityTime::CheckDaysOver(board.m_n_attend_last_date));

    Exchange(ASK(ReqComeback()), ComebackRequest(), {.nth = 2, .drops = Gift("GOLD:0", 30)});
    // 100 is the 70 of the first reply and the 30 of this one.
    EXPECT_EQ(std::tuple(board.m_n_comeback_day, board.m_b_comeback_reward_need, Purse().gold()),
              std::tuple(2, false, 100));
}

// The first change uses up the free one, which is why the second is sent without want_free. The
// first reply names no diamonds, and the balance must stay at 500 rather than fall to zero.
TEST_F(AccountRequests, OnlyAPaidChangeOfNameTouchesTheDiamonds) {
    auto& profile = Player().profile();
    profile.nickname = "Ida";
    profile.m_b_free_change_nick = true;
    Purse().ApplyRemainDia(500);
    // The player's own id is put among the guild's members, so that the rename can be checked
    // there too.
    Player().m_guilds.m_guild.JoinGuildMember({.user_id = Player().m_user_info.userid});

    Exchange(ASK(ReqChangeNickName("Ada")), ChangeNickRequest{.new_nick = "Ada", .want_free = true, .old_nick = "Ida"});
    EXPECT_EQ(Purse().diamondTotal(), 500);
    // The reply's remain_dia is the balance left, not the price: 500 becomes 200, and not 300.
    Exchange(ASK(ReqChangeNickName("Eda")), ChangeNickRequest{.new_nick = "Eda", .old_nick = "Ada"},
             {.remain_dia = 200});
    EXPECT_EQ(Purse().diamondTotal(), 200);
    EXPECT_EQ(Player().m_guilds.m_guild.m_l_guild_members.at(0).m_user_info.nickname, "Eda");
}

TEST_F(AccountRequests, TheSmallOnesSendTheirFieldsAndKeepWhatTheyGet) {
    Exchange(ASK(ReqAvatar(19, 502)), AvatarRequest{.char_no = 19, .skin_id = 502});
    EXPECT_EQ(Player().profile().avatar.skin_id, 502);
    EXPECT_EQ(Exchange(ASK(ReqChatServerUrl()), GetChatServerRequest(), {.address = "here"}).address, "here");

    // Two sources pay into one purse, 1 and then 10, which makes the 11 checked below.
    Exchange(ASK(ReqOneTimeRewardCollect(1)), OneTimeRewardCollectRequest{.id = 1}, {.drops = Gift("GOLD:0", 1)});
    Exchange(ASK(ReqLevelUpPackageReward(3, "thornwake.levels")), LevelupPackageRewardRequest{.reward_id = 3},
             {.reward = Gift("GOLD:0", 10)});
    EXPECT_TRUE(Player().m_levelup_packages.GetLevelUpPackageProgress("thornwake.levels").m_b_all_clear);
    EXPECT_EQ(Purse().gold(), 11);

    // The gains are kept by character number. With them at hand, a second call is expected to take
    // the short cut.
    Exchange(ASK(ReqCharGains()), CharGainsRequest(), {.chargains = {{.no = 12, .gains = 3}}});
    EXPECT_EQ(Player().roster.m_char_gains.at(12), 3);
    EXPECT_TRUE(IsShortCut(ReqCharGains()));

    EXPECT_EQ(Exchange(ASK(ReqNoticeList("os")), BrightvaleNoticeListRequest{.os = "os"}, {.json = "[]"}), "[]");
    EXPECT_EQ(Exchange(ASK(ReqCouponUrl("os")), BrightvaleInGameCouponURLRequest{.os = "os"}, {.url = "a"}), "a");
    EXPECT_EQ(Exchange(ASK(ReqCustomerServiceUrl("os", "1")),
                       BrightvaleInGameCustomerServiceURLRequest{.os = "os", .clientVersion = "1"}, {.url = "b"}),
              "b");
}

// Writes one blob and then asks for two keys. The key that was not written is left out of the
// records rather than returned as an empty one, so a caller must not match records to keys by
// position.
TEST_F(AccountRequests, BlobsComeBackAndARefusedReadIsAnEmptyOne) {
    EXPECT_TRUE(Await(ReqBlobWrite("face", Avatar{.char_no = 7})));
    const BlobRecords records = *Await(ReqBlobReadOnlyMultiple({"none", "face"}));
    ASSERT_EQ(records.size(), 1u);
    // The bytes are turned back into an Avatar, which shows that the write and the read agree on
    // the form.
    EXPECT_EQ(FromGraph<Avatar>(std::string(records[0].blob->begin(), records[0].blob->end()))->char_no, 7);

    // The blob exists, yet a refused read still gives an answer, with nothing in it. A caller of
    // this request therefore sees emptiness, not the error code.
    game.Refuse(BlobReadRequest::PATH, ResultCode::TEMPORARY_ERROR);
    EXPECT_TRUE(Await(ReqBlobReadOnlyOne("face"))->empty());
    EXPECT_THAT(untaken, testing::IsEmpty());
}

TEST_F(AccountRequests, TheServersSavePointsReplaceThoseReportedBefore) {
    // Held by reference, so each check below sees the state as the latest request left it.
    const SavePoints& points = Player().m_save_points;
    // Finishing tutorial 5 marks CHAPTER at once, without waiting for the server's list.
    Exchange(ASK(ReqTutorialComplete(5)), TutorialCompleteRequest{.id = 5});
    EXPECT_TRUE(points.CheckTutorial(TutorialType::CHAPTER));
    // The reply lists nothing, and the mark goes: the server's list replaces the local one instead
    // of being added to it.
    Exchange(ASK(ReqTutorialInfo()), TutorialInfoRequest());
    EXPECT_FALSE(points.CheckTutorial(TutorialType::CHAPTER));

    const GameData::JoStoryRewardRow& story = Tables().m_story_reward.Rows().front();
    // The caller passes story_id, but the request carries the reward row's id, so the row has to
    // be found first.
    Exchange(ASK(ReqStoryComplete(story.story_id)), StoryRewardRequest{.id = story.id}, {.reward = Gift("GOLD:0", 5)});
    EXPECT_TRUE(points.CheckStory(story.story_id));
    // With no reward row for the story there is no id to send. The call answers false and no
    // request goes out.
    EXPECT_FALSE(Await(ReqStoryComplete("unrewarded")));
    EXPECT_THAT(http.TakeRequests(), testing::IsEmpty());
}

TEST_F(AccountRequests, ASkinIsEarnedWornAndTakenOff) {
    Exchange(ASK(ReqSkinReward(88, 501)), SkinRewardRequest{.skin_id = 501, .char_id = 88},
             {.reward = Gift("SKIN:501", 1)});
    // The last argument says whether to take the skin off. Here it is false, and skin 501 is sent
    // as given.
    Exchange(ASK(ReqSkinApply(1, 501, false)), SkinSelectRequest{.char_no = 1, .skin_id = 501});
    EXPECT_EQ(Player().skins.WornBy(1), 501);
    // Taking off sends no skin_id, although 501 is passed in. WornBy then gives 0, which stands
    // for no skin.
    Exchange(ASK(ReqSkinApply(1, 501, true)), SkinSelectRequest{.char_no = 1});
    EXPECT_EQ(Player().skins.WornBy(1), 0);
}

// Fills the daily, main and weekly boards as a lobby reply does, checks which counts and marks
// survive, then collects one reward each from the daily, main and guide boards to see them move
// on.
TEST_F(AccountRequests, TheLobbyFillsTheBoardsAndRewardsMoveThemOn) {
    Quests& quests = Player().m_quests;
    Player().m_dungeons.m_n_last_dungeon_stage_id = 4;
    // Times are given as hours before the test's clock, so what matters is on which side of a
    // day's or week's turn they fall.
    const auto counter = [](int hours_ago, int count) {
        return DailyOccur{.last = HoursAgo(hours_ago), .daily = count};
    };
    FillRsdQuest({.quest = LobbyResponse::Quest{
                      .daily = {{.id = 1, .counter = counter(15, 30)}, {.id = 2, .counter = counter(17, 2)}},
                      .main = {{.event_ = Q_USER_LEVEL_UP, .counter = 7, .collected_until = 101},
                               {.event_ = Q_GACHA_CHAR, .counter = 1}},
                      .weekly = {{.id = 1, .counter = counter(72, 5)},
                                 {.id = 2, .counter = counter(48, 2), .collected = true}}}});
    UpdateGuide();
    // The day turned between 17 and 15 hours ago: the count of 30 is kept and the count of 2 falls
    // to zero.
    EXPECT_EQ(std::pair(quests.GetDailyQuest(1).m_n_count, quests.GetDailyQuest(2).m_n_count), std::pair(30L, 0L));
    // The week turned between 72 and 48 hours ago: the older 5 is dropped and the newer 2 stays.
    EXPECT_EQ(std::pair(quests.GetWeeklyQuest(1).m_n_count, quests.GetWeeklyQuest(2).m_n_count), std::pair(0L, 2L));
    // Seven level-ups reach quest 102, one past the 101 already collected, which leaves a reward
    // waiting.
    EXPECT_EQ(quests.GetMainQuest(Q_USER_LEVEL_UP).m_n_completed_until, 102);
    EXPECT_EQ(quests.GetMainQuest(Q_GACHA_CHAR).m_n_completed_until, 0);
    EXPECT_TRUE(quests.m_b_main_quest_noti_mark && quests.m_b_daily_quest_noti_mark);
    // Nothing waits on the weekly board: quest 1 was set back to zero, and quest 2 has been
    // collected.
    EXPECT_FALSE(quests.m_b_weekly_quest_noti_mark);
    EXPECT_TRUE(Player().m_guide.guideQuestRewardable());

    // The count of cleared daily quests moves by this part of the reply.
    const QuestDelta cleared{.count = {{.event_ = Q_DAILY_QUEST_CLEAR, .count = 1}}};
    Exchange(ASK(ReqQuestReward(Board::Daily, 1)), QuestCollectRewardRequest{.quest_id = 1},
             {.drops = Gift("GOLD:0", 9), .quest = cleared});
    EXPECT_EQ(std::tuple(quests.GetDailyQuest(1).m_b_rewarded, Purse().gold()), std::tuple(true, 9));
    EXPECT_EQ(quests.GetDailyQuest(Q_DAILY_QUEST_CLEAR)->m_n_count, 1);
    // For the main board the quest's event goes in as well as its id. It is not sent, but it tells
    // which line's rewarded mark to move to 102.
    Exchange(ASK(ReqQuestReward(Board::Main, 102, Q_USER_LEVEL_UP)),
             QuestCollectRewardRequest{.typ = Board::Main, .quest_id = 102});
    EXPECT_EQ(quests.GetMainQuest(Q_USER_LEVEL_UP).m_n_rewarded_until, 102);
    // The guide steps from quest 1 to quest 2, which is not yet met, so nothing more can be
    // collected.
    Exchange(ASK(ReqQuestReward(Board::Guide, 1)), QuestCollectRewardRequest{.typ = Board::Guide, .quest_id = 1});
    EXPECT_EQ(Player().m_guide.GetNextGuideQuestId(), 2);
    EXPECT_FALSE(Player().m_guide.guideQuestRewardable());
}

TEST_F(AccountRequests, AnUncountedMealMarksTheDailyBoardInTheSmallHoursOnly) {
    // Takes the counted goal away from the first daily quest, so that only the hour can decide its
    // mark.
    Tables().m_quest_daily.Rows().front().m_clear_term = Q_NULL;
    const auto is_marked_after = [&](double hours) {
        // Skips add up: the second check is made 14 hours after the start, half an hour after the
        // first. The mark goes out within that half hour.
        local.Skip(hours);
        // Starts from fresh quests, so that a mark from the call before cannot carry over.
        Player().m_quests = {};
        FillRsdQuest({.quest = LobbyResponse::Quest{.daily = {{.id = 1, .counter = DailyOccur{.last = HoursAgo(0)}}}}});
        return Player().m_quests.m_b_daily_quest_noti_mark;
    };
    EXPECT_TRUE(is_marked_after(13.5));
    EXPECT_FALSE(is_marked_after(0.5));
}

// A pact takes its terms one by one and then its reward. Only the second term costs anything, so
// the gold shows which call was charged.
TEST_F(AccountRequests, APactTakesItsGiftsAndSummons) {
    Purse().SetGold(10);
    Exchange(ASK(ReqPactComplete(1, 1)), PactCompleteRequest{.pact_id = 1, .term_id = 1});
    // Sends what is given, 3, and what the player has, 10. The reply's list of consumed items
    // takes the gold from 10 to 7.
    Exchange(ASK(ReqPactComplete(1, 2, {"GOLD:0", 3}, 10)),
             PactCompleteRequest{.pact_id = 1, .term_id = 2, .item_id = "GOLD:0", .howmany = 3, .has = 10},
             {.consumed = InventoryDelta{.item_removed = {{.item_id = "GOLD:0", .quantity = 3}}}});
    EXPECT_EQ(Purse().gold(), 7);
    Exchange(ASK(ReqPactReward(1)), PactRewardRequest{.id = 1});
    // That the pact was summoned is kept on the table's own row, so it is read back from the
    // tables and not from the player.
    EXPECT_TRUE(Tables().GetPactRow(1)->m_b_summoned);
}

// Each line pairs a request with the path it must use. Arguments matter little here, but they must
// get past any check made before sending, as an unknown story would not.
TEST_F(AccountRequests, EachTellsItsCallerOfARefusal) {
    ExpectRefusal("api/attendance", ASK(ReqAttendance()));
    ExpectRefusal("api/comeback", ASK(ReqComeback()));
    ExpectRefusal("api/avatar", ASK(ReqAvatar(1, 0)));
    ExpectRefusal("api/nick/change", ASK(ReqChangeNickName("Ada")));
    ExpectRefusal("api/onetimereward/collect", ASK(ReqOneTimeRewardCollect(1)));
    ExpectRefusal("api/lvpackage/reward", ASK(ReqLevelUpPackageReward(1, "thornwake.levels")));
    ExpectRefusal("api/char/gains", ASK(ReqCharGains()));
    ExpectRefusal("api/blob/write", ASK(ReqBlobWriteWithString("key", "")));
    ExpectRefusal("api/tutorial/complete", ASK(ReqTutorialComplete(1)));
    ExpectRefusal("api/skin/select", ASK(ReqSkinApply(1, 501, false)));
    ExpectRefusal("api/quest/collect", ASK(ReqQuestReward(Board::Guide, 1)));
    ExpectRefusal("api/pact/reward", ASK(ReqPactReward(1)));
    ExpectRefusal("brightvale/notice/list", ASK(ReqNoticeList("os")));
}

}  // namespace
