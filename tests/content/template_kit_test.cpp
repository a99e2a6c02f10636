/*
 * Follows templates from their written form to living nodes. Expansion is checked as text,
 * mistakes by the line they name, and unknown components, fields and texts by a check that runs
 * over packed files. The remaining tests build nodes and step the world to see captions, shrinking
 * labels and stacks at work. The fixture's palette and style lie in a temporary folder, and the
 * interface texts in a shared ruler, so a test loads its texts before it needs them.
 */
#include "content/packer/template_kit.h"

#include <gmock/gmock.h>

#include "base/files.h"
#include "base/locale_ruler.h"
#include "content/checker/check_templates.h"
#include "content/packer/packer.h"
#include "core/caption.h"
#include "platform/widgets/label.h"
#include "tests/support/platform_test.h"

namespace {

class Kit : public PlatformTest {
protected:
    Kit() {
        Write("kit/a.palette", "red #ff0000");
        Write("kit/a.style", ":box Sprite 100x60 hidden Button\n  lbl Label (w-20)x(h/2) @(r),0\n  mark\n    dot");
    }

    void Write(const std::string& path, const std::string& text) { ASSERT_FALSE(Files::Write(content / path, text)); }

    // The stored form without its comments, one node after the other.
    std::string Expanded(std::string text) {
        const Source source{content / "pnl_a.tree", "pnl_a", std::move(text), false, content.Path()};
        const std::string stored = WriteTemplate(source, ExpandTemplate(source));
        std::string nodes;
        for (const std::string_view line : Text::Split(stored, '\n')) {
            // Only lines with a " // " comment are taken as nodes, and the text before it is kept
            // with its indentation, which shows the depth. A text used in a case must not contain
            // " // " itself.
            if (line.find(" // ") != line.npos) nodes.append(line.substr(0, line.find(" // "))).append(";");
        }
        return nodes;
    }

    // Text 7 is the only one there is, so a caption with key 8 has none.
    static void LoadText(Kiln::LANG language, std::string text) {
        Kiln::LocaleStaticData texts;
        texts.SheetNamed("UI_TEXT").Add(language, 7, std::move(text));
        Kiln::LocaleRuler::Shared().Load(texts, language);
    }

