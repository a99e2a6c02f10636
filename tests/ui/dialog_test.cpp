// The common dialog and the toasts.
#include "net/hooks.h"
#include "platform/widgets/panel.h"
#include "protocol/result_codes.h"
#include "tests/ui/ui_test.h"
#include "ui/count_chooser.h"
#include "ui/notices/notice_mgr.h"
#include "ui/panel_type.h"

namespace {

// Opens the common dialog and the toasts over a plain story panel and checks which action runs,
// how often and when. The actions write words into one string, so a missing, doubled or misplaced
// call shows in the text, and reading the string empties it. Time passes only through the steps
// that the tests make, so each check stands at a chosen moment of a timer or an animation. The
// failure dialog and the busy cover are reached through the same calls that the network code uses.
class Dialogs : public UiTest {
protected:
    Dialogs() {
        AddPanel("pnl_story Panel");
        gui->GotoPanel(GAME_PANEL_TYPE::STORY);
    }

    std::function<void()> Note(std::string word) {
        return [this, word] { heard += word; };
    }
    // Overwrites act_yes and act_no, so a caller can choose just the other fields, such as
    // act_terms. The 0.4 seconds let the dialog finish opening before a test clicks.
    WhenClosed Show(DialogParam param) {
        param.act_yes = Note("yes");
        param.act_no = Note("no");
        const WhenClosed closed = Dialog::Show(param);
        StepSeconds(0.4);
        return closed;
    }
    void Fail() {
        NetHooks::show_failure_dialog({"", "Cut"}).Then([this](bool yes) { heard += yes ? "retry" : "give up"; });
    }
    std::string Heard() { return std::exchange(heard, ""); }

