// The loading screens.
#include "platform/widgets/panel.h"
#include "tests/ui/ui_test.h"
#include "ui/panel_type.h"

namespace {

using Loading = UiTest;
using Type = LoadingImgType;

// Checks that loading screens of every kind come, replace one another and go, and that the input
// is held once while one is up and freed afterwards. Showing and hiding each return a job, and
// shows are counted, so a screen goes with the last matching hide. The moments between the steps
// matter: the tests cut in while a screen is still coming or going, where a leftover animation
// could uncover the game or give back a hold that belongs to the next screen.
TEST_F(Loading, EachKindComesAndGoesAndFreesTheInput) {
    for (const Type type : ValuesOf<Type>()) {
        SCOPED_TRACE(NameOf(type));
        const Job<> shown = ShowLoading(type);
        EXPECT_TRUE(!shown.IsDone() && loading->isLoadingImgActive() && KUCamera::HoldCount() == 1);
        StepSeconds(1);
        // These two kinds pass over the screen and are gone by themselves after a second, so
        // hiding them is done at once. The others stay until they are hidden.
        const bool is_wipe = type == Type::TransitionWave || type == Type::TransitionShutter;
        EXPECT_TRUE(shown.IsDone() && loading->isLoadingImgActive() != is_wipe);
        const Job<> hidden = HideLoading();
        EXPECT_EQ(hidden.IsDone(), is_wipe);
        StepSeconds(1);
        EXPECT_TRUE(hidden.IsDone());
        ExpectAtRest();

        // Hidden from within its callback, and before that.
        ShowLoading(type).Then(HideLoading);
        StepSeconds(2);
        const Job<> cut_short = ShowLoading(type);
        HideLoading();
        StepSeconds(1);
        // The hide came before the screen had fully appeared, and whoever waits for it to be shown
        // must still be told.
        EXPECT_TRUE(cut_short.IsDone());
        ExpectAtRest();
    }
}

TEST_F(Loading, AShutterThatItsCallbackHidesIsSeenToOpen) {
    ShowLoading(Type::TransitionShutter).Then(HideLoading);
    // The callback has already asked to hide, yet the opening half of the shutter is still to be
    // seen at this moment.
    StepSeconds(0.45f);
    EXPECT_TRUE(loading->isLoadingImgActive());
    StepSeconds(0.5f);
    ExpectAtRest();
}

TEST_F(Loading, OnlyAStrongerScreenReplacesAnotherAndTheLastHideClosesIt) {
    ShowLoading(Type::Progress);
    EXPECT_FALSE(ShowLoading(Type::loading_blur).IsDone());
    // A weaker screen does not replace the one on show, so its job is done at once. It still
    // counts, so three shows need three hides, and the first two of those change nothing.
    EXPECT_TRUE(ShowLoading(Type::wait_battle).IsDone());
    EXPECT_EQ(loading->loadingImgType(), Type::loading_blur);
    EXPECT_TRUE(HideLoading().IsDone() && HideLoading().IsDone());
    EXPECT_TRUE(loading->isLoadingImgActive() && KUCamera::HoldCount() == 1);
    HideLoading();
    ExpectAtRest();

    const InputHold other;
    // Nothing is shown any more, so this extra hide must not take away the hold of another owner.
    EXPECT_TRUE(HideLoading().IsDone() && KUCamera::HoldCount() == 1);
}

TEST_F(Loading, TheScreenOfSomeWorkStaysUntilThatHasEnded) {
    const Job<> work;
    ShowLoading();
    // This show belongs to the work. The hide and the clear that follow end the ordinary one and
    // leave this one up.
    const Job<> gone = ShowLoadingUntil(work);
    HideLoading();
    ClearLoading();
    StepSeconds(1);
    EXPECT_TRUE(loading->isLoadingImgActive() && KUCamera::HoldCount() == 1);
    ShowLoading();
    work.Finish();
    // The work no longer needs the screen, but the show just before this has not been hidden yet.
    EXPECT_TRUE(gone.IsDone() && loading->isLoadingImgActive());
    HideLoading();
    ExpectAtRest();
}

TEST_F(Loading, AScreenThatIsChangedEndsWithTheSameHide) {
    // The first moment falls while the fade is still coming, the second after it has finished.
    for (const double moment : {0.4, 1.0}) {
        const Job<> shown = ShowLoading(Type::TransitionFade);
        StepSeconds(moment);
        loading->SetLoadingImgType(Type::Progress);
        StepSeconds(1);
        EXPECT_TRUE(shown.IsDone() && loading->GetLoadingImgUiBase(Type::Progress)->IsShown());
        // The fade that was replaced must not leave the new screen half transparent or add a
        // second hold.
        EXPECT_TRUE(loading->uiPanel()->Alpha() == 1 && KUCamera::HoldCount() == 1);
        HideLoading();
        ExpectAtRest();
    }
}

TEST_F(Loading, APanelThatIsMadeUnderAFadeDoesNotBareTheScreen) {
    ShowLoading(Type::TransitionFade);
    StepSeconds(1);
    const auto made = gui->PreRegistPanel(GAME_PANEL_TYPE::HELP);
    // Making the panel takes several frames, and the fade has to stay up in each of them. The
    // limit of 100 keeps a job that does not finish from hanging the test.
    for (int frame = 0; frame < 100 && !made.IsDone(); ++frame) {
        EXPECT_EQ(loading->loadingImgType(), Type::TransitionFade);
        Step();
    }
    EXPECT_TRUE(made.Result() && loading->isLoadingImgActive());
    loading->HideModalLoadingScreen([] {});
    StepSeconds(1);
    ExpectAtRest();
}

TEST_F(Loading, AClosingFadeEndsBeforeAStrongerScreen) {
    ShowLoading(Type::TransitionFade);
    StepSeconds(1);
    loading->HideModalLoadingScreen();
    // The fade is still closing when the stronger screen comes. Its end must not make the new
    // screen transparent or give away its hold.
    StepSeconds(0.4);
    ShowLoading(Type::loading_blur);
    StepSeconds(1);
    EXPECT_EQ(loading->uiPanel()->Alpha(), 1);
    EXPECT_EQ(KUCamera::HoldCount(), 1);
}

}  // namespace
