#include "base/files.h"

#include <gtest/gtest.h>

#include "tests/support/temp_dir.h"

namespace {

TEST(Files, AFailureIsNeverAnEmptyFile) {
    const TempDir folder;
    ASSERT_FALSE(Files::Write(folder / "new/empty", ""));
    EXPECT_EQ(Files::Read(folder / "new/empty"), "");

    for (const char* name : {"missing", "new"}) {
        std::error_code why;
        EXPECT_FALSE(Files::Read(folder / name, &why));
        EXPECT_TRUE(why);
    }
}

TEST(Files, AFailedWriteLeavesTheOldFile) {
    const TempDir folder;
    ASSERT_FALSE(Files::Write(folder / "save", "old"));
    ASSERT_FALSE(Files::Append(folder / "save", " gold"));
    std::filesystem::create_symlink("/dev/full", folder / "save.writing");

    EXPECT_EQ(Files::Write(folder / "save", "new"), std::errc::no_space_on_device);
    EXPECT_EQ(Files::Read(folder / "save"), "old gold");
}

TEST(Files, AFailureIsNeverAMissingFileOrAnEmptyFolder) {
    const TempDir folder;
    ASSERT_FALSE(Files::Write(folder / "c", "new"));
    ASSERT_FALSE(Files::Write(folder / "b", "old"));
    std::filesystem::create_symlink("a", folder / "a");

    EXPECT_FALSE(Files::Move(folder / "c", folder / "b"));
    EXPECT_EQ(Files::Read(folder / "b"), "new");
    EXPECT_EQ(Files::List(folder.Path()), (std::vector{folder / "a", folder / "b"}));
    EXPECT_TRUE(Files::IsMissing(folder / "c"));
    EXPECT_FALSE(Files::Delete(folder / "c"));
    EXPECT_TRUE(Files::Move(folder / "c", folder / "b"));

    EXPECT_FALSE(Files::IsMissing(folder / "a/in_a_loop"));
    EXPECT_TRUE(Files::Delete(folder / "a/in_a_loop"));
    EXPECT_FALSE(Files::List(folder / "a"));
}

TEST(Files, PlainNamesCannotLeaveTheirFolder) {
    EXPECT_TRUE(Files::IsPlainName("snd_bgm_title.wav"));
    for (const char* name : {"", ".", "..", "a/b", "a\\b", "/etc", "a\n"}) {
        EXPECT_FALSE(Files::IsPlainName(name)) << name;
    }
}

}  // namespace
