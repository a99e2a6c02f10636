// Toggles and their groups.
#include "platform/controls/toggle.h"

#include "tests/support/platform_test.h"
#include "tests/support/touches.h"

using namespace Touches;

namespace {

// A panel with three radios and a check box, and a record of their notices.
struct Tabs {
    // The handlers are added after the panel is built. On a visible panel, a has therefore
    // switched on unheard; on a hidden one its start is still to come and will be heard. The
    // handlers hold a pointer to this object, so it must stay where it is.
    explicit Tabs(std::string_view words = "")
        : panel(BuildOnScreen(Text::Fill(R"(
panel {0}
  a  HitBox 80x80 @-100,0 Toggle group=1 starts_on shows=[page] hides=[cover]
  b  HitBox 80x80 Toggle group=1
  c  HitBox 80x80 @100,0 Toggle group=1 all_may_be_off
  box  HitBox 80x80 @200,0 Toggle
  page
  cover
)",
                                         words))) {
        for (Toggle* toggle : panel->GetAllBelow<Toggle>()) {
            toggle->on_changed.Add([this](bool on, Toggle& it) { heard += it.GetNode().Name() + (on ? "+ " : "- "); });
        }
    }

    Toggle& operator[](std::string_view name) const { return *panel->Find(name)->Get<Toggle>(); }
    // Reading empties the record, so each check sees only what came after the one before.
    std::string Heard() { return std::exchange(heard, {}); }

    Ref<Node> panel;
    std::string heard;
};

using ToggleTest = PlatformTest;

TEST_F(Trap, AHiddenPanelIsFullyUsable) {
    Tabs shown;
    Tabs hidden("hidden");
    Tabs other("hidden");
    other["c"].Set(true);

    // The first activation would otherwise switch a on again and undo the choice of b.
    hidden["a"].starts_on = false;
    hidden["a"].Set(true);
    // The panel is hidden, so the page can show only its own flag.
    EXPECT_TRUE(hidden.panel->Find("page")->IsActiveSelf());
    hidden["b"].Set(true);
    EXPECT_EQ(hidden.Heard(), "a+ a- b+ ");
    EXPECT_FALSE(hidden.panel->Find("page")->IsActiveSelf());
    // All three panels use group 1, yet a choice in one of them leaves the others as they are.
    EXPECT_TRUE(shown["a"].IsOn());
    EXPECT_TRUE(other["c"].IsOn());

    hidden.panel->SetActive(true);
    Step();
    EXPECT_TRUE(hidden["b"].IsOn());
    // What was set while hidden was heard at that time and is not repeated on activation.
    EXPECT_EQ(hidden.Heard(), "");
}

TEST_F(Trap, NoNoticeForTheSameValueOrFromInsideAHandler) {
    Tabs tabs;
    tabs["a"].Set(true);
    tabs["box"].Set(false);
    EXPECT_EQ(tabs.Heard(), "");

    // The change of b inside the handler takes effect, and a goes off for it, but neither gives a
    // notice.
    tabs["box"].on_changed.AddOnce([&] { tabs["b"].Set(true); });
    tabs["box"].Set(true);
    EXPECT_EQ(tabs.Heard(), "box+ ");
    EXPECT_TRUE(tabs["b"].IsOn());
    EXPECT_FALSE(tabs["a"].IsOn());
}

TEST_F(ToggleTest, TapsFollowTheRulesOfTheGroup) {
    Tabs tabs;
    // Played in order, each tap building on the one before. A radio that is on ignores a tap,
    // unless it has all_may_be_off, as c has. When the choice moves, the old radio reports first.
    const std::pair<const char*, const char*> taps[] = {{"a", ""},    {"b", "a- b+ "},  {"c", "b- c+ "},
                                                        {"c", "c- "}, {"box", "box+ "}, {"box", "box- "}};
    for (const auto& [name, notices] : taps) {
        Tap(tabs.panel->Find(name));
        EXPECT_EQ(tabs.Heard(), notices) << name;
    }
    tabs["box"].SetEnabled(false);
    Tap(tabs.panel->Find("box"));
    EXPECT_FALSE(tabs["box"].IsOn());
}

TEST_F(ToggleTest, SiblingsAreAGroupOfTheirOwn) {
    const Ref<Node> panel = BuildOnScreen(R"(
panel
  left
    a  Toggle group=-1 starts_on
    b  Toggle group=-1
  right
    c  Toggle group=-1 starts_on)");
    const auto is_on = [&](std::string_view name) { return panel->Find(name)->Get<Toggle>()->IsOn(); };
    // Group -1 joins toggles with the same parent: b switches off a, and c under the other parent
    // stays on.
    panel->Find("left/b")->Get<Toggle>()->Set(true);
    EXPECT_TRUE(!is_on("left/a") && is_on("left/b") && is_on("right/c"));
}

TEST_F(ToggleTest, TheOthersNotifyEvenWhenOneIsSetSilently) {
    Tabs tabs;
    // Switching a off shows the cover, and this must have happened before the handlers run.
    tabs["a"].on_changed.Add([&] { EXPECT_TRUE(tabs.panel->Find("cover")->IsActive()); });
    tabs["b"].SetSilently(true);
    // Only b itself is silent; a still tells that it went off.
    EXPECT_EQ(tabs.Heard(), "a- ");
    // Code may switch off the only radio that is on, even where a tap could not.
    tabs["b"].Set(false);
    EXPECT_EQ(tabs.Heard(), "b- ");
}

TEST_F(ToggleTest, AHandlerCannotLeaveTwoRadiosOn) {
    Tabs tabs;
    // While b takes over, a tries to switch itself back on. The choice of b has to win.
    tabs["a"].on_changed.Add([&] { tabs["a"].Set(true); });
    tabs["b"].Set(true);
    EXPECT_FALSE(tabs["a"].IsOn());
    EXPECT_TRUE(tabs["b"].IsOn());
}

TEST_F(ToggleTest, StartsOnCountsAtTheFirstActivationOnly) {
    Tabs tabs("hidden");
    tabs.panel->SetActive(true);
    EXPECT_EQ(tabs.Heard(), "a+ ");
    tabs["b"].Set(true);
    tabs.panel->SetActive(false);
    tabs.panel->SetActive(true);
    // The second activation adds no "a+": starts_on has been used up, and b stays chosen.
    EXPECT_EQ(tabs.Heard(), "a- b+ ");
}

}  // namespace
