// Finding and comparing versions.
#include "base/version.h"

#include <gtest/gtest.h>

namespace {

// A version needs at least two numbers joined by single dots, so "7." is passed over and "12.3..4"
// ends at 12.3.
TEST(Version, IsFoundInALine) {
    const std::pair<const char*, const char*> cases[] = {
        {"patch 1.0.5.2 final", "1.0.5.2"}, {"build 7. v12.3..4", "12.3"}, {"1.0.", "1.0"}, {"12 .5", ""}, {"", ""}};
    for (const auto& [line, version] : cases) EXPECT_EQ(Version::FindIn(line), version);
}

TEST(Version, LeadingPartsCompareAsTexts) {
    EXPECT_TRUE(Version::SameLeadingParts("1.0.18", "1.0.3.7", 2));
    // As texts 01 and 1 differ, and "1" has too few parts.
    for (const char* other : {"1.1.0.0", "01.0.18", "1.00.18", "1"}) {
        EXPECT_FALSE(Version::SameLeadingParts("1.0.18", other, 2)) << other;
    }
}

}  // namespace
