// The sort that all rules use. It is stable, so equal elements come out alike with every library.
//
// std::stable_sort would do, but libstdc++ 12 builds it on a function that it marks deprecated, which Clang reports.
#pragma once

#include <algorithm>
#include <functional>
#include <numeric>
#include <utility>
#include <vector>

// Sorts by `before`, of the elements or of what `key` gives for them.
template <class Element, class Before = std::less<>, class Key = std::identity>
void StableSort(std::vector<Element>& list, Before before = {}, Key key = {}) {
    const auto is_before = [&](size_t a, size_t b) {
        return std::invoke(before, std::invoke(key, list[a]), std::invoke(key, list[b]));
    };
    std::vector<size_t> order(list.size());
    std::iota(order.begin(), order.end(), 0);
    std::sort(order.begin(), order.end(),
              [&](size_t a, size_t b) { return a < b ? !is_before(b, a) : is_before(a, b); });

    std::vector<Element> sorted;
    sorted.reserve(list.size());
    for (size_t position : order) sorted.push_back(std::move(list[position]));
    list = std::move(sorted);
}
