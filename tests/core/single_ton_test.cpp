// Finding the managers of the boot scene.
#include "core/single_ton.h"

#include "tests/support/platform_test.h"

namespace {

class WeatherMgr : public Kiln::SingleTon<WeatherMgr> {
public:
    COMPONENT(WeatherMgr, SingleTon);
};
REGISTER_COMPONENT(WeatherMgr);

using Managers = PlatformTest;

TEST_F(Managers, AreFoundNeverMadeAndNeverComeBack) {
    // Asking for a manager that isn't in the scene gives null and makes none.
    EXPECT_FALSE(WeatherMgr::inst());
    const Ref<Node> node = Build("first WeatherMgr");
    Step();
    EXPECT_EQ(WeatherMgr::inst(), node->Get<WeatherMgr>());

    node->Destroy();
    // After the first manager is destroyed a later one is not taken up, not even after a step;
    // only Restart lets the search begin anew.
    Build("second WeatherMgr");
    EXPECT_FALSE(WeatherMgr::inst());
    Step();
    EXPECT_FALSE(WeatherMgr::inst());

    Restart();
    Build("third WeatherMgr");
    Build("fourth WeatherMgr");
    for (int i = 0; i < 2; ++i) EXPECT_EQ(WeatherMgr::inst()->GetNode().Name(), "third");
    // Two managers are one error, though inst() was called twice.
    EXPECT_EQ(TakeErrors().size(), 1u);
}

}  // namespace
