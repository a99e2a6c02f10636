/*
 * Checks text from its markup to its pixels. Markup::Read turns a written string into coloured
 * characters, TextLayout breaks these into rows, and a label shows the rows with glyphs from its
 * font. The first tests need no screen and read characters or rows directly; the later ones build
 * a label through the fixture, capture the display and compare or count pixels. Several tests
 * change the shared font asset, by filling its cache or pointing it at another font, and expect
 * labels already shown to follow.
 */
#include "platform/widgets/label.h"

#include "platform/content/bundle.h"
#include "platform/widgets/panel.h"
#include "platform/widgets/root.h"
#include "platform/widgets/typewriter.h"
#include "tests/platform/pixel_fixture.h"

using testing::ElementsAre;

namespace {

// Joins the characters into UTF-8 text and leaves their colours out.
std::string Letters(const std::vector<MarkedCharacter>& characters) {
    std::string letters;
    for (const MarkedCharacter& character : characters) Text::AppendCharacter(letters, character.code);
    return letters;
}

class Labels : public PixelFixture {
protected:
    // Builds a panel with one label on it; the fields are appended to the label's line and written
    // in the scene text format.
    Ref<Label> ShowLabel(const std::string& fields) {
        return Show("panel Panel\n  label Label $fnt_main " + fields)->GetBelow<Label>();
    }

    static int Count(const Image& image, Pixel pixel) { return std::ranges::count(image.Pixels(), pixel); }

