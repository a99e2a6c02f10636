// NODE, HANDLER, and the input lock around a click.
#include "platform/controls/slider.h"
#include "platform/controls/text_input.h"
#include "platform/loop/clock.h"
#include "platform/widgets/panel.h"
#include "state/game_states.h"
#include "tests/ui/ui_test.h"
#include "ui/panel_type.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

// Checks how the fields of a panel find their nodes by path, how events find handlers by name, and
// how the input lock behaves around a click. The fixture builds a tree of nodes from indented
// text, in which each binding of the probe panel has a match or is meant to lack one. Tests tap
// the nodes, let frames pass, and read what the handlers wrote into one shared string, which is
// emptied on reading. An inner pane shows which events stay with it and which go on to the panel
// around it.
class ProbePane : public AssistantWidget {
public:
    COMPONENT(ProbePane, AssistantWidget);

    int clicks = 0;

private:
    HANDLER(OnClick_btn_own)() { ++clicks; }
};

class Probe : public AssistantPanel {
public:
    COMPONENT(Probe, AssistantPanel);

    std::string heard;
    // Holds the pop-up handler at its first wait until the test finishes it, so that the lock can
    // be seen before the panel opens.
    Job<> go_on;
    Ref<Label> NODE(title, "grp_head/lbl_name");
    // The leading slash asks for a direct child of the panel. There is another lbl_name under
    // grp_head, and a path that fits two nodes is an error, as with twin below.
    Ref<Label> NODE(name, "/lbl_name");
    // The star stands for a number: the tree has grp_row_1, grp_row_2 and grp_row_x, and two of
    // them are found.
    std::vector<Ref<Node>> NODE(rows, "grp_row_*");
    Ref<ProbePane> NODE(pane, "grp_pane");
    // Finds the widget that was embedded at dummy, so the node's name is wdgt_notice_msg.
    Ref<UiBase> NODE(embedded, "dummy");
    Ref<Toggle> NODE(check, "tgb_check");
    Ref<Slider> NODE(slider, "sld_share");
    Ref<TextInput> NODE(input, "inp_name");
    Ref<Node> OPTIONAL_NODE(absent, "grp_absent");

private:
    HANDLER(OnClick_btn_plain)(Button& button) { heard += button.GetNode().Name(); }
    // The button has no number of its own. The 2 comes from grp_row_2, the row it lies in.
    HANDLER(OnClick_btn_row)(int row) { heard += Text::Fill("row {0}", row); }
    // The underscore at the end leaves room for a number in the node's name, so btn_number_12
    // arrives as 12.
    HANDLER(OnClick_btn_number_)(int number) { heard += Text::Fill("number {0}", number); }
    // Its button lies in the inner pane, which has no handler of this name, so the click goes on
    // to this panel.
    HANDLER(OnClick_btn_passed_on)() { heard += "passed on"; }
    HANDLER(OnClick_btn_faulty)() { throw std::runtime_error("faulty"); }
    // No node has this name, so that IdleHandlers has something to report.
    HANDLER(OnClick_btn_nowhere)() {}
    HANDLER(OnToggle_tgb_check)(bool on) { heard += Text::Format(on); }
    HANDLER(OnSlide_sld_share)(float value) { heard += Text::Format(value); }
    HANDLER(OnHoldPress_hdb_info)() { heard += "hold "; }
    HANDLER(OnHoldRelease_hdb_info)() { heard += "release"; }
    CO_HANDLER(OnClick_btn_pop_up)() {
        co_await go_on;
        heard += Text::Format(co_await OpenPanel(GAME_PANEL_TYPE::HELP, As::POP_UP));
    }
};

class Ambiguous : public AssistantPanel {
public:
    COMPONENT(Ambiguous, AssistantPanel);

    Ref<Node> NODE(twice, "twin");
    // The node grp_a exists but carries no Label, so the path fits 0 nodes of the wanted type.
    Ref<Label> NODE(no_label, "grp_a");
};

REGISTER_COMPONENT(ProbePane);
REGISTER_COMPONENT(Probe);
REGISTER_COMPONENT(Ambiguous);

