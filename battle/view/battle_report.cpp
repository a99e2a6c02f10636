#include "battle/view/battle_report.h"

#include <cstdlib>

#include "battle/engine/battle_caster.h"
#include "battle/view/on_show.h"
#include "state/game_states.h"
#include "state/party/arena_party.h"
#include "state/remote_save_data.h"

namespace {

using BattleEngine::BattleCaster;
using protos::BattleSummary;

PartyType PartyTypeOf(GAME_STATE_TYPE state) {
    switch (state) {
        case GAME_STATE_TYPE::WorldState: return PartyType::NORMAL_DUNGEON;
        case GAME_STATE_TYPE::SoloRaidState:
        case GAME_STATE_TYPE::SoloRaidPartyEditState: return PartyType::SOLO_RAID;
        case GAME_STATE_TYPE::ArenaState: return PartyType::ARENA_ATK;
        case GAME_STATE_TYPE::CrusadeState: return PartyType::CRUSADE;
        case GAME_STATE_TYPE::RuneState: return PartyType::RUNE_DUNGEON;
        default: return PartyType::NONE;
    }
}

std::optional<protos::ArenaParty> PartyOf(BE_CHAR_SIDE side) {
    if (side == BE_CHAR_SIDE::ENEMY) return GetArenaPartyFromPartyInfo(Player().m_arena.m_enemy_party);
    const PartyType type = PartyTypeOf(GameStates::Get().m_state_after_battle);
    return type == PartyType::NONE ? std::nullopt : GetArenaPartyFromPartyInfo(type);
}

BattleSummary::Report GetReport(const BattleCaster& battle, BE_CHAR_SIDE side) {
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
        totals.total_killed += bchar->isCompletelyDead();
        report.indi.push_back({.char_id = std::abs(battle.GetBCharParam(side, bchar->m_n_db_id).m_n_inst_id),
                               .char_no = bchar->m_n_db_id,
                               .damage_taken = bchar->totalEarnDamage,
                               .damage_dealt = bchar->totalDamage,
                               .heal = bchar->totalHeal});
    }
    for (const auto& skill : is_ally ? world.m_l_ally_active : world.m_l_enemy_active) {
        totals.total_mana_used += skill->totalUsedMana;
        report.skill.push_back({.char_no = skill->m_src->m_n_db_id,
                                .skill_no = skill->m_lgd_id,
                                .skill_lv = skill->m_src->m_stat_awaken,
                                .used_count = skill->totalCastedCount,
                                .sum_mana = skill->totalUsedMana});
    }
    report.summary = totals;
    if (const auto party = PartyOf(side)) report.party = *party;
    return report;
}

}  // namespace

BattleSummary SummaryOf(const BattleCaster& battle, bool with_enemy) {
    BattleSummary summary;
    summary.mine = GetReport(battle, BE_CHAR_SIDE::ALLY);
    if (with_enemy) summary.enemy = GetReport(battle, BE_CHAR_SIDE::ENEMY);
    return summary;
}

std::vector<int64_t> TotalDamagesOf(const BattleCaster& battle) {
    std::vector<int64_t> damages;
    for (const BE_CHAR_SIDE side : BOTH_SIDES) {
        for (const BeChar* bchar : battle.m_world.Chars(side)) {
            if (!bchar->isDummy()) damages.push_back(bchar->totalDamage);
        }
    }
    return damages;
}
