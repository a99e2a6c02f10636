// Sliders, progress bars, popup lists and text inputs.
#include <cmath>

#include "platform/controls/popup_list.h"
#include "platform/controls/slider.h"
#include "platform/controls/text_input.h"
#include "tests/support/platform_test.h"
#include "tests/support/touches.h"

using namespace Touches;

namespace {

using ControlsTest = PlatformTest;

// Each expected value differs from the one before it, so a write that is ignored would show: NAN
// follows a 1 and has to read as 0. The 1e-9f must come back exactly, which rules out rounding.
TEST_F(ControlsTest, ABarClampsItsValueAndElseKeepsItExactly) {
    const Ref<Node> bar = BuildOnScreen("bar hidden Sprite 200x20 ProgressBar");
    const std::pair<float, float> cases[] = {{0.3f, 0.3f}, {1e-9f, 1e-9f}, {7, 1}, {NAN, 0}, {1, 1}, {-2, 0}};
    for (const auto& [written, read] : cases) {
        bar->Get<ProgressBar>()->SetValue(written);
        EXPECT_EQ(bar->Get<ProgressBar>()->Value(), read);
        EXPECT_EQ(bar->Get<Sprite>()->FillShare(), read);
    }
}

// Touch points are in the slider's own units, so its scale of 2 does not enter. The fill runs from
// -100 to 100, so a finger at -50 gives (-50 + 100) / 200 = 0.25. Lifting at 300 would give 2,
// which is held at 1 although the finger has left the 240 wide box.
TEST_F(ControlsTest, ASliderFollowsTheFingerAndNeverNotifiesFromInsideItsList) {
    const Ref<Node> node = BuildOnScreen(R"(
slider  @100,50 scale=2 HitBox 240x60 Slider fill=fill thumb=thumb
  fill   Sprite 200x20 pivot=Left @-100,0
  thumb
)");
    Slider& slider = *node->Get<Slider>();
    Press({node, {-50, 0}});
    EXPECT_NEAR(slider.Value(), 0.25, 1e-4);
    EXPECT_NEAR(node->Find("thumb")->LocalPosition().x, -50, 0.01);
    Lift({node, {300, 100}});
    EXPECT_EQ(slider.Value(), 1);

    std::vector<float> heard;
    // The handler writes to the slider that is calling it. The write stays but causes no second
    // call, or heard would also hold 0.5.
    slider.on_changed.Add([&](float value, Slider& it) {
        heard.push_back(value);
        it.SetValue(0.5f);
    });
    slider.SetValue(1);
    slider.SetValue(0.4f);
    EXPECT_EQ(heard, std::vector{0.4f});
    EXPECT_EQ(slider.Value(), 0.5f);

    slider.on_changed.Clear();
    // Five positions lie 0.25 apart. The finger at -40 means 0.3, which goes to the nearest, 0.25,
    // and the thumb goes to -50 with it.
    slider.SetPositions(5);
    Press({node, {-40, 0}});
    EXPECT_EQ(slider.Value(), 0.25f);
    EXPECT_NEAR(node->Find("thumb")->LocalPosition().x, -50, 0.01);
}

TEST_F(ControlsTest, APopupListOpensChoosesAndCloses) {
    const Ref<Node> node = BuildOnScreen(R"(
list  HitBox 200x60 PopupList items=[Name Level Rank] value=Name label=value menu=menu row=row
  value  Label $fnt_main
  menu   Panel depth=5 Widget 200x70 pivot=Top @0,-30 hidden
    row  Widget 200x60 @0,-35 HitBox
)");
    PopupList& list = *node->Get<PopupList>();
    int notices = 0;
    list.on_changed.Add([&] { ++notices; });

    Tap(node);
    EXPECT_EQ(node->Find("menu")->Get<Widget>()->Height(), 190);
    // The menu's top is at -30 and the middle of its first row 35 below that, at -65. The third
    // row is two heights of 60 further down, at -185.
    Tap({node, {0, -185}});
    EXPECT_EQ(node->GetBelow<Label>()->GetText(), "Rank");
    EXPECT_FALSE(list.IsOpen());

    Tap(node);
    // Each opening grows from the authored 70, by 60 for each of the two extra rows. Growing from
    // the last height would give 310.
    EXPECT_EQ(node->Find("menu")->Get<Widget>()->Height(), 190);
    Tap({5, 5});
    EXPECT_FALSE(node->Find("menu")->IsActive());
    list.SetValue("Rank");
    EXPECT_EQ(notices, 1);
}

// Text that sets grown or opened is refused with one error each. A copy taken while the list is
// open has its menu back at 70 and no row for Level, while the original keeps its row.
TEST_F(ControlsTest, APopupListsRunningStateGoesWithACopyAndNeverComesFromATemplate) {
    for (const char* text : {"list PopupList grown=-2147483648", "list PopupList opened=[.]"}) {
        EXPECT_FALSE(Asset::Decode("template", "list", text, {})) << text;
        EXPECT_EQ(TakeErrors().size(), 1u);
    }

    const Ref<Node> node = BuildOnScreen(R"(
list  PopupList items=[Name Level] menu=menu row=row
  menu   Widget 200x70 hidden
    row  Widget 200x60
)");
    node->Get<PopupList>()->Open();
    const Ref<Node> copy = node->Copy(node->Parent());
    EXPECT_EQ(copy->Find("menu")->Get<Widget>()->Height(), 70);
    EXPECT_FALSE(copy->Find("menu/Level"));
    EXPECT_TRUE(node->Find("menu/Level"));
}

class TextInputTest : public PlatformTest {
protected:
    Ref<Node> node = BuildOnScreen(R"(
input  HitBox 440x60 TextInput placeholder=Name
  label  Label 400x48 pivot=Left @-200,0 $fnt_main
)");
    TextInput& input = *node->Get<TextInput>();
    Label& label = *node->GetBelow<Label>();
};

TEST_F(TextInputTest, TypingNeedsTheKeyboardAndEnterSubmits) {
    std::string submitted;
    // Appending makes a second submission show as a second copy of the text.
    input.on_submit.Add([&](TextInput& it) { submitted += it.GetText(); });
    Type("lost");
    EXPECT_EQ(label.GetText(), "Name");

    Tap(node);
    Type("[ff0000]A\n");
    EXPECT_EQ(label.GetText(), "[ff0000]A");
    EXPECT_FALSE(label.UsesMarkup());

    Input::IgnoreEvents(true);
    Strike(Key::Enter);
    Input::IgnoreEvents(false);
    Strike(Key::Enter);
    Strike(Key::Enter);
    EXPECT_EQ(submitted, "[ff0000]A");

    Tap(node);
    Tap({5, 5});
    EXPECT_FALSE(input.HasFocus());
    Tap(node);
    node->SetActive(false);
    EXPECT_FALSE(input.HasFocus());
}

TEST_F(TextInputTest, TheBackKeyLeavesTheFieldBeforeTheScreen) {
    Tap(node);
    // The field uses up the first Escape and loses focus, so KeyWentDown does not report it. The
    // second finds no focused field and gets through.
    for (const bool is_in_field : {true, false}) {
        EXPECT_EQ(input.HasFocus(), is_in_field);
        Strike(Key::Escape);
        EXPECT_EQ(Input::KeyWentDown(Key::Escape), !is_in_field);
    }
}

TEST_F(TextInputTest, EditingGoesByWholeCharacters) {
    Tap(node);
    Type("a한😀z");
    Strike(Key::Left);
    // Positions count UTF-16 units: a and 한 take one each and 😀 takes two, so the gap before z is
    // 4.
    EXPECT_EQ(input.SelectionEnd(), 4);
    Strike(Key::Backspace);
    Strike(Key::Home);
    Strike(Key::Backspace);
    Strike(Key::Delete);
    EXPECT_EQ(input.GetText(), "한z");

    InputFeed::PressKey(Key::Shift);
    Strike(Key::Right);
    Type("は");
    EXPECT_EQ(input.GetText(), "はz");

    input.SetMasked(true);
    EXPECT_EQ(label.GetText(), "••");
}

TEST_F(TextInputTest, WhatIsComposedCountsOnceItIsFinished) {
    input.limit = 3;
    Tap(node);
    Type("ab");
    Strike(Key::Left);
    for (const char* composed : {"ㅎ", "하늘"}) InputFeed::Compose(composed);
    // During a composition Backspace leaves the field's own text alone. The label shows the
    // composed text at the caret, even past the limit of 3, but GetText leaves it out until it is
    // finished.
    Strike(Key::Backspace);
    EXPECT_EQ(label.GetText(), "a하늘b");
    EXPECT_EQ(input.GetText(), "ab");

    InputFeed::Compose("");
    Type("하");
    EXPECT_EQ(input.GetText(), "a하b");
    Strike(Key::Backspace);
    InputFeed::Compose("늘");
    Tap({5, 5});
    EXPECT_EQ(input.GetText(), "a늘b");
}

TEST_F(TextInputTest, ATouchPlacesTheCaretAndADragSelects) {
    input.SetText("thornwake");
    const Ref<Node> text = label.GetNode();
    // The field is not tapped first, so this press alone has to place the caret.
    Press({text, label.GapBefore(2)});
    Lift({text, label.GapBefore(7)});
    EXPECT_EQ(std::pair(input.SelectionStart(), input.SelectionEnd()), std::pair(2, 7));
}

TEST_F(TextInputTest, ALongTextScrollsToTheCaret) {
    Tap(node);
    Type("Start of a text that is far too long for its box, and its end");
    EXPECT_TRUE(label.ShownText().ends_with("its end")) << label.ShownText();
    Strike(Key::Home);
    EXPECT_TRUE(label.ShownText().starts_with("Start"));
}

TEST_F(TextInputTest, ATextThatBecomesShortIsShownWhole) {
    const std::string too_long(100, 'x');
    Tap(node);
    Type(too_long);
    input.SetText("short");
    EXPECT_EQ(label.GetText(), "short");

    input.limit = 12;
    input.on_changed.Add([&] { input.SetText(input.GetText().substr(1)); });
    // This is one change: the handler gets "short" and 100 x, drops the s, and only then does the
    // limit leave 12, "hort" and 8 x. Cutting before the handler would leave 11.
    Type(too_long);
    EXPECT_EQ(label.GetText(), std::string("hort") + std::string(8, 'x'));
}

TEST_F(TextInputTest, HandlersSeeTheLongTextBeforeItIsCut) {
    node->SetActive(false);
    input.limit = 4;
    std::vector<std::string> seen;
    input.on_changed.Add([&] { seen.push_back(input.GetText()); });
    // The emoji takes two UTF-16 units, which makes 5 in all. A cut at 4 would split it, so it
    // goes as a whole.
    input.SetText("abc😀");
    EXPECT_EQ(input.GetText(), "abc");

    input.on_changed.Add([&] { input.SetText(input.GetText().substr(1)); });
    // The first handler hears 123456, the second drops the 1, and the limit then cuts 23456 to
    // 2345. The write from inside a handler is not heard again, so seen ends with two entries.
    input.SetText("123456");
    EXPECT_EQ(label.GetText(), "2345");
    EXPECT_EQ(seen, (std::vector<std::string>{"abc😀", "123456"}));
}

}  // namespace