class Binding : public UiTest {
protected:
    // Runs after the member initializers, so the story panel has been added by the time it is
    // opened.
    Binding() { gui->GotoPanel(GAME_PANEL_TYPE::STORY); }

    std::string Heard() const { return std::exchange(probe->heard, ""); }

    // Indentation makes the parent. The buttons are 80 wide and 100 apart, so no tap can hit two
    // of them, and dummy lies far off at 4000.
    Ref<Probe> probe = AddPanel<Probe>(R"(
pnl_story  Panel Probe
  grp_head
    lbl_name  Label $fnt_main
  lbl_name    Label $fnt_main
  grp_row_1
  grp_row_2
    btn_row      Widget 80x80 @-800,0 HitBox Button
  grp_row_x
  btn_plain      Widget 80x80 @-700,0 HitBox Button
  btn_number_12  Widget 80x80 @-600,0 HitBox Button
  btn_faulty     Widget 80x80 @-500,0 HitBox Button
  btn_pop_up     Widget 80x80 @-300,0 HitBox Button
  btn_unhandled  Widget 80x80 @-200,0 HitBox Button
  hdb_info       Widget 80x80 @-100,0 HitBox HoldButton
  grp_pane       ProbePane Panel depth=3
    btn_own        Widget 80x80 @100,0 HitBox Button
    btn_passed_on  Widget 80x80 @200,0 HitBox Button
    btn_idle       Widget 80x80 @300,0 HitBox Button
    pnl_inner      Panel
  tgb_check  Toggle
  sld_share  Slider
  inp_name   TextInput limit=4
    lbl_text  Label 400x40 $fnt_main
  dummy  @0,4000 Embed widget=wdgt_notice_msg
)");
};

TEST_F(Binding, PathsFindTheirNodesAndMistakesAreTold) {
    EXPECT_EQ(probe->title->GetNode().Parent()->Name(), "grp_head");
    EXPECT_EQ(probe->name->GetNode().Parent()->Name(), "pnl_story");
    EXPECT_EQ(probe->rows.size(), 2);
    EXPECT_EQ(probe->embedded->GetNode().Name(), "wdgt_notice_msg");
    EXPECT_THAT(probe->IdleHandlers(), ElementsAre("OnClick_btn_nowhere"));
    // btn_idle has no handler either, but it belongs to the inner pane and is not listed for this
    // panel.
    EXPECT_THAT(probe->IdleControls(), ElementsAre("btn_unhandled"));

    AddPanel<Ambiguous>("pnl_mail Panel Ambiguous\n  grp_a\n    twin\n  twin");
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("\"twin\" fits 2"), HasSubstr("\"grp_a\" fits 0")));
}

TEST_F(Binding, InnerPanelsLieAboveTheirPanelAndTheNextAboveThem) {
    // The panel lies at 10 and the pane asks for 3 more, which makes 13. The panel inside the pane
    // follows at 14, and the next one opened lies 10 above that, at 24.
    EXPECT_EQ(OnTop("grp_pane")->Get<Panel>()->Depth(), 13);
    EXPECT_EQ(probe->GetMaxDepth(), 14);
    Dialog::Tell("Above");
    EXPECT_EQ(gui->GetCurrentPanel()->Depth(), 24);
}

TEST_F(Binding, EachEventReachesItsHandlerAndLeavesNoHold) {
    // btn_own is heard by the pane and so leaves the string empty. The handler of btn_faulty
    // throws, and even then the hold on the input has to be given back.
    for (const auto& [button, heard] : {std::pair("btn_plain", "btn_plain"),
                                        {"btn_row", "row 2"},
                                        {"btn_number_12", "number 12"},
                                        {"btn_passed_on", "passed on"},
                                        {"btn_own", ""},
                                        {"btn_faulty", ""}}) {
        Click(button);
        EXPECT_EQ(Heard(), heard);
        EXPECT_EQ(KUCamera::HoldCount(), 0) << button;
    }
    EXPECT_EQ(probe->pane->clicks, 1);
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("faulty")));

    Touches::Press(OnTop("hdb_info"));
    StepSeconds(0.6);
    Touches::Lift(OnTop("hdb_info"));
    EXPECT_EQ(Heard(), "hold release");

    gui->HideAllPanels();
    probe->check->Set(true);
    probe->slider->SetValue(0.5f);
    EXPECT_EQ(Heard(), "True0.5");
}

