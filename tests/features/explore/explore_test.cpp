// Who may go on an expedition, by the client's rules and by the server's.
#include <gtest/gtest.h>

#include "features/explore/explore_rules.h"
#include "net/characters/character_requests.h"
#include "net/modes/explore_requests.h"
#include "state/remote_save_data.h"
#include "tests/drive/driver.h"

namespace {

using GameData::Terms;

// The rover's characters, by their ids.
enum { GARRICK = 1, MAREN, BRAM, SABLE, LINNET, FERRIS, OSRIC, WREN, OTHER_WREN };

CharRef Owned(int id) {
    return Player().roster.Find(id);
}

// Places keep their order. The four seated first leave no room for SABLE, but OTHER_WREN is of
// WREN's kind and takes over WREN's place, index 1, even in a full party.
TEST(Explore, APartyHasFourPlacesAndOneOfEachKind) {
    Driver player;
    player.Enter("rover");
    ExploreParty party;
    for (const int id : {BRAM, WREN, MAREN, OSRIC}) EXPECT_TRUE(party.Choose(Owned(id)));
    EXPECT_FALSE(party.Choose(Owned(SABLE)));
    EXPECT_TRUE(party.Choose(Owned(OTHER_WREN)));
    EXPECT_EQ(party.places[1], Owned(OTHER_WREN));

    // Raises the demanded number until the party falls short, so the result is the largest count
    // it still meets.
    const auto most_that_pass = [&](Terms kind, int value) {
        int count = 0;
        while (party.Meets({.m_terms = kind, .m_n_datail = value, .m_n_party_count = count + 1})) ++count;
        return count;
    };
    EXPECT_EQ(most_that_pass(Terms::STAR, 2), 3);
    EXPECT_EQ(most_that_pass(Terms::RARITY, NumberOf(GameData::Rarity::SSR)), 1);
    EXPECT_EQ(most_that_pass(Terms::CLASS, NumberOf(GameData::ClassType::DEALER)), 2);

    // Choosing a seated character again takes it out. The others don't move up, so SABLE lands in
    // the emptied place 0.
    party.Choose(Owned(BRAM));
    party.Choose(Owned(SABLE));
    EXPECT_EQ(party.places[0], Owned(SABLE));
}

TEST(Explore, TheServerKeepsAPartyAwayUntilItsTimeIsUp) {
    Driver player;
    player.Enter("rover");
    // The answer comes through a callback that writes to a local, so the driver has to run before
    // the value is returned.
    const auto is_granted = [&](const auto& request) {
        bool granted = false;
        request.Then([&](const auto& answer) { granted = static_cast<bool>(answer); });
        player.Run(1);
        return granted;
    };
    EXPECT_TRUE(is_granted(ReqStartExplore(1, std::vector<int64_t>{WREN})));
    // WREN is still away on expedition 1, so the server refuses a second start, an early finish
    // and a recycling. Cancelling frees it, and the very start refused here then passes.
    EXPECT_FALSE(is_granted(ReqStartExplore(3, std::vector<int64_t>{WREN})));
    EXPECT_FALSE(is_granted(ReqFinishExplore(1)));
    EXPECT_FALSE(is_granted(ReqRecycleChar({WREN})));
    EXPECT_TRUE(is_granted(ReqCancleExplore(1)));
    EXPECT_TRUE(is_granted(ReqStartExplore(3, std::vector<int64_t>{WREN})));
    EXPECT_TRUE(is_granted(ReqRecycleChar({OTHER_WREN})));
}

}  // namespace
