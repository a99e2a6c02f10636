/*
 * Checks what cameras, materials, render textures, finishing touches and particles put on the
 * screen. Tests build small scenes from text and compare pixels of a capture of the 200x100
 * screen, with positions counted from its middle and y pointing up. The fixture's own camera shows
 * the panels and quads, while tests that need another view build a second camera and rely on its
 * order and layers. Borrowing, hooks and particle counts are also checked by stepping frames
 * without a picture.
 */
#include "base/files.h"
#include "platform/draw/light.h"
#include "platform/draw/particle_system.h"
#include "platform/draw/post_process.h"
#include "platform/loop/clock.h"
#include "platform/widgets/texture_widget.h"
#include "tests/platform/pixel_fixture.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class Drawing : public PixelFixture {
protected:
    static AssetRef<Material> MaterialOf(const std::string& text) {
        return Asset::Decode(Material::KIND, "test", "material " + text, {}).As<Material>();
    }

    // The text goes behind the word "material", so an empty string gives a plain one and a line
    // break adds shader values.
    Ref<QuadRenderer> ShowQuad(const std::string& fields, const std::string& material) {
        const Ref<QuadRenderer> quad = Show("quad QuadRenderer 20x20 " + fields)->Get<QuadRenderer>();
        quad->materials = {MaterialOf(material)};
        return quad;
    }
};

MATCHER_P(IsNear, point, "") {
    return (arg - point).Length() < 0.01f;
}

TEST_F(Drawing, PointsConvertBothWays) {
    // Size 5 is half the height, so 100 pixels span 10 units. The viewport is the right half with
    // its middle at 150, and the point lies 1 unit right of the camera: 150 + 10 = 160. The node's
    // scale of 7 must not count.
    const Ref<Camera> flat = Build("flat Camera size=5 viewport=0.5,0,0.5,1 @1,0,-10 scale=7")->Get<Camera>();
    EXPECT_EQ(flat->PixelArea(), Rect(100, 0, 100, 100));
    EXPECT_THAT(flat->WorldToScreen({2, 5, 0}), IsNear(Vec3(160, 100, 10)));
    EXPECT_THAT(flat->WorldToViewport({2, 5, 0}), IsNear(Vec3(0.6f, 1, 10)));
    EXPECT_THAT(flat->ViewportToWorld({0.6f, 1, 10}), IsNear(Vec3(2, 5, 0)));

    // The camera looks straight down from a height of 10. With 90 degrees it sees 10 units to
    // either side of the middle there, or 5 pixels a unit, so (2, 5) lands at 100 + 10 and 50 +
    // 25.
    const Ref<Camera> above = Build("above Camera perspective field_of_view=90 @0,10,0 turn=90,0,0")->Get<Camera>();
    EXPECT_THAT(above->WorldToScreen({2, 0, 5}), IsNear(Vec3(110, 75, 10)));
    EXPECT_THAT(above->ScreenToWorld({110, 75, 10}), IsNear(Vec3(2, 0, 5)));
    // A point above this camera is behind it, which a negative depth reports.
    EXPECT_LT(above->WorldToScreen({0, 20, 0}).z, 0);
}

