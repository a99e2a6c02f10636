/*
 * Each late frame finds the row nearest to the centre from the panel's scroll offset, scales it up
 * and tells the listener set by UpdateAction. Rows must lie at multiples of the container's item
 * size.
 */
#include "ui/dormant/ku_scale_on_center.h"

#include "base/log.h"
#include "base/numbers.h"
#include "platform/controls/row_container.h"
#include "platform/widgets/panel.h"

REGISTER_COMPONENT(KUScaleOnCenter);

void KUScaleOnCenter::UpdateAction(int row_count, std::function<void(int)> on_select) {
    m_act_on_select = std::move(on_select);
    m_nearest.assign(row_count, 0);
}

void KUScaleOnCenter::OnStart() {
    // OnLateFrame uses the container unchecked, so without one the component turns itself off.
    if (GetNode().Get<RowContainer>()) return;
    Log::Error("wc is null");
    SetEnabled(false);
}

void KUScaleOnCenter::OnLateFrame() {
    const RowContainer& rows = *GetNode().Get<RowContainer>();
    // A size of at least 2 keeps half from being 0, as it is a divisor below.
    const int size = std::max(rows.item_size, 2);
    const int half = size / 2;
    const int offset = Truncate(Panel::Of(GetNode())->ClipOffset().x);
    const int middle = (half + offset) / size;
    const bool is_within = offset >= -half && offset <= (rows.max_index + 0.5f) * size;
    // With a size of 100 and an offset of 130, the middle row is 1 and its closeness |50 - 30| /
    // 50 = 0.4. Closeness is 1 right at a row and 0 half way between two.
    const float closeness = static_cast<float>(std::abs(half - std::abs(offset) % size)) / half;
    for (Node* row : GetNode().Children()) {
        const bool is_middle = is_within && Truncate(row->LocalPosition().x / size) == middle;
        if (row->IsActive()) row->SetLocalScale(Vec3::All(is_middle ? 1 + closeness * m_expand_rate : 1));
    }
    if (is_within) Report(middle, closeness);
}

void KUScaleOnCenter::Report(int index, float closeness) {
    if (index < 0 || index >= std::ssize(m_nearest) || closeness <= m_nearest[index] || index == m_n_last_real_idx)
        return;
    m_n_last_real_idx = index;
    m_nearest[index] = closeness;
    if (m_act_on_select) m_act_on_select(index);
}
