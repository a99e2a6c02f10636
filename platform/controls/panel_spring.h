// The spring behind ScrollView::SpringTo.
#pragma once

#include "platform/math/vector.h"
#include "platform/scene/component.h"
#include "platform/scene/handler_list.h"

class Panel;

// Scrolls the panel on its node toward a local position, on real time, slowing down as it nears it. It is enabled for
// as long as it is on its way.
class PanelSpring : public Component {
public:
    COMPONENT(PanelSpring, Component);

    // Puts a panel's node at a local position, and moves its clip offset by the opposite amount.
    static void Scroll(Panel& panel, Vec3 position);

    // The strength is the rate per second at which the distance dies away. Gives the list that hears of the end.
    HandlerList<>& Begin(Vec3 position, float strength);
    // Ends it where it is, with a report or without.
    void Finish();
    void Stop();

private:
    void OnFrame() override;

    Vec3 FIELD(m_position);
    float FIELD(m_strength);
    HandlerList<> m_on_finished;
};
