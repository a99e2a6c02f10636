/*
 * Fills a preload table from the data tables alone: a character's motions go in with the size of
 * its first area against enemies, and the effects of a skill's statuses with the size of that
 * skill's area.
 */
#include "battle/view/dormant/preload_from_tables.h"

#include "battle/engine/be_skill_base.h"
#include "battle/view/on_show.h"
#include "data/local_game_data.h"
#include "state/present.h"

namespace {

// Counts the points of an area; an id without a row gives 0.
int AreaSize(int aoe_id) {
    const auto* area = Tables().GetAoeData(aoe_id);
    return area ? static_cast<int>(area->points.size()) : 0;
}

}  // namespace

int RegisterAssetNames(PreloadTable& table, const BCharOpenParam& record) {
    const auto* motions = MotionsOf(record);
    const auto* character = Tables().GetCharAllyData(record.m_n_db_id);
    // Nothing is added then, and the 0 reads the same as that of a character without an area
    // against enemies.
    if (!motions || !character) return 0;
    const int area = character->aoe_to_enemy_ids.empty() ? 0 : AreaSize(character->aoe_to_enemy_ids.front());
    for (const auto& motion : motions->l_motioninfo_by_skilltype) table.AddMotion(motion, area);
    return area;
}

void RegisterSkillASNames(PreloadTable& table, const BattleEngine::BeSkillBase& skill) {
    for (const AlteredStatusType type : skill.appliableAlteredStatus()) {
        const auto* status = Tables().GetAlteredStatusData(type);
        if (!status) continue;
        for (const std::string& name :
             {status->eff_loop_prf_name, status->eff_once_prf_name, status->hit_eff_prf_name}) {
            table.AddAssetNameInList(name, AreaSize(skill.aoeId()));
        }
    }
}
