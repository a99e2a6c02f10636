// Shakes, jumps and paths.
#include <gmock/gmock.h>

#include "platform/tween/tweens.h"
#include "tests/support/platform_test.h"

namespace {

using WayTest = PlatformTest;

TEST_F(WayTest, AShakeKeepsToItsStrengthAndEndsWhereItBegan) {
    const Ref<Node> node = Build("node @1.1,2.2,3.3");
    const Vec3 start = node->LocalPosition();
    const Tween shake = Tweens::Shake(node, {0.5f, 0.5f, 0}, 0.6f);
    float furthest = 0;
    while (shake) {
        Step();
        furthest = std::max(furthest, (node->LocalPosition() - start).Length());
        EXPECT_EQ(node->LocalPosition().z, start.z);
    }
    // Both axes have a strength of 0.5, yet the distance peaks at 0.5 and not at 0.71: the
    // strength bounds the length of the whole offset.
    EXPECT_NEAR(furthest, 0.5f, 0.01f);
    EXPECT_EQ(node->LocalPosition(), start);
}

TEST_F(WayTest, APathReportsEveryPointAndTurnsAlongTheWay) {
    const Ref<Node> node = Build("node");
    std::vector<int> reached;
    const auto note = [&](int point, Tween tween) {
        reached.push_back(point);
        if (point == 3) tween.SetTimeScale(0);
    };
    // The legs are 10, 3, 0 and 13 long, 26 in all, flown in 1 second. After 0.2 seconds the node
    // is 5.2 along the first leg and faces +x. Points 2 and 3 share a place and are both reported.
    const Tween flight = Tweens::Path(node, {{0, 0}, {10, 0}, {13, 0}, {13, 0}, {0, 0}}, 1, {true, note});
    flight.SetEase(Ease::Linear);
    StepSeconds(0.2);
    EXPECT_NEAR((node->WorldRotation() * Vec3(0, 0, 1)).x, 1, 1e-3);
    StepSeconds(2);
    // The handler has stopped the tween at point 3, so even 2 seconds do not bring it to point 4.
    EXPECT_THAT(reached, testing::ElementsAre(0, 1, 2, 3));

    flight.SetTimeScale(1);
    StepSeconds(1);
    EXPECT_EQ(reached.size(), 5u);
    EXPECT_EQ(node->WorldPosition(), Vec3());
    EXPECT_NEAR((node->WorldRotation() * Vec3(0, 0, 1)).x, -1, 1e-3);
}

TEST_F(WayTest, APathWithoutLengthOrTimeStillArrives) {
    for (const std::vector<Vec3>& points : {std::vector<Vec3>{{0, 0}, {0, 0}}, {{3, 1}}, {}}) {
        const Ref<Node> node = Build("node");
        // With a duration of 0, one step has to finish the tween at the last point. Without points
        // the node stays where it was.
        const Tween flight = Tweens::Path(node, points, 0, {.turns = true});
        Step();
        EXPECT_FALSE(flight);
        EXPECT_EQ(node->WorldPosition(), points.empty() ? Vec3() : points.back());
    }
}

}  // namespace
