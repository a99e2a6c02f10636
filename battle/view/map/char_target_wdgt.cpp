/*
 * Draws a coloured band from one point to another, with a shadow under it and a head at its far
 * end. Both ways of updating the view boil their input down to a start and an end, and Stretch
 * then places, turns, sizes and colours the parts.
 */
#include "battle/view/map/char_target_wdgt.h"

#include <cmath>

#include "base/numbers.h"
#include "battle/view/map/seen_over_map.h"
#include "platform/tween/node_tween.h"
#include "ui/screen.h"

REGISTER_COMPONENT(CharTargetWdgt);

void CharTargetWdgt::SettingUseSubMode() {
    SetShown(m_runner, false);
    // The depths are lowered relative to what they are, so a second call would sink the sprites by
    // another 2.
    for (Sprite* sprite : {m_band, m_shadow, m_head}) sprite->SetDepth(sprite->Depth() - 2);
}

void CharTargetWdgt::UpdateView(Rect caster, std::optional<Rect> target, Look look) {
    const Vec2 from = caster.Center();
    if (!target) return Stretch({from.x, caster.Bottom()}, {from.x, caster.Bottom()}, look);
    const Vec2 to = target->Center();
    // The side is chosen by the centres: a caster at x = 5 and a target at x = 2 join the caster's
    // left edge to the target's right one.
    if (from.x > to.x) return Stretch({caster.Left(), from.y}, {target->Right(), to.y}, look);
    Stretch({caster.Right(), from.y}, {target->Left(), to.y}, look);
}

void CharTargetWdgt::UpdateView(const Node& caster_tile, const Node& target_tile, Look look) {
    Stretch(SeenOverMap(caster_tile), SeenOverMap(target_tile), look);
}

void CharTargetWdgt::Stretch(Vec2 start, Vec2 end, Look look) {
    Node& line = m_band->GetNode();
    const float z = GetNode().WorldPosition().z;
    line.SetWorldPosition({start.x, start.y, z});
    m_block->SetWorldPosition({end.x, end.y, z});
    SetShown(m_block, look.is_blocked);

    // Measured in local space after both nodes are placed in the world, since widths and the
    // runner's goal are local too.
    const Vec3 way = m_block->LocalPosition() - line.LocalPosition();
    const float length = std::hypot(way.x, way.y);
    // A way of (30, 40) gives a length of 50 and a turn of about 53 degrees.
    line.SetLocalRotation(Rotation::FromAngles({0, 0, std::atan2(way.y, way.x) / RADIANS_PER_DEGREE}));
    for (Sprite* strip : {m_band, m_shadow}) strip->SetWidth(Truncate(length));
    m_run->to = {length, 0, 0};
    m_head->GetNode().SetLocalPosition(m_run->to);
    for (Sprite* sprite : {m_band, m_head}) sprite->SetColor(look.is_ally ? m_ally_color : m_enemy_color);
}
