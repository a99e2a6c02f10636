/*
 * Works out whom a character would hit from a given cell, and which cells its area would cover
 * there. PreviewSkill runs once for the character's own side and once for the other. Each run
 * gathers the figures that could be hit, lets one be chosen, and lays the area around it. The
 * draft is only read, so a cell can be tried without placing anybody.
 */
#include "features/party/party_edit/grid/skill_preview.h"

#include "data/attack_area.h"
#include "data/local_game_data.h"
#include "features/common/area_grid.h"
#include "features/party/party_edit/party_draft.h"
#include "state/present.h"

namespace {

using GameData::JoCharAllyMasterRow;

PreviewFigure FigureOf(const PartyDraft& draft, const CharRef& character, NPoint point) {
    return {point, character->m_battle_type, draft.IsHidden(character)};
}

std::vector<PreviewFigure> Candidates(const PartyDraft& draft, const CharRef& caster, const PreviewAim& aim) {
    // The sides are relative to the caster: a player's character aiming across gives false ==
    // false, so enemies, and an enemy aiming at its own side gives true == true, enemies again.
    const bool are_enemies = aim.is_enemy == aim.at_own_side;
    std::vector<PreviewFigure> figures;
    if (const auto* season = draft.RaidSeason(); season && are_enemies) {
        // In a raid each cell that the boss can be hit on stands in as a figure of its own.
        for (const NPoint point : season->m_l_hit_aoe) figures.push_back({point});
        return figures;
    }
    const PartyInfo& party = are_enemies ? draft.enemy : draft.mine;
    for (const CharRef& member : party.Members()) {
        // The caster is left out where the draft has it and added below at the cell being tried.
        // Otherwise a member being moved would count at its old cell.
        if (member != caster) figures.push_back(FigureOf(draft, member, *party.GetPosition(member->m_n_inst_id)));
    }
    if (aim.at_own_side) figures.push_back(aim.caster);
    return figures;
}

int AreaId(const PartyDraft& draft, const CharRef& character, const JoCharAllyMasterRow& row, bool at_own_side) {
    if (draft.IsRaidBoss(character)) return draft.RaidSeason()->m_n_normal_aoe_id;
    return AreaIdAt(at_own_side ? character->m_arr_aoe_ally_id : character->m_arr_aoe_enemy_id, row.skill_tree,
                    character->m_n_awaken);
}

}  // namespace

std::vector<SkillPreview> PreviewSkill(const PartyDraft& draft, const CharRef& character, NPoint from) {
    const JoCharAllyMasterRow* row = Tables().GetCharAllyData(character->m_n_db_id);
    if (!row) return {};
    std::vector<SkillPreview> shares;
    for (const bool at_own_side : {true, false}) {
        if (at_own_side && !row->use_ally_aoe_on_gui) continue;
        const PreviewAim aim{.caster = FigureOf(draft, character, from),
                             .is_enemy = PartyDraft::IsinEnemyArea(from),
                             .at_own_side = at_own_side,
                             .order = AreaOf(*character).order,
                             .is_raid = draft.RaidSeason() != nullptr};
        if (const auto target = ChoosePreviewedTarget(aim, Candidates(draft, character, aim))) {
            const int area_id = AreaId(draft, character, *row, at_own_side);
            // The area is laid around the target's cell, not the caster's.
            shares.push_back({at_own_side, *target, CellsOfArea(area_id, target->point, aim.is_enemy)});
        }
    }
    return shares;
}
