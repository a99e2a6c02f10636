/*
 * Keeps at most two neighbouring lines pulsing, and ends the pulses before with each new choice,
 * which also gives their lines back their plain white tint.
 */
#include "battle/view/dormant/map_line_controller.h"

#include "platform/tween/tweens.h"

REGISTER_COMPONENT(MapLineController);

namespace {

constexpr int MIDDLE_LINE = 5;

}  // namespace

void MapLineController::MoveLines(int line_index) {
    for (const Tween& pulse : m_pulses) pulse.Kill();
    const int first = MIDDLE_LINE - line_index;
    m_pulses = {Pulse(*l_line_meshs.at(first)), Pulse(*l_line_meshs.at(first + 1))};
}

void MapLineController::ToggleAllLines(bool on) const {
    for (const Ref<Renderer> line : l_line_meshs) line->GetNode().SetActive(on);
}

Tween MapLineController::Pulse(Renderer& line) {
    line.GetNode().SetActive(true);
    Material* material = line.OwnMaterial();
    return Tweens::Tint(material, m_tween_color, m_f_tween_duration)
        .SetBackAndForth(Tween::ENDLESS)
        .OnKilled(material, [material] { material->SetColor(Material::TINT, Color::White()); });
}