    std::string heard;
};

TEST_F(Dialogs, EachWayOutRunsItsActionOnce) {
    using enum BTN_TYPE;
    // Each case gives the buttons, whether the text is long, the button to click, the word heard
    // and the result. An empty button stands for the back key, whose answer depends on the kind
    // and the length. The count dialog starts at its maximum, hence the 5.
    const std::tuple<BTN_TYPE, bool, std::string_view, std::string_view, int> CASES[] = {
        {OK, false, "btn_confirm", "yes", 1},     {OK, false, "", "yes", 1},
        {YES_NO, false, "btn_yes", "yes", 1},     {YES_NO, false, "", "no", 0},
        {YES_NO, false, "btn_terms", "terms", 0}, {COST_YES_NO, false, "btn_cancel", "no", 0},
        {SETTING, false, "btn_set", "no", 0},     {SETTING, true, "", "yes", 1},
        {COUNT, false, "btn_yes", "yes", 5},      {YES_NO, true, "btn_yes", "yes", 1}};
    for (const auto& [buttons, is_long, button, action, outcome] : CASES) {
        const WhenClosed closed =
            Show({.buttons = buttons, .max_count = 5, .is_long = is_long, .act_terms = Note("terms")});
        button.empty() ? Touches::Strike(Key::Escape) : Click(button);
        ExpectAtRest();
        EXPECT_EQ(Heard(), action) << NameOf(buttons) << button;
        EXPECT_EQ(closed.Result(), outcome);
    }
}

TEST_F(Dialogs, AnErrorOverAQuestionHasItsOwnTimersAndLeavesTheQuestionAsItWas) {
    // auto_ok lets the question answer itself after a while. The error on top has no such timer
    // and is still there after five seconds.
    Show({.buttons = BTN_TYPE::YES_NO, .msg = "Question", .auto_ok = true});
    ShowLoading();
    Dialog::Show({.icon = NOTICE_TYPE::ERROR, .msg = "Error", .act_yes = Note("seen ")});
    StepSeconds(5);
    EXPECT_TRUE(!loading->isLoadingImgActive() && gui->GetCurrentPanel()->Depth() > loading->uiPanel()->Depth());
    Click("btn_confirm");
    EXPECT_EQ(TextOf("lbl_desc"), "Question");
    EXPECT_EQ(gui->GetCurrentPanel()->Depth(), 20);
    StepSeconds(1.5);
    // Time spent under the error must not have answered the question, so the error's own word is
    // all there is. The yes comes within the five seconds after that.
    EXPECT_EQ(Heard(), "seen ");
    StepSeconds(5);
    EXPECT_EQ(Heard(), "yes");
    ExpectAtRest();
}

TEST_F(Dialogs, AHeldButtonCountsEverFasterUntilItsEndOrUntilTheDialogGoes) {
    Show({.buttons = BTN_TYPE::COUNT, .max_count = 200});
    const Touches::Spot minus = OnTop("hdb_minus");
    const Ref<CountChooser> chooser = OnTop("grp_count")->Get<CountChooser>();
    Touches::Press(minus);
    // The count starts at 200 and loses 20 in the first 2.54 seconds, then 50 in the next half
    // second. Two seconds later it has stopped at the lower bound of 1.
    StepSeconds(2.54);
    EXPECT_EQ(chooser->Count(), 180);
    StepSeconds(0.5);
    EXPECT_EQ(chooser->Count(), 130);
    StepSeconds(2);
    Touches::Lift(minus);
    EXPECT_EQ(TextOf("lbl_count"), "1");

    Click("hdb_plus");
    EXPECT_EQ(chooser->Count(), 2);
    // Not lifted before the dialog closes, so that a press left over could go on counting in the
    // next dialog.
    Touches::Press(OnTop("hdb_plus"));
    StepSeconds(1);
    gui->ClosePanel(gui->GetCurrentPanelType());
    Show({.buttons = BTN_TYPE::COUNT, .max_count = 9});
    // Starts at 1 because plus could not raise a count that already stands at its maximum of 9,
    // and a leftover press would go unseen.
    chooser->Open(1, 9);
    StepSeconds(1);
    EXPECT_EQ(chooser->Count(), 1);
}

TEST_F(Dialogs, AnErrorStaysInReachWhateverOpensOrLoadsMeanwhile) {
    AddPanel("pnl_guide Panel");
    Fail();
    StepSeconds(0.4);
    // The new screen and the loading screen both come after the error, yet its button must still
    // take the click.
    gui->PushPanel(GAME_PANEL_TYPE::GUIDE, As::SCREEN);
    ShowLoading();
    StepSeconds(0.4);
    Click("btn_yes");
    EXPECT_EQ(Heard(), "retry");
    EXPECT_EQ(gui->GetCurrentPanelType(), GAME_PANEL_TYPE::GUIDE);
    EXPECT_TRUE(gui->GetCurrentPanel()->IsShown());
    HideLoading();
    ExpectAtRest();
}

TEST_F(Dialogs, BusyUncoversWhateverTheAnswerAndAnUntakenRefusalIsTold) {
    std::optional<Request<int>> request(std::in_place);
    // Notes the hold count at the moment of the answer: the 0 in "7 0" means that the input was
    // free before the callback ran.
    Busy(*request).Then(
        [&](const Answer<int>& answer) { heard = Text::Fill("{0} {1}", *answer, KUCamera::HoldCount()); });
    StepSeconds(1);
    EXPECT_TRUE(loading->isLoadingImgActive() && KUCamera::ignoreAllEvents());
    request->Succeed(7);
    ExpectAtRest();
    EXPECT_EQ(Heard(), "7 0");

    // Nobody attaches to this answer, so the refusal is logged and shown in a dialog.
    Busy(Request<>::Refused, ResultCode::TEMPORARY_ERROR, "api/x");
    StepSeconds(0.5);
    EXPECT_EQ(TakeErrors().size(), 1);
    Click("btn_confirm");
    ExpectAtRest();
}

TEST_F(Dialogs, EachToastRunsItsOwnEndActionOnce) {
    NoticeMgr& toasts = *NoticeMgr::inst();
    toasts.Notice("First", Note("1"));
    StepSeconds(0.5);
    toasts.Notice("Second", Note("2"));
    // The same text is still on show, so this toast is refused and its action runs at once, ahead
    // of the action of the first.
    toasts.Notice("First", Note("refused "));
    StepSeconds(1.2);
    EXPECT_EQ(Heard(), "refused ");
    // The second toast has pushed the first one up.
    EXPECT_EQ(toasts.GetNode().Child(0)->LocalPosition().y, 100);
    StepSeconds(0.2);
    EXPECT_EQ(Heard(), "1");

    // The third action writes nothing but sends a fourth toast. So "24" is the 2 of the second
    // toast and the 4 of the fourth, each once, and no node may stay behind.
    toasts.Notice("Third", [&] { toasts.Notice("Fourth", Note("4")); }, 5);
    toasts.ClearAllNotice();
    StepSeconds(10);
    EXPECT_EQ(Heard(), "24");
    EXPECT_EQ(toasts.GetNode().ChildCount(), 0);
}

}  // namespace
