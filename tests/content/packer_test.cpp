/*
 * Packs small sets of source files and checks the bundles, the manifest, the reuse of cached
 * results and the errors. Each call of Pack starts from a new source folder, while the cache and
 * the output under data stay for the whole test. A file left out of the next call therefore counts
 * as removed. A step defined here logs its own runs, which shows when the cache was used.
 */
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
        // The folder has another path at each call and is deleted at the end, so cached results
        // can be found again only if they don't hang on where the sources lie.
        const TempDir sources;
        for (const auto& [path, text] : files) ASSERT_FALSE(Files::Write(sources / path, text));
        Packer packer(sources.Path(), PackCache(data / "cache", code));
        packer.Add(sources.Path());
        packer.Write(data / "share");
    }

    // Handed to the cache as the mark of the packing code; a new value makes the kept results
    // outdated.
    std::string code = "first";
};

// Writes down each of its runs in the file that its source names, and gives what the files *.word hold.
void PackCounted(const Source& source, PackOutput& output) {
    // Parts are listed and read through the source, which lets the packer know what the result
    // rests on. The log is written past it, so that logging doesn't become a dependency.
    std::string words;
    for (const fs::path& file : source.List("parts", ".word")) words += source.Read(file);
    std::ignore = Files::Append(source.bytes, words + ";");
    output.Add(source.name, "text", words);
}
// Creating the object makes the step known for its extension, so it has to exist before a test
// packs.
const PackStep COUNTED(".counted", PackCounted);

// The log gains one entry per run. The second call adds only a file that the step doesn't list, so
// nothing runs. The third changes a file it read, and the fourth adds one to the list it asked
// for, giving "x;y;yz;".
TEST_F(Packing, AStepRunsAgainOnlyWhenItsCodeOrWhatItReadHasChanged) {
    const std::pair<std::string, std::string> source("a.counted", data / "runs");
    Pack({source, {"parts/1.word", "x"}});
    Pack({source, {"parts/1.word", "x"}, {"parts/unread.other", ""}});
    Pack({source, {"parts/1.word", "y"}});
    Pack({source, {"parts/1.word", "y"}, {"parts/2.word", "z"}});
    EXPECT_EQ(Files::Read(data / "runs"), "x;y;yz;");
    // Another checkout, which lacks the second file, still finds its own.
    Pack({source, {"parts/1.word", "x"}});
    EXPECT_EQ(Files::Read(data / "runs"), "x;y;yz;");

    // The new code forces a run on known sources, the first added "x;". Then each cached file
    // loses its last byte, and the damaged result must be made anew, not used: the second "x;".
    code = "second";
    Pack({source, {"parts/1.word", "x"}});
    for (const fs::path& kept : FilesBelow(data / "cache")) fs::resize_file(kept, fs::file_size(kept) - 1);
    Pack({source, {"parts/1.word", "x"}});
    EXPECT_EQ(Files::Read(data / "runs"), "x;y;yz;x;x;");
}

TEST_F(Packing, WritesBundlesAndAManifestWithAllDependencies) {
    Pack({{"builtin/texts/motto.txt", "m"},
          {"lobby/Pnl_Lobby.tree", "lobby X rows=[$wdgt_row] $motto"},
          {"wdgt_row.tree", "row\n  icon X $left $wdgt_row"},
          {"atl_pair.bundle/left.txt", "l"},
          {"atl_pair.bundle/right.txt", "r"}});
    // Dependencies are followed through: the lobby names only wdgt_row, but that uses "left" out
    // of atl_pair, so both are listed. The row's mention of itself is dropped, and so is the
    // built-in motto. The manifest puts a folder before each name, though on disk the bundles lie
    // side by side.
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
    // The clip ends at 0.1 seconds, so one such stretch must bring the node exactly to its last
    // key.
    StepSeconds(0.1);
    EXPECT_EQ(node->LocalPosition().x, 5);
}

TEST_F(Packing, TouchesOnlyWhatHasChanged) {
    Pack({{"dat_same.txt", "a"}, {"dat_changed.txt", "b"}, {"dat_removed.txt", "c"}});
    const fs::path bundles = data / "share/bundles";
    // Setting the files back by an hour makes a rewrite visible however coarse the file system's
    // clock is.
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
        {{{"a.tree", "a X $b"}}, "a.tree: line 1: there is no asset b"},
        {{{"a.tree", "a\n  b X $c:dot"}, {"c.atlas", "dots 8x8\n  box"}}, "a.tree: line 2: c has no sprite dot"},
        {{{"builtin/a.tree", "a X $b"}, {"b.txt", ""}}, "a.tree: line 1: b is not built in"},
        {{{"one/a.txt", ""}, {"two/a.txt", ""}}, "two/a.txt: another asset is named a"},
    };
    // The cases share one output folder, so the check for its absence holds only while none of
    // them has written anything.
    for (const auto& [files, complaint] : cases) {
        EXPECT_THAT([&] { Pack(files); }, testing::ThrowsMessage<ContentError>(testing::HasSubstr(complaint)));
        EXPECT_FALSE(fs::exists(data / "share"));
    }
}

}  // namespace