    // The asset the shown labels use, so a change made to it here reaches them.
    AssetRef<Font> font = Builtin::Load("fonts/fnt_main").As<Font>();
};

TEST(Markup, MarksAreTakenOutAndOtherBracketsStay) {
    // A mark needs six or eight hex digits and its closing bracket, so [ff00], [gg0000] and an
    // unclosed [ff0000 stay as text. A surplus [-] vanishes without effect. A written backslash
    // and n become a line break, a carriage return is dropped, and a byte that is not valid UTF-8
    // becomes the replacement character.
    const std::pair<const char*, const char*> cases[] = {
        {"[ff0000]a[-]b", "ab"},
        {"[[FF000080]a[-]]", "[a]"},
        {"[c]a[/c][-][-]", "a"},
        {"a\\nb", "a\nb"},
        {"[5-4] [ff00] [gg0000]", "[5-4] [ff00] [gg0000]"},
        {"[ff0000", "[ff0000"},
        {"a\r\n\xFF", "a\n\uFFFD"},
    };
    for (const auto& [text, shown] : cases) EXPECT_EQ(Letters(Markup::Read(text)), shown);
    EXPECT_EQ(Letters(Markup::ReadPlain("[ff0000]a\\n")), "[ff0000]a\\n");
}

TEST(Markup, ColoursNest) {
    std::vector<Pixel> colors;
    // Colours work as a stack: green lies on red, the first [-] goes back to red and the second to
    // white.
    for (const MarkedCharacter& character : Markup::Read("a[ff0000]b[00ff00]c[-]d[-]e")) {
        colors.push_back(ToPixel(character.color));
    }
    EXPECT_THAT(colors, ElementsAre(WHITE, RED, GREEN, RED, WHITE));
}

TEST(Markup, AnEscapedTextFormsNoMarkWithItsNeighbours) {
    // The patterns supply the missing part of a mark: "[" before "-]" would make [-], and a
    // backslash before "n" would make a line break.
    for (const char* pattern : {"{0}", "[{0}]", "{0}-]", "{0}n"}) {
        for (const char* name : {"[ff0000]x[-]", "ff0000", "-", "c", "a\\nb", "[", "\\"}) {
            EXPECT_EQ(Letters(Markup::Read(Text::Fill(pattern, Markup::Escape(name)))), Text::Fill(pattern, name));
        }
    }
}

TEST_F(Labels, RowsBreakAsEachScriptWants) {
    // At size 10 and a width of 40, a row holds four full-width characters. A full stop may not
    // begin a row, so the letter before it moves down as well, and an opening bracket may not end
    // one. A word wider than a row is cut where the row is full. A space at the end of a row is
    // left out, and a final line break opens an empty row.
    const std::pair<const char*, const char*> cases[] = {
        {"one two three", "one two|three"},     {"a  mmmmmm", "a|mmmm|mm"},
        {"가나 다라마", "가나|다라마"},         {"あいうえおか", "あいう|えおか"},
        {"あいうえ。お", "あいう|え。お"},      {"あいう「えお」", "あいう|「えお」"},
        {"あいうえ \nお\n", "あいうえ|お|"},    {"", ""},
        {"あのカード", "あの|カード"},          {"ののあカードバトル", "ののあ|カードバ|トル"},
        {"あカード・バー", "あ|カード・|バー"}, {"花を見て帰る", "花を|見て帰る"},
    };
    const auto rows_of = [&](const char* text, const TextStyle& style) {
        const TextLayout layout(Markup::Read(text), *font, style);
        std::vector<std::string> rows;
        for (const TextRow& row : layout.Rows()) {
            rows.emplace_back();
            for (const PlacedCharacter& placed : row.characters) {
                Text::AppendCharacter(rows.back(), placed.character.code);
            }
        }
        return Text::Join(rows, "|");
    };
    for (const auto& [text, expected] : cases) EXPECT_EQ(rows_of(text, {.size = 10, .max_width = 40}), expected);
    // A word is saved where there is room for one row more.
    EXPECT_EQ(rows_of("花を眺めて帰った", {.size = 10, .max_width = 40, .max_height = 25}), "花を眺め|て帰った");
    // A row is 1.25 times the font size, here 12.5, so a height of 25 holds two rows and 40 holds
    // three.
    EXPECT_EQ(rows_of("花を眺めて帰った", {.size = 10, .max_width = 40, .max_height = 40}), "花を|眺めて|帰った");
    // Where the best rows would be one too many, full ones still show the whole text.
    EXPECT_EQ(rows_of("アーティファクトの交換に使う。", {.size = 10, .max_width = 55, .max_height = 40}),
              "アーティフ|ァクトの交|換に使う。");
    // The last row just fits, also behind letters of odd widths.
    EXPECT_EQ(rows_of("HPが低いほど、受けた", {.size = 30, .max_width = 90}), "HPが|低いほ|ど、|受けた");
}

// Servers and other players may send a text of any length.
TEST_F(Labels, ALongTextIsLaidOutAndDrawnAtOnce) {
    const Ref<Label> label = ShowLabel("font_size=20 overflow=Wrap max_width=400");
    // The pieces differ in where a row may break: after each character, only at spaces, inside a
    // letter with its combining mark, nowhere at all, or by force.
    for (const char* piece : {"漢", "漢 ", "か\u3099", "\u3099", "a", " ", "\n"}) {
        std::string text = "漢";
        // The text begins with a full character, so even a run of combining marks has something to
        // attach to.
        for (int i = 0; i < 15'000; ++i) text += piece;
        const auto start = std::chrono::steady_clock::now();
        label->SetText(text + "漢字");
        Step();
        EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(5)) << piece;
    }
}

TEST_F(Labels, EachOverflowGivesItsSizeAndShownText) {
    // Five characters of size 20 are 100 wide and one row is 25 high. Letter spacing counts only
    // between characters: 100 + 4 * 5 = 120. Wrapped at 70, three fit in a row, so the label
    // shrinks to 60 by 50. A fixed 45 by 50 holds two rows of two and drops the fifth character,
    // and even a label of 1 by 1 shows one. The shown text keeps its marks.
    const struct {
        const char* fields;
        Vec2 size;
        const char* shown;
    } cases[] = {
        {"", {100, 25}, "一二[ff0000]三四五"},
        {"letter_spacing=5", {120, 25}, "一二[ff0000]三四五"},
        {"overflow=Wrap max_width=70", {60, 50}, "一二[ff0000]三四五"},
        {"overflow=Wrap max_width=500", {100, 25}, "一二[ff0000]三四五"},
        {"45x50", {45, 50}, "一二[ff0000]三四"},
        {"1x1", {1, 1}, "一"},
    };
    for (const auto& c : cases) {
        const Ref<Label> label = ShowLabel(Text::Fill("hidden font_size=20 {0}", c.fields));
        label->SetText("一二[ff0000]三四五");
        EXPECT_EQ(label->Size(), c.size) << c.fields;
        EXPECT_EQ(label->ShownText(), c.shown) << c.fields;
    }
}

TEST_F(Labels, GapsFollowRowsAndAlignment) {
    // Positions count bytes, three for each of these characters. The first row is 40 wide and
    // aligned right in 100, so its gaps lie at 60, 80 and 100. The heights are the middles of the
    // rows, 12.5 and 25 + 12.5, and a position past the end gives the last gap.
    const Ref<Label> label = ShowLabel(R"(100x100 font_size=20 pivot=TopLeft align=Right "一二\n三")");
    EXPECT_THAT((std::vector{label->GapBefore(0), label->GapBefore(3), label->GapBefore(6), label->GapBefore(99)}),
                ElementsAre(Vec2(60, -12.5f), Vec2(80, -12.5f), Vec2(100, -12.5f), Vec2(100, -37.5f)));
}

TEST_F(Labels, ColoursAreTintedUnlessWrittenBetweenTheirOwnMarks) {
    const Ref<Label> label = ShowLabel("font_size=60 color=#ff00ff outline=4 outline_color=#0000ff");
    // The tint multiplies each channel: yellow times magenta leaves only red. Between [c] marks
    // the green stays as written.
    for (const auto& [text, color] : {std::pair("[ffff00]■", RED), std::pair("[c][00ff00]■", GREEN)}) {
        label->SetText(text);
        const Image shot = Display::Capture();
        EXPECT_EQ(At(shot, 0, 0), color);
        EXPECT_EQ(At(shot, 26, 0), BLUE);
    }
}

TEST_F(Labels, TextLiesPixelForPixelOnTheScreenAtAnyScale) {
    const Ref<Label> label = ShowLabel(R"(200x100 pivot=Left @-50,0 font_size=21 "Hg한語")");
    const Image at_one_to_one = Display::Capture();
    // Without this check, two empty pictures would pass as equal at the end.
    ASSERT_GT(Count(at_one_to_one, WHITE), 20);

    // A third of the size on a root that magnifies three times, a little off the pixel rows, and after a zoom.
    label->SetFontSize(7);
    label->GetNode().SetLocalPosition({-50, 0.05f});
    // Size 7 at a scale of 3 covers the same 21 as before. The other scales are drawn first, so
    // that nothing made for them may linger in the last picture.
    for (const float scale : {0.1f, 2.0f, 3.0f, 3.0f}) {
        label->GetNode().SetLocalScale(Vec3::All(scale));
        Step();
        Display::Capture();
    }
    EXPECT_TRUE(Display::Capture() == at_one_to_one);
}

TEST_F(Labels, TextSurvivesTheGlyphCacheRunningFull) {
    ShowLabel(R"("Stay")");
    const Image before = Display::Capture();
    const Ref<Texture> first_page = font->Find(U'S', false, {.size = 32}).texture;
    // 130 large glyphs push the first page out of the cache.
    for (char32_t kanji = U'鬱'; kanji < U'鬱' + 130; ++kanji) font->Find(kanji, false, {.size = 256});
    Step();
    // The reference turns empty once its texture is gone, which proves that the label had to fetch
    // its glyphs again.
    EXPECT_FALSE(first_page);
    EXPECT_TRUE(Display::Capture() == before);
}

TEST_F(Labels, FollowTheirReferenceFontToAPictureFont) {
    const Ref<Label> label = ShowLabel(R"(font_size=20 "77")");
    Display::Capture();
    const AssetRef<Font> digits = Asset::Decode(Font::KIND, "digits", "font picture_size=10", {}).As<Font>();
    font->SetTarget(digits);
    // The picture font has no atlas yet, so there is nothing to measure.
    EXPECT_EQ(label->Width(), 0);

    digits->SetAtlas(
        MakeAsset<Atlas>(MakeAsset<Texture>(Image(8, 8, GREEN)), std::vector<AtlasSprite>{{"7", {0, 0, 8, 8}, {}}}));
    // A sprite of 8 made for size 10 is doubled at size 20, which gives two digits of 16.
    EXPECT_EQ(label->Width(), 32);
    EXPECT_EQ(Count(Display::Capture(), GREEN), 2 * 16 * 16);

    // Would close a circle between the two fonts, so it is refused with an error.
    digits->SetTarget(font);
    EXPECT_EQ(TakeErrors().size(), 1u);
    digits->Release();
    EXPECT_EQ(Count(Display::Capture(), BLACK), 200 * 100);
}

TEST_F(Labels, ATypewriterUncoversWholeGlyphsAlsoThoseOfTwoCharacters) {
    const AssetRef<Font> digits = Asset::Decode(Font::KIND, "digits", "font picture_size=10", {}).As<Font>();
    // The two sprites lie in different quarters of the picture: red pixels prove that "r7" was
    // taken as one glyph, green ones would come from a plain "7".
    const std::vector<AtlasSprite> sprites{{"7", {21, 1, 8, 8}, {}}, {"r7", {1, 1, 8, 8}, {}}};
    digits->SetAtlas(MakeAsset<Atlas>(MakeAsset<Texture>(Quarters(40)), sprites));
    font->SetTarget(digits);
    const Ref<Label> label = ShowLabel(R"(font_size=10 "r77r7" Typewriter rate=2)");
    // Three glyphs of 8: r7, 7 and r7.
    EXPECT_EQ(label->Width(), 24);

    Typewriter& typewriter = *label->GetNode().Get<Typewriter>();
    int finishes = 0;
    typewriter.on_finished.Add([&] { ++finishes; });
    typewriter.Restart();
    // At a rate of 2, fewer than two characters are due after 0.9 seconds, yet the glyph they
    // share is uncovered as a whole, 8 * 8 = 64 pixels.
    StepSeconds(0.9);
    EXPECT_EQ(Count(Display::Capture(), RED), 64);
    EXPECT_EQ(Count(Display::Capture(), GREEN), 0);
    typewriter.Finish();
    // A second Finish must not report again.
    typewriter.Finish();
    EXPECT_EQ(Count(Display::Capture(), RED), 128);
    EXPECT_EQ(finishes, 1);

    label->SetText("");
    // With no text to write, the typewriter finishes by itself and still reports it.
    typewriter.Restart();
    Step();
    EXPECT_FALSE(typewriter.IsWriting());
    EXPECT_EQ(finishes, 2);
}

TEST_F(Labels, TheFontTellsWhichCharactersItLacks) {
    for (const char32_t character : std::u32string_view(U"Aé★한あ語")) {
        const std::optional<GlyphEdges> edges = font->EdgesOf(character, 32);
        ASSERT_TRUE(edges);
        EXPECT_GT(edges->right - edges->left, 10);
    }
    // A character the font lacks gets the edges of the missing glyph, while a line break has no
    // edges at all.
    EXPECT_EQ(font->EdgesOf(U'\U0001F600', 32), Font::MISSING_GLYPH);
    EXPECT_EQ(font->EdgesOf(U'\n', 32), std::nullopt);
    EXPECT_LT(font->Kerning(U'T', U'o', false), 0);
}

}  // namespace
