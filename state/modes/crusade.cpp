/*
 * Carries the player's wounds, mana and party, and the chosen opponent's health, from one crusade
 * battle to the next. UpdateEnemyChar picks an opponent and lists its characters at full health,
 * then SetEnemyParty builds their records, and from there on both lists are addressed by the same
 * index. UpdateCrusadeOrigin has to run before a fight, because UpdateResetState and
 * UpdateCommonState restore from its snapshot. UpdateContinueState writes the battle's outcome
 * into the run instead. The player's wounds are held in m_user.party and mirrored in the owned
 * characters, so a change to the first has to be followed by ApplyCrusadeParty.
 */
#include "state/modes/crusade.h"

#include <algorithm>

#include "base/log.h"
#include "base/numbers.h"
#include "base/utility_time.h"
#include "battle/engine/battle_caster.h"
#include "data/local_game_data.h"
#include "state/modes/crusade_health.h"
#include "state/party/arena_party.h"
#include "state/remote_save_data.h"

using BattleEngine::BE_CHAR_SIDE;

namespace {

PartyInfo& CrusadeParty() {
    return Player().parties.GetPartyInfo(PartyType::CRUSADE);
}

int CharNumberOf(const protos::ArenaParty::Character& character) {
    return character.stats.empty() ? 0 : character.stats[NumberOf(ArenaPartyStat::CHAR_NO)];
}

void ScaleStats(std::vector<int>& stats, GameData::BalanceInfo of_step, GameData::BalanceInfo of_kind) {
    // A list that is too short is refused when the party is read.
    if (std::ssize(stats) <= NumberOf(ArenaPartyStat::FIRST_ATTACK_POINT)) return;
    int& attack = stats[NumberOf(ArenaPartyStat::AP)];
    int& health = stats[NumberOf(ArenaPartyStat::HP)];
    // Both factors multiply the base value before the one rounding: 1001 attack with factors of
    // 1.5 and 1.25 is 1876.875 and becomes 1877.
    attack = RoundUp(attack * of_step.f_pct_attack * of_kind.f_pct_attack);
    health = RoundUp(health * of_step.f_pct_hp * of_kind.f_pct_hp);
    // The battle power is worked out from the list itself, so attack and health must already be
    // scaled here.
    stats[NumberOf(ArenaPartyStat::BATTLE_POWER)] = Tables().CalcCharBattleScoreForStatList(stats);
}

// Who has been recycled since the snapshot doesn't come back.
void RestoreParty(const PartyInfo& before) {
    CrusadeParty().CopyFrom(before);
    // The loop walks the snapshot's members and not the live party's, because OutParty changes the
    // live party on the way.
    for (const CharRef& member : before.Members()) {
        if (!Player().roster.Find(member->m_n_inst_id)) CrusadeParty().OutParty(*member);
    }
}

}  // namespace

std::vector<Crusade::CharHealth> Crusade::HealthAfter(const BattleEngine::BattleCaster& battle, BE_CHAR_SIDE side) {
    std::vector<CharHealth> shares;
    for (const BattleEngine::BeChar* fighter :
         side == BE_CHAR_SIDE::ALLY ? battle.m_l_allies() : battle.m_l_enemies()) {
        // A maximum of 0 counts as fallen, which also keeps the division below from dividing by
        // zero. Otherwise 300 HP of 1200 gives 0.25.
        const bool has_fallen = fighter->isCompletelyDead() || fighter->m_stat_max_HP <= 0;
        shares.push_back(
            {.char_id = battle.GetBCharParam(side, fighter->m_n_db_id).m_n_inst_id,
             .char_no = fighter->m_n_db_id,
             .health = has_fallen ? 0 : static_cast<double>(fighter->m_stat_cur_HP) / fighter->m_stat_max_HP});
    }
    return shares;
}

