// Choosing a number with a plus and a minus button:
//
//     grp_count  CountChooser plus=hdb_plus minus=hdb_minus label=lbl_count pace=Steady
#pragma once

#include "platform/routine/routine.h"
#include "platform/scene/component.h"
#include "platform/scene/handler_list.h"

class HoldButton;
class Label;

// A tap counts by one, and a hold goes on counting until the finger is lifted, an end is reached or the chooser is
// hidden. The button of an end that is reached turns grey. The two buttons need no handlers.
class CountChooser : public Component {
public:
    COMPONENT(CountChooser, Component);

    // How a hold counts. Leaping: by 1 ten times a second, and after each two seconds by 10 more. Steady: by 1 five
    // times a second. Growing: ten times a second by 1, 2, 3, ..., and beyond 100 by 10 more each time. GrowingUpward:
    // the same, but downward by 1, 2, 3, ... throughout.
    NESTED_ENUM(Pace, Leaping, Steady, Growing, GrowingUpward);

    // Starts at a count within two ends, without notice.
    void Open(int count, int max_count, int min_count = 1);
    // Takes another count, as far as the ends allow, without notice.
    void Choose(int count) { Open(count, m_max_count, m_min_count); }
    // Moves the ends under a hold that goes on.
    void SetRange(int max_count, int min_count = 1);
    int Count() const { return m_count; }

    // The player has changed the count.
    HandlerList<int> on_changed;

private:
    void OnCreate() override;
    void Listen(HoldButton& button, int direction);
    void Step(int amount);
    void Show() const;
    Routine Repeat(int direction);

    Ref<HoldButton> FIELD(m_plus);
    Ref<HoldButton> FIELD(m_minus);
    // It may go without.
    Ref<Label> FIELD(m_label);
    Pace FIELD(m_pace);

    int m_count = 1;
    int m_min_count = 1;
    int m_max_count = 1;
    RoutineHandle m_repeat;
};
