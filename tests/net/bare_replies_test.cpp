// Whatever a request of the modes, the guild, the mail or the comments is answered with, its caller hears of it.
#include "net/lobby/lobby_modes.h"
#include "net/modes/arena_requests.h"
#include "net/modes/crusade_requests.h"
#include "net/modes/explore_requests.h"
#include "net/modes/solo_raid_requests.h"
#include "net/social/comment_requests.h"
#include "net/social/guild_membership_requests.h"
#include "net/social/guild_requests.h"
#include "net/social/mail_requests.h"
#include "tests/support/game/game_test.h"

namespace {

// Puts each request through two answers, a refusal and an empty reply, by its path alone. What the
// replies do to the game is not looked at, only that the caller's request comes to an end with the
// right result.
class BareReplies : public GameTest {
protected:
    // Sends twice: for a refusal, and for an OK that lacks every field. Some replies are then damaged, and asked for
    // once more.
    template <class Method, class... Arguments>
    void Check(const std::string& path, Method method, const Arguments&... arguments) {
        // The path is given without its first part, which is added here and must match the one
        // that the request uses.
        game.Refuse("api/" + path, ResultCode::CONFLICT);
        EXPECT_EQ(Await(method(arguments...)).Code(), ResultCode::CONFLICT) << path;
        game.Script("api/" + path, "");
        // Held rather than awaited, as an empty reply may leave it open until the player answers a
        // dialog.
        const auto request = method(arguments...);
        Settle();
        if (!request.IsDone()) {
            // An unfinished request must have logged that its reply was cut off; any other reason
            // for hanging fails here.
            EXPECT_THAT(TakeErrors(), testing::Contains(testing::HasSubstr("CutOff")));
            // Scripted before the dialog is answered, because the answer makes the request go out
            // again and it then needs a reply.
            game.Refuse("api/" + path, ResultCode::CONFLICT);
            // Empties the list of dialogs while taking the first, so that the next Check meets
            // only its own. If no dialog was opened, at(0) throws.
            std::exchange(dialogs, {}).at(0).answer.Finish(true);
            // It is still the first request that ends, now with the refusal: asking again is
            // hidden from the caller.
            EXPECT_EQ(Await(request).Code(), ResultCode::CONFLICT) << path;
        } else {
            // The other requests can do without the fields and take the empty reply as a success.
            EXPECT_TRUE(Await(request)) << path;
        }
    }
};

TEST_F(BareReplies, ARefusalIsPassedOnAndAnEmptyReplyIsSafe) {
    SignIn();
    // The state that some requests below start from: slots to explore, a raid season and a defence
    // party.
    FillExploreSlots({});
    Player().m_solo_raid.m_n_season_id = 3;
    // An empty defence party would end its request before sending, and the scripted refusal would
    // not be met.
    Player()
        .parties.GetPartyInfo(PartyType::ARENA_DEF)
        .JoinParty(Player().roster.CreateCharInfo(1, 11, false, 1, 0), {});
    const protos::BattleSummary summary;

    // The lambda makes the list anew for each of the two calls; the arguments of the others are
    // held by Check and passed twice.
    Check("explore/start", [] { return ReqStartExplore(1, std::vector<int64_t>{11}); });
    Check("explore/cancel", ReqCancleExplore, 1);
    Check("explore/finish", ReqFinishExplore, 1);

    Check("crusade/select/card", ReqCrusadeSelectCard, 2);
    // Takes an empty list of healths and a blank summary, as the answer is what counts and not the
    // battle.
    Check("crusade/battle", ReqCrusadeBattle, true, 0, std::vector<Crusade::CharHealth>(), summary);
    Check("crusade/info", ReqCrusadeInfo);
    Check("crusade/continue", ReqCrusadeContinue);
    Check("crusade/more", ReqCrusadeMoreLoot);

    Check("soloraid/info", ReqSoloRaidInfo);
    Check("soloraid/leaderboard", ReqSoloRaidLeaderBoard);
    Check("soloraid/enter", ReqSoloRaidEnter);
    Check("soloraid/exit", ReqSoloRaidExit, 1, 0, true, summary);
    Check("soloraid/buff", ReqSoloRaidBuff);

    Check("arena/defense", ReqArenaDefPartyRefresh);
    Check("arena/info", ReqArenaInfo);
    Check("arena/info/stat", ReqArenaStatistics);
    Check("arena/reward/rank", ReqArenaRankReward);
    Check("arena/match", ReqArenaMatch);
    // Seed 0 belongs to no match played here; the match before it was answered with nothing.
    Check("arena/exit", ReqArenaBattleExit, 0, false, summary);
    Check("arena/history", ReqArenaHistory, true);
    Check("arena/replay", ReqArenaReplay, true, "id");
    Check("arena/leaderboard", ReqArenaLeaderBoard);
    Check("arena/info/other", ReqArenaUserDefenceParty, 5, 1);
    Check("arena/mostused/char", ReqArenaMostUsedChar);

    // Names and ids in the guild's calls need not exist, since replies are chosen by path and not
    // by what is sent.
    Check("guild/search", ReqGuildSearch, "oak");
    Check("guild/recommend", ReqGuildRecommendList);
    Check("guild/join", ReqGuildJoin, GuildList::Searched, 5);
    Check("guild/joincancel", ReqGuildJoinCancle);
    Check("guild/create", ReqGuildCreate, "Oak", 1);
    Check("guild/joinlist", ReqGuildListJoin);
    Check("guild/joinproc", ReqGuildProcessJoin, 5, false);
    Check("guild/change/auth", ReqGuildAuthorityChange, 5, "Joe", GuildPosition::SUB_MASTER);
    Check("guild/ban", ReqGuildBan, 5, "Joe");
    Check("guild/takeover", ReqGuildMasterTakeOver);
    Check("guild/quit", ReqGuildQuit);
    Check("guild/delete", ReqGuildDelete);
    Check("guild/info", ReqGuildInfo);
    Check("guild/info/admin", ReqGuildAdminInfo, 5);
    Check("guild/crewlist", ReqGuildCrewList);
    Check("guild/userdetail", ReqGuildUserDetail, 5);
    Check("guild/write", ReqGuildWriteNotice, "hi");
    Check("guild/change/profile", ReqChangeProfile, "Ash", 2, 100);
    Check("guild/change/config", ReqGuildConfig, JoinCondition::FREE, "hi");
    Check("guild/advertisement", ReqGuildAdvertisement);
    Check("guild/attendance", ReqGuildAttendance);
    Check("guild/quest/info", ReqGuildQuestInfo);
    Check("guild/quest/collect", ReqGuildCollect, 1);

    // The list is asked for before the mail is collected, but as it came back empty, mail 1 is not
    // on it.
    Check("mail/list", RequestMailList, protos::MailType::Normal);
    Check("mail/collect", ReqMailReceive, protos::MailType::Normal, std::vector<int64_t>{1});

    Check("comment/list", ReqGetCommentList, "CHAR_1", 0);
    Check("comment/mine", ReqGetCommentMine, "CHAR_1");
    Check("comment/add", ReqAddComment, "CHAR_1", "hi");
    Check("comment/vote", ReqVoteComment, "CHAR_1", 0, true);
    Check("comment/delete", ReqDeleteComment, "CHAR_1", 0);
}

}  // namespace
