// The ways in which the rules search, walk and sort their lists. The order of a walk is part of a battle's result.
#pragma once

#include <cstddef>
#include <utility>

namespace BattleEngine {

// The first element of a list of pointers whose object passes the test, or null.
template <class List, class Test>
auto FindFirst(const List& list, Test test) -> decltype(&**list.begin()) {
    for (const auto& item : list) {
        if (test(*item)) return &*item;
    }
    return nullptr;
}

// How many objects of a list of pointers pass the test.
template <class List, class Test>
int CountIf(const List& list, Test test) {
    int count = 0;
    for (const auto& item : list) count += test(*item) ? 1 : 0;
    return count;
}

// Visits the objects of a list of pointers that may change under the walk. The count is read again at each step, so
// what is appended is visited too, and the removal of an earlier entry makes the walk miss the next one.
template <class List, class Visit>
void WalkByIndex(const List& list, Visit visit) {
    for (int i = 0; i < static_cast<int>(list.size()); ++i) visit(*list[i]);
}

// The same from the last entry to the first. Places that removals have left beyond the end are passed over.
template <class List, class Visit>
void WalkBackwards(const List& list, Visit visit) {
    for (int i = static_cast<int>(list.size()) - 1; i >= 0; --i) {
        if (i < static_cast<int>(list.size())) visit(*list[i]);
    }
}

// Sorts a short list of pointers by ascending key. Stable, and unlike std::stable_sort it never allocates. One that is
// in order already costs a key an entry.
template <class List, class Key>
void SortByKey(List& list, Key key) {
    if (list.empty()) return;
    auto highest = key(*list[0]);
    for (int sorted = 1; sorted < static_cast<int>(list.size()); ++sorted) {
        const auto next_key = key(*list[sorted]);
        if (next_key < highest) {
            for (int i = sorted; i > 0 && next_key < key(*list[i - 1]); --i) std::swap(list[i], list[i - 1]);
        } else {
            highest = next_key;
        }
    }
}

}  // namespace BattleEngine
