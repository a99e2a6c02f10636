// The rules of runes on both sides, with the runes of the account "runesmith".
#include "features/growth/runes/rune_rules.h"
#include "net/characters/rune_requests.h"
#include "tests/support/game/game_test.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// An instance id, like those of the runes below; it belongs to a character and is looked up in the
// roster.
constexpr int64_t GARRICK = 31;
// All four are of one kind; the last three are at the highest level.
constexpr int64_t YOUNG = 35, WORN = 34, AWAKENED = 36, LOCKED = 37;

class Runes : public GameTest {
protected:
    Runes() { EnterLobby("runesmith"); }

    static std::vector<int64_t> Ids(const std::vector<RuneRef>& runes) {
        std::vector<int64_t> ids;
        for (const RuneRef& rune : runes) ids.push_back(rune->m_n_inst_id);
        return ids;
    }
};

TEST_F(Runes, TheInventoryKeepsSocketsTogetherWithTheWornFirst) {
    using enum RuneSortType;
    // Each row lists the same 13 runes. GET_DESC simply runs down the instance ids, while
    // ENCHANT_ASC ends with the runes at the highest level.
    const std::pair<RuneSortType, std::vector<int64_t>> cases[] = {
        {RARE_DESC, {33, 23, 35, 34, 36, 28, 37, 24, 25, 29, 26, 27, 30}},
        {ENCHANT_ASC, {28, 24, 25, 29, 26, 27, 30, 23, 35, 33, 34, 36, 37}},
        {AWAKE_DESC, {36, 33, 23, 35, 34, 28, 37, 24, 25, 29, 26, 27, 30}},
        {GET_DESC, {37, 36, 35, 34, 33, 30, 29, 28, 27, 26, 25, 24, 23}},
    };
    for (const auto& [order, ids] : cases) EXPECT_EQ(Ids(OwnedRunes({.order = order})), ids) << NameOf(order);
    // Both filters apply together, and an order that isn't given falls back to its default.
    EXPECT_THAT(Ids(OwnedRunes({.sign = GameData::RuneCategory::TAURUS, .socket = 5})), ElementsAre(LOCKED, 29));
}

TEST_F(Runes, ASetIsCountedAsItWouldBeAfterTheChange) {
    const CharRef garrick = Player().roster.Find(GARRICK);
    EXPECT_EQ(SetCountWith(*garrick, *Player().runes.Find(23)), 1) << "it replaces the one that is worn";
    // Rune 24 joins the one already worn and makes two, whereas rune 23 takes that one's place and
    // leaves the count at 1.
    EXPECT_EQ(SetCountWith(*garrick, *Player().runes.Find(24)), 2);
    EXPECT_EQ(SetCountWith(*garrick, *Player().runes.Find(WORN)), 1);
}

TEST_F(Runes, AnAwakeningStopsAtSixAndReachesTheWearer) {
    // Uses up AWAKENED and brings WORN to 2. The third argument is the awakening that the client
    // expects as the result.
    ASSERT_TRUE(Await(ReqRuneAwake(WORN, AWAKENED, 2)));
    // Adds a rune on the server only. The client learns of it by fetching the lobby again, and it
    // then has the next free id, 38.
    game.Edit("rune 23 socket=1 enchant=9 potentials=3 awaken=5");
    ASSERT_TRUE(Await(local.FetchLobby()));
    // Looked up after the fetch, so that the checks below work on the state it brought.
    const RuneRef rune = Player().runes.Find(WORN);
    const CharRef wearer = Player().roster.Find(rune->m_n_equip_char_inst_id);
    const int score = wearer->m_n_battle_score;

    // WORN stands at 2 and the new rune at 5, more than six together, yet the result is 6.
    EXPECT_EQ(AwakeningWith(*rune, Player().runes.Find(38).get()), 6);
    EXPECT_TRUE(Await(ReqRuneAwake(WORN, 38, 6)));
    // The score is read through the reference taken before the request, so the wearer must be
    // updated in place.
    EXPECT_GT(wearer->m_n_battle_score, score);
    // The two spent runes are gone and YOUNG is below the highest level. A locked rune still
    // counts as a twin, although the server won't let it be spent.
    EXPECT_THAT(Ids(TwinsOf(*rune)), ElementsAre(LOCKED));
}

TEST_F(Runes, TheServerRefusesWhatTheScreensDoNotOffer) {
    EXPECT_FALSE(Await(ReqRuneMount(GARRICK, 2, WORN, true)));
    EXPECT_FALSE(Await(ReqRuneMount(GARRICK, 2, YOUNG, true)));
    EXPECT_FALSE(Await(ReqRuneMount(GARRICK, 2, 0, false)));
    // All three are of the right kind, but one is too low in level, one is worn and one is locked.
    for (const int64_t victim : {YOUNG, WORN, LOCKED}) EXPECT_FALSE(Await(ReqRuneAwake(AWAKENED, victim, 2))) << victim;
    // A rune can't be spent on itself. The next line names a pair that does fit, but expects 1
    // where the result would be 2.
    EXPECT_FALSE(Await(ReqRuneAwake(AWAKENED, AWAKENED, 3)));
    EXPECT_FALSE(Await(ReqRuneAwake(WORN, AWAKENED, 1)));
    // YOUNG is in each list, so the first round names it twice. One unfit entry refuses the whole
    // list, and YOUNG stays as well.
    for (const int64_t second : {YOUNG, WORN, LOCKED}) EXPECT_FALSE(Await(ReqRuneRecycle({YOUNG, second}))) << second;
    EXPECT_THAT(local.Differences(), IsEmpty());
}

}  // namespace
