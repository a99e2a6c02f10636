// Things of many pieces that sort as one.
#pragma once

#include "platform/scene/component.h"

// The renderers on and below its node all count at that node's depth, so nothing of their queue comes between them.
// Their own sorting orders count only among themselves.
class SortingGroup : public Component {
public:
    COMPONENT(SortingGroup, Component);

    // Counts up in order of creation.
    int64_t Serial() const { return m_number; }

    int FIELD(sorting_order);

private:
    void OnCreate() override;

    int64_t m_number = 0;
};
