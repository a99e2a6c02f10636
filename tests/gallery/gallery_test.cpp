// Plays with the gallery as a player would.
#include "tests/gallery/gallery.h"

#include "platform/controls/slider.h"
#include "platform/device/device.h"
#include "platform/draw/display.h"
#include "platform/draw/particle_system.h"
#include "platform/input/hit_area.h"
#include "platform/scene/scene.h"
#include "platform/widgets/label.h"
#include "tests/support/platform_test.h"
#include "tests/support/touches.h"

using namespace Touches;

namespace {

class GalleryTest : public PlatformTest {
protected:
    void SetUp() override {
        ASSERT_TRUE(Gallery::Load());
        // Gives the new scene time to settle, and takes the clock past the first frame, in which
        // the gallery keeps quiet about tabs.
        StepSeconds(1);
    }

    static Ref<Node> At(std::string_view name) { return Scene::Find(name); }
    static std::string TextOf(Ref<Node> node) { return node->GetBelow<Label>()->GetText(); }
    static std::string Status() { return TextOf(At("lbl_status")); }

    // Taps the list at a height of its card, and tells who has answered.
    static std::string TapList(float y) {
        Tap({At("grp_list"), {0, y}});
        return Status();
    }

    // Heights from the middle of the list's card, with up as positive: one spot on the first
    // visible row and one on the last.
    static constexpr float FIRST_ROW = 66;
    static constexpr float LAST_ROW = -150;
};

TEST_F(GalleryTest, ButtonsAnswerTapsAndHolds) {
    Tap(At("btn_earn"));
    Tap(At("btn_earn"));
    Tap(At("btn_spend"));
    // 12480 + 100 + 100 - 100 = 12580.
    EXPECT_EQ(TextOf(At("grp_coins")), "12,580");

    Tap(At("hdb_gather"));
    // The locked button has a handler too, so the unchanged status proves that the tap never
    // reached it.
    Tap(At("btn_locked"));
    EXPECT_EQ(Status(), "Hold it a little longer.");
    Press(At("hdb_gather"));
    // Long enough for one gem, but not for a second: 360 becomes 361.
    StepSeconds(0.6);
    EXPECT_EQ(TextOf(At("grp_gems")), "361");
}

TEST_F(GalleryTest, TogglesSwitchWhatIsTiedToThem) {
    Tap(At("rdb_hard"));
    EXPECT_EQ(Status(), "Hard it is.");
    EXPECT_TRUE(At("rdb_hard")->Find("spr_on")->IsActive());
    EXPECT_FALSE(At("rdb_normal")->Find("spr_on")->IsActive());

    EXPECT_GT(At("efp_sparks")->Get<ParticleSystem>()->ParticleCount(), 0);
    Tap(At("tgb_sparks"));
    EXPECT_FALSE(At("efp_sparks")->IsActive());
}

TEST_F(GalleryTest, ANameIsTypedAndSubmitted) {
    Tap(At("inp_name"));
    // One letter too many is typed, so that Backspace has something to take away.
    Type("가시 Wardenss");
    Strike(Key::Backspace);
    Strike(Key::Enter);
    EXPECT_EQ(Status(), "Welcome, 가시 Wardens.");
}

TEST_F(GalleryTest, TheSliderSetsThePaceOfTheBarAtAnyScreenSize) {
    Device::SetResolution(800, 900);
    Step();
    // A tap right of the slider's middle has to give the same 75% although the screen's size has
    // changed.
    Tap({At("sld_pace"), {123, 0}});
    EXPECT_EQ(TextOf(At("lbl_pace")), "75%");

    const ProgressBar& march = *At("prg_march")->Get<ProgressBar>();
    const float before = march.Value();
    StepSeconds(2);
    // Two seconds at 75% of 0.1 a second make 0.15. The difference holds only while the bar
    // doesn't start over in between.
    EXPECT_NEAR(march.Value() - before, 0.15, 0.001);
}

TEST_F(GalleryTest, TheListScrollsToItsEndAndIsSortedAnew) {
    EXPECT_EQ(TapList(FIRST_ROW), "Rowan steps forward.");
    Drag(At("grp_list"), {0, 400}, 4);
    StepSeconds(3);
    EXPECT_EQ(TapList(LAST_ROW), "Tansy steps forward.");
    // A row stands behind the card's title, but is clipped away.
    EXPECT_EQ(HitArea::Foremost(Spot(At("grp_list"), {0, 140}).pixels).node->Name(), "screen");

    Tap(At("pop_order"));
    Tap(At("Name"));
    // The list was at its end before. That its first row now answers with "Alder" shows both the
    // new order and the return to the top.
    EXPECT_EQ(TapList(FIRST_ROW), "Alder steps forward.");
}

TEST_F(GalleryTest, WhatIsDraggedOutOfTheListIsNotDrawn) {
    const auto title_band = [] {
        const Image screen = Display::Capture();
        const Vec2 left = Spot(At("grp_list"), {-240, 140}).pixels;
        std::vector<int> blues;
        // Reads one line of pixels across the title, blue channel only. The height is turned round
        // because the image counts its rows from the other end.
        for (int x = 0; x < 320; ++x) blues.push_back(screen.At(left.x + x, screen.Height() - left.y).b);
        return blues;
    };
    const std::vector<int> at_rest = title_band();
    Pull(At("grp_list"), {0, 44});
    EXPECT_EQ(title_band(), at_rest);
}

}  // namespace
