/*
 * Checks that a registry makes a class by its registered name, returns null for an unregistered
 * one, and throws when a name is added again.
 */
#include "base/registry.h"

#include <gtest/gtest.h>

namespace {

struct Screen {
    virtual ~Screen() = default;
};

struct Title : Screen {};
REGISTER_CLASS(Screen, Title);

TEST(Registry, IsClosedAndHoldsEachNameOnce) {
    EXPECT_NE(dynamic_cast<Title*>(MakeByName<Screen>("Title").get()), nullptr);
    EXPECT_EQ(MakeByName<Screen>("Screen"), nullptr);
    EXPECT_THROW(ClassesOf<Screen>().Add("Title", nullptr), std::logic_error);
}

}  // namespace
