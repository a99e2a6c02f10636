/*
 * Checks how authored content is read: template text becomes nodes with component fields, and
 * bundles are opened, loaded from, closed and released. The fixture writes a bundle of two items
 * into the test's data folder, where the template "card" refers to the text "notes", so loading
 * one brings in the other. Assets are found by name through open bundles, which is why a bundle is
 * opened before a template that refers to it is built. Damaged input is expected to give no object
 * and one log line, while a missing bundle gives no object and no line.
 */
#include <gmock/gmock.h>

#include "base/files.h"
#include "platform/content/bundle.h"
#include "platform/content/text_asset.h"
#include "platform/scene/layers.h"
#include "tests/support/platform_test.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

ENUM(Mood, Calm, Angry);

struct Cue {
    RECORD(Cue);

    Ref<Node> FIELD(target);
    float FIELD_DEFAULT(delay, 1);
};

// Has one field for each way a template can write a value. Shorthands have fixed targets: 200x80
// fills m_width and height, a quoted string fills text, and $notes:icon fills notes and sprite.
class Authored : public Component {
public:
    COMPONENT(Authored, Component);

    int FIELD(height);
    std::string FIELD(text);
    std::string FIELD(sprite);
    bool FIELD(bold);
    Color FIELD(color);
    Mood FIELD(mood);
    float FIELD_DEFAULT(scale, 7);
    std::vector<Cue> FIELD(cues);
    Ref<Authored> FIELD(peer);
    AssetRef<Template> FIELD(row);
    AssetRef<TextAsset> FIELD(notes);
    int created_width = 0;

private:
    // Copies the width at creation, which shows that the fields are filled in before OnCreate
    // runs.
    void OnCreate() override { created_width = m_width; }

    int FIELD(m_width);
};
REGISTER_COMPONENT(Authored);

class Content : public PlatformTest {
protected:
    // Writes a bundle of a text and of a template that refers to it, and gives the file's path.
    std::string WriteBundle() {
        const BundleFile::Item items[] = {{"notes", "text", "some notes"},
                                          {"card", "template", "card Authored $notes"}};
        const std::string path = data / "test.bndl";
        // Files::Write returns an error, so false means that it succeeded.
        EXPECT_FALSE(Files::Write(path, BundleFile::Write(items)));
        return path;
    }
};

TEST_F(Content, ATemplateSetsNodesAndFields) {
    Bundle::Open(WriteBundle());
    // A plus sign continues the component of the line above, and a bracketed list may run over
    // several lines. Two slashes start a comment except inside quotes, as the first text shows.
    const Ref<Node> root = Build(R"(
// A comment.
root  layer=UI hidden scale=2,3
  first   Authored 200x80 @5,-6 "Say \"hi\"\n// now" $notes:icon  // another
          + bold color=#ff000080 mood=Angry scale=0.5 peer=second/label
          + cues=[{target=label delay=2}
                  {target=.}]
    label
  second  turn=90 layer=3
    label Authored disabled row=$card
  "the last")");
    const Ref<Authored> first = root->Find("first")->Get<Authored>();
    const Ref<Authored> other = root->Find("second/label")->Get<Authored>();

    EXPECT_FALSE(root->IsActiveSelf());
    EXPECT_EQ(root->LocalScale(), Vec3(2, 3, 1));
    EXPECT_EQ(root->Child(2)->Name(), "the last");
    EXPECT_EQ(first->GetNode().LocalPosition(), Vec3(5, -6));
    EXPECT_EQ(first->GetNode().LocalScale(), Vec3::All(1));
    // Layers are inherited: first takes UI from the root, while the label below second takes the 3
    // set on its parent.
    EXPECT_EQ(first->GetNode().Layer(), Layers::UI);
    EXPECT_EQ(other->GetNode().Layer(), 3);
    EXPECT_EQ(root->Find("second")->LocalRotation(), Rotation::FromAngles({0, 0, 90}));

    EXPECT_EQ(std::tuple(first->created_width, first->height, first->text, first->sprite),
              std::tuple(200, 80, "Say \"hi\"\n// now", "icon"));
    EXPECT_EQ(std::tuple(first->bold, first->color, first->mood, first->scale),
              std::tuple(true, Color::FromBytes(255, 0, 0, 128), Mood::Angry, 0.5f));
    EXPECT_EQ(first->notes->Contents(), "some notes");
    // The peer is declared further down in the text, so references can be resolved only once the
    // whole tree exists. In the cue, "label" means the child of first and not the one of second.
    EXPECT_EQ(first->peer, other);
    ASSERT_EQ(first->cues.size(), 2u);
    EXPECT_EQ(first->cues[0].target, root->Find("first/label"));
    EXPECT_EQ(first->cues[1].delay, 1);
    EXPECT_EQ(other->scale, 7);
    EXPECT_EQ(other->row->Name(), "card");
    EXPECT_FALSE(other->IsEnabled());
}