TEST_F(Binding, AClickWaitsInRealTimeAndIsLostWhenItsButtonIsHidden) {
    LetLockEnd();
    // With game time stopped, the click can still arrive only if its delay runs on real time: not
    // after two frames, but within seven.
    Clock::SetTimeScale(0);
    Touches::Tap(OnTop("btn_plain"));
    Step(2);
    EXPECT_TRUE(Heard().empty() && KUCamera::ignoreAllEvents());
    Step(5);
    EXPECT_EQ(Heard(), "btn_plain");

    LetLockEnd();
    Touches::Tap(OnTop("btn_plain"));
    Step();
    EXPECT_TRUE(KUCamera::ignoreAllEvents());
    // Hidden between the tap and the call of its handler, the button loses the click, yet the lock
    // must still end.
    OnTop("btn_plain")->SetActive(false);
    EXPECT_EQ(Heard(), "");
    ExpectAtRest();
}

TEST_F(Binding, TheNextTapCountsAFrameAfterAClickOnWhichNobodyWaits) {
    LetLockEnd();
    Touches::Tap(OnTop("btn_plain"));
    StepUntil([&] { return !probe->heard.empty(); });
    Step();
    EXPECT_FALSE(KUCamera::ignoreAllEvents());
}

TEST_F(Binding, ARoutineKeepsTheLockUntilItWantsThePlayer) {
    // Added beforehand so that OpenPanel finds it. The lock has to stay while the handler waits
    // for go_on, and has to be off while the open panel waits for the player. The 7 passed to
    // Close is what the handler then receives.
    const Ref<AssistantPanel> pop_up = AddPanel("pnl_help Panel");
    Click("btn_pop_up");
    EXPECT_TRUE(KUCamera::ignoreAllEvents());
    probe->go_on.Finish();
    Step(2);
    LetLockEnd();
    EXPECT_TRUE(pop_up->IsShown() && !KUCamera::ignoreAllEvents());
    pop_up->Close(7);
    ExpectAtRest();
    EXPECT_EQ(Heard(), "7");
}

TEST_F(Binding, AHoldFromBeforeAClearTakesNoneAway) {
    std::optional<InputHold> old(std::in_place);
    KUCamera::ClearIgnoreAllEvents();
    // The count is already 0 here and must not fall below it, or the next Hold would not bring it
    // to 1. The end of the old hold must not take that 1 away.
    KUCamera::Release();
    KUCamera::Hold();
    old.reset();
    EXPECT_EQ(KUCamera::HoldCount(), 1);
}

TEST_F(Binding, ControlsWithoutAHandlerHaveTheDefaults) {
    // The limit is 4, and this text has five characters. The e survives because the Hangul
    // syllable is dropped before the limit is applied.
    probe->input->SetText("abc가e");
    EXPECT_EQ(probe->input->GetText(), "abce");
    probe->input->Focus();
    probe->input->SetText("a \U0001F525");
    Click("btn_plain");
    EXPECT_EQ(probe->input->GetText(), "a ");

    // During a tutorial, buttons without a handler do nothing. Once it is over, the same click
    // opens a dialog that says so.
    GameStates::Get().playing_tutorial = GameData::TutorialType::LOGIN;
    Click("btn_unhandled");
    Click("btn_idle");
    EXPECT_EQ(CurrentPanelType(), GAME_PANEL_TYPE::STORY);
    EXPECT_EQ(KUCamera::HoldCount(), 0);
    GameStates::Get().playing_tutorial.reset();
    Click("btn_unhandled");
    EXPECT_EQ(TextOf("lbl_desc"), "This is not ready yet.");
}

}  // namespace
