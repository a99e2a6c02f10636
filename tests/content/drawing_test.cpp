/*
 * Draws small pictures and atlases from parts kept in SVG files and checks single pixels or the
 * message of the error. The fixture fills a temporary folder with a palette and shared parts, and
 * Pack runs the step for a path's extension over a text given directly. Whatever else a
 * description draws on has to be in the folder first, so tests call Put before Pack or Drawn.
 */
#include <gmock/gmock.h>

#include "base/files.h"
#include "content/packer/pack_step.h"
#include "platform/draw/atlas.h"
#include "tests/support/platform_test.h"

using testing::HasSubstr;

namespace {

constexpr Pixel RED{255, 0, 0, 255}, GREEN{0, 255, 0, 255}, BLUE{0, 0, 255, 255};

class Drawings : public PlatformTest {
protected:
    Drawings() {
        Put("kit/test.palette", "red #ff0000\nblue #0000ff");
        Put("art/parts/shared.svg", R"(<svg>
            <!-- <g> in a comment is no tag -->
            <rect id="left" width="1" height="2" fill="tint"/>
            <rect id="right" x="1" width="1" height="2" fill="blue"/>
            <symbol id="flag" viewBox="0 0 2 2" data-defaults="tint=red half=left">
              <use href="#half"/>
            </symbol>
            <symbol id="faded" viewBox="0 0 2 2">
              <rect width="2" height="2" fill="mauve"/>
            </symbol></svg>)");
    }

    void Put(const std::string& path, const std::string& text) { ASSERT_FALSE(Files::Write(root / path, text)); }

    PackOutput Pack(const std::filesystem::path& path, std::string text) {
        PackOutput output;
        PackStep::For(path.extension().string())({root / path, path.stem(), std::move(text), false, root.Path()},
                                                 output);
        return output;
    }

    Image Drawn(const std::string& words) {
        return PackedImage(Pack("mail/a.picture", "picture 40x40 " + words).assets.at(0).bytes).Unpack();
    }

    TempDir root;
};

// The flag is 2 units wide and fills 40 pixels, so x=5 lies in its left half and x=35 in its
// right. "red=blue" works through the default tint=red, whose red then means blue. "red/60" gives
// an alpha of 0.6 * 255 = 153. In the last case the flag spans x 30 to 50, so its left half lands
// on x=35.
TEST_F(Drawings, NamesStandForWhatTheDrawerOrThePartSays) {
    const std::tuple<const char*, Pixel, Pixel> cases[] = {
        {"flag", RED, {}},
        {"flag tint=#00ff00", GREEN, {}},
        {"flag red=blue", BLUE, {}},
        {"flag tint=red/60", {255, 0, 0, 153}, {}},
        {"flag half=right", {}, BLUE},
        {"flag half=none", {}, {}},
        {"\n  box blue\n  draw flag 30,0,20,40", BLUE, RED},
    };
    for (const auto& [words, left, right] : cases) {
        const Image image = Drawn(words);
        EXPECT_EQ(image.At(5, 20), left) << words;
        EXPECT_EQ(image.At(35, 20), right) << words;
    }
}

TEST_F(Drawings, AGlyphKeepsItsColours) {
    const Pixel heart = Drawn("❤").At(20, 20);
    EXPECT_GT(heart.r, 2 * heart.b);
    EXPECT_EQ(heart.a, 255);
}

// Two sprites are right: "own" from the atlas itself and "letter" from the file of the same name
// in another folder. The file other_atl_a.sprites merely ends in that name and must add nothing.
TEST_F(Drawings, AnAtlasTakesSpritesAndPartsFromOtherFolders) {
    Put("mail/parts/own.svg", R"(<svg><rect id="whole" width="2" height="2" fill="#00ff00"/></svg>)");
    Put("mail/atl_a.sprites", "letter 8x8 flag half=whole");
    Put("mail/other_atl_a.sprites", "stray 8x8 flag");
    const PackOutput output = Pack("art/atl_a.atlas", "own 8x8 flag");
    const AssetRef<Atlas> atlas = Asset::Decode(Atlas::KIND, "atl_a", output.assets.at(0).bytes, {}).As<Atlas>();
    ASSERT_EQ(atlas->Sprites().size(), 2u);
    const PixelRect area = atlas->Find("letter")->area;
    // Column 6 of 8 is in the right half, which the default half=left would leave clear; green
    // there proves that "whole" was found beside the sprites.
    EXPECT_EQ(atlas->GetTexture()->Pixels().At(area.x + 6, area.y + 4), GREEN);
}

TEST_F(Drawings, MistakesAreNamedWithTheirPlace) {
    const std::pair<const char*, const char*> cases[] = {
        {"faded", "shared.svg: line 9: mauve is no colour"},
        {"flag half=middle", "shared.svg: line 6: there is no part or glyph middle"},
        {"ж", "no part or glyph ж"},
        {"\n  box mauve", "line 2"},
    };
    for (const auto& [words, complaint] : cases) {
        EXPECT_THAT([&] { Drawn(words); }, testing::ThrowsMessage<ContentError>(HasSubstr(complaint)));
    }
    // This comes last because a second "flag" makes each later use of that name fail.
    Put("art/parts/twin.svg", "<svg>\n<g id=\"flag\"/></svg>");
    EXPECT_THAT([&] { Drawn("flag"); }, testing::ThrowsMessage<ContentError>(HasSubstr("line 2: another part")));
}

}  // namespace
