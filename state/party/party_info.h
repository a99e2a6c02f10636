// One party: who is in it, where they stand, and who acts first.
#pragma once

#include <array>
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "state/characters/char_info.h"

namespace BattleEngine {
struct BCharOpenParam;
}

// Up to seven characters, each in a slot, on a cell of the grid and at a place in the attack order. A party shares its
// members' records, so it sees every change to them. Slots and places count from 0; one beyond the seven raises
// std::out_of_range unless a function says otherwise.
class PartyInfo {
public:
    static constexpr int SIZE = 7;
    // No slot, no place in the attack order, or nobody at a place.
    static constexpr int NONE = -1;

    explicit PartyInfo(PartyType type = PartyType::NONE, int index = 0);

    bool IsinParty(int64_t inst_id) const { return GetPartySlotIndex(inst_id) != NONE; }
    bool IsinParty(const CharInfo& character) const { return IsinParty(character.m_n_inst_id); }
    // Whether some member is of this kind.
    bool IsinPartySameDbId(int db_id) const;
    int GetPartySlotIndex(int64_t inst_id) const;
    int GetPartySlotIndex(NPoint point) const;
    bool IsEmptySlot(int slot) const { return !m_l_inparty_chars.at(slot); }
    const CharRef& GetInSlotChar(int slot) const { return m_l_inparty_chars.at(slot); }
    std::optional<NPoint> GetPosition(int64_t inst_id) const;
    int GetAttackOrder(int64_t inst_id) const;
    // The first free place.
    int GetEmptyAttackOrder() const { return GetAttackOrder(NONE); }
    int GetPartyCharCount() const;
    // The members and their instance ids, in slot order.
    std::vector<CharRef> Members() const;
    std::vector<int64_t> MemberIds() const;

    // Joins the first empty slot, without a place in the attack order.
    void JoinParty(CharRef character, NPoint point);
    // Joins a slot. Whoever is there leaves, and hands over the place in the attack order.
    void JoinParty(CharRef character, NPoint point, int slot);
    // Empties a slot, if there is such a one. The attack order is left alone.
    void OutParty(int slot);
    // Takes a character out and closes its gap in the attack order.
    void OutParty(const CharInfo& character);
    // Moves a slot's member to another cell; whoever is there gets the old one.
    void ChangeFormationPos(NPoint point, int slot);
    // Moves a member to another place; whoever is there gets the old one.
    void ChangeAttackOrder(int order, int64_t inst_id);
    void ClearAttackOrder(int order) { m_arr_attack_order.at(order) = NONE; }
    void ClearParty();
    // Takes the members, cells and attack order of another party. Empty slots close up; kind and name stay.
    void CopyFrom(const PartyInfo& other);
    // Gives the members exactly the places 0 to n - 1.
    void Validation();

    // Ends a change: all who ever left lose this kind's flag, and the members get it.
    void SaveParty();
    RemotePartyInfo GetRemotePartyInfo() const;
    // Rebuilds the party of owned characters and saves it. Members that don't fit are skipped.
    void ApplyRemotePartyInfo(const RemotePartyInfo& stored);

    // The records for a battle, in attack order. It runs Validation first.
    std::vector<BattleEngine::BCharOpenParam> GetPartyBCharOpemParams();

    PartyType m_type;
    // 0, or a preset's number.
    int m_index;
    // Only presets have one.
    std::string m_name;
    // By slot. A slot has a cell exactly when it has a member.
    std::array<CharRef, SIZE> m_l_inparty_chars;
    std::array<std::optional<NPoint>, SIZE> m_l_formation;
    // The instance id at each place.
    std::array<int64_t, SIZE> m_arr_attack_order;
    bool m_b_is_changed = false;

private:
    bool Fits(const CharInfo& character, NPoint point) const;

    std::vector<int64_t> m_l_temp_out_char_list;
};

// The record that places a character in a battle.
BattleEngine::BCharOpenParam MakeOpenParam(const CharInfo& character, NPoint point, int attack_order);
