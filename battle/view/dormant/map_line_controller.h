// Lines across the field that can be made to pulse.
#pragma once

#include <array>
#include <vector>

#include "core/single_ton.h"
#include "platform/draw/renderer.h"
#include "platform/tween/tween.h"

// Holds the lines between the field's columns, from left to right.
class MapLineController : public Kiln::SingleTon<MapLineController> {
public:
    COMPONENT(MapLineController, SingleTon);

    void ActiveAllLines() const { ToggleAllLines(true); }
    void DeActiveAllLines() const { ToggleAllLines(false); }
    // Has the two lines pulse that bound a column, counted from the middle to the left, and no others.
    void MoveLines(int line_index);

private:
    void ToggleAllLines(bool on) const;
    Tween Pulse(Renderer& line);

    std::vector<Ref<Renderer>> FIELD(l_line_meshs);
    float FIELD_DEFAULT(m_f_tween_duration, 1);
    Color FIELD_DEFAULT(m_tween_color, Color::White().WithAlpha(0.5f));
    std::array<Tween, 2> m_pulses;
};
