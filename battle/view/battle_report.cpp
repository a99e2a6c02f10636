/*
 * Turns what a caster holds after a battle into the summary of the protocol. Each side gets one
 * report: totals, a row for each character and a row for each active skill, with the totals summed
 * up along the way. The numbers are read from the live caster, so the summary has to be taken
 * before the caster is closed.
 */
#include "battle/view/battle_report.h"

#include <cstdlib>

#include "battle/engine/battle_caster.h"
#include "battle/view/battle_mode.h"
#include "battle/view/on_show.h"
#include "state/party/arena_party.h"
#include "state/remote_save_data.h"

namespace {

using BattleEngine::BattleCaster;
using protos::BattleSummary;

// The enemy's party comes from the arena's data whatever the mode. The player's own is told only
// if the mode reports it and names a saved party.
std::optional<protos::ArenaParty> PartyOf(BE_CHAR_SIDE side, const BattleMode& mode) {
    if (side == BE_CHAR_SIDE::ENEMY) return GetArenaPartyFromPartyInfo(Player().m_arena.m_enemy_party);
    return mode.reports_party && mode.party != PartyType::NONE ? GetArenaPartyFromPartyInfo(mode.party) : std::nullopt;
}

BattleSummary::Report GetReport(const BattleCaster& battle, const BattleMode& mode, BE_CHAR_SIDE side) {
    const BattleEngine::BeWorld& world = battle.m_world;
    const bool is_ally = side == BE_CHAR_SIDE::ALLY;
    BattleSummary::Report report;
    BattleSummary::Summary totals{.total_turn = battle.Rule().totalPassedTurn,
                                  .total_mana_earned = is_ally ? world.totalEarnManaAlly : world.totalEarnManaEnemy,
                                  .auto_played = world.m_b_is_auto_battle};
    for (const BeChar* bchar : world.Chars(side)) {
        totals.total_damage_dealt += bchar->totalDamage;
        totals.total_damage_taken += bchar->totalEarnDamage;
        totals.total_heal += bchar->totalHeal;
        // Adds 0 or 1, and so counts the fallen of this very side: two dead out of five give 2.
        totals.total_killed += bchar->isCompletelyDead();
        // The id is looked up in the opening record by side and db id, and its sign is dropped:
        // -17 is reported as 17.
        report.indi.push_back({.char_id = std::abs(battle.GetBCharParam(side, bchar->m_n_db_id).m_n_inst_id),
                               .char_no = bchar->m_n_db_id,
                               .damage_taken = bchar->totalEarnDamage,
                               .damage_dealt = bchar->totalDamage,
                               .heal = bchar->totalHeal});
    }
    // A skill gets its row whether or not it was cast. The level in it is its owner's
    // m_stat_awaken, not a value of the skill.
    for (const auto& skill : is_ally ? world.m_l_ally_active : world.m_l_enemy_active) {
        totals.total_mana_used += skill->totalUsedMana;
        report.skill.push_back({.char_no = skill->m_src->m_n_db_id,
                                .skill_no = skill->m_lgd_id,
                                .skill_lv = skill->m_src->m_stat_awaken,
                                .used_count = skill->totalCastedCount,
                                .sum_mana = skill->totalUsedMana});
    }
    report.summary = totals;
    if (const auto party = PartyOf(side, mode)) report.party = *party;
    return report;
}

}  // namespace

BattleSummary SummaryOf(const BattleCaster& battle, const BattleMode& mode, bool with_enemy) {
    BattleSummary summary;
    summary.mine = GetReport(battle, mode, BE_CHAR_SIDE::ALLY);
    if (with_enemy) summary.enemy = GetReport(battle, mode, BE_CHAR_SIDE::ENEMY);
    return summary;
}
