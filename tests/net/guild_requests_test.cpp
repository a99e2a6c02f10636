// Finding, joining and running a guild, answered from a script.
#include "net/social/guild_requests.h"

#include "net/lobby/lobby_modes.h"
#include "net/social/guild_membership_requests.h"
#include "state/game_states.h"
#include "tests/support/game/game_test.h"

namespace {

using namespace protos;
using testing::ElementsAre;
using testing::IsEmpty;

// Plays a guild's life from search and application to expulsion, and checks the guild state after
// each scripted reply. The requests work on one shared state: the searched and recommended lists,
// the guild with its members and history, and the times before which some changes are barred.
// Tests that need a guild call Found() first, which creates one and then loads its three members.
// The helpers turn members, lists and history into plain values, so that order and content are
// compared at once.
class GuildRequests : public GameTest {
protected:
    GuildRequests() {
        SignIn();
        Player().profile().nickname = "Me";
    }

    static GuildState& state() { return Player().m_guilds; }
    static RegisterGuild& guild() { return state().m_guild; }
    static Timestamp At(int seconds) { return {.seconds = seconds}; }

    // The player leads a guild with the sub-master Sub (2) and the member Joe (3).
    void Found() {
        game.Script<GuildCreateRequest>({.remains = 700, .guild_id = 42});
        Await(ReqGuildCreate("Briars", 2));
        // The server's record of the player has an outdated nickname. The member list must show
        // "Me" from the profile instead.
        const GuildCrew self{.nickname = "Old", .auth = GuildAuthority::Boss, .user_id = Player().m_user_info.userid};
        game.Script<GuildCrewListRequest>(
            {.crews = {self,
                       {.nickname = "Sub", .auth = GuildAuthority::ViceBoss, .user_id = 2},
                       {.nickname = "Joe", .user_id = 3}}});
        Await(ReqGuildCrewList());
    }
    static std::vector<std::string> Members() {
        std::vector<std::string> lines;
        for (const GuildMember& member : guild().m_l_guild_members) {
            lines.push_back(Text::Fill("{0} {1}", member.m_user_info.nickname, member.m_position));
        }
        return lines;
    }
    // Collects one field of every row, in order, so that a matcher can compare the whole column.
    template <class Row, class Value>
    static std::vector<Value> Column(const std::vector<Row>& rows, Value Row::* field) {
        std::vector<Value> values;
        for (const Row& row : rows) values.push_back(row.*field);
        return values;
    }
    static std::vector<int64_t> Listed(GuildList list) { return Column(state().List(list), &Own::Guild::m_n_id); }
    static std::vector<std::string> History() { return Column(guild().m_l_notice_msgs, &GuildMsg::m_msg); }
};

TEST_F(GuildRequests, TheListsLeadWithTheExactNameAndThePendingApplication) {
    game.Script<GuildSearchRequest>(
        {.guilds = {{.id = 1, .name = "oaks"}, {.id = 2, .name = "oak"}, {.id = 3, .name = "Oak"}}});
    Await(ReqGuildSearch("oak"));
    // "oak" and "Oak" go before "oaks", so case does not count against a match, and the two keep
    // their order.
    EXPECT_THAT(Listed(GuildList::Searched), ElementsAre(2, 3, 1));

    game.Script<GuildRecommendListRequest>(
        {.guilds = {{.id = 4}, {.id = 5}, {.id = 6}}, .joining = Guild{.id = 7}, .ttl = 300});
    EXPECT_EQ(*Await(ReqGuildRecommendList()), 0);
    EXPECT_THAT(Listed(GuildList::Recommended), ElementsAre(7, 4, 5, 6));

    // A guild that turns out to be full leaves the list: 4 is missing from the next comparison.
    game.Refuse(GuildJoinRequest::PATH, ResultCode::GUILD_FULL);
    EXPECT_EQ(Await(ReqGuildJoin(GuildList::Recommended, 4)).Code(), ResultCode::GUILD_FULL);
    game.Script<GuildJoinRequest>({});
    // No guild id in the reply means that the application is pending. Guild 6 moves to the front,
    // ahead of 7, which was pending before.
    Await(ReqGuildJoin(GuildList::Recommended, 6));
    // The list was fetched with a ttl of 300 that has not run out, so no request is sent.
    EXPECT_TRUE(ReqGuildRecommendList().IsDone());
    EXPECT_THAT(Listed(GuildList::Recommended), ElementsAre(6, 7, 5));

    // A guild id in the reply means that the player is in at once. The pending application, 6, is
    // not replaced by it.
    game.Script<GuildJoinRequest>({.guild_id = 1});
    EXPECT_EQ(*Await(ReqGuildJoin(GuildList::Searched, 1)), 1);
    EXPECT_EQ(state().m_n_request_guild_id, 6);
}

TEST_F(GuildRequests, TheMastersDecisionsChangeMembersAndHistory) {
    Found();
    EXPECT_EQ(Player().wallet().diamondTotal(), 700);
    EXPECT_THAT(Members(), ElementsAre("Me MASTER", "Sub SUB_MASTER", "Joe CREW"));

    game.Script<GuildListJoinRequest>(
        {.candidates = {{.user = GuildCrew{.nickname = "{1}", .user_id = 4}}, {.user = GuildCrew{.user_id = 5}}}});
    Await(ReqGuildListJoin());
    game.Script<GuildProcessJoinRequest>({});
    Await(ReqGuildProcessJoin(4, true));
    // Nobody is waiting under that id any more, so the candidate is dropped just as if he had been
    // dealt with.
    game.Refuse(GuildProcessJoinRequest::PATH, ResultCode::GUILD_NO_WAITS);
    Await(ReqGuildProcessJoin(5, true));
    EXPECT_THAT(guild().m_l_request_members, IsEmpty());

    game.Script<GuildBanRequest>({});
    Await(ReqGuildBan(2, "Sub"));
    // The server doesn't know Joe as a member. He leaves the list although the request was
    // refused, and the history has no line about him.
    game.Refuse(GuildAuthorityChangeRequest::PATH, ResultCode::GUILD_NO_USER);
    Await(ReqGuildAuthorityChange(3, "Joe", GuildPosition::SUB_MASTER));
    game.Script<GuildAuthorityChangeRequest>({});
    // Handing over the mastery changes two positions: the new master's and the player's own, which
    // falls to CREW.
    Await(ReqGuildAuthorityChange(4, "{1}", GuildPosition::MASTER));

    EXPECT_THAT(Members(), ElementsAre("Me CREW", "{1} MASTER"));
    // Three members, one joined, one banned and one found missing make 2. The ban also took the
    // only sub-master.
    EXPECT_EQ(std::pair(guild().m_n_total_member_count, guild().m_n_sub_master_count), std::pair(2, 0));
    EXPECT_EQ(state().m_guild_position, GuildPosition::CREW);
    EXPECT_THAT(History(),
                ElementsAre("{1} has joined the guild.", "Sub was removed by the Master.", "{1} is now Master."));
}

TEST_F(GuildRequests, OnlyTheFirstInfoIsFullAndKeepsTheMembers) {
    Found();
    using Event = GuildTimeline::Event;
    // The entries come newest first, while the history is read oldest first. The notice goes to
    // the bulletin board, and the last entry, which has neither event nor notice, is skipped. The
    // level event lacks its second argument, which leaves a gap in the text.
    const GuildInfoResponse info{
        .timelines = {{.when = At(9), .event = Event{.event = GuildTimelineEvent::LEVEL_UP, .args = {"1"}}},
                      {.when = At(7), .notice = GuildTimeline::Notice{.nickname = "Joe", .contents = "hi"}},
                      {.when = At(5), .event = Event{.event = GuildTimelineEvent::QUIT, .args = {"Al"}}},
                      {.when = At(3)}},
        .info = Guild{.id = 42, .join_terms = GuildJoinTerms::AUTO},
        .last_attendance = At(100),
        .ttl = 60};
    // The same reply is given twice. The history must be replaced and not doubled, and the members
    // outlast the full info but not the quick one.
    for (const bool quick : {false, true}) {
        game.Script<GuildInfoRequest>(info);
        Await(ReqGuildInfo());
        EXPECT_TRUE(ReqGuildInfo().IsDone());
        EXPECT_EQ(Sent<GuildInfoRequest>().quick, quick);
        EXPECT_EQ(Members().empty(), quick);
        EXPECT_THAT(History(), ElementsAre("Al has left the guild.", "The guild has risen from level 1 to ."));
        EXPECT_EQ(guild().m_l_bulletin_board_msgs.size(), 1u);
        // An hour is well past the ttl of 60, so the next round sends its request.
        local.Skip(1);
    }
    EXPECT_EQ(guild().m_condition, JoinCondition::IMMEDIATELY);
}

TEST_F(GuildRequests, ARefilledMemberHasToBeAskedForDetailsAgain) {
    Found();
    game.Script<GuildUserDetailRequest>({.arena = ArenaUser{.party = ArenaParty()}, .ttl = 600});
    Await(ReqGuildUserDetail(2));
    EXPECT_TRUE(guild().FindMember(2)->m_user_info.party);
    // The ttl in the reply is a span, but what is stored is the moment at which it ends.
    EXPECT_GT(guild().FindMember(2)->m_n_user_detail_info_ttl, UtilityTime::curUnixTime());
    // A new crew list builds the members afresh without their details, and the 0 makes the next
    // request go out.
    Found();
    EXPECT_EQ(guild().FindMember(2)->m_n_user_detail_info_ttl, 0);
}

TEST_F(GuildRequests, RefusalsTellWhenToTryAgain) {
    Found();
    game.Script<GuildWriteNoticeRequest>({.result = ResultCode::GUILD_NOT_YET, .next = At(500)});
    EXPECT_FALSE(Await(ReqGuildWriteNotice("hi")));
    // The notice time is kept ten seconds later than the server's 500, while the config time below
    // is kept as it came.
    EXPECT_EQ(state().m_n_next_guild_notice_time, 510);
    EXPECT_THAT(guild().m_l_bulletin_board_msgs, IsEmpty());

    game.Script<GuildConfigRequest>({.result = ResultCode::GUILD_NOT_YET, .next = At(900)});
    EXPECT_FALSE(Await(ReqGuildConfig(JoinCondition::CLOSED, "no")));
    EXPECT_EQ(guild().m_condition, JoinCondition::FREE);
    // A success without a next time leaves the 900 of the refusal in place.
    game.Script<GuildConfigRequest>({});
    EXPECT_TRUE(Await(ReqGuildConfig(JoinCondition::IMMEDIATELY, "yes")));
    EXPECT_EQ(Sent<GuildConfigRequest>().terms, GuildJoinTerms::AUTO);
    EXPECT_EQ(state().m_n_next_config_change_time, 900);
}

// No guild has been founded and no quest is listed, but both drops of 9 gold must still reach the
// wallet.
TEST_F(GuildRequests, ARewardIsPaidEvenForAQuestThatIsNotListed) {
    const InventoryDelta gold{.item_added = {{.item_id = "GOLD:0", .quantity = 9}}};
    game.Script<GuildQuestCollectRequest>({.drops = gold});
    EXPECT_EQ(Await(ReqGuildCollect(1))->size(), 1u);
    game.Script<GuildAttendanceRequest>({.guild_lv = 2, .drops = gold});
    Await(ReqGuildAttendance());
    EXPECT_EQ(Player().wallet().gold(), 18);
    EXPECT_EQ(std::pair(guild().m_n_level, guild().m_n_attend_member_count), std::pair(2, 1));
}

TEST_F(GuildRequests, TheQuickLobbyTellsAnExpulsionFromALeaving) {
    // A reference, so that each check below reads the flag as it is at that moment.
    const bool& is_expelled = GameStates::Get().lobby.m_b_need_guild_ban_popup;
    Found();
    RefreshGuild({.guild2 = LobbyResponse::Guild{.joined = JoinedGuild{.guild_id = 42, .guild_name = "Thorns"}}});
    EXPECT_EQ(guild().m_name, "Thorns");
    EXPECT_EQ(Members().size(), 3u);

    game.Script<GuildQuitRequest>({});
    Await(ReqGuildQuit());
    // The guild stays until the lobby's reply comes without it. Because the player asked to leave,
    // that reply then raises no popup.
    EXPECT_TRUE(state().IsGuildExist());
    RefreshGuild({});
    EXPECT_FALSE(is_expelled);

    Found();
    // The same reply without a request to quit before it means an expulsion.
    RefreshGuild({});
    EXPECT_TRUE(is_expelled);
    EXPECT_FALSE(state().IsGuildExist());
    EXPECT_EQ(state().m_n_last_leave_time, UtilityTime::curUnixTime() + 3600);
}

}  // namespace
