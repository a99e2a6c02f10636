// What the guild's journeys can't reach: the bounds of its rules, and what the server refuses by itself.
#include "base/texts.h"
#include "features/guild/guild_rules.h"
#include "net/social/guild_membership_requests.h"
#include "net/social/guild_requests.h"
#include "tests/drive/driver.h"
#include "tests/support/game/game_test.h"

namespace {

using namespace GuildRules;
using enum GuildPosition;
using testing::ElementsAre;

using GuildTest = GameTest;

TEST(GuildRules, ASubMasterTakesOverAfterSevenDaysAndAMemberAfterTen) {
    // The days stand on both sides of each limit: 6 and 7 for a sub-master, 9 and 10 for a member.
    // The master gets no such right, however long the wait.
    const std::tuple<GuildPosition, int, bool> CASES[] = {
        {SUB_MASTER, 6, false}, {SUB_MASTER, 7, true}, {CREW, 9, false}, {CREW, 10, true}, {MASTER, 99, false}};
    for (const auto& [position, days, may] : CASES) EXPECT_EQ(CheckDelegateBoss(position, days), may) << days;
}

TEST(GuildRules, EachOrderBreaksTiesInItsOwnWay) {
    std::vector<GuildMember> members;
    const auto add = [&](GuildPosition position, int64_t attended, int points) {
        // The id is worked out before the member is added, so members are numbered 1 to 4 in the
        // order of the calls below.
        members.push_back({{{.user_id = std::ssize(members) + 1}}, position, attended, points});
    };
    add(CREW, GuildMember::NEVER_ATTENDED, 50);
    add(CREW, 200, 50);
    add(CREW, 100, 10);
    add(MASTER, 100, 10);
    const auto ids = [&](MemberOrder order) {
        std::vector<int64_t> sorted;
        for (const GuildMember& member : Sorted(members, order)) sorted.push_back(member.UserId());
        return sorted;
    };
    EXPECT_THAT(ids(MemberOrder::CREW), ElementsAre(4, 1, 2, 3));
    EXPECT_THAT(ids(MemberOrder::POSITION), ElementsAre(4, 3, 2, 1));
    // The 50 points of 1 and 2 put them ahead, and 2 leads because 1 has never attended. Members 4
    // and 3 tie in points and attendance, and the master goes first.
    EXPECT_THAT(ids(MemberOrder::CONTRIBUTION), ElementsAre(2, 1, 4, 3));
}

TEST(GuildRules, ANameIsRefusedForItsFirstFlaw) {
    Driver player;
    player.Enter("veteran");
    // A key of 0 means that the name passes; any other is the number of the text that must appear.
    // Spaces count towards the length: "a" is too short, but passes with spaces after it, and a
    // space before nine letters is as much too long as ten letters.
    const std::pair<const char*, int> CASES[] = {
        {"ab", 0},     {"a|b", 0},    {"a        ", 0}, {"가시덤불", 0}, {"茨のギルド", 0},    {"ｶﾞﾊﾟ", 0},
        {"ｱﾞ", 2583},  {"ab!", 2583}, {"a", 2873},      {"a b", 16},     {"abcdefghij", 2873}, {" abcdefghi", 2873},
        {"   ", 2877},
    };
    for (const auto& [name, key] : CASES) {
        EXPECT_EQ(VerifyName(name), key == 0) << name;
        // VerifyName shows the reason itself, which is why this test needs a running client.
        if (key != 0) player.Play(Text::Fill("expect text \"{0}\"", UiText(key)()));
    }
    // A forbidden word is found inside a longer name too, and the message names the word, not the
    // whole name.
    EXPECT_FALSE(VerifyName("myadmin"));
    player.Play("expect text \"The word \\\"admin\\\" can't be used.\" \n tap btn_confirm");
}

TEST_F(GuildTest, TheBarCountsFromTheLevelAndIsFullWithoutANextOne) {
    EnterLobby("veteran");
    EXPECT_EQ(ExpShare(2, 200), 0.5f);
    // A third, kept as a float and multiplied by 100, is written with seven digits. The text pins
    // both the precision and the way it is printed.
    EXPECT_EQ(Text::Fill("{0}", ExpShare(3, 400) * 100), "33.33334");
    // Level 10 has no next level to count towards, so the bar is full even with 0 points; a level
    // beyond it is treated alike.
    EXPECT_EQ(ExpShare(10, 0), 1);
    EXPECT_EQ(ExpShare(11, 0), 1);
}

TEST_F(GuildTest, TheServerKeepsRightsAndWaitsWhateverTheClientSends) {
    using enum ResultCode;
    EnterLobby("officer");
    ASSERT_TRUE(Await(ReqGuildCrewList()));
    // A copy, because bans change the guild's own list and the places used below must go on
    // meaning the same members.
    const std::vector<GuildMember> crew = OwnGuild().m_l_guild_members;
    const auto ban = [&](int place) { return Await(ReqGuildBan(crew[place].UserId(), "")).TakeCode(); };
    // A refused ban starts no wait: the next one passes at once. Only that success makes the third
    // come too early.
    EXPECT_EQ(ban(0), GUILD_TARGET_AUTH_FAILED);
    EXPECT_EQ(ban(2), OK);
    EXPECT_EQ(ban(3), GUILD_NOT_YET);
    EXPECT_EQ(Await(ReqGuildAuthorityChange(crew[3].UserId(), "", SUB_MASTER)).TakeCode(), GUILD_AUTH_FAILED);
    EXPECT_EQ(Await(ReqGuildMasterTakeOver()).TakeCode(), GUILD_NOT_YET);
    EXPECT_EQ(Await(ReqGuildAttendance()).TakeCode(), OK);
    EXPECT_EQ(Await(ReqGuildAttendance()).TakeCode(), ATTENDANCE_ALREADY);
    EXPECT_EQ(Await(ReqGuildWriteNotice("One")).TakeCode(), OK);
    EXPECT_EQ(Await(ReqGuildWriteNotice("Two")).TakeCode(), GUILD_NOT_YET);
    // Lets the wait after the ban run out, so the ban of member 3 that was refused above now
    // passes.
    local.Skip(24);
    EXPECT_EQ(ban(3), OK);
    EXPECT_EQ(Await(ReqGuildQuit()).TakeCode(), OK);
    // Quitting starts a wait of its own, and the time skipped earlier doesn't count towards it.
    EXPECT_EQ(Await(ReqGuildJoin(GuildList::Recommended, 1)).TakeCode(), GUILD_NOT_YET);
}

}  // namespace
