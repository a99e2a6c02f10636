// The arena's requests, answered from a script.
#include "net/modes/arena_requests.h"

#include "net/lobby/lobby_modes.h"
#include "state/party/arena_party.h"
#include "tests/support/game/game_test.h"

namespace {

using namespace protos;
using testing::ElementsAre;
using testing::IsEmpty;

// Each test starts signed in, with the lobby's ticket block filled in from an empty one. Replies
// are scripted one by one before the call that takes them, and results are read from the player's
// arena state.
class ArenaRequests : public GameTest {
protected:
    ArenaRequests() {
        SignIn();
        FillAllTicketValue({.tickets = LobbyResponse::Ticket()});
    }

    static Arena& arena() { return Player().m_arena; }
    // Puts one character, with id 13, into the party of this type and returns that party. Tests
    // look for this 13 in what is sent and in what comes back.
    static PartyInfo& Fill(PartyType type) {
        PartyInfo& party = Player().parties.GetPartyInfo(type);
        party.JoinParty(Player().roster.CreateCharInfo(3, 13, false, 5, 0), {1, 1});
        return party;
    }
};

// Runs a whole bout in order: standing, match, exit. Each step leaves something the next one
// needs: the score and rank to compare with, then the opponent and the seed.
TEST_F(ArenaRequests, AMatchAndItsReportMoveTheStanding) {
    game.Script<ArenaInfoRequest>({.info_at = Timestamp{.seconds = static_cast<int>(UtilityTime::curUnixTime())},
                                   .rank = 400,
                                   .score = 1090,
                                   .last_week_reward = ArenaInfoResponse::RankReward{.score = 1200},
                                   .offense_statistics = ArenaInfoResponse::Statistics{.win = 3, .lose = 2}});
    ASSERT_TRUE(Await(ReqArenaInfo()));
    EXPECT_TRUE(arena().m_last_week_reward.m_b_obtainable);
    // Fills the history to 20, so the new battle has to push an old one out; the size is checked
    // again after the exit.
    arena().m_l_attack_history.resize(20);
    Player().wallet().m_arena_point = 100;
    // The exit sends the attack party along, so it has to be filled before the battle.
    Fill(PartyType::ARENA_ATK);

    game.Script<ArenaMatchRequest>({.ticket = Stamina{.when = UtilityTime::curUnixTime(), .val = 4},
                                    .opponent = ArenaUser{.score = 5, .nickname = "Straw", .bot_id = 1},
                                    .rand_seed = 42});
    ASSERT_TRUE(Await(ReqArenaMatch()));
    // The reply gives no characters, only bot 1; the enemy's party is built from the bot's own
    // data.
    EXPECT_GT(arena().m_enemy_party.GetPartyCharCount(), 0);
    EXPECT_EQ(Player().m_arena_ticket.value(), 4);

    game.Script<ArenaExitRequest>({.rank = 350, .score = 1116, .point = 110, .replay_id = "r1"});
    // Passes back the seed of the match, 42, so the exit can be tied to the battle it ends.
    ASSERT_TRUE(Await(ReqArenaBattleExit(arena().m_match.m_n_random_seed, true, {})));
    EXPECT_EQ(Sent<ArenaExitRequest>().rand_seed, 42);
    EXPECT_EQ(Sent<ArenaExitRequest>().party->characters.at(0).char_id, 13);

    ASSERT_EQ(arena().m_l_attack_history.size(), 20u);
    const Arena::BattleHistory& battle = arena().m_l_attack_history.front();
    // The same as the step from 1090 to 1116.
    EXPECT_EQ(battle.m_n_score_delta, 26) << "the tier before the battle decides";
    // The enemy's score kept in the history is 990, not the 5 that came with the match.
    EXPECT_EQ(battle.m_enemy_user.m_n_score, 990);
    EXPECT_EQ(std::pair(arena().m_n_prev_rank, arena().m_n_current_rank), std::pair(400, 350));
    // The statistics gave 3 wins and 2 losses; this battle makes 6.
    EXPECT_EQ(arena().m_total_attack_history.m_n_total_battle_count, 6);
    // The reply's point is the new total, so the gain is 110 less the 100 held before.
    EXPECT_EQ(arena().m_match.m_n_last_earn_arena_point, 10);
}

TEST_F(ArenaRequests, AMissingReplayStaysMarkedThroughANewHistory) {
    // Scripts a history of two battles. The first stays the same and the second takes the given
    // id, with its time fixed at 5.
    const auto fetch = [&](const std::string& id) {
        game.Script<ArenaHistoryRequest>({.history = {{.replay_id = "other", .when = Timestamp{.seconds = 9}},
                                                      {.replay_id = id, .when = Timestamp{.seconds = 5}}}});
        Await(ReqArenaHistory(false));
    };
    fetch("gone");
    EXPECT_EQ(Sent<ArenaHistoryRequest>().which, ArenaHistoryRequest::History::Defense);
    game.Refuse(ArenaReplayRequest::PATH, ResultCode::ARENA_NO_REPLAY);
    EXPECT_EQ(Await(ReqArenaReplay(false, "gone")).Code(), ResultCode::ARENA_NO_REPLAY);
    // The same battle comes back under another replay id and is still marked as having no replay.
    // The mark therefore cannot hang on the id alone.
    fetch("renamed");
    EXPECT_TRUE(arena().m_l_defence_history.at(0).m_b_is_available);
    EXPECT_FALSE(arena().m_l_defence_history.at(1).m_b_is_available);
}

// Three ways to get an opponent: a known bot gives a party, an unknown bot gives none and logs an
// error, and a real party with too few stats gives none.
TEST_F(ArenaRequests, AnOpponentThatCantBeFoughtHasNoParty) {
    // Three stats are fewer than a character needs, so the whole party is dropped.
    const ArenaParty short_list{.characters = {{.stats = {3, 0, 0}}}};
    EXPECT_THAT(Arena::ArenaUser::From({.bot_id = 1}, true).m_l_bchar_params, testing::Not(IsEmpty()));
    EXPECT_THAT(Arena::ArenaUser::From({.bot_id = 99}, true).m_l_bchar_params, IsEmpty());
    EXPECT_THAT(Arena::ArenaUser::From({.party = short_list}, true).m_l_bchar_params, IsEmpty());
    EXPECT_THAT(TakeErrors(), testing::Contains("Can't Find ArenaBot Data, ID : 99"));
}

TEST_F(ArenaRequests, TheRankingIsKeptWhileFreshAndShowsRunesForTheBestHundred) {
    game.Script<ArenaLeaderboardRequest>({.ranks = {{.rank = 1}}, .ttl = 600});
    Await(ReqArenaLeaderBoard());
    // No reply is scripted for this second call: the list's ttl of 600 has not run out, so it is
    // done at once.
    EXPECT_TRUE(ReqArenaLeaderBoard().IsDone());
    EXPECT_EQ(arena().m_l_weekly_rank.size(), 1u);
    // An hour outlasts the ttl. The next call is sent again, and its empty reply replaces the kept
    // list.
    local.Skip(1);
    game.Script<ArenaLeaderboardRequest>({});
    Await(ReqArenaLeaderBoard());
    EXPECT_THAT(arena().m_l_weekly_rank, IsEmpty());

    // The edges of the range: 1 and 100 ask for runes, while 0 and 101 on either side do not.
    for (const int rank : {0, 1, 100, 101}) {
        game.Script<ArenaOtherUserInfoRequest>({});
        Await(ReqArenaUserDefenceParty(8, rank));
        EXPECT_EQ(Sent<ArenaOtherUserInfoRequest>().include_rune, rank == 1 || rank == 100);
    }
}

TEST_F(ArenaRequests, TheMostUsedAreRankedWithinTheirClass) {
    // Builds one week's reply: how many users there were, and how often each character was used
    // among them.
    const auto week = [](int users, std::vector<std::pair<int, int>> uses) {
        ArenaMostUsedCharResponse::Statistics statistics{.users = users};
        for (const auto& [char_no, used] : uses) statistics.used.push_back({.char_no = char_no, .used = used});
        return statistics;
    };
    // 3 is a tanker; of the dealers, 19 and 22 are rarer than 1. Nobody is 555.
    game.Script<ArenaMostUsedCharRequest>({.last_week = week(3, {{1, 1}, {22, 1}, {555, 3}, {3, 2}, {19, 1}}),
                                           .last_last_week = week(9, {{3, 9}, {1, 5}, {20, 4}, {19, 3}})});
    ASSERT_TRUE(Await(ReqArenaMostUsedChar()));
    EXPECT_EQ(TakeErrors().size(), 1u);

    std::vector<std::string> dealers;
    for (const MostUsedData& use : arena().m_l_most_dealer_data) {
        dealers.push_back(Text::Fill("{0} {1} {2}", use.n_char_no, use.n_rank_delta, use.b_new_char));
    }
    // The three dealers were used once each, so rarity puts 1 last. The week before, the dealers
    // stood 1, 20, 19: character 19 climbs from third to first, 2 up, and 1 falls from first to
    // third, 2 down. 22 was absent then, so it is new, with no change of rank.
    EXPECT_THAT(dealers, ElementsAre("19 2 False", "22 0 True", "1 -2 False"));
    // One use among 3 users.
    EXPECT_EQ(arena().m_l_most_dealer_data[0].n_percent, 33.333336f);
    EXPECT_EQ(arena().m_l_most_tanker_data.size(), 1u);
}

TEST_F(ArenaRequests, TheDefenceGoesUpAndComesBackWithTheLobby) {
    // With no one in the defence party nothing is sent: the request is done at once and leaves an
    // error.
    EXPECT_TRUE(ReqArenaDefPartyRefresh().IsDone());
    EXPECT_THAT(TakeErrors(), ElementsAre("ARENA_DEF 파티가 NULL!"));

    PartyInfo& defence = Fill(PartyType::ARENA_DEF);
    arena().m_b_change_arena_def = true;
    // Busy comes first, so the changed mark has to outlive a failed try; only the OK lowers it and
    // counts the party as registered.
    for (const ResultCode result : {ResultCode::ARENA_BUSY, ResultCode::OK}) {
        game.Script<ArenaDefenseRequest>({.result = result});
        EXPECT_EQ(Await(ReqArenaDefPartyRefresh()).Code(), result);
        EXPECT_EQ(arena().m_b_change_arena_def, result != ResultCode::OK);
        FillArenaDefence({}, false);
        EXPECT_EQ(arena().m_b_registered_arena_def_party, result == ResultCode::OK);
    }

    // The party just sent is handed back as the lobby's, which shows that the two forms agree.
    LobbyResponse lobby{.defense_party = Sent<ArenaDefenseRequest>().party};
    for (const bool is_full_form : {true, false}) {
        defence.ClearParty();
        FillArenaDefence(lobby, true);
        EXPECT_THAT(defence.MemberIds(), ElementsAre(13));
        EXPECT_EQ(arena().m_b_registered_arena_def_party, is_full_form);
        // After the first pass the stats are brought to 24, which is not the full form. The second
        // pass still puts character 13 back, but the party no longer counts as registered.
        lobby.defense_party->characters[0].stats.resize(24);
    }
}

}  // namespace
