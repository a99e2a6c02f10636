#include "content/packer/packer.h"

#include <gmock/gmock.h>

#include "base/files.h"
#include "platform/content/bundle.h"
#include "tests/support/platform_test.h"

namespace {

namespace fs = std::filesystem;

class Packing : public PlatformTest {
protected:
    // Packs exactly these source files into the folder "share".
    void Pack(const std::map<std::string, std::string>& files) {
        const TempDir sources;
        for (const auto& [path, text] : files) ASSERT_FALSE(Files::Write(sources / path, text));
        Packer packer;
        packer.AddBuiltin(sources / "builtin");
        packer.AddBundled(sources.Path());
        packer.Write(data / "share");
    }
};

TEST_F(Packing, WritesBundlesAndAManifestWithAllDependencies) {
    Pack({{"builtin/texts/motto.txt", "m"},
          {"lobby/Pnl_Lobby.tree", "lobby X rows=[$wdgt_row] $motto"},
          {"wdgt_row.tree", "row\n  icon X $left:top $wdgt_row"},
          {"atl_pair.bundle/left.txt", "l"},
          {"atl_pair.bundle/right.txt", "r"}});
    EXPECT_EQ(Files::Read(data / "share/bundles/Android.dna"),
              R"({"m_l_assets":[{"asset_name":"atl/atl_pair.bndl","m_l_dependency":[]},)"
              R"({"asset_name":"pnl/pnl_lobby.bndl","m_l_dependency":["wdgt/wdgt_row.bndl","atl/atl_pair.bndl"]},)"
              R"({"asset_name":"wdgt/wdgt_row.bndl","m_l_dependency":["atl/atl_pair.bndl"]}]})");
    EXPECT_EQ(Bundle::Open(data / "share/bundles/atl_pair.bndl")->LoadAll().size(), 2u);
    EXPECT_EQ(Bundle::Open(data / "share/builtin/resources.bndl")->Load("texts/motto")->Name(), "motto");
}

TEST_F(Packing, ATemplatePlaysThePackedClipThatItNames) {
    Pack({{"pnl_a.bundle/pnl_a.tree", "a ClipPlayer $slide"},
          {"pnl_a.bundle/slide.clip", "clip\n  . position\n    0 0,0\n    0.1 5,0"}});
    const Ref<Node> node = Bundle::Open(data / "share/bundles/pnl_a.bndl")->Load("pnl_a").As<Template>()->Instantiate();
    StepSeconds(0.1);
    EXPECT_EQ(node->LocalPosition().x, 5);
}

TEST_F(Packing, TouchesOnlyWhatHasChanged) {
    Pack({{"dat_same.txt", "a"}, {"dat_changed.txt", "b"}, {"dat_removed.txt", "c"}});
    const fs::path bundles = data / "share/bundles";
    const auto long_ago = fs::last_write_time(bundles / "dat_same.bndl") - std::chrono::hours(1);
    for (const char* name : {"dat_same.bndl", "dat_changed.bndl"}) fs::last_write_time(bundles / name, long_ago);

    Pack({{"dat_same.txt", "a"}, {"dat_changed.txt", "B"}});
    EXPECT_TRUE(fs::last_write_time(bundles / "dat_same.bndl") == long_ago);
    EXPECT_TRUE(fs::last_write_time(bundles / "dat_changed.bndl") > long_ago);
    EXPECT_FALSE(fs::exists(bundles / "dat_removed.bndl"));
}

TEST_F(Packing, AMistakeNamesItsFileAndWritesNothing) {
    const std::pair<std::map<std::string, std::string>, const char*> cases[] = {
        {{{"a.unknown", ""}}, "a.unknown: no step"},
        {{{"a.tree", "a\n  b \"open"}}, "a.tree: line 2"},
        {{{"a.clip", "clip\n  . weight\n    0 1"}}, "a.clip: line 2"},
        {{{"a.record", "{"}}, "a.record: "},
        {{{"a.tree", "a X $b"}}, "a.tree: there is no asset b"},
        {{{"builtin/a.tree", "a X $b"}, {"b.txt", ""}}, "a.tree: b is not built in"},
        {{{"one/a.txt", ""}, {"two/a.txt", ""}}, "two/a.txt: another asset is named a"},
    };
    for (const auto& [files, complaint] : cases) {
        EXPECT_THAT([&] { Pack(files); }, testing::ThrowsMessage<ContentError>(testing::HasSubstr(complaint)));
        EXPECT_FALSE(fs::exists(data / "share"));
    }
}

}  // namespace
