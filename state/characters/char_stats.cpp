/*
 * Works out a character's stats in two layers. The base layer comes from the table row, and the
 * added layer sums fate, artifacts, armour pieces and runes on top of it. Percentages are taken
 * from the base layer and not from the growing total, so the base must be up to date before the
 * added stats are calculated. Each layer ends by renewing the battle score, which reads the totals
 * of both.
 */
#include "state/characters/char_stats.h"

#include <algorithm>
#include <map>

#include "base/log.h"
#include "base/numbers.h"
#include "data/local_game_data.h"
#include "state/remote_save_data.h"

using namespace GameData;

namespace {

float BaseOf(const CharInfo& character, Stat stat) {
    return static_cast<float>(character.GetBasicStat(stat));
}

void Add(CharInfo& character, const DeltaStat& delta) {
    // The bonus is worked out from the basic stat alone, so bonuses don't compound, whatever the
    // order in which they are added.
    character.SetAddedStat(delta.m_stat, delta.GetDeltaAppliedValue(character.GetBasicStat(delta.m_stat)));
}

int FateValue(const CharInfo& character, FATE_TYPE fate) {
    switch (fate) {
        case FATE_TYPE::CHAR_STAR_COMPLETE: return character.m_n_star;
        case FATE_TYPE::CHAR_AWAKEN: return character.m_n_awaken;
        case FATE_TYPE::ARTIFACT_WEAPON_STAR_COMPLETE: return character.m_weapon.m_n_star;
        case FATE_TYPE::ARTIFACT_ARMOR_STAR_COMPLETE: return character.m_armor.m_n_star;
        case FATE_TYPE::ARTIFACT_WEAPON_MATCH_AWAKEN: return character.m_weapon.m_n_match_count;
        case FATE_TYPE::ARTIFACT_ARMOR_MATCH_AWAKEN: return character.m_armor.m_n_match_count;
    }
    return 0;
}

void AddFate(CharInfo& character) {
    // The flags are cleared before the type check, so a character that isn't NORMAL ends up with
    // none set.
    character.m_b_char_fate.assign(CharInfo::FATE_COUNT, false);
    if (character.m_char_type != CharType::NORMAL) return;
    for (FATE_TYPE fate : ValuesOf<FATE_TYPE>()) {
        const JoFateTermsRarityRow* row = Tables().m_fate_term_rarity.GetFateTermsRarity(character.m_rarity, fate);
        // Reaching the value exactly is enough. Without a row for this rarity the condition stays
        // unmet.
        if (!row || FateValue(character, fate) < row->fate_value) continue;
        character.m_b_char_fate[NumberOf(fate)] = true;
        Add(character, row->activation_stat);
    }
}

// What an artifact gives by its star and level.
void AddArtifact(CharInfo& character, ArtifactType type) {
    const Own::Artifact& artifact = character.GetArtifactByType(type);
    const JoCharArtifactStatRow* row = Tables().GetArtiStatRow(character.m_rarity, artifact.m_n_star);
    if (!row) return Log::Error("No artifact stats for {0} with {1} stars", character.m_rarity, artifact.m_n_star);
    const DeltaStat& delta = type == ArtifactType::Weapon ? row->arti_wpn_stat : row->arti_arm_stat;
    const float growth = static_cast<float>(artifact.m_n_level) * Tables().ConstData().arti_level_stat;
    // The applied value is a share of the base stat and the fraction is dropped: 0.125 of 1001
    // adds 125.
    character.SetAddedStat(delta.m_stat, Truncate(delta.GetAppliedValue(growth) * BaseOf(character, delta.m_stat)));
}

void AddArmorPieces(CharInfo& character) {
    for (const Delta& delta : GetArtifactDelta(character)) {
        // A percent delta is a share of the amount that PercentBase gives for the stat; a plain
        // one is added as it is, less its fraction.
        const float whole = PercentBase(delta.m_stat, character.GetBasicStat(delta.m_stat));
        character.SetAddedStat(delta.m_stat, Truncate(delta.m_b_percent ? delta.m_f_value * whole : delta.m_f_value));
    }
}

int MainStatAmount(const CharInfo& character, const Own::Rune& rune) {
    const Stat stat = rune.m_main_stat;
    const float value = rune.m_f_main_stat_value;
    if (stat != Stat::AP && stat != Stat::HP && stat != Stat::FIRST_ATTACK_POINT) {
        // These values are fractions kept in ten-thousandths: 0.05 becomes 500. Rounding keeps a
        // float just under a whole number from losing a unit.
        return RoundHalfEven(value * CharInfo::WHOLE);
    }
    // A percentage of the base rounds up, unlike an artifact's: 0.125 of 1001 gives 126. A plain
    // value drops its fraction.
    return rune.m_b_is_percent ? RoundUp(value * BaseOf(character, stat)) : Truncate(value);
}

void AddRune(CharInfo& character, const Own::Rune& rune, const JoRuneRow& row) {
    // The integer division opens a sub stat only for each full step of awakenings. A negative
    // value opens none, and the loop also stops at the end of the row's list.
    const int opened = std::max(rune.m_n_awake_value / AWAKENINGS_PER_SUB_STAT, 0);
    for (int i = 0; i < opened && i < std::ssize(row.arr_stat_value); ++i) Add(character, row.arr_stat_value[i]);
    character.SetAddedStat(rune.m_main_stat, MainStatAmount(character, rune));
}

void AddRuneSet(CharInfo& character, RuneCategory category, int pieces) {
    if (pieces < SMALL_SET) return;
    const JoRuneSetRow* row = Tables().GetRuneSetInfo(category);
    if (!row) return Log::Error("There is no rune set {0}", category);
    // The set is listed from the small size on, with its real number of pieces, even if it goes on
    // to be a full one.
    character.m_l_rune_set.push_back({.m_category = category, .m_n_set_count = pieces});
    Add(character, row->set_1_eff);
    if (pieces < FULL_SET) return;
    // A full set has both effects, as the first was added above. Only a full set brings a skill.
    Add(character, row->set_2_eff);
    character.m_n_set_skill = row->set_2_skill_id;
    character.m_rune_category = row->category;
}

void AddRunes(CharInfo& character) {
    std::map<RuneCategory, int> pieces;
    // Guards against a list that is shorter than the sockets, and ignores entries beyond them.
    const int sockets = std::min<int>(CharInfo::RUNE_SLOT_COUNT, std::ssize(character.m_l_equip_rune));
    for (int socket = 0; socket < sockets; ++socket) {
        const RuneRef rune = Player().runes.Find(character.m_l_equip_rune[socket]);
        const JoRuneRow* row = rune ? Tables().GetRuneInfo(rune->m_n_db_no) : nullptr;
        // A rune that isn't found, or has no table row, gives no stats and doesn't count towards a
        // set.
        if (!row) continue;
        ++pieces[row->rune_category];
        AddRune(character, *rune, *row);
    }
    // AddRuneSet appends to the list and sets the skill only for a full set, so what an earlier
    // calculation left has to go first.
    character.m_l_rune_set.clear();
    character.m_n_set_skill = 0;
    character.m_rune_category = RuneCategory::NONE;
    // Sets can be judged only after all sockets are counted. The map hands them over sorted by
    // category, whichever sockets the runes are in.
    for (const auto& [category, count] : pieces) AddRuneSet(character, category, count);
}

}  // namespace

