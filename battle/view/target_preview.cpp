/*
 * Predicts a target by sorting the candidates and taking the first, then, for an attack on
 * opponents, walking back along that one's lane as far as a jump or a back attack passes. The
 * cells of an area come from the battle engine's own BattleCaster, so the preview keeps no second
 * copy of that rule.
 */
#include "battle/view/target_preview.h"

#include <algorithm>

#include "battle/engine/battle_caster.h"
#include "battle/engine/skill_registry.h"
#include "data/local_game_data.h"
#include "state/present.h"

namespace {

using enum GameData::CharBattleType;
using GameData::TargetOrder;

// Types are bits, and a figure may carry several; UNKNOWN counts as none of them.
bool Has(const PreviewFigure& figure, GameData::CharBattleType type) {
    return figure.battle_type != UNKNOWN && (NumberOf(figure.battle_type) & NumberOf(type)) != 0;
}

// The smallest comes first: the caster's lane, then those below it, then the others from the top.
int Closeness(const PreviewAim& aim, NPoint point) {
    const NPoint from = aim.caster.point;
    // With the caster at Y 1, Y 1 gives 0, Y 0 gives 1 and Y 2 gives GRID_COLUMNS - 1.
    const int lane = from.Y - point.Y + (point.Y > from.Y ? GRID_COLUMNS : 0);
    const bool from_the_right = aim.is_enemy == (aim.order == TargetOrder::BACK);
    // At its own side the caster's X plays no part: the largest X comes first for an enemy's BACK,
    // and for every order but BACK of a caster who is no enemy.
    const int line = !aim.at_own_side ? std::abs(point.X - from.X)
                     : from_the_right ? GRID_COLUMNS - point.X
                                      : point.X - GRID_COLUMNS;
    return line + GRID_COLUMNS * lane;
}

// A jump passes one of the lane and a back attack all, unless somebody has the defence against it.
PreviewedTarget PassDefenders(const PreviewFigure& caster, const std::vector<PreviewFigure>& closest_first) {
    const bool jumps = Has(caster, JUMP_ATTACK);
    const auto defence = jumps ? JUMP_ATTACK_DEFENCE : Has(caster, BACK_ATTACK) ? BACK_ATTACK_DEFENCE : NONE;
    // The cap keeps closest_first[at + 1] within the list, which must not be empty, or size() - 1
    // would wrap.
    const size_t reach = std::min<size_t>(defence == NONE ? 0 : jumps ? 1 : GRID_COLUMNS, closest_first.size() - 1);

    size_t at = 0;
    while (at < reach && closest_first[at + 1].point.Y == closest_first[at].point.Y && !closest_first[at].is_hidden &&
           !Has(closest_first[at], defence)) {
        ++at;
    }
    const PreviewFigure& target = closest_first[at];
    // Being hidden outranks a defence, so the preview does not give away what an unrevealed figure
    // can do.
    return {target.point, target.is_hidden ? UNKNOWN : Has(target, defence) ? defence : NONE};
}

}  // namespace

std::optional<PreviewedTarget> ChoosePreviewedTarget(const PreviewAim& aim, std::vector<PreviewFigure> candidates) {
    if (aim.at_own_side && aim.order == TargetOrder::SELF) return PreviewedTarget{aim.caster.point};
    if (candidates.empty()) return std::nullopt;
    std::ranges::stable_sort(candidates, {}, [&](const PreviewFigure& figure) { return Closeness(aim, figure.point); });
    if (aim.at_own_side || aim.is_raid) return PreviewedTarget{candidates.front().point};
    return PassDefenders(aim.caster, candidates);
}

std::vector<NPoint> CellsOfArea(int aoe_id, NPoint target, bool is_enemy_casting) {
    using namespace BattleEngine;
    const GameData::JoAoeRow* area = Tables().GetAoeData(aoe_id);
    if (!area) return {};
    // A caster without a battle knows the standard field.
    const SkillRegistry no_skills;
    const CellList cells =
        BattleCaster(no_skills).GetAoeCoords(area->points, target, is_enemy_casting ? CHAR_DIR::WEST : CHAR_DIR::EAST);
    return {cells.begin(), cells.end()};
}
