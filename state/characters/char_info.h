// One character: an owned one, an enemy or a preview.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/enums.h"
#include "state/characters/artifact.h"
#include "state/party/party_type.h"
#include "state/shared.h"

// The orders of the party editor's list.
ENUM(CharSortType, BATTLE_SCORE_DESC, BATTLE_SCORE_ASC, RARITY_DESC, RARITY_ASC, STAR_DESC, STAR_ASC, DEALER_FIRST,
     TANKER_FIRST, SUPPORTER_FIRST, NONE_FIRST, JUMP_ATK_FIRST, BACK_ATK_FIRST, JUMP_DEF_FIRST, BACK_DEF_FIRST);

// Two or more runes of one sign.
struct SetInfo {
    RECORD(SetInfo);

    GameData::RuneCategory FIELD_DEFAULT(m_category, GameData::RuneCategory::NONE);
    int FIELD(m_n_set_count);
};

// How far a character is raised, what it wears, and the stats that follow (char_stats.h). AP, HP, DP, DP_P and
// FIRST_ATTACK_POINT are plain numbers; the other stats count in ten-thousandths.
struct CharInfo {
    RECORD(CharInfo);
    using Stat = GameData::Stat;
    using ArtifactType = GameData::ArtifactType;
    static constexpr int STAT_COUNT = NumberOf(Stat::MAX);
    static constexpr int FATE_COUNT = 6;
    static constexpr int RUNE_SLOT_COUNT = 6;
    // 100% of a stat that counts in ten-thousandths.
    static constexpr float WHOLE = 10000;

    CharInfo() = default;
    // A bare record, which knows nothing of the tables; see MakeCharInfo.
    CharInfo(int db_id, int star, int level) : m_n_db_id(db_id), m_n_level(level), m_n_star(star) {}

    int GetBasicStat(Stat stat) const { return m_arr_basic_stat.at(NumberOf(stat)); }
    int GetAddedStat(Stat stat) const { return m_arr_added_stat.at(NumberOf(stat)); }
    int GetTotalStat(Stat stat) const;
    // "1550" or "15.5%".
    std::string GetTotalStatString(Stat stat) const;
    void SetBasicStat(Stat stat, int value) { m_arr_basic_stat.at(NumberOf(stat)) = value; }
    // Adds to what is there.
    void SetAddedStat(Stat stat, int value);
    void ResetAddedStat() { m_arr_added_stat.assign(STAT_COUNT, 0); }

    Own::Artifact& GetArtifactByType(ArtifactType type) { return type == ArtifactType::Weapon ? m_weapon : m_armor; }
    const Own::Artifact& GetArtifactByType(ArtifactType type) const {
        return type == ArtifactType::Weapon ? m_weapon : m_armor;
    }
    int GetArtiMatchCount(ArtifactType type) const { return GetArtifactByType(type).m_n_match_count; }
    // The order in which screens show that artifact's slots.
    std::vector<int> ArtifactSlotOrder(ArtifactType type) const { return GetArtifactByType(type).SlotOrder(m_n_db_id); }

    // Whether it stands in a saved party of that kind; with NONE, in any.
    bool IsInParty(PartyType type = PartyType::NONE) const;
    bool CheckEquipRune() const;
    bool CheckEquipArtifact() const { return m_weapon.HasPieces() || m_armor.HasPieces(); }
    // Whether it can't be used as material: it defends in the arena, explores or wears something, or is locked.
    bool CheckCharBusy(bool b_include_lock) const;

    bool HasBattleType(GameData::CharBattleType type) const;
    // From 5, first, to 1 in the orders by battle type; 0 in the others.
    int GetBattleTypeWeightForSort(CharSortType sort_type) const;
    // Takes the skills of a table row, without its empty places.
    void RegistSkillIds(const std::vector<int>& skill_ids);

    // The server's id of this very character, and the number of its row in the character table.
    int64_t FIELD(m_n_inst_id);
    int FIELD(m_n_db_id);
    int FIELD(m_n_exp);
    int FIELD(m_n_level);
    int FIELD(m_n_star);
    int FIELD(m_n_awaken);
    bool FIELD(m_b_lock);
    bool FIELD(m_b_new);
    int FIELD(m_n_battle_score);
    int FIELD(m_n_applied_skin_id);
    bool FIELD(m_b_explore);
    float FIELD_DEFAULT(m_f_crusade_hp_perc, 1);
    GameData::CharType FIELD(m_char_type);
    GameData::ClassType FIELD(m_class_type);
    GameData::Rarity FIELD(m_rarity);
    GameData::CharBattleType FIELD(m_battle_type);
    PartyType FIELD(m_party_type);
    // By FATE_TYPE: which conditions are met.
    std::vector<Flag> FIELD_DEFAULT(m_b_char_fate, std::vector<Flag>(FATE_COUNT));
    std::vector<int> FIELD_DEFAULT(m_arr_basic_stat, std::vector<int>(STAT_COUNT));
    std::vector<int> FIELD_DEFAULT(m_arr_added_stat, std::vector<int>(STAT_COUNT));
    Own::Artifact FIELD(m_weapon);
    Own::Artifact FIELD(m_armor);
    // The rune in each socket, by instance id; 0 is none.
    std::vector<int64_t> FIELD_DEFAULT(m_l_equip_rune, std::vector<int64_t>(RUNE_SLOT_COUNT));
    std::vector<SetInfo> FIELD(m_l_rune_set);
    // The skill and the sign of a set of four.
    int FIELD(m_n_set_skill);
    GameData::RuneCategory FIELD_DEFAULT(m_rune_category, GameData::RuneCategory::NONE);
    std::vector<int> FIELD(m_l_skill_id);
    std::vector<int> FIELD_DEFAULT(m_arr_aoe_ally_id, std::vector<int>(2));
    std::vector<int> FIELD_DEFAULT(m_arr_aoe_enemy_id, std::vector<int>(2));
    bool FIELD(m_b_chapter_stage_boss);
};

using CharRef = Shared<CharInfo>;

// A character as its table row describes it, with the row's star and no stats yet. Without a row it is logged, and
// none.
CharRef CharInfoFromTable(int char_no, int level);
// The same with its stats, marked as new. It is not listed as owned.
CharRef MakeCharInfo(int char_no, int level = 1, int64_t inst_id = 0, int exp = 0);
