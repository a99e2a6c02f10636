/*
 * Numbers groups from 1 in order of creation, which leaves 0 for renderers without one.
 */
#include "platform/draw/sorting_group.h"

REGISTER_COMPONENT(SortingGroup);

void SortingGroup::OnCreate() {
    static int64_t made = 0;
    m_number = ++made;
}
