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

TEST(Files, PlainNamesCannotLeaveTheirFolder) {
    EXPECT_TRUE(Files::IsPlainName("snd_bgm_title.wav"));
    for (const char* name : {"", ".", "..", "a/b", "a\\b", "/etc", "a\n"})
        EXPECT_FALSE(Files::IsPlainName(name)) << name;
}

}  // namespace
