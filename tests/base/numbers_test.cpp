#include "base/numbers.h"

#include <cmath>
#include <ctime>

#include <gtest/gtest.h>

namespace {

TEST(Numbers, ConversionsRoundAndClamp) {
    const struct {
        double value;
        int32_t truncated, up, down, even;
    } cases[] = {
        {2.5, 2, 3, 2, 2},
        {3.5, 3, 4, 3, 4},
        {-2.5, -2, -2, -3, -2},
        {-2.6, -2, -2, -3, -3},
        {7, 7, 7, 7, 7},
        {NAN, 0, 0, 0, 0},
        {2147483647.5, INT32_MAX, INT32_MAX, INT32_MAX, INT32_MAX},
        {INFINITY, INT32_MAX, INT32_MAX, INT32_MAX, INT32_MAX},
        {-1e30, INT32_MIN, INT32_MIN, INT32_MIN, INT32_MIN},
    };
    for (const auto& one : cases) {
        SCOPED_TRACE(one.value);
        EXPECT_EQ(Truncate(one.value), one.truncated);
        EXPECT_EQ(RoundUp(one.value), one.up);
        EXPECT_EQ(RoundDown(one.value), one.down);
        EXPECT_EQ(RoundHalfEven(one.value), one.even);
    }
    EXPECT_EQ(RoundUp<int64_t>(5e9 + 0.5), 5'000'000'001);
    EXPECT_EQ(RoundUp<int64_t>(1e19), INT64_MAX);
}

TEST(Numbers, ProductsRoundTo32BitsBeforeTheyAreRoundedUp) {
    const volatile float share = 0.3f;
    EXPECT_EQ(RoundUp(1000 * share), 300);
    EXPECT_EQ(RoundUp(1000 * double{share}), 301);
}

// The compiler gives up long before two billion steps.
TEST(Numbers, APowerEndsOnceItsProductStandsStill) {
    static_assert(Power(0.75, INT32_MAX) < 1e-300 && Power(1, INT32_MIN) == 1);
    const std::clock_t start = std::clock();
    EXPECT_EQ(Power(1.1, INT32_MAX), std::numeric_limits<double>::infinity());
    EXPECT_EQ(Power(1.1, INT32_MIN), 0);
    EXPECT_LT(std::clock() - start, CLOCKS_PER_SEC / 10);
    EXPECT_EQ(Power(2, -3), 0.125);
}

TEST(Numbers, ArithmeticWraps) {
    EXPECT_EQ(WrapAdd(INT32_MAX, 1), INT32_MIN);
    EXPECT_EQ(WrapSub(INT32_MIN, 1), INT32_MAX);
    EXPECT_EQ(WrapMul(65537, 65537), 131073);
}

}  // namespace