void UpdateCharBaseStatData(CharInfo& character) {
    const JoCharAllyMasterRow* row = Tables().GetCharAllyData(character.m_n_db_id);
    // Without a row the old base stats and score stay as they are.
    if (!row) return Log::Error("There is no character with the number {0}", character.m_n_db_id);
    const JoConstDataRow& constants = Tables().ConstData();
    character.SetBasicStat(Stat::AP, row->GetAtk(character.m_n_level, character.m_n_star, constants));
    character.SetBasicStat(Stat::HP, row->GetHp(character.m_n_level, character.m_n_star, constants));
    character.SetBasicStat(Stat::FIRST_ATTACK_POINT, row->first_attack_point);
    character.SetBasicStat(Stat::DP, row->dp);
    // The table holds a fraction here, the record ten-thousandths: 0.25 becomes 2500.
    character.SetBasicStat(Stat::CRI, Truncate(row->cri * CharInfo::WHOLE));
    character.SetBasicStat(Stat::CRI_DMG, Truncate(row->cri_dmg * CharInfo::WHOLE));
    // This score still includes the added stats of the last calculation; UpdateCharAddStatData
    // replaces it once those are renewed.
    character.m_n_battle_score = CharBattleScore(character);
}

void UpdateCharAddStatData(CharInfo& character) {
    // Every step below adds to what is there, so the sums must start from zero.
    character.ResetAddedStat();
    AddFate(character);
    AddArtifact(character, ArtifactType::Weapon);
    AddArtifact(character, ArtifactType::Armor);
    AddArmorPieces(character);
    AddRunes(character);
    character.m_n_battle_score = CharBattleScore(character);
}

