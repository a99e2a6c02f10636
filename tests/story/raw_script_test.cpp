// The plain form of a tutorial's script.
#include "story/dormant/raw_script.h"

#include <gtest/gtest.h>

namespace {

using namespace Tutorial;

// Reads a small raw script, turns it into the asset form and parses that back; the lower-case
// comment entries must be gone, while the capital "Comment" is an ordinary sequence.
TEST(RawScript, SkipsCommentsAndReadsBackAsAnAsset) {
    const auto file = ReadRawScript(R"({
        "a comment": {},
        "first": {"comment 1": "", "Comment": {"StoryDirector": "OPENING"}},
        "second": {"lone": {"ButtonDirector": "OnButtonEmpty", "RunMethodDirector": "RunSetDefault"},
                   "lost": {"FocusDirector": {}}}})");
    ASSERT_TRUE(file);
    ASSERT_EQ(file->m_l_scenario_param.size(), 2u);
    EXPECT_EQ(file->m_l_scenario_param[0].m_l_sequence_param.at(0).director_pkg.m_story_dp.m_story_id, "OPENING");

    const ScenarioParam second = TutorialFileData::FromAsset(file->ToAsset()).value().m_l_scenario_param.at(1);
    // Reading drops nothing for being empty: "lost" is still here although its FocusDirector has
    // no settings.
    ASSERT_EQ(second.m_l_sequence_param.size(), 2u);
    const SequenceParam& lone = second.m_l_sequence_param[0];
    // The first sequence has index 1, although it sits at position 0.
    EXPECT_EQ(lone.m_n_index, 1);
    EXPECT_TRUE(lone.director_pkg.m_button_dp.m_b_include);
    EXPECT_EQ(lone.director_pkg.m_run_method_dp.m_method_name, "RunSetDefault");
}

}  // namespace
