/*
 * Holds a party as three arrays: members and cells by slot, and instance ids by place in the
 * attack order. Since the order refers to ids and not to slots, members can change slots without
 * losing their turn, but ids of those who left may linger until Validation removes them. Changes
 * to the members are noted in a list of leavers, from which SaveParty updates the party flags on
 * the characters. The saved form and the battle records are both derived from these arrays.
 */
#include "state/party/party_info.h"

#include <algorithm>

#include "battle/engine/bchar_open_param.h"
#include "state/characters/char_stats.h"
#include "state/remote_save_data.h"

using BattleEngine::BCharOpenParam;
using GameData::Stat;

namespace {

// Gives the first match, or NONE. Looking for NONE itself in the attack order thus finds the first
// free place.
int PlaceOf(const auto& list, auto matches) {
    const auto found = std::ranges::find_if(list, matches);
    return found == list.end() ? PartyInfo::NONE : static_cast<int>(found - list.begin());
}

std::vector<BattleEngine::StatParam> StatParamsOf(const CharInfo& character) {
    std::vector<BattleEngine::StatParam> stats;
    for (Stat stat : {Stat::AP, Stat::HP, Stat::FIRST_ATTACK_POINT, Stat::DP, Stat::DP_P}) {
        stats.emplace_back(stat, character.GetTotalStat(stat));
    }
    for (Stat stat : {Stat::CRI, Stat::CRI_DMG, Stat::CRI_R, Stat::DMG_INC, Stat::DMG_DEC}) {
        // These stats go to the battle as fractions: a value equal to WHOLE becomes 1.0, half of
        // it 0.5. The cast comes first because an integer division would drop the fraction.
        stats.emplace_back(stat, static_cast<float>(character.GetTotalStat(stat)) / CharInfo::WHOLE);
    }
    return stats;
}

BattleEngine::ArtiParam ArtiParamOf(const Own::Artifact& artifact) {
    return {.m_n_mis_match = artifact.m_n_non_match_count, .m_n_match = artifact.m_n_match_count};
}

}  // namespace

PartyInfo::PartyInfo(PartyType type, int index) : m_type(type), m_index(index) {
    // Zeros wouldn't do, as GetEmptyAttackOrder takes only NONE for a free place.
    m_arr_attack_order.fill(NONE);
}

bool PartyInfo::IsinPartySameDbId(int db_id) const {
    return std::ranges::any_of(m_l_inparty_chars, [&](const CharRef& one) { return one && one->m_n_db_id == db_id; });
}

int PartyInfo::GetPartySlotIndex(int64_t inst_id) const {
    return PlaceOf(m_l_inparty_chars, [&](const CharRef& one) { return one && one->m_n_inst_id == inst_id; });
}

int PartyInfo::GetPartySlotIndex(NPoint point) const {
    // An empty cell never equals a point, so empty slots can't match.
    return PlaceOf(m_l_formation, [&](const std::optional<NPoint>& cell) { return cell == point; });
}

std::optional<NPoint> PartyInfo::GetPosition(int64_t inst_id) const {
    const int slot = GetPartySlotIndex(inst_id);
    return slot == NONE ? std::nullopt : m_l_formation[slot];
}

int PartyInfo::GetAttackOrder(int64_t inst_id) const {
    return PlaceOf(m_arr_attack_order, [&](int64_t id) { return id == inst_id; });
}

int PartyInfo::GetPartyCharCount() const {
    return std::ranges::count_if(m_l_inparty_chars, [](const CharRef& one) { return one && one->m_n_db_id != 0; });
}

std::vector<CharRef> PartyInfo::Members() const {
    std::vector<CharRef> members;
    for (const CharRef& member : m_l_inparty_chars) {
        if (member) members.push_back(member);
    }
    return members;
}

std::vector<int64_t> PartyInfo::MemberIds() const {
    std::vector<int64_t> ids;
    for (const CharRef& member : Members()) ids.push_back(member->m_n_inst_id);
    return ids;
}

void PartyInfo::JoinParty(CharRef character, NPoint point) {
    // In a full party the search gives NONE, and GetInSlotChar raises std::out_of_range before
    // anything has changed.
    JoinParty(std::move(character), point, PlaceOf(m_l_inparty_chars, [](const CharRef& one) { return !one; }));
}

