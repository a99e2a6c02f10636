// What the sources of several tables use to complete their rows.
#pragma once

#include <cstdint>
#include <vector>

#include "data/npoint.h"
#include "data/row_reader.h"

namespace GameData {

// A pair [column, row].
inline NPoint ReadPoint(const Cells& pair) {
    return {pair.At(0).Parse(StrictInt), pair.At(1).Parse(StrictInt)};
}

// A list of such pairs; elements that are no lists are skipped.
inline std::vector<NPoint> ReadPoints(const Cells& list) {
    std::vector<NPoint> points;
    for (const Cells& element : list.Items()) {
        if (element.IsList()) points.push_back(ReadPoint(element));
    }
    return points;
}

template <class Element>
void Append(std::vector<Element>& list, const std::vector<Element>& more) {
    list.insert(list.end(), more.begin(), more.end());
}

// Element i is the sum of a field over rows 0 to i. A 32-bit sum wraps around.
template <class Sum, class Row>
std::vector<Sum> RunningSums(const std::vector<Row>& rows, int Row::* field) {
    std::vector<Sum> sums;
    int64_t sum = 0;
    for (const Row& row : rows) sums.push_back(static_cast<Sum>(sum += row.*field));
    return sums;
}

}  // namespace GameData
