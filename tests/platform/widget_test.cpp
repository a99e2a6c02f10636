/*
 * Builds small trees of panels and widgets from text, changes them, and compares single pixels of
 * the screen, or sizes and rectangles, with values worked out by hand. Points count from the
 * middle of the screen, with y upwards. Many tests lay coloured boxes over each other, so that the
 * colour at one point tells which is in front or whether one is drawn at all. Pixels can be read
 * straight after a change, but anchors catch up in the next Step unless UpdateAnchors is called,
 * so layout tests step before they measure.
 */
#include "platform/widgets/widget.h"

#include "platform/widgets/bounds.h"
#include "platform/widgets/label.h"
#include "platform/widgets/panel.h"
#include "platform/widgets/root.h"
#include "platform/widgets/sprite.h"
#include "platform/widgets/texture_widget.h"
#include "tests/platform/pixel_fixture.h"
#include "tests/support/allocations.h"

using testing::ElementsAre;

namespace {

class Widgets : public PixelFixture {
protected:
    // A sprite of the four quarters.
    Ref<Sprite> ShowQuarters(const std::string& fields, Edges border = {}) {
        const Ref<Sprite> sprite = Show("panel Panel\n  sprite Sprite sprite=all " + fields)->GetBelow<Sprite>();
        // The atlas has one sprite over the whole 20 x 20 picture, under the name that the tree
        // text has already given.
        sprite->SetAtlas(MakeAsset<Atlas>(MakeAsset<Texture>(Quarters()),
                                          std::vector<AtlasSprite>{{"all", {0, 0, 20, 20}, border}}));
        return sprite;
    }

