/*
 * Leaves baked copies of a figure behind it while playing: each interval OnFixedStep bakes one and
 * sets its end, and Stop destroys those that are left.
 */
#include "tools/scenes/mesh_trailer.h"

#include "platform/debug/tool_services.h"
#include "platform/draw/sorting_group.h"
#include "platform/loop/clock.h"
#include "platform/routine/wait.h"

REGISTER_COMPONENT(MeshTrailer);

namespace {

constexpr Vec3 BEHIND{0, 0, 0.05f};

}  // namespace

void MeshTrailer::Stop() {
    m_b_play = false;
    for (Node* copy : std::exchange(m_l_go, {})) {
        // A copy whose time ran out is already destroyed, and its entry then tests false.
        if (copy) copy->Destroy();
    }
}

void MeshTrailer::OnFixedStep() {
    const Ref<SortingGroup> pieces = m_b_play ? GetNode().GetBelow<SortingGroup>() : nullptr;
    if (!pieces) return;
    m_f_update_time += Clock::FIXED_STEP;
    if (m_f_update_time < m_f_interval) return;
    m_f_update_time = 0;
    const Ref<Node> copy = m_l_go.emplace_back(BakePose(pieces->GetNode(), m_mat));
    copy->SetWorldPosition(copy->WorldPosition() + BEHIND);
    CallAfter(*copy, m_f_alive_time, [copy] { copy->Destroy(); });
}
