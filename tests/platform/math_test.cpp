/*
 * Checks rotations and matrices by applying them and comparing the results with values worked out
 * by hand or with the point that went in.
 */
#include <gtest/gtest.h>

#include "platform/math/matrix.h"

namespace {

testing::AssertionResult Near(Vec3 actual, Vec3 expected) {
    if ((actual - expected).Length() < 1e-2f) return testing::AssertionSuccess();
    return testing::AssertionFailure() << actual.x << ", " << actual.y << ", " << actual.z;
}

TEST(Geometry, AnglesComeBackFromARotation) {
    // The last two look straight down or up, where turns about y and z can no longer be told
    // apart; the z angle is given as 0.
    for (const Vec3 angles : {Vec3(10, 20, 30), Vec3(350, 200, 181), Vec3(90, 40, 0), Vec3(270, 300, 0)}) {
        EXPECT_TRUE(Near(Rotation::FromAngles(angles).Angles(), angles));
    }
}

TEST(Geometry, RotationsLookAlongADirectionAndBlendTheShortWay) {
    // The direction has length 5, so a point 5 ahead lands exactly on it.
    const Rotation looking = Rotation::Looking({3, -4, 0}, {0, 0, -1});
    EXPECT_TRUE(Near(looking * Vec3(0, 0, 5), {3, -4, 0}));
    EXPECT_TRUE(Near(looking * Vec3(0, 1, 0), {0, 0, -1}));

    // The short way from 340 to 60 is 80 degrees through 0; three quarters of it lead to 40.
    const Rotation between =
        Rotation::Between(Rotation::FromAngles({0, 0, 340}), Rotation::FromAngles({0, 0, 60}), 0.75f);
    EXPECT_TRUE(Near(between.Angles(), {0, 0, 40}));
}

TEST(Geometry, AMatrixIsUndoneAlsoWhenItIsTinyMirroredOrFlat) {
    // A scale of 0 loses all depth, but the tested point has none and can still be restored.
    for (const Vec3 scale : {Vec3::All(1 / 540.0f), Vec3(-2, 3, 4), Vec3(2, 3, 0)}) {
        const Matrix matrix = Matrix::Placing({1, 2, 3}, Rotation::FromAngles({10, 20, 30}), scale);
        EXPECT_TRUE(Near(matrix.Inverse().Point(matrix.Point({40, 50, 0})), {40, 50, 0}));
    }
}

}  // namespace