TEST_F(Content, ADamagedTemplateGivesOneClearLogLine) {
    Bundle::Open(WriteBundle());
    const std::pair<std::string, const char*> cases[] = {
        {"", "no node"},
        {"a\nb", "line 2: \"b\" is a second root"},
        {"a\n    b\n  c", "line 3: its indentation"},
        {"a\n\tb", "line 2: it is indented with a tab"},
        {"a Nonsense", "\"Nonsense\" is no component class"},
        {"a\n\n  b Authored wdith=3", "line 3: \"wdith=3\" names no field"},
        {"a Authored height", "needs a value"},
        {"a Authored height=", "a value is missing"},
        {"a Authored 1x2x3", "is no size"},
        {"a Authored height=99999999999", "is no whole number"},
        {"a @1,nan", "numbers"},
        {"a layer=40", "is no layer"},
        {"a Authored color=#12345", "is no colour"},
        {"a Authored mood=Sad", "is no Mood"},
        {"a Authored \"open", "not closed"},
        {"a Authored peer=b", "names no node"},
        {"a Authored peer=b\n  b", "without the right component"},
        {"a Authored row=$notes", "is a text"},
        {"a Authored cues=[{delay=1}", "a ] is missing"},
        {"a Authored cues=" + std::string(100'000, '['), "nested too deeply"},
    };
    for (const auto& [text, complaint] : cases) {
        EXPECT_FALSE(Template::FromText(text)) << text;
        EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr(complaint)));
    }
}

TEST_F(Content, EveryDamagedByteOfABundleIsNoticed) {
    const std::string path = WriteBundle();
    const std::string whole = Files::Read(path).value();
    // Each position is tried twice, once with the top bit of that byte flipped and once with the
    // file cut off there, down to an empty file.
    for (size_t i = 0; i < whole.size(); ++i) {
        std::string flipped = whole;
        flipped[i] ^= 0x80;
        for (const std::string& damaged : {flipped, whole.substr(0, i)}) {
            ASSERT_FALSE(Files::Write(path, damaged));
            const Ref<Bundle> bundle = Bundle::Open(path);
            // Opening may succeed if the damage lies in an item's contents. Loading the card then
            // has to notice it, in the card itself or in the notes it refers to.
            if (bundle) bundle->Load("card");
            EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("test.bndl is damaged"))) << i;
            // Closes what this round opened, so that the next one reads the rewritten file afresh.
            Bundle::CloseAll();
        }
    }
    EXPECT_FALSE(Bundle::Open(data / "missing.bndl"));
}

// Each font refers to the one before it, so loading the last would recurse 20,000 levels. The
// loader must stop at its limit and log that, yet still return the font that was asked for.
TEST_F(Content, ALongChainOfReferencesFitsTheStack) {
    std::vector<BundleFile::Item> fonts = {{"f0", "font", "font"}};
    for (int i = 1; i < 20'000; ++i) {
        fonts.push_back({Text::Fill("f{0}", i), "font", Text::Fill("font target=$f{0}", i - 1)});
    }
    ASSERT_FALSE(Files::Write(data / "fonts.bndl", BundleFile::Write(fonts)));
    EXPECT_TRUE(Bundle::Open(data / "fonts.bndl")->Load(fonts.back().name));
    EXPECT_THAT(TakeErrors(), testing::Contains(HasSubstr("nested too deeply")));
}

