// The only ways from a real to an integer, and integer arithmetic that may overflow.
//
// Every conversion clamps to the range of its result, and NaN gives 0. The result is a 32-bit integer unless another
// type is named: RoundUp<int64_t>(gold * rate).
#pragma once

#include <concepts>
#include <cstdint>
#include <limits>

// Drops the fraction: 2.9 gives 2, -2.9 gives -2.
template <std::signed_integral Integer = int32_t>
constexpr Integer Truncate(double value) {
    using Limits = std::numeric_limits<Integer>;
    if (value != value) return 0;
    if (value >= static_cast<double>(Limits::max())) return Limits::max();
    if (value <= static_cast<double>(Limits::min())) return Limits::min();
    return static_cast<Integer>(value);
}

// The next integer toward plus infinity: 2.1 gives 3, -2.9 gives -2.
template <std::signed_integral Integer = int32_t>
constexpr Integer RoundUp(double value) {
    const Integer whole = Truncate<Integer>(value);
    return static_cast<double>(whole) < value && whole < std::numeric_limits<Integer>::max() ? whole + 1 : whole;
}

// The next integer toward minus infinity: 2.9 gives 2, -2.1 gives -3.
template <std::signed_integral Integer = int32_t>
constexpr Integer RoundDown(double value) {
    const Integer whole = Truncate<Integer>(value);
    return static_cast<double>(whole) > value && whole > std::numeric_limits<Integer>::min() ? whole - 1 : whole;
}

// The nearest integer, and of two the even one: 2.5 gives 2, 3.5 gives 4.
template <std::signed_integral Integer = int32_t>
constexpr Integer RoundHalfEven(double value) {
    const Integer below = RoundDown<Integer>(value);
    const double fraction = value - static_cast<double>(below);
    return fraction > 0.5 || (fraction == 0.5 && below % 2 != 0) ? RoundUp<Integer>(value) : below;
}

// Sum, difference and product modulo 2^32.
constexpr int32_t WrapAdd(int32_t a, int32_t b) {
    return static_cast<int32_t>(static_cast<uint32_t>(a) + static_cast<uint32_t>(b));
}

constexpr int32_t WrapSub(int32_t a, int32_t b) {
    return static_cast<int32_t>(static_cast<uint32_t>(a) - static_cast<uint32_t>(b));
}

constexpr int32_t WrapMul(int32_t a, int32_t b) {
    return static_cast<int32_t>(static_cast<uint32_t>(a) * static_cast<uint32_t>(b));
}

// A power by repeated multiplication, which unlike the maths library gives the same bits everywhere.
constexpr double Power(double base, int32_t exponent) {
    double product = 1;
    for (int64_t left = exponent < 0 ? -int64_t{exponent} : exponent; left > 0; --left) {
        const double before = product;
        product *= base;
        // An exponent may come from another player. At 0, at infinity and with the base 1 nothing changes any more.
        if (product == before) break;
    }
    return exponent < 0 ? 1 / product : product;
}
