// The utilities, and fitting cameras to the screen.
#include "core/dormant/utility.h"

#include <gmock/gmock.h>

#include "base/files.h"
#include "core/dormant/camera_scalers.h"
#include "core/dormant/larch_common.h"
#include "core/dormant/object_label.h"
#include "core/screen_fitting.h"
#include "core/utility/followers.h"
#include "core/utility/node_walks.h"
#include "core/utility/text_bytes.h"
#include "platform/draw/display.h"
#include "platform/widgets/sprite.h"
#include "tests/support/platform_test.h"

namespace {

namespace fs = std::filesystem;
using namespace Kiln;
using testing::ElementsAre;
using Utilities = PlatformTest;

// Compares within a thousandth, since positions come out of rounded arithmetic, and prints the
// actual point when a check fails.
MATCHER_P(IsNear, point, "") {
    *result_listener << arg.x << ", " << arg.y << ", " << arg.z;
    return (arg - point).Length() < 0.001f;
}

TEST_F(Utilities, ColoursAndTextsConvertOrRaise) {
    // Any leading signs are dropped, the case of letters doesn't matter, and a fourth pair of
    // digits is accepted.
    for (const char* orange : {"#FF8000", "##ff8000", "ff800000"}) {
        EXPECT_EQ(Utility::FromHex(orange), Utility::ColorFromInt(255, 128, 0));
    }
    // Empty, nothing but signs, one digit short, and a letter beyond F.
    for (const char* wrong : {"", "###", "#ff800", "ff80g0"}) {
        EXPECT_THROW(Utility::FromHex(wrong), std::invalid_argument) << wrong;
    }
    EXPECT_EQ(Utility::HexToInt('B'), 11);
    EXPECT_THROW(Utility::HexToInt('\0'), std::invalid_argument);

    // The bytes are UTF-16 with the low byte first: "a" is 61 00, and U+1F600 becomes the pair
    // D83D DE00. The length 6 is given because the text holds zero bytes.
    EXPECT_EQ(Utility::GetBytes("a😀"), std::string("a\0\x3D\xD8\x00\xDE", 6));
    // Half of a surrogate pair becomes the replacement character, but an odd number of bytes, here
    // three, raises.
    EXPECT_EQ(Utility::GetString("\x3D\xD8"), "\uFFFD");
    EXPECT_THROW(Utility::GetString("odd"), std::invalid_argument);

    using namespace Larch::Common;
    // In UTF-16 "ab" is the four bytes 61 00 62 00; the encoding also decides what Base64 gives.
    EXPECT_EQ(Base64Util::Encoding("ab", TextEncoding::Utf16), "YQBiAA==");
    for (const TextEncoding encoding : {TextEncoding::Utf8, TextEncoding::Utf16}) {
        EXPECT_EQ(Base64Util::Decoding(Base64Util::Encoding("é가😀", encoding), encoding), "é가😀");
    }
    EXPECT_THROW(Base64Util::Decoding("%"), std::invalid_argument);
}

TEST_F(Utilities, FilesAreReplacedButFoldersNeverOverwrite) {
    ASSERT_FALSE(Files::Write(data / "from/top", "1") || Files::Write(data / "from/deep/inner", "2"));
    // Missing parents of the target are made. False leaves out the folders below, so only "top" is
    // copied.
    Utility::DirectoryCopy(data / "from", data / "new/flat", false);
    EXPECT_TRUE(fs::exists(data / "new/flat/top") && !fs::exists(data / "new/flat/deep"));
    Utility::CopyFileOrDirectory(data / "from", data / "to");
    // A file may replace a file: "to/top" held "1" and must read "2" further down.
    Utility::CopyFileOrDirectory(data / "to/deep/inner", data / "to/top");
    // A folder is never merged into one that exists. A missing source raises too, and so does a
    // file where DirectoryCopy expects a folder.
    EXPECT_THROW(Utility::CopyFileOrDirectory(data / "from", data / "to"), fs::filesystem_error);
    EXPECT_THROW(Utility::CopyFileOrDirectory(data / "nothing", data / "to"), fs::filesystem_error);
    EXPECT_THROW(Utility::DirectoryCopy(data / "from/top", data / "to", true), fs::filesystem_error);

    // Without the flag a folder that exists keeps its contents; with it the folder is emptied.
    Utility::EnsureDir(data / "to");
    EXPECT_EQ(Files::Read(data / "to/top"), "2");
    Utility::EnsureDir(data / "to", true);
    EXPECT_TRUE(fs::is_empty(data / "to"));
    // The second round deletes what is already gone, which must not raise.
    for (int i = 0; i < 2; ++i) Utility::DeleteFileOrDirectory(data / "from");
    EXPECT_FALSE(Utility::FileOrDirectoryExists(data / "from"));
}

TEST_F(Utilities, NodesAreFoundByPrefixAndByFullName) {
    const Ref<Node> top = Build("A\n  btn_1 Sprite\n    btn_inner\n  B\n    C\n  btn_2");
    // Only direct children count, so btn_inner, a grandchild, is left out although its prefix
    // fits.
    EXPECT_THAT(FindChildren(*top, "btn_"), ElementsAre(top->Child(0), top->Child(2)));
    const Ref<Node> deep = top->Find("B/C");
    // The first name stands for the node itself and isn't compared: "B/B/C" leads to C although
    // the top is called A.
    for (const std::string& path : {deep->Path(), std::string("A/B/C"), std::string("B/B/C")}) {
        EXPECT_EQ(GetTransformByFullName(*top, path), deep) << path;
    }
    EXPECT_FALSE(GetTransformByFullName(*top, "/A/B/X/C"));
    // The message begins at the first name that wasn't found, not at the start of the path.
    EXPECT_THAT(TakeErrors(), ElementsAre("Can't Find Transfrom by FullName : X/C"));

    // A Sprite is a Widget, so the one already there is given back and nothing is added. The
    // FollowTarget below is missing and gets made.
    EXPECT_EQ(SafeAddComponent(*top->Child(0), "Widget"), top->GetBelow<Sprite>());
    EXPECT_TRUE(SafeAddComponent(*top, "FollowTarget").As<FollowTarget>());

    std::string visited;
    DoRecursively(*top, [&](Node& node) {
        visited += node.Name() + ' ';
        // Destroying a node in the middle of the walk skips its children, so btn_inner is never
        // visited, but the siblings behind it still are.
        if (node.Name() == "btn_1") node.Destroy();
    });
    EXPECT_EQ(visited, "A btn_1 B C btn_2 ");
}

TEST_F(Utilities, ALabelStaysOnTheScreen) {
    const Ref<Node> scene = Build("scene\n  camera Camera main size=2 @0,0,-10\n  hero\n  tag ObjectLabel target=hero");
    // The camera stands at z -10, so a hero at the origin is 10 deep and its tag hangs 0.25 above
    // the middle. The second hero is far off to the upper left and behind the camera: the tag is
    // held at 0.05 and 0.95, with a depth of 1.
    for (const auto [hero, tag] : {std::pair(Vec3(), Vec3(0.5f, 0.75f, 10)), {{-99, 99, -20}, {0.05f, 0.95f, 1}}}) {
        scene->Find("hero")->SetLocalPosition(hero);
        Step();
        EXPECT_THAT(scene->Find("tag")->WorldPosition(), IsNear(tag));
    }
}

TEST_F(Utilities, AnExploderScattersItsChunksAnewEachTime) {
    const Ref<Node> pot = Build("pot Exploder f_explosion_power=500 f_explosion_radius=2\n  near @1,0\n  far @-3,0");
    for (int i = 0; i < 2; ++i) {
        StepSeconds(1);
        // Near lies 1 from the centre, within the radius of 2: in a second it moves 5 outwards and
        // drops by 5.003. Far lies 3 away and keeps its x.
        EXPECT_THAT(pot->Find("near")->LocalPosition(), IsNear(Vec3(6, -5.003f)));
        EXPECT_EQ(pot->Find("far")->LocalPosition().x, -3);
        // Switching off and on puts the chunks back and sets off the next explosion; without the
        // reset the second round would start from 6.
        pot->SetActive(false);
        pot->SetActive(true);
    }
}

TEST_F(Utilities, CamerasFitEveryNewScreenSize) {
    const auto make = [](std::string words) { return Build("camera Camera " + words)->Get<Camera>(); };
    const Ref<Camera> boxed = make("AdjustCameraAspectRatio");
    const Ref<Camera> deep = make("field_of_view=30 AdjustCameraFovByAspectRatio");
    const Ref<Camera> flat = make("size=3 AdjustCameraOrthoSizeByAspectRatio");
    // The height stays 1080 and the shape aimed at is 16:9. At 2400 wide the area is 1920, with
    // bars of (2400 - 1920) / 2 = 240; at 1440 it is 810 high, with bars of 135. The angle is 30 *
    // 1920 / width, so 24, 40 and 30.
    const std::tuple<int, Rect, float> CASES[] = {
        {2400, {240, 0, 1920, 1080}, 24}, {1440, {0, 135, 1440, 810}, 40}, {1920, {0, 0, 1920, 1080}, 30}};
    for (const auto& [width, area, degrees] : CASES) {
        Device::SetResolution(width, 1080);
        Step();
        EXPECT_EQ(boxed->PixelArea(), area) << width;
        EXPECT_FLOAT_EQ(deep->field_of_view, degrees);
        // The flat camera starts at 3, a tenth of the 30 degrees, and scales by the same factor.
        EXPECT_FLOAT_EQ(flat->size, degrees / 10);
    }
}

TEST_F(Utilities, OnlyANormalCameraPaintsTheBars) {
    // A square screen leaves bars above and below a 16:9 area, so the corner pixel lies in a bar.
    Device::SetResolution(100, 100);
    Build("below Camera clears background=#ffffff");
    const Ref<AdjustCameraAspectRatio> fitter =
        Build("above Camera order=1 AdjustCameraAspectRatio")->Get<AdjustCameraAspectRatio>();
    Step();
    EXPECT_EQ(Display::Capture().At(0, 0).r, 0);
    fitter->m_cam_type = AdjustCameraAspectRatio::CameraType::GUI;
    // No step comes between, so the type counts at drawing time. The white of the camera below now
    // shows through where the bar was black.
    EXPECT_EQ(Display::Capture().At(0, 0).r, 255);
}

}  // namespace