void Crusade::ApplyCrusadeParty(const Party& party) {
    // The whole roster is visited, so a wound left on a character that the entries no longer name
    // is cleared as well.
    for (const CharRef& character : Player().roster.m_l_own_char_info) {
        character->m_f_crusade_hp_perc = HealthOf(character->m_n_inst_id, party.char_health).value_or(1);
    }
}

bool Crusade::CheckInPartyEdit() const {
    if (!m_user.party) return true;
    const std::vector<CharHealth>& veterans = m_user.party->char_health;
    const auto is_fresh = [&](const CharRef& owned) {
        // The comparison is by character number and not by instance id: a second copy of a
        // character that has already fought doesn't count as fresh.
        return owned->m_char_type == GameData::CharType::NORMAL &&
               std::ranges::count(veterans, owned->m_n_db_id, &CharHealth::char_no) == 0;
    };
    return std::ranges::any_of(veterans, [](const CharHealth& entry) { return entry.health > 0; }) ||
           std::ranges::any_of(Player().roster.m_l_own_char_info, is_fresh);
}

Crusade::Party Crusade::ChangedSinceSnapshot() const {
    Party changed = OrEmpty(m_user.party);
    if (!m_snapshot) return changed;
    // An entry is dropped only if the snapshot has the same id with exactly the same health. One
    // that went from 0.4 to 0.25 stays, and so does a character that had no entry at the time.
    std::erase_if(changed.char_health, [this](const CharHealth& now) {
        return std::ranges::any_of(m_snapshot->health, [&](const CharHealth& before) {
            return before.char_id == now.char_id && before.health == now.health;
        });
    });
    return changed;
}

// It scales in place, so once for each reply. An opponent's place in the step is its kind.
void Crusade::SetOpponentsStat() {
    // Without opponents the row stays null, and the loop below ends before its first pass.
    const GameData::JoCrusadeRow* row = m_step.opponents.empty() ? nullptr : Tables().GetCrusadeInfo(m_step.nth);
    for (int place = 0; row && place < std::ssize(m_step.opponents); ++place) {
        const auto* kind = Tables().GetCrusadeEnemyInfo(GameData::CrusadeEnemyType{place});
        if (!kind || !m_step.opponents[place].party) continue;
        for (auto& character : m_step.opponents[place].party->characters)
            ScaleStats(character.stats, row->balance, kind->balance);
    }
}

void Crusade::UpdateEnemyChar(int n_selected_opponent_card_index) {
    // A bad index returns before anything is touched, so the earlier choice and its health remain.
    if (n_selected_opponent_card_index < 0 || n_selected_opponent_card_index >= std::ssize(m_step.opponents)) {
        return Log::Error("The crusade's step has no opponent {0}", n_selected_opponent_card_index);
    }
    m_n_opponent_idx = n_selected_opponent_card_index;
    m_l_enemy_char_health.clear();
    for (const auto& character : OrEmpty(m_step.opponents[m_n_opponent_idx].party).characters) {
        m_l_enemy_char_health.push_back(
            {.char_id = character.char_id, .char_no = CharNumberOf(character), .health = 1});
    }
    // The health list must be filled by now, since a character missing from it would enter the
    // fight with health 0.
    SetEnemyParty();
}

void Crusade::SetEnemyParty() {
    const std::vector<ArenaMember> members = ReadArenaParty(OrEmpty(m_step.opponents[m_n_opponent_idx].party));
    // The list gets its full size first, as members are placed by their own index and not in the
    // order of the loop. That index must be below the number of members.
    m_arr_enemy_char_info.assign(members.size(), {});
    for (const ArenaMember& member : members) {
        CharInfo& enemy = *member.character;
        // The look-up has to precede the change of id, because the health list keeps the ids as
        // the server gave them. After it, an id of 5 becomes -105.
        enemy.m_f_crusade_hp_perc = HealthOf(enemy.m_n_inst_id, m_l_enemy_char_health).value_or(0);
        enemy.m_n_inst_id = EnemyInstId(enemy.m_n_inst_id);
        m_arr_enemy_char_info[member.index] = member.character;
    }
    m_enemy_party = SeatOpponents(members);
}