    // An element's rectangle on the root, in whole units.
    Rect Where(std::string_view name) const {
        const Ref<Element> element = Named<Element>(name);
        // Goes from the element to the world and on to the root, read from right to left. Rounding
        // then removes the small errors of that way, so that rectangles can be compared exactly.
        const Rect area = Bounds::Mapped(element->LocalRect(), root->ToLocal() * element->GetNode().ToWorld());
        return {std::round(area.x), std::round(area.y), std::round(area.width), std::round(area.height)};
    }
};

TEST_F(Trap, LabelsResizeAndWidgetsChangePanelAtOnce) {
    const Ref<Node> screen = Build(R"(
screen
  camera Camera
  first Panel
    label Label $fnt_main font_size=20 "Hi"
  second Panel)");
    const Ref<Label> label = screen->GetBelow<Label>();
    const Ref<Panel> first = screen->Find("first")->Get<Panel>();
    const Ref<Panel> second = screen->Find("second")->Get<Panel>();
    const auto quads = [&](Panel* panel) { return panel->MeshFor(Camera::All()[0]->GetView()).Vertices().size() / 4; };
    ASSERT_EQ(quads(first), 2u);

    // No Step comes between a change and its check: size, panel and quads have to be right on the
    // next read. The line break has no quad, so this text makes four.
    label->SetText("가나다\n라");
    EXPECT_EQ(label->Size(), Vec2(56, 50));

    label->GetNode().SetParent(&second->GetNode());
    EXPECT_EQ(label->GetPanel(), second);
    EXPECT_EQ(quads(first), 0u);
    EXPECT_EQ(quads(second), 4u);
}

TEST_F(Widgets, RootScalesByItsFitFlags) {
    // Fitting the height shows 1080 units. Fitting the width shows 1920 divided by the screen's
    // aspect: 1440 at 800 x 600, and 960 at 1200 x 600. With both flags the larger counts, and
    // with neither the height does.
    const struct {
        bool fit_width, fit_height;
        int screen_width, screen_height;
        float visible_height;
    } cases[] = {{false, false, 800, 600, 1080},
                 {false, true, 800, 600, 1080},
                 {true, true, 800, 600, 1440},
                 {true, true, 1200, 600, 1080},
                 {true, false, 1200, 600, 960}};
    const Ref<Root> scaler = root->Get<Root>();
    scaler->SetManualSize(1920, 1080);
    for (const auto& c : cases) {
        Device::SetResolution(c.screen_width, c.screen_height);
        scaler->SetFit(c.fit_width, c.fit_height);
        EXPECT_FLOAT_EQ(root->LocalScale().y, 2 / c.visible_height);
    }

    // Half of the 1200 x 600 screen is a square, so the fitted width of 1920 is also the visible
    // height.
    camera->viewport = {0, 0, 0.5f, 1};
    Step();
    EXPECT_FLOAT_EQ(root->LocalScale().y, 2.0f / 1920);
}

TEST_F(Widgets, DrawOrderAndHitOrderAgree) {
    // The rules weigh in this order: a sorting order that is switched on, panel depth, the older
    // panel, widget depth, then the later place in the tree. A widget's depth therefore counts
    // only within its panel, as in the first case, where a depth of 9 does not help green. A null
    // newer_panel puts both boxes in one panel.
    const struct {
        const char *rule, *older_panel, *red, *newer_panel, *green;
        Pixel front;
    } cases[] = {
        {"older panel", "", "", "", "depth=9", RED},
        {"panel depth", "", "depth=9", "depth=1", "", GREEN},
        {"sorting order", "depth=9", "", "sorting_order=1 uses_sorting_order", "", GREEN},
        {"sorting order off", "depth=9", "", "sorting_order=1", "", RED},
        {"widget depth", "", "depth=1", nullptr, "", RED},
        {"later in the tree", "", "", nullptr, "", GREEN},
    };
    for (const auto& c : cases) {
        const Ref<Node> tree = Show(Text::Fill(R"(
a Panel {0}
  red BOX color=#ff0000 {1}
  b {2}
    green BOX color=#00ff00 {3})",
                                               c.older_panel, c.red,
                                               c.newer_panel ? Text::Fill("Panel {0}", c.newer_panel) : "", c.green));
        EXPECT_EQ(At(0, 0), c.front) << c.rule;
        EXPECT_EQ(WidgetOrder::Of(*tree->Find("red")) > WidgetOrder::Of(*tree->Find("b/green")), c.front == RED)
            << c.rule;
        tree->Destroy();
    }
}

TEST_F(Widgets, EveryChangeReachesTheKeptQuads) {
    const Ref<Node> tree = Show(R"(
panel Panel
  red BOX 20x20 color=#ff0000
  group Widget
    green BOX 20x20 color=#00ff00)");
    const Ref<Node> group = tree->Find("group");
    const Ref<Sprite> red = Named<Sprite>("red");
    const Ref<Sprite> green = Named<Sprite>("green");
    // Each step starts from what the last one left, so their order matters. With the group at 50,
    // for example, a width of 120 makes green reach from -10 to 110 and cover the middle; a left
    // pivot moves it to 50 and beyond, and red shows again. Destroying the group's Widget ends its
    // alpha of 0, and destroying its Panel brings green back into the outer one.
    const std::pair<std::function<void()>, Pixel> steps[] = {
        {[] {}, GREEN},
        {[&] { group->SetLocalPosition({50, 0}); }, RED},
        {[&] { green->SetWidth(120); }, GREEN},
        {[&] { green->SetPivot(Pivot::Left); }, RED},
        {[&] { group->SetLocalPosition({-5, 0}); }, GREEN},
        {[&] { group->SetSiblingIndex(0); }, RED},
        {[&] { green->SetDepth(1); }, GREEN},
        {[&] { green->SetColor({0, 0, 1}); }, BLUE},
        {[&] { group->Get<Widget>()->SetAlpha(0); }, RED},
        {[&] { group->Get<Widget>()->Destroy(); }, BLUE},
        {[&] { green->SetEnabled(false); }, RED},
        {[&] { green->SetEnabled(true); }, BLUE},
        {[&] { group->Add<Panel>()->SetDepth(-1); }, RED},
        {[&] { red->SetSpriteName("unknown"); }, BLUE},
        {[&] { tree->Get<Panel>()->SetEnabled(false); }, BLACK},
        {[&] { tree->Get<Panel>()->SetEnabled(true), red->SetSpriteName("fill"); }, RED},
        {[&] { group->Get<Panel>()->Destroy(); }, BLUE},
        {[&] { group->SetActive(false), group->SetLocalPosition({50, 0}), group->SetActive(true); }, RED},
        {[&] { group->SetLocalPosition({-5, 0}); }, BLUE},
        {[&] { group->Destroy(), Step(); }, RED},
        {[&] { camera->GetNode().SetLocalPosition({50, 0}); }, BLACK},
        {[&] { camera->GetNode().SetLocalPosition({}); }, RED},
        {[&] { red->GetAtlas()->Release(); }, BLACK},
    };
    for (int number = 0; const auto& [change, expected] : steps) {
        change();
        EXPECT_EQ(At(0, 0), expected) << "step " << number++;
    }
}

TEST_F(Widgets, AlphaMultipliesDownTheTreeAndColourDoesNot) {
    Show(R"(
outer Panel alpha=0.5
  group Widget color=#ff000080
    inner Panel
      box BOX alpha=0.8)");
    // 0.5 * 128 / 255 * 0.8 is about 0.2, and 0.2 * 255 = 51. Equal channels show that the group's
    // red does not tint the box.
    EXPECT_NEAR(Named<Sprite>("box")->FinalAlpha(), 0.2f, 0.002f);
    EXPECT_THAT(At(0, 0), IsAbout(51, 51, 51, 1));
}

TEST_F(Widgets, ClipRegionsNestFadeAndMove) {
    Show(R"(
outer Panel clips size=100x80 softness=30,0
  inner Panel clips size=200x20 center=0,10
    box BOX 400x400)");
    Image shot = Display::Capture();
    // The outer region spans -50 to 50 across, the inner one 0 to 20 upwards, and only what lies
    // in both is drawn.
    EXPECT_THAT((std::vector{At(shot, 0, -1), At(shot, 0, 0), At(shot, 0, 19), At(shot, 0, 20), At(shot, 50, 5)}),
                ElementsAre(BLACK, WHITE, WHITE, BLACK, BLACK));
    // The outer edge fades over 30 units, measured at pixel centres: (50 - 35.5) / 30 * 255 is
    // about 123, and at -44.5 it is 5.5 / 30 * 255, about 47.
    EXPECT_THAT(At(shot, 35, 5), IsAbout(123, 123, 123, 3));
    EXPECT_THAT(At(shot, -45, 5), IsAbout(47, 47, 47, 3));

    const Ref<Panel> inner = Named<Panel>("inner");
    int moves = 0;
    inner->clip_moved.Add([&] { ++moves; });
    inner->SetClipOffset({0, -30});
    inner->SetClipOffset({0, -30});
    EXPECT_EQ(moves, 1);
    // The outer region now spans 10 to 110 and the inner one -30 to -10, so 60,-20 is the one
    // point within both. Shows has to agree with the pixels.
    Named<Panel>("outer")->SetClipOffset({60, 0});
    shot = Display::Capture();
    EXPECT_THAT((std::vector{At(shot, 60, 5), At(shot, 60, -20), At(shot, 0, -20)}), ElementsAre(BLACK, WHITE, BLACK));

    const auto shows = [&](Vec3 point) { return inner->Shows(root->ToWorld().Point(point)); };
    EXPECT_THAT((std::vector{shows({60, 5}), shows({60, -20}), shows({0, -20})}), ElementsAre(false, true, false));
}

TEST_F(Widgets, AClipRegionTurnsWithItsPanel) {
    Show("panel Panel clips size=60x60 turn=45\n  box BOX 400x400 turn=10");
    const Image shot = Display::Capture();
    // The turned square reaches 42.4 along the axes but only 30 along the diagonal. So 38,0 is
    // inside and 25,25, at a distance of 35.4, is outside; an unturned one would give the
    // opposite.
    EXPECT_THAT((std::vector{At(shot, 38, 0), At(shot, 25, 25)}), ElementsAre(WHITE, BLACK));
}

TEST_F(Widgets, SpritesFlipMirrorAndFill) {
    // The pixels are top left, top right, bottom left and bottom right. A radial fill runs
    // clockwise from the top, so 0.75 leaves the top left empty, while a reversed one starts with
    // that quarter.
    const std::pair<const char*, std::vector<Pixel>> cases[] = {
        {"", {RED, GREEN, BLUE, WHITE}},
        {"flip", {BLUE, WHITE, RED, GREEN}},
        {"scale=-1,1", {GREEN, RED, WHITE, BLUE}},
        {"scale=-1,-1", {WHITE, BLUE, GREEN, RED}},
        {"turn=90", {GREEN, WHITE, RED, BLUE}},
        {"fill_share=0.5", {RED, BLACK, BLUE, BLACK}},
        {"fill_share=0.5 fill=Vertical fill_reversed", {RED, GREEN, BLACK, BLACK}},
        {"fill_share=0.75 fill=Radial", {BLACK, GREEN, BLUE, WHITE}},
        {"fill_share=0.25 fill=Radial fill_reversed", {RED, BLACK, BLACK, BLACK}},
        {"fill_share=0", {BLACK, BLACK, BLACK, BLACK}},
    };
    for (const auto& [fields, expected] : cases) {
        const Ref<Sprite> sprite = ShowQuarters(Text::Fill("20x20 {0}", fields));
        EXPECT_EQ(AroundMiddle(), expected) << fields;
        sprite->GetNode().Destroy();
    }
}

TEST_F(Widgets, ABorderKeepsItsSizeWhileTheMiddleStretches) {
    const Ref<Sprite> sprite = ShowQuarters("100x60", {12, 2, 4, 12});
    const Image shot = Display::Capture();
    // The picture changes colour at 10, inside the left and top borders of 12. Unstretched, that
    // change lies 10 units from the sprite's corner, between -42 and -39; stretched, it would be
    // at the middle.
    EXPECT_THAT((std::vector{At(shot, -42, 22), At(shot, -39, 22), At(shot, -42, 18), At(shot, 0, 0), At(shot, 50, 0)}),
                ElementsAre(RED, GREEN, BLUE, WHITE, BLACK));

    sprite->TakePictureSize();
    EXPECT_EQ(sprite->Size(), Vec2(20, 20));
}

TEST_F(Widgets, ATextureWidgetRepeatsAndOutlivesItsTexture) {
    const Ref<TextureWidget> widget = Show("panel Panel TextureWidget 20x20 uv=0.5,0,1,1")->Get<TextureWidget>();
    EXPECT_EQ(At(0, 0), BLACK);
    widget->SetTexture(MakeAsset<Texture>(Quarters()));
    // The area starts halfway across the picture and is one picture wide, so its right half wraps
    // round to the left colours.
    EXPECT_THAT(AroundMiddle(), ElementsAre(GREEN, RED, WHITE, BLUE));
    widget->GetTexture()->Release();
    EXPECT_EQ(At(0, 0), BLACK);
}

TEST_F(Widgets, AChainOfAnchorsFollowsTheScreenWithinOneFrame) {
    Show(R"(
panel Panel
  badge Widget anchor=bar anchor_shares=1,0,1,1 anchor_offsets=-8,0,0,0 pivot=TopRight
  bar Widget anchor=panel anchor_shares=0,1,1,1 anchor_offsets=10,-20,-10,0 pivot=Left
  once Widget anchor=panel anchor_update=OnEnable
  list Panel clips offset=0,30 @0,-30 anchor=bar)");
    Step();
    // The bar reaches from -90 to 90, and the badge takes the last 8 units of it. The badge stands
    // before the bar in the tree, so it is right only if the bar is placed first.
    EXPECT_EQ(Where("badge"), Rect(82, 30, 8, 20));

    Device::SetResolution(300, 100);
    Step();
    EXPECT_EQ(Where("bar"), Rect(-140, 30, 280, 20));
    EXPECT_EQ(Where("badge"), Rect(132, 30, 8, 20));
    EXPECT_EQ(Where("list"), Where("bar"));
    EXPECT_EQ(Where("once"), Rect(-100, -50, 200, 100));
    Named<Widget>("once")->UpdateAnchors();
    EXPECT_EQ(Where("once"), Rect(-150, -50, 300, 100));
}

TEST_F(Widgets, AnchorsSurviveAScaleOfNothingAndFollowALabel) {
    const Ref<Node> popup = Show(R"(
popup Panel
  label Label $fnt_main font_size=16 "一二" pivot=Left
  once Widget anchor=label anchor_update=OnStart
  back Widget anchor=label anchor_offsets=-4,-2,4,2)");
    EXPECT_EQ(Named<Widget>("once")->Size(), Vec2());
    Step();
    EXPECT_EQ(Named<Widget>("once")->Size(), Named<Widget>("label")->Size());
    EXPECT_EQ(Where("back"), Rect(-4, -12, 40, 24));

    popup->SetLocalScale({});
    Step();
    // A scale of 0 cannot be undone by dividing, so the anchored size has to be kept until the
    // scale returns.
    EXPECT_EQ(Named<Widget>("back")->Size(), Vec2(40, 24));
    popup->SetLocalScale(Vec3::All(1));
    Named<Label>("label")->SetText("一二三");
    Step();
    EXPECT_EQ(Where("back"), Rect(-4, -12, 56, 24));
}

TEST_F(Widgets, KeepAspectGoesByTheAuthoredRatio) {
    const Ref<Widget> widget = Show("picture Widget 30x20 keep_aspect")->Get<Widget>();
    // The ratio of 30 / 20 = 1.5 has to survive both this tiny size and the copy: 200 * 1.5 = 300.
    widget->SetHeight(1);
    const Ref<Widget> copy = widget->GetNode().Copy()->Get<Widget>();
    copy->SetHeight(200);
    EXPECT_EQ(copy->Width(), 300);
}

TEST_F(Widgets, BoundsCountWhatIsSwitchedOnAlsoWhileHidden) {
    const Ref<Node> content = Show(R"(
content hidden @5,0
  a Widget 10x10 pivot=BottomLeft scale=-2,1
  off Widget 500x500 hidden
  idle Widget 500x500 disabled
  list Panel clips size=10x10 @30,0
    row Widget 500x500)");
    // The mirrored a spans -20 to 0 and 0 to 10, and the list 25 to 35 and -5 to 5. The row counts
    // only as far as its panel's clip region lets it, and the content's own position is left out.
    EXPECT_EQ(Bounds::Local(*content), Rect(-20, -5, 55, 15));
    EXPECT_EQ(Bounds::Local(*content->Find("idle")), std::nullopt);
}

TEST_F(Widgets, MovingWidgetsAllocateNothingOnceWarm) {
    const Ref<Panel> panel = Show(R"(
panel Panel clips size=30x30 softness=5
  box BOX 40x40 anchor=label
  label Label $fnt_main "Moving")")
                                 ->Get<Panel>();
    const auto move = [&](float y) {
        Named<Label>("label")->GetNode().SetLocalPosition({0, y});
        Step();
        panel->MeshFor(camera->GetView());
    };
    // These rounds let the buffers reach their size before the count is taken.
    for (const float y : {0, 3, 0, 3}) move(y);
    const auto before = AllocationCount();
    for (const float y : {0, 3}) move(y);
    EXPECT_EQ(AllocationCount(), before);
}

TEST_F(Widgets, TwoPanelsOnOneNodeShowAWidgetOnceAndOutliveIt) {
    const Ref<Node> panels = Show("panels Panel Panel\n  box BOX 20x20 alpha=0.5");
    // Drawn by both panels, the box would come out near 191.
    EXPECT_THAT(At(0, 0), IsAbout(128, 128, 128, 2));
    panels->DestroyChildren();
    Step();
    Panel::RedrawAll();
    EXPECT_EQ(At(0, 0), BLACK);
}

}  // namespace