TEST_F(Content, ClosingKeepsOrDropsTheAssetsOfThatOpeningOnly) {
    const std::string path = WriteBundle();
    // Opening one file twice gives two bundles with assets of their own.
    const Ref<Bundle> kept = Bundle::Open(path), dropped = Bundle::Open(path);
    const AssetRef<Asset> notes = kept->Load("notes");
    const AssetRef<Template> card = dropped->Load("card").As<Template>();
    const Ref<Node> instance = card->Instantiate();
    EXPECT_FALSE(kept->Load("missing"));

    dropped->CloseAndDrop();
    EXPECT_EQ(kept->LoadAll().size(), 2u);
    kept->Close();
    Step();
    EXPECT_FALSE(kept);
    EXPECT_FALSE(card);
    // The instance got its notes through the dropped opening, so they are gone. The notes loaded
    // through the other opening outlive it, because Close keeps the assets.
    EXPECT_FALSE(instance->Get<Authored>()->notes);
    EXPECT_EQ(notes.As<TextAsset>()->Contents(), "some notes");
}

TEST_F(Content, ReleasingTheUnusedSparesWhatANodeHolds) {
    const Ref<Bundle> bundle = Bundle::Open(WriteBundle());
    // These are plain Refs and do not keep an asset alive, so they show whether it still exists.
    const Ref<Template> card = bundle->Load("card").As<Template>().Get();
    const Ref<Asset> notes = bundle->Load("notes").Get();
    const Ref<Node> instance = card->Instantiate();
    const auto release = [] {
        // The release is a job that takes frames, so the test steps until it is done.
        for (const Job<> job = Bundle::ReleaseUnused(); !job.IsDone();) Step();
    };
    release();
    EXPECT_FALSE(card);
    EXPECT_TRUE(notes);

    EXPECT_TRUE(bundle->Load("card"));
    // The instance's field was the last thing a node held. The card loaded again refers to the
    // notes too, but is itself unused, so both may go.
    instance->Destroy();
    release();
    EXPECT_FALSE(notes);
}

TEST_F(Content, LoadsOverFramesAnswerOnFailureToo) {
    const auto missing = Bundle::OpenLater(data / "missing.bndl");
    const auto opened = Bundle::OpenLater(WriteBundle());
    const auto builtin = Builtin::LoadLater("materials/mat_additive");
    Step();
    EXPECT_FALSE(missing.Result());
    EXPECT_EQ(builtin.Result()->Kind(), "material");

    const auto orphan = opened.Result()->LoadLater("notes");
    // Closing a bundle with a load still under way must end that load with an empty result, not
    // leave it waiting.
    opened.Result()->Close();
    Step();
    EXPECT_FALSE(orphan.Result());
}

// Loading a needs b, which needs a again. The loader has to break the ring and still deliver both.
TEST_F(Content, TemplatesThatReferToEachOtherStillLoad) {
    const BundleFile::Item items[] = {{"a", "template", "a Authored $b"}, {"b", "template", "b Authored $a"}};
    ASSERT_FALSE(Files::Write(data / "ring.bndl", BundleFile::Write(items)));
    EXPECT_EQ(Bundle::Open(data / "ring.bndl")->LoadAll().size(), 2u);
}

TEST_F(Content, ABundleThatCannotBeOpenedIsNotTakenForAMissingOne) {
    EXPECT_FALSE(Bundle::Open(data / "missing.bndl"));
    EXPECT_EQ(TakeErrors().size(), 0u);
    // The link points to itself, so the path exists but cannot be opened. That is worth a log
    // line, unlike a file that is not there.
    std::filesystem::create_symlink("loop.bndl", data / "loop.bndl");
    EXPECT_FALSE(Bundle::Open(data / "loop.bndl"));
    EXPECT_EQ(TakeErrors().size(), 1u);
}

}  // namespace
