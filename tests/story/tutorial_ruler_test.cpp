// The order of a tutorial's steps, and the forms of its script.
#include <gmock/gmock.h>

#include "story/tutorials/directors.h"
#include "story/tutorials/raw_script.h"
#include "tests/support/platform_test.h"
#include "ui/input_lock.h"

namespace {

using namespace Kiln;
using namespace Tutorial;

// Notes its letter. A capital one ends only when the test says so.
struct Noting : TutorialDirectorBase {
    // The string and the end function are references to members of the fixture, so what a director
    // notes can be read after the ruler has dropped it.
    Noting(char letter, std::string& played, std::function<void()>& end) : letter(letter), played(played), end(end) {}

    void Execute() override {
        played += letter;
        // A capital letter hands its Report to the test and stays unfinished; a small one finishes
        // within Execute. The cast to void gives both branches the same type.
        std::isupper(letter) ? void(end = Report()) : OnMotionFinish();
    }

    char letter;
    std::string& played;
    std::function<void()>& end;
};

class TutorialRulerTest : public PlatformTest {
protected:
    void AddScenario(std::initializer_list<std::string_view> sequences) {
        // The callback runs when a sequence has ended and moves the ruler on. Without it a
        // scenario would stay at its first sequence.
        auto scenario = std::make_unique<Scenario>(0, [this] { ruler->NextSequence(); });
        for (const std::string_view letters : sequences) {
            auto sequence = std::make_unique<Sequence>(0);
            for (const char letter : letters) sequence->AddDirector(std::make_unique<Noting>(letter, played, end));
            scenario->AddSequence(std::move(sequence));
        }
        // The position in this list is the number that Play takes, so the order of the AddScenario
        // calls matters.
        ruler->m_tsd.m_l_scenario.push_back(std::move(scenario));
    }

    const Ref<TutorialRuler> ruler = Build("tutorial TutorialRuler")->Get<TutorialRuler>();
    std::string played;
    std::function<void()> end;
};

TEST_F(TutorialRulerTest, ASequenceWaitsForAllItsDirectorsAndTheStopMayStartTheNext) {
    AddScenario({"aB", "", "c"});
    AddScenario({"D"});
    ruler->m_stop_action = [this] {
        // The action also runs when the second scenario stops. Without the check for D it would
        // start that scenario for ever.
        if (!played.ends_with('D')) ruler->Play(1);
    };
    ruler->Play(0);
    // Input is held from the start of Play and released once the sequence is waiting, so that a
    // player could answer it.
    EXPECT_TRUE(KUCamera::ignoreAllEvents());
    Step(5);
    EXPECT_EQ(played, "aB");
    EXPECT_EQ(KUCamera::HoldCount(), 0);

    // B reports twice, which must count once. The empty sequence then passes by itself, c plays,
    // and the stop action starts D.
    end(), end();
    Step(8);
    EXPECT_EQ(played, "aBcD");
    EXPECT_TRUE(ruler->IsPlaying());
    end();
    Step(3);
    EXPECT_FALSE(ruler->IsPlaying());
    EXPECT_EQ(KUCamera::HoldCount(), 0);
}

TEST_F(TutorialRulerTest, AStoppedScenarioBeginsAnewAndIgnoresWhatEndsLate) {
    AddScenario({"A", "b", "c"});
    ruler->Play(0);
    Step(2);
    // A copy is needed, because the second A overwrites end with its own report.
    const auto late = end;
    ruler->Stop();
    // A start at 1 goes back to the top and plays A, not b. The start at 2 further down does go
    // straight to c.
    ruler->Play(0, 1);
    Step(2);
    // The report belongs to the stopped run. If it counted, b and c would follow the second A.
    late();
    Step(5);
    EXPECT_EQ(played, "AA");

    ruler->Stop();
    ruler->Play(0, 2);
    Step(5);
    EXPECT_EQ(played, "AAc");

    // There is one scenario, at 0, so this finds nothing. It must log that and release the input.
    ruler->Play(1);
    EXPECT_THAT(std::exchange(log.errors, {}), testing::ElementsAre("Can't Find Scenario, Idx : 1"));
    EXPECT_FALSE(ruler->IsPlaying());
    EXPECT_EQ(KUCamera::HoldCount(), 0);
}

TEST_F(TutorialRulerTest, ARawScriptSkipsCommentsAndLosesOnlyTheDirectorsThatCannotWork) {
    auto file = ReadRawScript(R"({
        "a comment": {},
        "first": {"comment 1": "", "Comment": {"StoryDirector": "OPENING"}},
        "second": {"lone": {"ButtonDirector": "OnButtonEmpty", "RunMethodDirector": "RunSetDefault"},
                   "lost": {"FocusDirector": {}}}})");
    ASSERT_TRUE(file);
    ASSERT_EQ(file->m_l_scenario_param.size(), 2u);
    EXPECT_EQ(file->m_l_scenario_param[0].m_l_sequence_param.at(0).director_pkg.m_story_dp.m_story_id, "OPENING");

    ScenarioParam second = TutorialFileData::FromAsset(file->ToAsset()).value().m_l_scenario_param.at(1);
    // The focus gets a panel but no object, so it cannot be built.
    second.m_l_sequence_param.at(1).director_pkg.m_focus_dp.m_focus_panel = "lobby";
    const std::vector<SequenceParam> kept = RecordsOf(*MakeScenario(second, [] {}));
    // One error is for the button of "lone", the other for the focus of "lost". The second leaves
    // its sequence without directors, so that sequence is dropped too.
    EXPECT_EQ(std::exchange(log.errors, {}).size(), 2u);
    ASSERT_EQ(kept.size(), 1u);
    EXPECT_EQ(kept[0].m_n_index, 1);
    EXPECT_FALSE(kept[0].director_pkg.m_button_dp.m_b_include);
    EXPECT_EQ(kept[0].director_pkg.m_run_method_dp.m_method_name, "RunSetDefault");
}

}  // namespace
