/*
 * Draws a skill's area as coloured cells with an arrow on the main target. The AreaOf functions
 * turn a character into an AreaPicture, one from the table row and one from the record's own area
 * ids; AreaGrid then looks up the area, picks the small or large grid and tests each cell against
 * the area's points.
 */
#include "features/common/area_grid.h"

#include "data/attack_area.h"
#include "data/local_game_data.h"
#include "state/characters/char_info.h"
#include "ui/screen.h"

REGISTER_COMPONENT(AreaGrid);

namespace {

using GameData::TargetOrder;

constexpr UiText AREA_OF_ENEMIES{1773};
constexpr UiText AREA_OF_ALLIES{2043};

AreaPicture AreaAmong(const std::vector<int>& aoe_ids, const GameData::JoCharAllyMasterRow& row, int awaken) {
    // A character without an active skill, or with an unknown one, is drawn as aiming at the first
    // target.
    const auto* skill = row.active_skill_id() != 0 ? Tables().GetSkillData(row.active_skill_id()) : nullptr;
    return {.aoe_id = AreaIdAt(aoe_ids, row.skill_tree, awaken),
            .is_for_allies = row.use_ally_aoe_on_gui,
            .order = skill ? skill->target_order : TargetOrder::FIRST};
}

// The picture points to the right.
float ArrowAngle(const AreaPicture& picture) {
    if (picture.order == TargetOrder::SELF) return -90;
    // Being an enemy flips the arrow once more: BACK gives 180 for an ally and 0 for an enemy, and
    // FIRST the reverse.
    return (picture.order == TargetOrder::BACK) != picture.is_enemy ? 180 : 0;
}

}  // namespace

AreaPicture AreaOf(const GameData::JoCharAllyMasterRow& row, int awaken) {
    return AreaAmong(row.use_ally_aoe_on_gui ? row.aoe_to_ally_ids : row.aoe_to_enemy_ids, row, awaken);
}

AreaPicture AreaOf(const CharInfo& character) {
    const auto* row = Tables().GetCharAllyData(character.m_n_db_id);
    if (!row) return {};
    return AreaAmong(row->use_ally_aoe_on_gui ? character.m_arr_aoe_ally_id : character.m_arr_aoe_enemy_id, *row,
                     character.m_n_awaken);
}

std::string GetCharSkillAreaType(const AreaPicture& area) {
    return area.is_for_allies ? AREA_OF_ALLIES : AREA_OF_ENEMIES;
}

void AreaGrid::UpdateView(const AreaPicture& picture) {
    const GameData::JoAoeRow* area = Tables().GetAoeData(picture.aoe_id);
    // Only two sizes exist, so a needed area of 4 already takes the grid of five.
    const int side = area && area->need_area > 3 ? 5 : 3;
    SetShown(m_small, area && side == 3);
    SetShown(m_large, area && side == 5);
    if (!area) return;

    const std::vector<Ref<Sprite>>& cells = side == 3 ? m_small_cells : m_large_cells;
    Node& arrow = (side == 3 ? m_small_arrow : m_large_arrow)->GetNode();
    arrow.SetLocalRotation(Rotation::FromAngles({0, 0, ArrowAngle(picture)}));
    for (int i = 0; i < std::ssize(cells); ++i) {
        // Turns the index into a place counted from the middle cell. On the small grid cell 7
        // gives column 7 / 3 - 1 = 1 and row 7 % 3 - 1 = 0, the middle of the right column.
        const int column = i / side - side / 2, row = i % side - side / 2;
        // The column is mirrored before the centre is shifted. With center_delta_x 1 the target
        // lies in column 1 for an ally and in column -1 for an enemy.
        const NPoint offset((picture.is_enemy ? -column : column) - area->center_delta_x, row - area->center_delta_y);
        const Color hit_color = picture.is_for_allies ? m_ally_color : m_enemy_color;
        cells[i]->SetColor(std::ranges::count(area->points, offset) > 0 ? hit_color : m_idle_color);
        // Offset zero is the main target, wherever the shift has put it.
        if (offset == NPoint()) arrow.SetLocalPosition(cells[i]->GetNode().LocalPosition());
    }
}
