// Components that take their object away after a time.
#pragma once

#include <functional>

#include "platform/routine/routine.h"
#include "platform/scene/component.h"

namespace Kiln {

// Hands its effect back to the effect manager when its time is up, or when it is switched off before that. Either way
// the callback runs once. It is reused with its pooled object: set the fields, then start it again.
class DestroyOnFinish : public Component {
public:
    COMPONENT(DestroyOnFinish, Component);

    // On a hidden object the time runs from when it is shown.
    void StartCountDown();
    // Ends a countdown before its time, also one that still waits to be shown.
    void EndCountDown();

    float FIELD(m_f_destroy_time);
    bool FIELD(m_b_ignore_timescale);
    std::function<void()> m_on_complete;

private:
    void OnEnable() override;
    void OnDisable() override { EndCountDown(); }

    Routine CoDestroyOnTime();
    void Complete();

    bool m_b_use_countdown = false;
};

}  // namespace Kiln
