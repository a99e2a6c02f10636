// Horizontal lists whose middle row stands out.
#pragma once

#include <functional>
#include <vector>

#include "platform/scene/component.h"

// Stands beside a row container, and enlarges the row at the view's centre the more, the nearer it is.
class KUScaleOnCenter : public Component {
public:
    COMPONENT(KUScaleOnCenter, Component);

    // Has a function told of a row that comes nearer to the centre than it has been, unless it was the last one told.
    void UpdateAction(int row_count, std::function<void(int index)> on_select);

    // What the row at the very centre grows by.
    float FIELD_DEFAULT(m_expand_rate, 0.1f);

private:
    void OnStart() override;
    void OnLateFrame() override;
    void Report(int index, float closeness);

    std::function<void(int)> m_act_on_select;
    std::vector<float> m_nearest;
    int m_n_last_real_idx = -1;
};
