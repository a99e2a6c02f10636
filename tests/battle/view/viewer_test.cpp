// The character viewer.
#include "platform/draw/display.h"
#include "tests/battle/view/stage_test.h"

namespace {

class ViewerTest : public StageTest {
protected:
    // The viewer calls back once per answered request, so answers tells whether a dropped or
    // failed request was answered as well.
    ViewerTest() {
        viewer->Init();
        viewer->m_on_after_update_char = [this] { ++answers; };
    }

    std::string_view State() const { return viewer->currentMChar->GetAnimator()->CurrentState(); }
    size_t FigureCount() const { return viewer->charDummy()->GetAllBelow<MChar>().size(); }

    int answers = 0;
};

// Three requests overlap: char_wren, char_bram, char_wren. The last names the same figure as the
// first, so giving up the first must not take away what the last one needs. One answer comes in
// all, not three.
TEST_F(ViewerTest, OfRequestsThatOverlapOnlyTheLastShows) {
    for (const char* name : {"char_wren", "char_bram"}) viewer->UpdateMChar({.name = name});
    Await(viewer->UpdateMChar({.name = "char_wren"}));
    StepUntil([] { return !KUCamera::ignoreAllEvents(); });
    ExpectAtRest();
    ASSERT_EQ(FigureCount(), 1u);
    EXPECT_EQ(viewer->currentMChar->m_char_name, "char_wren");
    EXPECT_EQ(State(), "idle") << "Its clips must not have been unloaded with the first request.";
    EXPECT_EQ(answers, 1);

    // The figure is already on show, so the job is done when the call returns; it is answered all
    // the same.
    EXPECT_TRUE(viewer->UpdateMChar({.name = "char_wren"}).IsDone());
    EXPECT_EQ(answers, 2);
}

TEST_F(ViewerTest, AFigureThatNeverComesOrComesTooLateLeavesNothingBehind) {
    int preloads = 0;
    viewer->m_on_after_preload_char = [&] { ++preloads; };
    Await(viewer->UpdateMChar({.name = "char_nobody"}));
    Await(viewer->PreloadMChar("char_nobody"));
    TakeErrors();
    EXPECT_EQ(answers, 1);
    EXPECT_EQ(preloads, 1);

    const AssetRef<RenderTexture> texture = viewer->renderTexture();
    // Both jobs are still open when Release runs. They must end all the same, since Await steps
    // until they do, and add no figure.
    const Job<> late[] = {viewer->UpdateMChar({.name = "char_wren"}), viewer->PreloadMChar("char_pip")};
    viewer->Release();
    for (const Job<>& job : late) Await(job);
    ExpectAtRest();
    EXPECT_EQ(FigureCount(), 0u);
    EXPECT_FALSE(texture);
}

// A tap during the appearance or during a reaction doesn't count. So the first tap and the second
// one of each round change nothing, and the five rounds make five counted taps: 1 to 3 give
// feedback_1, the 4th feedback_2, the 5th feedback_1 again.
TEST_F(ViewerTest, EveryFourthTapThatCountsGetsTheSecondReaction) {
    Await(viewer->UpdateMChar({.name = "char_wren"}));
    viewer->CharAppearMotion();
    EXPECT_TRUE(viewer->CheckSoundPlaying(ANIM_TYPE::appear));
    viewer->OnClickMChar();
    EXPECT_EQ(State(), "appear");
    for (const char* reaction : {"feedback_1", "feedback_1", "feedback_1", "feedback_2", "feedback_1"}) {
        StepSeconds(3);
        viewer->OnClickMChar();
        Step();
        viewer->OnClickMChar();
        EXPECT_EQ(State(), reaction);
    }
    EXPECT_TRUE(viewer->CheckSoundPlaying(ANIM_TYPE::feedback_1));
}

// The figures are shown in the reverse order of loading, so a voice setting shared by both would
// fail here.
TEST_F(ViewerTest, EachPreloadedFigureKeepsItsOwnVoices) {
    Await(viewer->PreloadMChar("char_bram", false));
    Await(viewer->PreloadMChar("char_wren"));
    for (const auto& [name, speaks] : {std::pair("char_wren", true), std::pair("char_bram", false)}) {
        viewer->ChangeCurrentMChar(name);
        viewer->CharAppearMotion();
        EXPECT_EQ(viewer->CheckSoundPlaying(ANIM_TYPE::appear), speaks);
        EXPECT_EQ(viewer->charDummy()->GetAllBelow<MChar>(Among::Active).size(), 1u);
    }
}

TEST_F(ViewerTest, TheFigureNeverVanishesInASpin) {
    Display::WantPixels();
    Await(viewer->UpdateMChar({.name = "char_wren"}));
    // At 90 and 270 degrees a flat picture would be seen edge on and cover almost nothing. The
    // corner must stay clear, so a filled background can't pass for the figure.
    for (const float degrees : {0, 90, 180, 270}) {
        viewer->charDummy()->SetLocalRotation(Rotation::FromAngles({0, degrees, 0}));
        Step();
        Display::Capture();
        const Image& picture = viewer->renderTexture()->Pixels();
        EXPECT_GT(std::ranges::count(picture.Pixels(), 255, &Pixel::a), 20'000) << degrees;
        EXPECT_EQ(picture.At(0, 0).a, 0);
    }
}

}  // namespace
