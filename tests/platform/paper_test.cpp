// Flat figures: how they turn, and in which order they are drawn.
#include "platform/draw/renderer.h"
#include "tests/platform/pixel_fixture.h"

namespace {

using PaperTest = PixelFixture;

TEST_F(PaperTest, ItStaysParallelToTheScreenAndLooksForward) {
    // The number is the world x of the paper's own x axis. At 90 degrees it has full width, at 270
    // it is mirrored, and a negative z scale swaps the two. Looking straight in or out it is
    // narrowed to a third. At -60 it is still full: -1 times the scale of 2.
    const struct {
        const char* root;
        float across;
    } cases[] = {{"turn=0,90,0", 1},           {"turn=0,270,0", -1},      {"turn=0,90,0 scale=1,1,-1", -1},
                 {"turn=0,0,0", 1 / 3.f},      {"turn=0,180,0", 1 / 3.f}, {"turn=0,270,0 scale=1,1,-1", 1},
                 {"turn=20,-60,0 scale=2", -2}};
    for (const auto& [root, across] : cases) {
        const Matrix paper = Build(Text::Fill("root {0}\n  paper Paper", root))->Child(0)->ToWorld();
        EXPECT_LT((paper.x_axis - Vec3(across, 0)).Length(), 1e-3f) << root;
        EXPECT_LT((paper.y_axis.Normalized() - Vec3(0, 1)).Length(), 1e-3f) << root;
    }
}

TEST_F(PaperTest, AFigureSortsAsOneThingInFrontOfTheGround) {
    const AssetRef<Material> solid = MakeAsset<Material>();
    solid->queue = DrawOrder::SOLID_QUEUE;
    const Ref<Node> stage = Show(R"(
stage
  near SortingGroup @0,0,1
    arm  QuadRenderer size=20 color=#ff0000 sorting_order=2
    body QuadRenderer size=40 color=#00ff00 sorting_order=1
  far SortingGroup @0,0,2
    hat  QuadRenderer size=60 color=#0000ff sorting_order=9
  map Panel ground
    floor BOX 80x80
)");
    for (const Ref<Renderer> piece : stage->GetAllBelow<Renderer>()) piece->materials = {solid};
    const Image image = Display::Capture();
    // The squares end 10, 20, 30 and 40 pixels from the middle, so each sample hits another one.
    // The hat's order of 9 counts only inside its group, or blue would cover red and green.
    EXPECT_THAT((std::vector{At(image, 5, 0), At(image, 15, 0), At(image, 25, 0), At(image, 35, 0)}),
                testing::ElementsAre(RED, GREEN, BLUE, WHITE));

    Renderer::ClipTo(*stage->Find("near"), {0, -1, 1, 2});
    EXPECT_EQ(At(5, 0), RED);
    // Only the near group is cut on the left, so the hat behind it shows.
    EXPECT_EQ(At(-5, 0), BLUE);
}

}  // namespace