void SetCharStatData(CharInfo& character) {
    UpdateCharBaseStatData(character);
    UpdateCharAddStatData(character);
}

int CharBattleScore(const CharInfo& character) {
    // Stores nothing; the two update functions write the result into the record.
    return Tables().CharBattleScore({
        .ap = character.GetTotalStat(Stat::AP),
        .hp = character.GetTotalStat(Stat::HP),
        .dp = character.GetTotalStat(Stat::DP),
        .cri = character.GetTotalStat(Stat::CRI),
        .cri_dmg = character.GetTotalStat(Stat::CRI_DMG),
        .dmg_inc = character.GetTotalStat(Stat::DMG_INC),
        .dmg_dec = character.GetTotalStat(Stat::DMG_DEC),
        .awaken = character.m_n_awaken,
        .weapon_matches = character.m_weapon.m_n_match_count,
        .weapon_mismatches = character.m_weapon.m_n_non_match_count,
    });
}

void AddDeltas(const std::vector<Delta>& deltas, std::vector<Delta>& sums) {
    for (const Delta& delta : deltas) {
        const auto sum = std::ranges::find_if(sums, [&](const Delta& other) {
            // A percentage and a plain amount of the same stat can't be summed, so each form has
            // its own entry.
            return other.m_stat == delta.m_stat && other.m_b_percent == delta.m_b_percent;
        });
        if (sum == sums.end()) {
            sums.push_back(delta);
        } else {
            sum->m_f_value += delta.m_f_value;
        }
    }
}

std::vector<Delta> GetArtifactDelta(const CharInfo& character) {
    std::vector<Delta> sums;
    const JoCharArtifactArmorStatRow* row = Tables().GetArtiArmorStatRow(character.m_class_type, character.m_rarity);
    if (!row) return sums;
    int matches = 0;
    for (int piece : character.m_armor.m_l_slots) {
        if (piece == 0) continue;
        // A piece matches when it bears the wearer's own number; other pieces give the row's
        // lesser-known second list of deltas instead.
        const bool is_match = piece == character.m_n_db_id;
        matches += is_match;
        AddDeltas(is_match ? row->m_l_delta_match : row->m_l_delta_miss_match, sums);
    }
    // The steps add up: three matches give the first and second set bonus, and six give all three.
    if (matches >= 1) AddDeltas(row->m_l_delta_match_set_1, sums);
    if (matches >= 3) AddDeltas(row->m_l_delta_match_set_3, sums);
    if (matches >= 6) AddDeltas(row->m_l_delta_match_set_6, sums);
    return sums;
}