void PartyInfo::JoinParty(CharRef character, NPoint point, int slot) {
    // The place must be handed over before OutParty, which empties the slot that `old` refers to.
    // Whether the cell is free or the character already sits elsewhere isn't checked here; Fits
    // does that for saved forms.
    if (const CharRef& old = GetInSlotChar(slot)) {
        const int order = GetAttackOrder(old->m_n_inst_id);
        if (order != NONE) m_arr_attack_order[order] = character->m_n_inst_id;
        OutParty(slot);
    }
    m_l_inparty_chars[slot] = std::move(character);
    m_l_formation[slot] = point;
    m_b_is_changed = true;
}

void PartyInfo::OutParty(int slot) {
    // GetPartySlotIndex gives NONE for somebody who isn't in the party, and that ends here without
    // effect.
    if (slot < 0 || slot >= SIZE) return;
    const CharRef member = std::exchange(m_l_inparty_chars[slot], nullptr);
    // SaveParty needs to know who left in order to take away their flag. Each id is noted once.
    if (member && std::ranges::count(m_l_temp_out_char_list, member->m_n_inst_id) == 0) {
        m_l_temp_out_char_list.push_back(member->m_n_inst_id);
    }
    m_l_formation[slot].reset();
    m_b_is_changed = true;
}

void PartyInfo::OutParty(const CharInfo& character) {
    if (const int order = GetAttackOrder(character.m_n_inst_id); order != NONE) {
        // Removing B from A, B, C, NONE gives A, C, NONE. The shift leaves the last element as it
        // was, so in a full party the last id would stand there twice if it weren't set to NONE.
        std::shift_left(m_arr_attack_order.begin() + order, m_arr_attack_order.end(), 1);
        m_arr_attack_order.back() = NONE;
    }
    OutParty(GetPartySlotIndex(character.m_n_inst_id));
}

void PartyInfo::ChangeFormationPos(NPoint point, int slot) {
    // Must be looked up before the move, or the slot itself could be found at the new cell. If the
    // member already stands there, `other` is the slot itself and the cell is written back
    // unchanged.
    const int other = GetPartySlotIndex(point);
    const std::optional<NPoint> old_point = std::exchange(m_l_formation.at(slot), point);
    if (other != NONE) m_l_formation[other] = old_point;
    m_b_is_changed = true;
}

void PartyInfo::ChangeAttackOrder(int order, int64_t inst_id) {
    if (!IsinParty(inst_id)) return;
    // Also looked up before the exchange, after which the id could stand at two places. With A, B,
    // C, moving C to place 0 gives C, B, A. If the newcomer had no place, the one displaced loses
    // theirs.
    const int old_order = GetAttackOrder(inst_id);
    const int64_t displaced = std::exchange(m_arr_attack_order.at(order), inst_id);
    if (old_order != NONE) m_arr_attack_order[old_order] = displaced;
    m_b_is_changed = true;
}

void PartyInfo::ClearParty() {
    // Goes through OutParty so that each member is noted as having left.
    for (int slot = 0; slot < SIZE; ++slot) OutParty(slot);
    m_arr_attack_order.fill(NONE);
}

void PartyInfo::CopyFrom(const PartyInfo& other) {
    // ClearParty would otherwise empty the very party that is to be copied.
    if (&other == this) return;
    ClearParty();
    for (int slot = 0; slot < SIZE; ++slot) {
        // Joins the first empty slot, so members from slots 0, 2 and 5 land in 0, 1 and 2. The
        // attack order can still be taken over as it is, because it holds ids.
        if (!other.IsEmptySlot(slot)) JoinParty(other.GetInSlotChar(slot), other.m_l_formation[slot].value());
    }
    m_arr_attack_order = other.m_arr_attack_order;
}

void PartyInfo::Validation() {
    // Emptying a slot leaves its member's id behind.
    std::ranges::replace_if(m_arr_attack_order, [this](int64_t id) { return !IsinParty(id); }, NONE);
    const int count = GetPartyCharCount();
    for (int64_t id : MemberIds()) {
        const int order = GetAttackOrder(id);
        // While a member has no place or one beyond the count, some place below the count is free.
        // With members A, B, C and the order A, NONE, NONE, C, first B gets place 1, then C moves
        // from 3 to 2.
        if (order == NONE || order >= count) ChangeAttackOrder(GetEmptyAttackOrder(), id);
    }
}

