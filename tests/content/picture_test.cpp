/*
 * Turns descriptions of pictures, atlases and typefaces into packed bytes and checks what comes
 * out. Shapes are unpacked and measured by pixel, while an atlas is decoded and shown on a panel.
 * The last tests feed damaged bytes to the decoders, which must refuse them with one log line or
 * give something usable. Descriptions are packed without a source folder, so they can't lean on
 * other files.
 */
#include "content/packer/pack_step.h"
#include "platform/draw/material.h"
#include "platform/widgets/font.h"
#include "platform/widgets/sprite.h"
#include "tests/platform/pixel_fixture.h"

using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class Pictures : public PixelFixture {
protected:
    static std::string Pack(std::string_view extension, std::string text) {
        PackOutput output;
        PackStep::For(extension)({{}, "test", std::move(text)}, output);
        return output.assets.at(0).bytes;
    }

    // Only the first shape gets its line start here; further ones bring their own "\n  ".
    static Image Painted(const std::string& shapes) {
        return PackedImage(Pack(".picture", "picture 40x40\n  " + shapes)).Unpack();
    }

    // Three characters, A to C, keep the font small enough to be damaged and loaded again hundreds
    // of times. The Noto font must be installed at this path.
    static std::string SmallFont() {
        return Pack(".typeface",
                    "typeface regular=/usr/share/fonts/opentype/noto/NotoSansCJK-Regular.ttc\n  0041-0043");
    }
};

TEST_F(Pictures, ShapesCoverTheirTrueArea) {
    constexpr float PI = std::numbers::pi_v<float>;
    // Rounded corners of radius 10 lose (4 - PI) * 100, about 86 pixels. The cut box overlaps the
    // other by 10x10, leaving 400 - 100. The arc is a quarter ring with two round half caps of
    // radius 2, together PI * 4. The polygon is a 30x30 square less a triangle of 30 * 15 / 2 =
    // 225. The line runs 24 across and 18 down, so it is 30 long.
    const std::pair<const char*, float> cases[] = {
        {"box 5.5,5,20,10", 200},
        {"box round=10", 1600 - (4 - PI) * 100},
        {"box outline=2", 1600 - 36 * 36},
        {"box 10,10,20,20\n  box 0,0,20,20 cut", 300},
        {"circle 20,20 15", PI * 225},
        {"circle 20,20 18,9", PI * 162},
        {"ring 20,20 15 width=4", 2 * PI * 15 * 4},
        {"ring 20,20 15 width=4 arc=315,405", PI / 2 * 15 * 4 + PI * 4},
        {"polygon 5,5 35,5 20,20 35,35 5,35", 900 - 225},
        {"line 5,5 29,23 width=4", 30 * 4 + PI * 4},
    };
    for (const auto& [shapes, area] : cases) {
        const Image image = Painted(shapes);
        float covered = 0;
        // Alpha is summed as a fraction, so a pixel half covered by an edge counts as a half, as
        // at the sides of the box from x=5.5.
        for (const Pixel pixel : image.Pixels()) covered += pixel.a / 255.0f;
        EXPECT_NEAR(covered, area, area * 0.01f) << shapes;
    }
}

TEST_F(Pictures, GradientsRunTheirWayAndClearPixelsKeepTheHue) {
    // Colours are taken at pixel centres: row 10 of 40 is 10.5 / 40 = 0.2625 of the way, so red is
    // 0.7375 * 255 = 188. With three colours, x=30 lies 0.525 into the second half, so green is
    // 0.475 * 255 = 121.
    EXPECT_THAT(Painted("box #ff0000 #0000ff").At(0, 10), IsAbout(188, 0, 67, 1));
    EXPECT_THAT(Painted("box angle=90 #ff0000 #00ff00 #0000ff").At(30, 0), IsAbout(0, 121, 134, 1));
    EXPECT_THAT(Painted("box radial #ff0000 #00000000").At(30, 20), IsAbout(255, 0, 0, 0));
    // A clear pixel beside the box keeps its red, because smoothing between pixels would otherwise
    // mix in a dark rim.
    EXPECT_EQ(Painted("box 10,10,20,20 #ff0000").At(9, 20), Pixel(255, 0, 0, 0));
}

