// Today's crusade.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "protocol/crusade.h"
#include "state/party/party_info.h"

namespace BattleEngine {
class BattleCaster;
enum class BE_CHAR_SIDE : int32_t;
}  // namespace BattleEngine

// The run as the server last described it. Wounds and mana carry over from battle to battle, and a lost battle can be
// continued as both sides were left, begun again, or given up. For the last two a snapshot is kept of how things stood
// before it. The record also holds what the crusade's game state needs to know.
class Crusade {
public:
    using CharHealth = protos::CrusadeState::CharHealth;
    using Party = protos::CrusadeState::Party;

    // Where the present step stands.
    NESTED_ENUM(ProcessType, SELECTABLE, SELECTED, END);

    // No card, or no opponent.
    static constexpr int NONE_CHOSEN = -1;

    // The share of its HP that each character of one side has left in a battle.
    static std::vector<CharHealth> HealthAfter(const BattleEngine::BattleCaster& battle,
                                               BattleEngine::BE_CHAR_SIDE side);
    // Copies these shares into the owned characters. Whoever is not in the party is unhurt.
    static void ApplyCrusadeParty(const Party& party);

    // From the choice of an opponent until the win over it, or until the day turns.
    bool IsInEncounter() const { return !m_l_enemy_char_health.empty(); }
    // Whether the player has somebody left who can fight: alive, or of a kind that hasn't fought yet.
    bool CheckInPartyEdit() const;
    // The player's characters whose health is not that of the snapshot.
    Party ChangedSinceSnapshot() const;

    // An opponent's instance id, which can't be taken for that of an owned character. Turned twice, an id is itself.
    static int64_t EnemyInstId(int64_t char_id) { return static_cast<int64_t>(-100 - static_cast<uint64_t>(char_id)); }

    // Scales the opponents of a step that has just come, in place.
    void SetOpponentsStat();
    // Chooses one of the step's opponents, unhurt, and makes the enemy party. One that the step lacks is logged.
    void UpdateEnemyChar(int n_selected_opponent_card_index);
    // A fight begins. The snapshot takes the party each time, but wounds and mana only when there is none yet.
    void UpdateCrusadeOrigin();
    // Writes the allies' health after a battle into the run.
    void UpdateUserPartyChar(std::span<const CharHealth> l_user_char);
    // After a loss: goes on with both sides and the mana as they were left.
    void UpdateContinueState(std::span<const CharHealth> l_user_char, std::span<const CharHealth> l_enemy_char,
                             int n_mana);
    // Begins the fight again from the snapshot, against the same opponent.
    void UpdateResetState();
    // Puts wounds, mana and party back to the snapshot, which stays. Unless the fight was reset, no opponent is chosen
    // afterwards.
    void UpdateCommonState();
    // After a win, and when the day turns: drops the snapshot and the opponent's health.
    void UpdateContinueInfoReset(bool b_reset_idx);
    // The run is finished for today.
    void NoteCleared();

    // 0 before the first reply.
    int64_t m_n_last_info_time = 0;
    bool m_b_clear = false;
    protos::CrusadeState::User m_user;
    protos::CrusadeState::Step m_step;
    // The size of the effect of the card that was turned last.
    double m_f_card_param = 0;

    // For the lobby: not entered today; finished, and when.
    bool m_b_crusade_red_dot = false;
    bool m_b_crusade_clear = false;
    int64_t m_n_crusade_clear_time = 0;

    ProcessType m_process_type = ProcessType::SELECTABLE;
    // The watch points of the last battle.
    int m_n_get_watch_point = 0;
    // The fight was reset from the battle's screen, and its new start is still to come.
    bool m_b_reset_type = false;

    // The chosen one among the step's opponents.
    int m_n_opponent_idx = NONE_CHOSEN;
    // Its party, which stays at its address.
    PartyInfo m_enemy_party{PartyType::ENEMY};
    // Its characters, in the order of its party: their health and their records.
    std::vector<CharHealth> m_l_enemy_char_health;
    std::vector<CharRef> m_arr_enemy_char_info;

private:
    struct Snapshot {
        std::vector<CharHealth> health;
        int mana = 0;
        PartyInfo party{PartyType::CRUSADE};
    };

    void SetEnemyParty();
    std::vector<CharHealth>& OwnHealth();
    void SetEnemyHealth(size_t index, double health);

    std::optional<Snapshot> m_snapshot;
};
