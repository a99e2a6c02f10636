// The order and the timing of a story's steps.
#include "platform/loop/clock.h"
#include "platform/scene/node.h"
#include "story/scenes/story_ruler.h"
#include "tests/support/platform_test.h"

namespace {

using Kiln::StoryRuler;

// Plays lists of lettered steps on a StoryRuler and compares the string they leave behind. Add
// queues a step that appends its letter and may ask for input, and the stop action appends a dot,
// so the string shows both the order and the end. Time passes only when a test steps the frames.
class Ruler : public PlatformTest {
protected:
    Ruler() {
        ruler->m_stop_action = [this] { played += '.'; };
    }

    void Add(int step, char name, float seconds = 0, bool asks = false) {
        ruler->AddSeq({step, [=] { return seconds; },
                       [=, this] {
                           played += name;
                           ruler->m_b_need_wait_input |= asks;
                       }});
    }

    const Ref<StoryRuler> ruler = Build("story StoryRuler")->Get<StoryRuler>();
    std::string played;
};

TEST_F(Ruler, OnlyNeighboursPlayTogetherAndTheLongestCounts) {
    // Steps 1, 1, 2, 1 make three groups. The first lasts 1 second, the longer of 1 and 0.2, and d
    // is not drawn into it, because c stands between.
    Add(1, 'a', 1), Add(1, 'b', 0.2f), Add(2, 'c'), Add(1, 'd');
    ruler->Play();
    EXPECT_EQ(ruler->m_state, StoryRuler::PlayState::START);
    StepSeconds(0.9);
    EXPECT_EQ(played, "ab");
    StepUntil([&] { return played != "ab"; });
    EXPECT_EQ(played, "abc");
    Step(2);
    EXPECT_EQ(played, "abcd.");
}

TEST_F(Ruler, AnEarlyAnswerIsKeptForItsOwnStepOnly) {
    Add(1, 'a', 1, true), Add(2, 'b', 0, true);
    ruler->Play();
    Step(2);
    // Given while a is still running, this answers a. It is then used up, so b waits.
    ruler->m_b_input_on = true;
    StepSeconds(3);
    EXPECT_EQ(played, "ab");
    EXPECT_EQ(ruler->m_state, StoryRuler::PlayState::WAIT_INPUT);
}

TEST_F(Ruler, APauseHoldsTheNextStepAndAStopEndsTheHurry) {
    Add(1, 'a', 0.1f), Add(2, 'b', 5);
    ruler->Play();
    ruler->Pause();
    StepSeconds(1);
    EXPECT_EQ(played, "a");
    ruler->Resume();
    Step();
    // Stop must put the scale back to 1, or all that follows would run ten times too fast.
    Clock::SetTimeScale(10);
    ruler->Stop(false);
    EXPECT_EQ(played, "ab");
    EXPECT_EQ(Clock::TimeScale(), 1);

    // The list has been kept, and a final stop drops it.
    ruler->Play();
    Step();
    ruler->Stop(true);
    ruler->Play();
    Step();
    EXPECT_EQ(played, "aba..");
}

}  // namespace