    TempDir content;
};

// Formulas see the size that holds in the end. A box of 200x80 gives its label 200 - 20 = 180 by
// 80 / 2 = 40, with the right edge at 100, as the pivot is central; left at 100x60, the label gets
// 80x30 at 50. In "b_08..10" the number i runs from 8 to 10 and keeps two digits, so b_09 gets the
// second choice and 9 / 2 = 4.5.
TEST_F(Kit, ExpandsStylesRepeatsFormulasAndColours) {
    // In the fifth case b stands 10 to the right, so from there the right edge of 100 is at 90,
    // and y+1 makes -50 into -49. In the last, panels are numbered in order, and the given depth 9
    // uses up no number: e gets 3.
    const std::pair<const char*, const char*> cases[] = {
        {"a :box 200x80 shown \"Hi\" Button disabled\n  -mark",
         "a Sprite 100x60 200x80 Button disabled; lbl @100,0 Label 180x40 \"Hi\";"},
        {"a :box -Button\n  mark/dot @1,2\n  lbl bold\n  new\n  new",
         "a hidden Sprite 100x60; lbl @50,0 Label 80x30 bold; mark;  dot @1,2; new; new;"},
        {":fade Tween Widget\n:tint color=red/50\na Sprite :tint :fade delay=1",
         "a Sprite color=#ff000080 Tween delay=1;"},
        {"a\n  b_08..10 X key=(p|q|r) at=(i/2)\n  b_09 hidden",
         "a; b_08 X key=p at=4; b_09 hidden X key=q at=4.5; b_10 X key=r at=5;"},
        {"a Widget 100x50 pivot=TopLeft\n  b @10,0\n    c @(r),(b) X to=(x),(y+1)",
         "a Widget 100x50 pivot=TopLeft; b @10,0;  c @90,-50 X to=90,-49;"},
        {"a Panel\n  b Panel\n    c Panel\n  d Panel depth=9\n  e Panel Tween Tween",
         "a Panel; b Panel depth=1;  c Panel depth=2; d Panel depth=9; e Panel depth=3 Tween Tween;"},
    };
    for (const auto& [written, stored] : cases) EXPECT_EQ(Expanded(written), stored);
}

TEST_F(Kit, AMistakeNamesTheLineOfTheTemplate) {
    const std::pair<const char*, const char*> cases[] = {
        {"a\n  b :bx", "line 2: \":bx\" is no style"},
        {":loop :loop\na\n\n  b :loop", "line 4: \":loop\" uses itself"},
        {"a Sprite color=rad", "line 1: \"color=rad\" is no colour"},
        {"a Sprite color=#ff0000", "a panel names its colours"},
        {"a :box\n  mark/dit hidden", "line 2: \"mark/dit\" names no child"},
        {"a\n  b_3..1", "is no repeat"},
        {"a\n  b_0..2 X n=(1|2)", "fewer choices"},
        {"a @(w/0),0", "can't be worked out"},
        {"a @(w-q),0", "can't be worked out"},
    };
    for (const auto& [written, complaint] : cases) {
        EXPECT_THAT([&] { Expanded(written); }, testing::ThrowsMessage<ContentError>(testing::HasSubstr(complaint)));
    }
}

TEST_F(Kit, TheCheckTracesUnknownComponentsFieldsAndTextsToTheirSource) {
    LoadText(Kiln::LANG::eng, "Yes");
    Write("mail/a.tree", "// note\na\n  b_0..3 :box Caption key=7\n  c Sprit");
    Write("mail/b.tree", "a :box\n  lbl blod");
    Write("mail/c.tree", "a :box\n\n  b :box Caption key=8");
    Write("mail/d.tree", "a :box Caption key=7");
    Packer packer(content.Path(), PackCache(data / "cache", ""));
    packer.Add(content.Path());
    packer.Write(data / "share");
    EXPECT_THAT(
        CheckTemplates(data / "share", std::filesystem::file_time_type::min()),
        testing::ElementsAre("mail/a.tree:4: \"Sprit\" is no component class", "mail/b.tree:2: \"blod\" names no field",
                             "mail/c.tree:3: there is no text 8 in UI_TEXT"));
    TakeErrors();
}

// The caption writes its text when built and again when the language changes, but not at each
// step. That is why "Mine" outlives a step and yet gives way to the Korean text.
TEST_F(Kit, ACaptionFollowsTheLanguageAndLeavesATextThatCodeHasSet) {
    LoadText(Kiln::LANG::eng, "Yes");
    const Ref<Label> label = Build("a Caption key=7\n  b Label")->GetBelow<Label>();
    EXPECT_EQ(label->GetText(), "Yes");
    label->SetText("Mine");
    Step();
    EXPECT_EQ(label->GetText(), "Mine");
    LoadText(Kiln::LANG::kor, "예");
    Step();
    EXPECT_EQ(label->GetText(), "예");
}

// The lower bound of 185 shows that the text shrinks no more than it must for a room of 200. One
// label takes all three texts in turn, so the height of 40 for "OK" proves that each text starts
// again from the full size.
TEST_F(Kit, ATextShrinksUntilItFitsAndTellsWhenItCannot) {
    for (const std::string room : {"200x40", "max_width=200"}) {
        const Ref<Label> label = Build("a Label $fnt_main font_size=32 overflow=Shrink " + room)->Get<Label>();
        label->SetText("Collect them all");
        EXPECT_FALSE(label->IsCut());
        EXPECT_THAT(label->TextSize().x, testing::AllOf(testing::Gt(185), testing::Le(200)));
        label->SetText("Collect them all, and then come back for more");
        EXPECT_TRUE(label->IsCut());
        label->SetText("OK");
        EXPECT_EQ(label->TextSize().y, 40);
    }
}

TEST_F(Kit, AStackPlacesItsShownChildren) {
    // The hidden child takes no place, so three are laid out. With gap=10,0 and pivot=Left, a
    // covers 0 to 20 and has its centre at 10; b starts at 30, where its left pivot is; c has no
    // size of its own and is measured by d, so it covers 80 to 140 around 110. Where the stack
    // doesn't move a child along an axis, the child keeps its place there, as a does with its 7.
    const std::pair<std::string, std::vector<Vec2>> cases[] = {
        {"step=100,0", {{-100, 7}, {0, 0}, {100, 0}}},
        {"step=0,-50 pivot=Top", {{0, 0}, {0, -50}, {0, -100}}},
        {"step=100,-50 columns=2", {{-50, 25}, {50, 25}, {-50, -25}}},
        {"gap=10,0 pivot=Left", {{10, 7}, {30, 0}, {110, 0}}},
        {"gap=0,10", {{0, 20}, {0, 0}, {0, -20}}},
    };
    for (const auto& [fields, places] : cases) {
        const Ref<Node> stack = Build("s Stack " + fields +
                                      "\n  a Widget 20x10 @0,7\n  gone Widget 9x9\n  b Widget 40x10 pivot=Left"
                                      "\n  c\n    d Widget 60x10");
        stack->Find("gone")->SetActive(false);
        Step();
        std::vector<Vec2> found;
        for (const char* name : {"a", "b", "c"}) found.push_back(stack->Find(name)->LocalPosition().XY());
        EXPECT_EQ(found, places) << fields;
    }
}

}  // namespace