void PartyInfo::SaveParty() {
    m_b_is_changed = false;
    // The flags of those who left go first and the members' flags are set afterwards, so somebody
    // who left and came back ends up with the flag. The list isn't emptied, so this is repeated at
    // each save.
    for (int64_t id : m_l_temp_out_char_list) {
        if (const CharRef left = Player().roster.Find(id)) {
            // m_party_type holds one flag for each kind of party; the mask clears this kind and
            // keeps the others.
            left->m_party_type = left->m_party_type & PartyType{~NumberOf(m_type)};
        }
    }
    const auto flag_members = [](const PartyInfo& party) {
        for (const CharRef& member : party.Members()) member->m_party_type |= party.m_type;
    };
    // This party may be a working copy that isn't in the player's list, so the loop below needn't
    // reach it.
    flag_members(*this);
    // Who has left one preset may stand in another.
    for (const PartyInfo& party : Player().parties.m_l_partyinfos) {
        if (party.m_type == m_type) flag_members(party);
    }
}

RemotePartyInfo PartyInfo::GetRemotePartyInfo() const {
    RemotePartyInfo stored{.m_party_name = m_name,
                           .m_type = m_type,
                           .m_index = m_index,
                           .m_arr_char_inst_ids = MemberIds(),
                           .m_arr_attack_order = {m_arr_attack_order.begin(), m_arr_attack_order.end()}};
    // A slot has a cell exactly when it has a member, so the cells line up with MemberIds. Empty
    // slots drop out of both lists.
    for (const std::optional<NPoint>& point : m_l_formation) {
        if (point) stored.m_l_formation.push_back(*point);
    }
    return stored;
}

void PartyInfo::ApplyRemotePartyInfo(const RemotePartyInfo& stored) {
    ClearParty();
    // Without a list of ids the party stays empty, keeps its name and isn't saved.
    if (!stored.m_arr_char_inst_ids) return;
    m_name = stored.m_party_name;
    const std::vector<int64_t>& ids = *stored.m_arr_char_inst_ids;
    for (int slot = 0; slot < SIZE && slot < std::ssize(ids) && slot < std::ssize(stored.m_l_formation); ++slot) {
        const CharRef member = Player().roster.Find(ids[slot]);
        // The index in the list becomes the slot, so a member that is skipped leaves its slot
        // empty. If two claim the same cell, the first keeps it.
        if (member && Fits(*member, stored.m_l_formation[slot])) JoinParty(member, stored.m_l_formation[slot], slot);
    }
    for (int order = 0; order < SIZE && order < std::ssize(stored.m_arr_attack_order); ++order) {
        // Works only once the members have joined. NONE and the ids of skipped members are
        // ignored, which leaves their places free.
        ChangeAttackOrder(order, stored.m_arr_attack_order[order]);
    }
    SaveParty();
}

std::vector<BCharOpenParam> PartyInfo::GetPartyBCharOpemParams() {
    // The places 0 to n - 1 serve as indices into the n records below; a higher one would raise
    // std::out_of_range.
    Validation();
    std::vector<BCharOpenParam> params(GetPartyCharCount());
    for (int slot = 0; slot < SIZE; ++slot) {
        const CharRef& member = m_l_inparty_chars[slot];
        if (!member || member->m_n_inst_id == 0) continue;
        const int order = GetAttackOrder(member->m_n_inst_id);
        params.at(order) = MakeOpenParam(*member, m_l_formation[slot].value(), order);
    }
    return params;
}

bool PartyInfo::Fits(const CharInfo& character, NPoint point) const {
    const bool is_on_grid = point.X >= 0 && point.X < GRID_COLUMNS && point.Y >= 0 && point.Y < GRID_ROWS;
    return is_on_grid && !IsinParty(character) && GetPartySlotIndex(point) == NONE;
}

BCharOpenParam MakeOpenParam(const CharInfo& character, NPoint point, int attack_order) {
    BCharOpenParam param(character.m_n_db_id, point, character.m_n_level, character.m_n_star, character.m_n_awaken,
                         {ArtiParamOf(character.m_weapon), ArtiParamOf(character.m_armor)}, StatParamsOf(character));
    param.m_n_battle_power = CharBattleScore(character);
    param.m_n_applied_skin_id = character.m_n_applied_skin_id;
    param.m_n_inst_id = character.m_n_inst_id;
    param.m_b_is_world_boss = character.m_b_chapter_stage_boss;
    param.m_n_extra_skill_id = character.m_n_set_skill;
    param.m_l_skill_id = character.m_l_skill_id;
    // The extra skill is passed twice, in its own field and among the skills. 0 means there is
    // none.
    if (character.m_n_set_skill != 0) param.m_l_skill_id.push_back(character.m_n_set_skill);
    param.m_ally_aoe_id = character.m_arr_aoe_ally_id;
    param.m_enemy_aoe_id = character.m_arr_aoe_enemy_id;
    param.m_battle_type = character.m_battle_type;
    param.m_rune_category = character.m_rune_category;
    param.m_n_skill_order = attack_order;
    return param;
}