TEST_F(Pictures, AnAtlasKeepsItsOrderAndItsSpritesApart) {
    std::string text = "\"a \\\"b\" 3x3 border=1\n  box #ff0000\n";
    // Heights run from 5 to 34, so an atlas that lists its sprites by size would give another
    // order. The quoted sprite has index 0, which puts s29 at 30.
    for (int i = 0; i < 30; ++i) text += Text::Fill("s{0} 20x{1}\n  box #00ff00\n", i, 5 + i);
    const AssetRef<Atlas> atlas = Asset::Decode(Atlas::KIND, "test", Pack(".atlas", text), {}).As<Atlas>();
    ASSERT_TRUE(atlas);
    EXPECT_EQ(atlas->Sprites()[0].border, Edges(1, 1, 1, 1));
    EXPECT_EQ(atlas->Sprites()[30].name, "s29");

    const Ref<Node> panel = Show(R"(panel Panel Sprite 200x100 sprite="a \"b")");
    panel->Get<Sprite>()->SetAtlas(atlas);
    // The 3x3 sprite is stretched over the whole panel, so a trace of a green neighbour at its rim
    // would show.
    EXPECT_TRUE(Display::Capture() == Image(200, 100, RED));
}

TEST_F(Pictures, MistakesInDescriptionsAreNamed) {
    // Each third text is what the message must contain. A border of 4 on both sides of 8 pixels
    // leaves no middle to stretch.
    const std::array<const char*, 3> cases[] = {
        {".picture", "picture 8x8\n  blob 1,1 2", "line 2"},
        {".picture", "picture 8x8\n  circle 1,1", "circle"},
        {".picture", "picture 8x8\n  box rund=2", "rund"},
        {".picture", "picture 0x8", "0x8"},
        {".picture", "", "picture"},
        {".atlas", "a 8x8\na 8x8", "twice"},
        {".atlas", "a 8x8 border=4", "middle"},
        {".typeface", "typeface regular=/nowhere.otf", "/nowhere.otf"},
        {".typeface", "typeface\n  00G1", "00G1"},
    };
    for (const auto& [extension, text, named] : cases) {
        EXPECT_THAT([&] { Pack(extension, text); }, testing::ThrowsMessage<ContentError>(HasSubstr(named))) << text;
    }
}

TEST_F(Pictures, DamagedAssetsGiveNoneAndOneLogLine) {
    using namespace std::string_literals;
    const std::string picture = PackedImage(Quarters()).Bytes();
    std::string unlike = picture;
    ++unlike[0];
    const std::string font = SmallFont();
    // A zero byte parts an atlas's list from its picture. Those texts need the suffix s, since a
    // plain literal would end at the zero.
    const std::pair<std::string_view, std::string> cases[] = {
        {Texture::KIND, ""},
        {Texture::KIND, picture.substr(0, picture.size() / 2)},
        {Texture::KIND, unlike},
        {Texture::KIND, PackedImage(Image(Image::MAX_SIDE + 1, 1)).Bytes()},
        {Atlas::KIND, "a 0,0,8,8 0"},
        {Atlas::KIND, "a 0,0,8,8 0\0"s + unlike},
        {Atlas::KIND, "a 15,0,8,8 0\0"s + picture},
        {Atlas::KIND, "a\0"s + picture},
        {Font::KIND, ""},
        {Font::KIND, font.substr(0, font.size() / 2)},
        {Font::KIND, Font::Store(picture, "")},
        {Font::KIND, font + "no bold typeface"},
        {Material::KIND, "material look=Shiny"},
        {Material::KIND, "material\n  real _Radius"},
    };
    for (const auto& [kind, bytes] : cases) {
        EXPECT_FALSE(Asset::Decode(kind, "broken", bytes, {}));
        // ElementsAre with one matcher asks for exactly one line, and it must name both the kind
        // and the asset.
        EXPECT_THAT(TakeErrors(), ElementsAre(AllOf(HasSubstr(std::string(kind)), HasSubstr("broken"))));
    }
}

TEST_F(Pictures, AFontWithDamageInsideIsRefusedOrUsable) {
    const std::string font = SmallFont();
    int usable = 0;
    // Starts behind the first zero byte and flips all bits of every fifth byte, one per round.
    // Either outcome is right: refused with one log line, or loaded with none and then fit for
    // measuring and drawing.
    for (size_t place = font.find('\0') + 1; place < font.size(); place += 5) {
        std::string damaged = font;
        damaged[place] ^= 0xFF;
        const AssetRef<Font> loaded = Asset::Decode(Font::KIND, "broken", damaged, {}).As<Font>();
        EXPECT_EQ(TakeErrors().size(), loaded ? 0u : 1u);
        if (!loaded) continue;
        usable += loaded->Advance(U'A', false) + loaded->Kerning(U'A', U'C', false) > 0;
        loaded->Find(U'B', true, {.size = 12});
    }
    // Without one font that survived, the calls above would have proved nothing.
    EXPECT_GT(usable, 0);
}

}  // namespace