TEST_F(Drawing, CamerasDrawTheirLayersInOrderInsideTheirViewports) {
    // The map fills the upper left quarter and is drawn first. Its strip is green and the rest of
    // its viewport blue, the red box of the later camera lies on top, and the two points outside
    // stay black.
    const Ref<Camera> map = Build(R"(
map Camera main order=-1 layers=Default viewport=0,0.5,0.5,0.5 clears background=#0000ff
  ground QuadRenderer 100x1 color=#00ff00)")
                                ->Get<Camera>();
    Show("panel Panel\n  box BOX 10x100 @-50,0 color=#ff0000");
    const Image shot = Display::Capture();
    EXPECT_THAT(
        (std::vector{At(shot, -20, 25), At(shot, -20, 45), At(shot, -50, 25), At(shot, 20, 25), At(shot, -20, -25)}),
        ElementsAre(GREEN, BLUE, RED, BLACK, BLACK));
    EXPECT_EQ(Camera::Main(), map);
    EXPECT_EQ(Camera::InterfaceMain(), camera);
    EXPECT_EQ(Camera::OfLayer(Layers::DEFAULT), map);

    // Drawn last, the map now covers the box. Without its layer it still clears to blue, and once
    // disabled it leaves the box in view.
    map->order = 1;
    EXPECT_EQ(At(-50, 25), GREEN);
    map->layers.Set(Layers::DEFAULT, false);
    EXPECT_EQ(At(-50, 25), BLUE);
    map->SetEnabled(false);
    EXPECT_EQ(At(-50, 25), RED);
    EXPECT_FALSE(Camera::Main());
}

TEST_F(Drawing, HooksRunWithoutADisplayAndMayChangeThePicture) {
    std::string calls;
    camera->viewport = {0.25f, 0, 0.5f, 1};
    // The viewport covers x from -50 to 50, so blue at -90 shows that this clear reaches beyond
    // it.
    camera->before_culling.Add([&] { calls += 'c', camera->ClearWholeTarget({0, 0, 1}); });
    camera->before_drawing.Add([&] { calls += 'd', camera->projection_scale = {-1, 1}; });
    camera->after_drawing.Add([&] { calls += 'a', camera->projection_scale = {1, 1}; });
    Step(2);
    EXPECT_EQ(calls, "cdacda");
    EXPECT_FALSE(Display::DrawsPixels());

    // Mirroring moves the quad from 20 to -20 and also reverses its winding. A one-sided material
    // is therefore dropped until the camera inverts its faces.
    ShowQuad("@20,0", "one_sided");
    EXPECT_EQ(At(-90, 0), BLUE);
    EXPECT_EQ(At(-20, 0), BLUE);
    camera->inverts_faces = true;
    EXPECT_EQ(At(-20, 0), WHITE);

    camera->after_drawing.Clear();
    // The scene is destroyed after culling has already run, and nothing that was gathered from it
    // may still be drawn.
    camera->before_drawing.Add([&] { root->Destroy(); });
    EXPECT_EQ(At(-20, 0), BLUE);
}

TEST_F(Drawing, RenderersSortByQueueThenOrderThenDistance) {
    Show("panel Panel depth=50 sorting_order=5 uses_sorting_order\n  box BOX color=#ff0000");
    const Ref<QuadRenderer> green = ShowQuad("color=#00ff00 sorting_order=2", "");
    EXPECT_EQ(At(0, 0), RED);
    // At equal order the distance decides: the panel lies at depth 50, so the nearer green quad is
    // drawn over it.
    green->sorting_order = 5;
    EXPECT_EQ(At(0, 0), GREEN);

    const Ref<QuadRenderer> blue = ShowQuad("color=#0000ff sorting_order=5 @0,0,10", "");
    EXPECT_EQ(At(0, 0), GREEN);
    blue->sorting_order = 99;
    EXPECT_EQ(At(0, 0), BLUE);
    // The queue comes before the order, so even with order 99 the blue quad is drawn first and
    // covered by green.
    blue->materials[0]->queue = DrawOrder::SOLID_QUEUE;
    EXPECT_EQ(At(0, 0), GREEN);
}

// The floor also reaches behind the camera. Without cutting it there, those parts would be
// projected into the upper half, which must stay black.
TEST_F(Drawing, PerspectiveCutsOffWhatLiesBehindTheCamera) {
    Build("eye Camera perspective layers=Default @0,1,0");
    Build("floor QuadRenderer 1000x1000 turn=90,0,0");
    const Image shot = Display::Capture();
    EXPECT_THAT((std::vector{At(shot, 0, -10), At(shot, 0, 10)}), ElementsAre(WHITE, BLACK));
}

TEST_F(Drawing, EachLookMeetsTheGroundInItsWay) {
    camera->clears = true;
    camera->background = {0, 0, 1};
    Build("sun Light color=#808080");
    // The sampled quarter of the texture is red and the ground blue. Half alpha gives 128 and 127,
    // adding gives both in full, and grey takes 0.299 of 255, which is 76. Solid ignores alpha.
    // The lit case halves red twice, by light and by tint, to 64. The offset of half a texture
    // brings in the green quarter, and the last area leaves the pixel out.
    const std::pair<const char*, Pixel> cases[] = {
        {"color=#ffffff80", {128, 0, 127}},
        {"look=Additive", {255, 0, 255}},
        {"look=Grey", {76, 76, 76}},
        {"look=Solid color=#ffffff10", RED},
        {"look=Blurred\n  real _Radius 5", {191, 44, 31}},
        {"look=Dissolving", RED},
        {"look=Dissolving\n  real _ClipRange 1", BLUE},
        {"lit\n  color _TintColor #80ffff", {64, 0, 0}},
        {"texture_offset=0.5,0", GREEN},
        {"\n  vector _Area 0,-1,1,1", BLUE},
    };
    for (const auto& [material, color] : cases) {
        const Ref<QuadRenderer> quad = ShowQuad("", material);
        quad->materials[0]->texture = MakeAsset<Texture>(Quarters());
        EXPECT_THAT(At(-5, 5), IsAbout(color.r, color.g, color.b, 2)) << material;
        // Removed so that the next look blends with the blue ground and not with this quad.
        quad->GetNode().Destroy();
    }
}

TEST_F(Drawing, AnOwnMaterialLeavesTheSharedOneAlone) {
    const Ref<QuadRenderer> first = ShowQuad("", "color=#ff0000\n  real glow 2");
    // The copy shares the material, so the change made to the first quad's own one must not reach
    // it.
    const Ref<QuadRenderer> second = first->GetNode().Copy(root)->Get<QuadRenderer>();
    second->GetNode().SetLocalPosition({50, 0});

    first->OwnMaterial()->color = {0, 1, 0};
    EXPECT_EQ(first->OwnMaterial()->GetReal("glow"), 2);
    EXPECT_EQ(At(0, 0), GREEN);
    EXPECT_EQ(At(50, 0), RED);

    // A material handed over is shared and not copied: colouring it through the second quad also
    // turns the first one blue.
    second->SetOwnMaterial(first->OwnMaterial());
    second->OwnMaterial()->color = {0, 0, 1};
    EXPECT_EQ(At(0, 0), BLUE);
    first->materials = {nullptr};
    EXPECT_EQ(At(0, 0), BLACK);
}

TEST_F(Drawing, ASnapshotIsBlurredInPlaceAndShownByAWidget) {
    // The snapshot is drawn before the first capture, so pixels have to be asked for in advance.
    Display::WantPixels();
    const Ref<Node> scene = Show("scene Panel\n  left BOX 100x100 @-50,0 color=#ff000080");
    const AssetRef<RenderTexture> snapshot = RenderTexture::Borrow(100, 50, camera);
    camera->DrawInto(*snapshot);
    // With the scene hidden, what the captures show can come only from the snapshot.
    scene->SetActive(false);
    Show("modal Panel TextureWidget 200x100")->Get<TextureWidget>()->SetTexture(snapshot);
    EXPECT_THAT(At(-50, 0), IsAbout(128, 0, 0, 1));
    EXPECT_EQ(At(3, 0), BLACK);

    const AssetRef<Material> blur = MaterialOf("look=Blurred\n  real _Radius 3");
    // Source and target are the same texture. The left half is even from top to bottom, so the
    // pass down the picture changes nothing at x = 3. The pass across then carries red over the
    // edge.
    snapshot->CopyFrom(*snapshot, blur, Material::BLUR_DOWN_PASS);
    EXPECT_EQ(At(3, 0), BLACK);
    snapshot->CopyFrom(*snapshot, blur, Material::BLUR_ACROSS_PASS);
    EXPECT_THAT(At(-50, 0), IsAbout(128, 0, 0, 5));
    EXPECT_THAT(At(3, 0), IsAbout(35, 0, 0, 10));

    RenderTexture::GiveBack(snapshot);
    // After the texture is given back, the widget must not go on showing its old contents.
    EXPECT_EQ(At(-50, 0), BLACK);
}

TEST_F(Drawing, DiscardedContentsComeBackWhenNextDrawnInto) {
    const Ref<Camera> viewer = Build("viewer Camera order=9 layers=Default clears background=#00ff00")->Get<Camera>();
    viewer->target = RenderTexture::Create(8, 8, viewer);
    // Discarding just before drawing does no harm, because the camera clears and fills the texture
    // again in the same frame.
    viewer->before_drawing.Add([&] { viewer->target->DiscardContents(); });
    Show("panel Panel TextureWidget 20x20")->Get<TextureWidget>()->SetTexture(viewer->target);
    EXPECT_EQ(At(0, 0), GREEN);
    EXPECT_EQ(At(50, 0), BLACK);

    // A disabled camera no longer refills its target. The last picture stays until the contents
    // are discarded.
    viewer->SetEnabled(false);
    EXPECT_EQ(At(0, 0), GREEN);
    viewer->target->DiscardContents();
    EXPECT_EQ(At(0, 0), BLACK);
}

TEST_F(Drawing, FinishingTouchesStayWithTheirCamera) {
    const Ref<Node> map = Build(R"(
map Camera order=-1 size=50 layers=Default clears PostProcess
  place   PostProfile tint=#ff8080 vignette=0.5
  ground  QuadRenderer 200x100 color=#606060)");
    Show("panel Panel\n  box BOX 20x20 @0,20 color=#606060");
    // The ground is 96 in each channel. The tint halves green and blue, and the vignette of 0.5
    // halves the corner once more. The box belongs to the later camera and keeps its 96. The same
    // must hold at double the resolution.
    const auto expect_touches = [] {
        const Image shot = Display::Capture();
        EXPECT_THAT(At(shot, 0, 0), IsAbout(96, 48, 48, 2));
        EXPECT_THAT(shot.At(0, 0), IsAbout(48, 24, 24, 3));
        EXPECT_EQ(At(shot, 0, 20), Pixel(96, 96, 96, 255));
    };
    expect_touches();
    Device::SetResolution(400, 200);
    expect_touches();
    map->Get<PostProcess>()->SetEnabled(false);
    EXPECT_EQ(At(0, 0), Pixel(96, 96, 96, 255));
}

TEST_F(Drawing, BrightThingsGlowAndFastOnesFadeBehindThemselves) {
    const Ref<Node> map = Build(R"(
map Camera order=-1 size=50 layers=Default clears PostProcess
  place   PostProfile motion_blur=0.1
  ground  QuadRenderer 200x100 color=#404040 @0,0,1
  lamp    QuadRenderer 20x20)");
    constexpr int DARK = 64;
    const Ref<PostProfile> profile = map->GetBelow<PostProfile>();
    const Ref<PostProcess> post = map->Get<PostProcess>();
    // The lamp ends at x = 10, so 16 lies just outside it and shows the plain ground until the
    // glow reaches there.
    EXPECT_EQ(At(16, 0).r, DARK);
    profile->bloom = 1;
    EXPECT_GT(At(16, 0).r, DARK);
    // The camera's own switch overrules the profile.
    post->bloom = false;
    EXPECT_EQ(At(16, 0).r, DARK);

    const Ref<Node> lamp = map->FindChild("lamp");
    // Shows the lamp in the middle, moves it away and reads the middle a frame later. A value
    // above the ground's is a trail.
    const auto left_behind = [&] {
        lamp->SetLocalPosition({});
        Display::Capture();
        lamp->SetLocalPosition({50, 0});
        Step();
        return At(0, 0).r;
    };
    // The profile's motion blur alone does nothing. BlurMotion has to start it.
    EXPECT_EQ(left_behind(), DARK);
    post->BlurMotion(1);
    EXPECT_GT(left_behind(), DARK);
    lamp->SetLocalPosition({});
    Display::Capture();
    // Hiding the camera must make it forget the previous picture, or the lamp would leave a trail
    // across the gap.
    map->SetActive(false);
    map->SetActive(true);
    lamp->SetLocalPosition({50, 0});
    EXPECT_EQ(At(0, 0).r, DARK);
}

TEST_F(Drawing, BorrowedTexturesAreTrackedWithoutARenderer) {
    const AssetRef<RenderTexture> kept = RenderTexture::Borrow(8, 8, root);
    // The returned reference is dropped, yet the texture stays on the list of borrowed ones, with
    // its owner, until it is given back.
    RenderTexture::Borrow(8, 8, camera);
    camera->DrawInto(*kept);
    kept->CopyFrom(*kept);
    RenderTexture::GiveBack(kept);
    EXPECT_THAT(TakeErrors(), IsEmpty());
    RenderTexture::GiveBack(kept);
    EXPECT_EQ(TakeErrors().size(), 1u);

    ASSERT_EQ(RenderTexture::Borrowed().size(), 1u);
    EXPECT_EQ(RenderTexture::Borrowed()[0]->Owner(), camera);
}

TEST_F(Drawing, ParticlesFollowTheirClockAndRestartWhenShown) {
    const Ref<Node> effect = Show(R"(
effect ParticleSystem burst=3 rate=10 duration=1 lifetime=5
  looping ParticleSystem burst=1 duration=0.3 loop lifetime=50 delay=0.1
  unpaused ParticleSystem rate=10 loop lifetime=50 real_time)");
    const auto counts = [&] {
        std::vector<int> all;
        for (const Ref<ParticleSystem> system : effect->GetAllBelow<ParticleSystem>()) {
            all.push_back(system->ParticleCount());
        }
        return all;
    };
    // The first system has its burst of 3 plus 5 at ten a second. The second starts at 0.1 and
    // repeats every 0.3 s, so it has burst at 0.1 and 0.4.
    StepSeconds(0.56);
    EXPECT_THAT(counts(), ElementsAre(8, 2, 5));
    Clock::SetTimeScale(0);
    StepSeconds(0.2);
    EXPECT_THAT(counts(), ElementsAre(8, 2, 7));
    // Simulate moves the children too and works while time stands still. At 2.56 s the first
    // system stopped long ago with 3 + 10, and the second has burst 9 times, last at 2.5 s.
    effect->Get<ParticleSystem>()->Simulate(2);
    EXPECT_THAT(counts(), ElementsAre(13, 9, 27));
    // At 6.56 s the last particle, born by 1 s, has outlived its 5 s. The looping children do not
    // keep this system alive.
    effect->Get<ParticleSystem>()->Simulate(4);
    EXPECT_FALSE(effect->Get<ParticleSystem>()->IsAlive());

    effect->SetActive(false);
    effect->SetActive(true);
    // Showing a system again empties it, and the burst comes with the next frame.
    EXPECT_THAT(counts(), ElementsAre(0, 0, 0));
    Step();
    EXPECT_THAT(counts(), ElementsAre(3, 0, 0));
    effect->Get<ParticleSystem>()->Simulate(0.05f);
    EXPECT_THAT(counts(), ElementsAre(3, 0, 0));
}

TEST_F(Drawing, AParticleFliesAndTurns) {
    const Ref<ParticleSystem> system = Show(R"(
effect ParticleSystem burst=1 lifetime=2 direction=0 spread=0 speed=10 gravity=0,-20 start_size=10 magnify=2 fade_out=0
  + start_rotation=0,0,30 rotation_over_life=0,0,60 @-20,20)")
                                           ->Get<ParticleSystem>();
    system->OwnMaterial()->texture = MakeAsset<Texture>(Quarters());
    // In one second the particle moves 10 to the right and falls 20 / 2 = 10. Magnified by 2, this
    // takes it from (-20, 20) to the middle, where its turned quarters are read.
    system->Simulate(1);
    EXPECT_THAT(AroundMiddle(), ElementsAre(GREEN, WHITE, RED, BLUE));
}

TEST_F(Drawing, AScreenshotIsAPngOfTheScreen) {
    Show("panel Panel TextureWidget 20x20")->Get<TextureWidget>()->SetTexture(MakeAsset<Texture>(Quarters()));
    ASSERT_TRUE(Display::SaveScreenshot(data.Path() / "shot.png"));
    const std::string shot = Files::Read(data.Path() / "shot.png").value();
    EXPECT_TRUE(shot.starts_with("\x89PNG"));
    EXPECT_EQ(shot, Display::Capture().ToPng());

    // The path goes through a file as if it were a folder, so the save must fail with one log
    // line.
    EXPECT_FALSE(Display::SaveScreenshot(data.Path() / "shot.png/below.png"));
    EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(Drawing, AbsurdSettingsDoNotHoldUpTheFrame) {
    // A start 1e30 seconds in the past must not be simulated step by step, nor may the outline's
    // width set the amount of work. The picture must still come out, and not wholly black.
    Show("panel Panel\n  label Label $fnt_main \"Hello\" outline=9000\n  sparks ParticleSystem loop delay=-1e30");
    Step();
    EXPECT_NE(Display::Capture(), Image(200, 100, BLACK));
}

}  // namespace
