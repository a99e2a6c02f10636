/*
 * Each frame the node takes its target's world position, then its world rotation unless only
 * position is wanted.
 */
#include "core/utility/followers.h"

REGISTER_COMPONENT(FollowTarget);

void FollowTarget::OnFrame() {
    if (!m_target_tf) return;
    GetNode().SetWorldPosition(m_target_tf->WorldPosition());
    if (!m_b_use_only_position) GetNode().SetWorldRotation(m_target_tf->WorldRotation());
}

namespace Kiln {

REGISTER_COMPONENT(IgnoreParentRotation);

}  // namespace Kiln