void Crusade::UpdateCrusadeOrigin() {
    m_b_reset_type = false;
    // A continued fight keeps the first snapshot's wounds and mana. If mana was 5 before the first
    // attempt and 2 when the fight went on, a later reset gives back 5.
    if (!m_snapshot) m_snapshot = Snapshot{OrEmpty(m_user.party).char_health, m_user.mana};
    m_snapshot->party.CopyFrom(CrusadeParty());
}

void Crusade::UpdateUserPartyChar(std::span<const CharHealth> l_user_char) {
    // OwnHealth creates the party if there is none, which is what allows the dereference at the
    // end.
    std::vector<CharHealth>& own = OwnHealth();
    for (const CharHealth& fighter : l_user_char) {
        const auto entry = std::ranges::find(own, fighter.char_id, &CharHealth::char_id);
        (entry != own.end() ? *entry : own.emplace_back(fighter)).health = fighter.health;
    }
    ApplyCrusadeParty(*m_user.party);
}

void Crusade::UpdateContinueState(std::span<const CharHealth> l_user_char, std::span<const CharHealth> l_enemy_char,
                                  int n_mana) {
    UpdateUserPartyChar(l_user_char);
    for (const CharHealth& fighter : l_enemy_char) {
        // Opponents are matched by character number, because their records carry changed ids while
        // this list has the server's. A number that isn't in the list is skipped.
        const auto entry = std::ranges::find(m_l_enemy_char_health, fighter.char_no, &CharHealth::char_no);
        if (entry != m_l_enemy_char_health.end()) SetEnemyHealth(entry - m_l_enemy_char_health.begin(), fighter.health);
    }
    m_user.mana = n_mana;
}

void Crusade::UpdateResetState() {
    // The flag must be set before UpdateCommonState runs, which would otherwise drop the chosen
    // opponent.
    m_b_reset_type = true;
    // The snapshot covers only the player's side, so the opponent simply returns to full health.
    for (size_t index = 0; index < m_l_enemy_char_health.size(); ++index) SetEnemyHealth(index, 1);
    UpdateCommonState();
}

void Crusade::UpdateCommonState() {
    if (!m_b_reset_type) m_n_opponent_idx = NONE_CHOSEN;
    if (!m_snapshot) return Log::Error("The crusade has no snapshot to go back to");

    // The health is copied out and not moved, so that the same snapshot can serve another reset.
    OwnHealth() = m_snapshot->health;
    ApplyCrusadeParty(*m_user.party);
    RestoreParty(m_snapshot->party);
    m_user.mana = m_snapshot->mana;
}

void Crusade::UpdateContinueInfoReset(bool b_reset_idx) {
    m_snapshot.reset();
    // The empty list is what makes IsInEncounter false. The enemy party and its records stay until
    // the next choice.
    m_l_enemy_char_health.clear();
    m_b_reset_type = false;
    if (b_reset_idx) m_n_opponent_idx = NONE_CHOSEN;
}

void Crusade::NoteCleared() {
    m_b_clear = m_b_crusade_clear = true;
    m_n_crusade_clear_time = UtilityTime::curUnixTime();
}

std::vector<Crusade::CharHealth>& Crusade::OwnHealth() {
    return (m_user.party ? *m_user.party : m_user.party.emplace()).char_health;
}

// The index must lie within the health list, which isn't checked. The list of records may be
// shorter, and then only the health is written.
void Crusade::SetEnemyHealth(size_t index, double health) {
    m_l_enemy_char_health[index].health = health;
    if (index < m_arr_enemy_char_info.size())
        m_arr_enemy_char_info[index]->m_f_crusade_hp_perc = static_cast<float>(health);
}
