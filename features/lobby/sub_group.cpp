/*
 * Each call shows either the group or its button, not both.
 */
#include "features/lobby/sub_group.h"

#include "ui/nodes.h"

REGISTER_COMPONENT(SubGroup);

void SubGroup::SetActiveUpperAndSubGroup(bool is_open) const {
    SetShown(this, is_open);
    SetShown(m_button, !is_open);
}
