// What journeys can't see of a reveal: which figures are kept, what counts as new, and its pace.
#include "battle/view/figure/m_char.h"
#include "battle/view/figure/u_char_mgr.h"
#include "features/summons/door.h"
#include "features/summons/figure_cache.h"
#include "features/summons/prize.h"
#include "platform/loop/clock.h"
#include "protocol/deltas.h"
#include "state/remote_save_data.h"
#include "tests/ui/ui_test.h"
#include "ui/panel_type.h"

namespace {

using testing::ElementsAre;

// The reward strings below carry the same numbers: "CHAR:1" is WREN and "CHAR:7:1" is ODILE.
constexpr int WREN = 1, BRAM = 3, ODILE = 7, GARRICK = 12, TANSY = 17, PIP = 39, STARSEED = 901;

class Reveal : public UiTest {
protected:
    // Members are initialized before this body runs, so the cache is already on the manager's node
    // when Open() is called.
    Reveal() { UCharMgr::inst()->Open(); }

    // Gives the seconds that it took.
    float StepUntil(const std::function<bool()>& holds) {
        // Adds up the game's clock and not real time. A condition that holds at once takes 0
        // seconds, and one that still fails after 30 ends the loop and fails the test.
        float seconds = 0;
        for (; seconds < 30 && !holds(); seconds += Clock::Delta()) Step();
        EXPECT_TRUE(holds());
        return seconds;
    }
    void Await(const Job<>& job) {
        StepUntil([&] { return job.IsDone(); });
    }

    // Asks for five known figures in a fixed order, so the result tells which are kept, not which
    // was used last.
    std::vector<int> Held() const {
        std::vector<int> ids{WREN, BRAM, ODILE, GARRICK, TANSY};
        std::erase_if(ids, [this](int id) { return !cache.Find(id); });
        return ids;
    }

    FigureCache& cache = *UCharMgr::inst()->GetNode().Add<FigureCache>();
};

std::vector<bool> NewMarks(const std::vector<Prize>& prizes) {
    std::vector<bool> marks;
    for (const Prize& prize : prizes) marks.push_back(prize.is_new);
    return marks;
}

// The roster already includes what was just gained. Both copies of WREN come from this reply,
// which leaves 2 - 2 = 0 older ones, so both are new. BRAM came once and has 2 - 1 = 1 older copy.
TEST_F(Reveal, NewIsWhatThePlayerHasNoOtherCopyOf) {
    Player().roster.UpdateCharGain(WREN, 2, true);
    Player().roster.UpdateCharGain(BRAM, 2, true);
    EXPECT_THAT(NewMarks(Prizes::Characters({.char_added = {{.char_no = WREN}, {.char_no = BRAM}, {.char_no = WREN}}})),
                ElementsAre(true, false, true));
    // "CHAR" names no character and yields no prize, hence two marks for three strings.
    EXPECT_THAT(NewMarks(Prizes::Rolled({"CHAR:1", "CHAR", "CHAR:7:1"})), ElementsAre(false, true));
}

TEST_F(Reveal, TheFigureUsedLongestAgoGivesWayButNoMainOne) {
    cache.limit = 2;
    Await(cache.Show(WREN, FigureCache::Keep::AS_MAIN));
    Await(cache.Show(BRAM));
    Await(cache.Show(ODILE));
    // A kept figure is shown without a frame of loading. This use also makes ODILE the one used
    // longest ago, so GARRICK takes her place and not BRAM's.
    EXPECT_TRUE(cache.Show(BRAM).IsDone());
    Await(cache.Show(GARRICK));
    // Three are held at a limit of 2, because the main figure doesn't count towards it.
    EXPECT_THAT(Held(), ElementsAre(WREN, BRAM, GARRICK));
    for (const int id : Held()) EXPECT_EQ(cache.Find(id)->GetNode().IsActiveSelf(), id == GARRICK);
}

TEST_F(Reveal, TheCacheGrowsForTheFiguresOfOneReveal) {
    cache.limit = 1;
    Await(cache.Show(TANSY));
    // Four different figures, as WREN is named twice, exceed the limit of 1 and are still kept
    // together. TANSY isn't among them and has to go.
    Await(cache.Preload({WREN, BRAM, WREN, ODILE, GARRICK}));
    EXPECT_THAT(Held(), ElementsAre(WREN, BRAM, ODILE, GARRICK));
    EXPECT_FALSE(cache.Find(WREN)->GetNode().IsActiveSelf());
}

TEST_F(Reveal, AFigureThatComesTooLateIsDroppedAndLeavesNoLock) {
    const Job<> shown = cache.Show(WREN);
    // Clears while the figure is still loading. The job must finish all the same, or whoever
    // awaits it would hang.
    cache.Clear();
    Await(shown);
    EXPECT_THAT(Held(), ElementsAre());
    EXPECT_EQ(KUCamera::HoldCount(), 0);
}

TEST_F(Reveal, CommonCharactersAndFodderOpenNoDirector) {
    EXPECT_FALSE(Summoning::RevealCharacters({.char_added = {{.char_no = PIP}, {.char_no = STARSEED}}}).IsRunning());
}

TEST_F(Reveal, TheInputIsLockedUntilSkipComesAndAPlainArtifactNeedsNoTap) {
    const RoutineHandle closed = Summoning::RevealArtifacts({.item_added = {{.item_id = "ARTI_WPN:1"}}});
    StepUntil([] { return CurrentPanelType() == GAME_PANEL_TYPE::GACHA_ARTI_DIRECTOR; });
    Step();
    EXPECT_GT(KUCamera::HoldCount(), 0);
    StepUntil([&] { return OnTop("btn_skip") != nullptr; });
    EXPECT_EQ(KUCamera::HoldCount(), 0);
    // Counted from the moment that btn_skip appears, with no tap in between: 5.95 seconds, give or
    // take 0.15.
    EXPECT_NEAR(StepUntil([&] { return OnTop("btn_confirm") != nullptr; }), 2.5 + 0.45 + 3, 0.15);
    // The routine isn't over when the reveal has played out; it still runs while btn_confirm waits
    // for its tap.
    EXPECT_TRUE(closed.IsRunning());
}

}  // namespace
