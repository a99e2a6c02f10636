// The stand-in game server's frame, and the way to a server inside this process.
#include "base/files.h"
#include "platform/net/download.h"
#include "protocol/auth.h"
#include "protocol/crusade.h"
#include "protocol/gacha.h"
#include "protocol/login.h"
#include "protocol/shop.h"
#include "standin/game/call.h"
#include "standin/patch_server.h"
#include "tests/support/game/game_test.h"

namespace {

using namespace protos;
using StandIn::Game;
using testing::HasSubstr;
using testing::ThrowsMessage;

// Expects status 200 even for a refusal, whose code is in the reply's result. Other statuses speak
// of the frame: 401 for a session, 404 for a path, 400 for a body. Tests of those call Answer
// themselves. A reply that can't be read throws.
template <class Message>
typename Message::Response Ask(Game& game, const std::string& session, const Message& message,
                               const std::string& key = {}) {
    const Game::Reply reply = game.Answer({std::string(Message::PATH), session, ToWire(message), key});
    EXPECT_EQ(reply.status, 200);
    return FromWire<typename Message::Response>(reply.body).value();
}

// Two steps: the guest's id gives a token, and the token a session. The session isn't part of the
// message, so the second step takes it from Answer's reply. Afterwards game.Player() is this
// guest's account.
std::string LogIn(Game& game, const std::string& device) {
    const LoginPlatformRequest login{.token = Ask(game, "", GuestAuthRequest{.id = device}).token};
    return game.Answer({"kelv/login/platform", "", ToWire(login)}).session;
}

Game::Setup Sample(std::filesystem::path saves = {}) {
    return {.data = BuildDir() / "share/standin", .saves = std::move(saves)};
}

TEST(StandInGame, KeepsEachGuestsAccountOverARestart) {
    const TempDir folder;
    std::optional<Game> game(std::in_place, Sample(folder / "saves"));
    std::string session = LogIn(*game, "first");
    const int seed = Ask(*game, session, DungeonEnterRequest{.stage_id = 1, .party = {1}}).rand_seed;
    // A copy, because the game it comes from is destroyed by the restart.
    const StandIn::Account first = game->Player();

    // emplace destroys the old game before it builds the new one, so the second can know of the
    // first just what lies in the folder.
    game.emplace(Sample(folder / "saves"));
    EXPECT_EQ(game->Answer({"api/lobby", session, ""}).status, 401);
    LogIn(*game, "second");
    EXPECT_NE(game->Player().user_id, first.user_id);
    session = LogIn(*game, "first");
    EXPECT_EQ(game->Player().user_id, first.user_id);
    // The entry was made before the restart. That its seed is still accepted shows that an open
    // entry is saved too, whereas the session was lost.
    const auto exit = Ask(*game, session, DungeonExitRequest{.stage_id = 1, .rand_seed = seed, .star = 3});
    EXPECT_EQ(exit.result, ResultCode::OK);
    EXPECT_EQ(exit.drops->revision, game->Player().revision);
    EXPECT_GT(exit.drops->revision, first.revision);
    EXPECT_EQ(game->Answer({"api/nothing", session, ""}).status, 404);
    EXPECT_EQ(game->Answer({"api/lobby", session, "\xff"}).status, 400);
}

TEST(StandInGame, ARefusalUndoesAllThatItsHandlerHadChanged) {
    Game game(Sample());
    const std::string session = LogIn(game, "guest");
    // A party is refused when it is empty, when it names a character twice, and when it names one
    // that the guest doesn't own.
    for (const std::vector<int64_t>& party : {std::vector<int64_t>{}, {1, 1}, {99}}) {
        EXPECT_NE(Ask(game, session, DungeonEnterRequest{.stage_id = 1, .party = party}).result, ResultCode::OK);
    }
    const int seed = Ask(game, session, DungeonEnterRequest{.stage_id = 1, .party = {1}}).rand_seed;
    const DungeonExitRequest win{.stage_id = 1, .rand_seed = seed, .star = 3};
    // Taken away after the entry, so the refusal comes at the exit, which is where the price is
    // due.
    game.Edit("have STAMINA:0 0");
    EXPECT_EQ(Ask(game, session, win).result, ResultCode::DUNGEON_NOT_ENOUGH_STAMINA);
    // The win must have left no last stage behind, although it was refused for its price alone.
    EXPECT_FALSE(Ask(game, session, LobbyRequest()).dungeon_last);
    game.Edit("give STAMINA:0 6");
    // The same seed works now: the refused report didn't use up the entry.
    EXPECT_EQ(Ask(game, session, win).result, ResultCode::OK);
}

TEST(StandInGame, ARepeatedRequestIsAnsweredAgainButNotDoneAgain) {
    Game game(Sample());
    const std::string session = LogIn(game, "guest");
    const DungeonEnterRequest enter{.stage_id = 1, .party = {1}};
    const int seed = Ask(game, session, enter, "first").rand_seed;
    const DungeonExitRequest win{.stage_id = 1, .rand_seed = seed, .star = 3};
    EXPECT_TRUE(Ask(game, session, win, "second").drops);
    const int64_t gold = game.Player().wallet.gold;

    // The same key gives the first answer again, with the same seed. A new entry could have
    // brought another one.
    EXPECT_EQ(Ask(game, session, enter, "first").rand_seed, seed);
    EXPECT_TRUE(Ask(game, session, win, "second").drops);
    EXPECT_EQ(game.Player().wallet.gold, gold);
    // Without a key this is a new request, and its entry has already been used.
    EXPECT_EQ(Ask(game, session, win).result, ResultCode::BAD_REQUEST);
    // A key is good for one player alone.
    EXPECT_EQ(Ask(game, LogIn(game, "other"), win, "second").result, ResultCode::BAD_REQUEST);
    game.EndSessions();
    // The session is checked before the key, so a remembered answer isn't given to a session that
    // has ended.
    EXPECT_EQ(game.Answer({std::string(win.PATH), session, ToWire(win), "second"}).status, 401);
}

TEST(StandInGame, AShopKeepsToItsTable) {
    using enum ResultCode;
    Game game(Sample());
    const std::string session = LogIn(game, "guest");
    const auto buy = [&](std::string shop, int product, int cost, int count) {
        // The server compares the balance that a client claims with its own, so the helper names
        // the right one and leaves the refusal to the value under test.
        const int has = shop == "SHOP_ARENA_SKIN" ? game.Player().wallet.arenaskin : game.Player().wallet.diamond;
        return Ask(game, session,
                   ShopBuyRequest{.shop_id = shop, .prod_id = product, .cost = cost, .has = has, .howmany = count});
    };
    game.Edit("have DIA:0 100");
    game.Edit("have STAMINA:0 0");
    EXPECT_EQ(buy("SHOP_ARENA", 1, 30, 1).result, SHOP_WRONG_ID);
    EXPECT_EQ(buy("SHOP_DIAMOND", 1, 29, 1).result, SHOP_WRONG_COST);
    // Claims 99 where 100 are held. A stale balance gets the same code as a wrong price.
    const ShopBuyRequest stale{.shop_id = "SHOP_DIAMOND", .prod_id = 1, .cost = 30, .has = 99, .howmany = 1};
    EXPECT_EQ(Ask(game, session, stale).result, SHOP_WRONG_COST);
    EXPECT_EQ(buy("SHOP_DIAMOND", 1, 30, -1).result, BAD_REQUEST);
    // Four cost 120, more than the 100 held. Three cost 90 and leave 10.
    EXPECT_EQ(buy("SHOP_DIAMOND", 1, 30, 4).result, SHOP_NOT_ENOUGH_COST);
    EXPECT_EQ(buy("SHOP_DIAMOND", 1, 30, 3).remains, 10);
    EXPECT_EQ(game.Player().stamina.val, 180);
    // With 10 diamonds left these 8 couldn't be paid either. The answer shows that the limit,
    // which counts the 3 already bought, is checked before the balance.
    EXPECT_EQ(buy("SHOP_DIAMOND", 1, 30, 8).result, SHOP_SOLD_OUT);
    const auto counts = Ask(game, session, ShopInfoRequest{.shop_ids = {"SHOP_ARENA", "SHOP_DIAMOND"}}).details;
    // A shop in which nothing was bought gets no row.
    ASSERT_EQ(counts.size(), 1u);
    EXPECT_EQ(counts[0].bought, 3);

    // No balance of the reply tells of skin points, and a skin is sold once in all shops together.
    game.Edit("have P_ARENA_SKIN:0 100");
    EXPECT_EQ(buy("SHOP_ARENA_SKIN", 9, 100, 1).bought->item_removed.at(0).quantity, 100);
    EXPECT_EQ(buy("SHOP_SKIN", 5, 500, 1).result, SHOP_SOLD_OUT);
}

TEST(StandInGame, AFreeSummonBringsOneOrTwoOfTheRarestWhoAreNew) {
    Game game(Sample());
    for (const char* guest : {"Ash", "Bay", "Elm", "Fir", "Oak", "Yew"}) {
        const std::string session = LogIn(game, guest);
        for (const int id : {1, 2}) {
            // A copy from before the roll, because collecting adds to the gains.
            const StandIn::Account::Gains known = game.Player().gains;
            const auto odds = Ask(game, session, GachaPreviewProbabilityRequest{.id = id}).probs;
            const auto roll = Ask(game, session, GachaPreviewRollRequest{.id = id});
            int rarest = 0;
            for (const std::string& rcode : roll.info->preview) {
                // The odds tell the rarity of each character, so whoever is in the preview must
                // also be listed there: the result of the search is used unchecked.
                if (std::ranges::find(odds, rcode, &GachaProbability::rcode)->rarity != "SSR") continue;
                EXPECT_FALSE(known.contains(std::stoi(rcode.substr(rcode.find(':') + 1)))) << rcode;
                ++rarest;
            }
            EXPECT_TRUE(rarest == 1 || rarest == 2) << rarest;
            // Collecting makes these characters known, so the second summon must avoid them as
            // well.
            Ask(game, session, GachaPreviewCollectRequest{.id = id});
        }
    }
}

TEST(StandInGame, TheCrusadesCardsLieInAnOrderOfTheirOwnUnlessTheyAreArranged) {
    Game game(Sample());
    std::set<CrusadeState::Card> dealt, arranged;
    for (const char* guest : {"Ash", "Bay", "Elm", "Fir", "Oak", "Yew"}) {
        // The login stands in the capture and so runs once. Both calls of the lambda play the same
        // guest, before and after the cards are arranged.
        const auto turn_first = [&, session = LogIn(game, guest)] {
            Ask(game, session, CrusadeContinueRequest());
            return Ask(game, session, CrusadeSelectCardRequest()).step->cards.at(0);
        };
        dealt.insert(turn_first());
        game.Edit("crusade 0");
        arranged.insert(turn_first());
    }
    // The six guests see three different first cards between them, but a single one once the cards
    // are arranged.
    EXPECT_EQ(dealt.size(), 3u);
    EXPECT_EQ(arranged.size(), 1u);
}

TEST(StandInGame, ReadsEveryAccountAndTellsWhereOneIsWrong) {
    Game game(Sample());
    const std::vector paths = Files::List(Sample().data).value();
    for (const auto& path : paths) {
        // Starting over reads the account's file, so a mistake in any of the sample's accounts
        // fails here.
        if (path.extension() == ".account") game.StartOver(path.stem());
    }
    LogIn(game, "guest");
    const std::pair<const char*, const char*> mistakes[] = {{"// Fine.\nsing", "edit:2: there is no verb sing"},
                                                            {"level many", "edit:1: many is no number"},
                                                            {"character 4711", "edit:1: the tables don't allow it"},
                                                            {"character 3 level=60", "edit:1: level 60 is too much"},
                                                            {"character 17 lvl=30", "edit:1: there is no option lvl"},
                                                            {"from nobody", "can't start from nobody.account"}};
    for (const auto& [lines, message] : mistakes) {
        EXPECT_THAT([&] { game.Edit(lines); }, ThrowsMessage<std::runtime_error>(HasSubstr(message)));
    }
    // Inside quotes the equals sign belongs to the name and makes no option. The comment after
    // them is dropped.
    game.Edit("nickname \"A = B\" // not this");
    EXPECT_EQ(game.Player().profile.nickname, "A = B");
}

using InThisProcess = PlatformTest;

TEST_F(InThisProcess, ADownloadFollowsTheFramesClock) {
    using Fault = StandInServer::Fault;
    const TempDir folder;
    ASSERT_FALSE(Files::Write(folder / "file", "0123456789"));
    PatchServer server(folder.Path(), StandInServer::Reach::InProcess);
    const InProcess link(server);

    // Each fault is used up by one request, in this order, so the order of the downloads below
    // matters: the first trickles, the second stalls, the third is cut, and the last meets no
    // fault.
    server.Fail({.kind = Fault::Trickle, .times = 1, .seconds = 40});
    server.Fail({.kind = Fault::Stall, .times = 1});
    server.Fail({.kind = Fault::Cut, .times = 1});
    const Download slow(server.Address() + "file", data / "slow");
    const Download silent(server.Address() + "file");
    const Download cut(server.Address() + "file", data / "cut");
    const Download missing(server.Address() + "other");
    // The silent download is still waiting after 14 seconds and has given up after 20, so its time
    // limit lies between them.
    StepSeconds(14);
    EXPECT_TRUE(cut.IsDone() && missing.IsDone() && !silent.IsDone());
    // A download that breaks off must not leave a part of its file behind.
    EXPECT_TRUE(!cut.Error().empty() && Files::IsMissing(data / "cut"));
    EXPECT_THAT(missing.Error(), HasSubstr("404"));
    StepSeconds(6);
    EXPECT_EQ(silent.Error(), "TimedOut");
    // 20 of the 40 seconds have passed, hence one half. This download outlives the silent one
    // because its bytes keep coming, and it is complete after 41 seconds.
    EXPECT_NEAR(slow.Progress(), 0.5, 0.01);
    StepSeconds(21);
    EXPECT_EQ(Files::Read(data / "slow"), "0123456789");
}

}  // namespace
