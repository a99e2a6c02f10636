/*
 * Turns a character's table row and weapon into a SkillLevel, and a SkillLevel into the texts that
 * screens show. SkillOf reads the live character and hands its level to SkillAt, which does the
 * counting; the result then goes to the short or the full text, which differ in one flag of a
 * shared request. Nothing is kept between calls.
 */
#include "features/common/skill_text.h"

#include "state/characters/char_info.h"
#include "state/present.h"
#include "ui/game_texts.h"

using GameData::SkillIndex;

namespace {

std::string TextOf(const SkillLevel& skill, bool simple) {
    return GetSkillDescription({.skill_id = skill.skill_id,
                                .reinforcement_count = skill.reinforcements,
                                .upgrade_count = skill.upgrades,
                                .mismatch_count = skill.mismatches,
                                .simple = simple,
                                .is_awaken_skill = skill.slot == SkillIndex::AWAKEN});
}

}  // namespace

SkillLevel SkillAt(const GameData::JoCharAllyMasterRow& row, SkillIndex slot, int level, int mismatches) {
    // A slot beyond the row's list gives skill id 0, which is no skill, instead of a read past the
    // end.
    const size_t index = NumberOf(slot);
    return {
        .skill_id = index < row.arr_skill_ids.size() ? row.arr_skill_ids[index] : 0,
        .slot = slot,
        .reinforcements = slot == SkillIndex::AWAKEN ? level : row.skill_tree.GetTotalReinforcementCount(slot, level),
        .upgrades = row.skill_tree.GetUpgradeCount(slot, level, row.rarity),
        .mismatches = mismatches};
}

SkillLevel SkillOf(const CharInfo& character, SkillIndex slot) {
    const auto* row = Tables().GetCharAllyData(character.m_n_db_id);
    if (!row) return {};
    const Own::Artifact& weapon = character.m_weapon;
    // With 3 matching and 1 foreign piece the weapon's skill has level 3 and 1 mismatch, whatever
    // the character's awakening.
    const int level = slot == SkillIndex::AWAKEN ? weapon.m_n_match_count : character.m_n_awaken;
    return SkillAt(*row, slot, level, weapon.m_n_non_match_count);
}

std::string GetFateName(int char_id, int index) {
    constexpr int NAME_STEP = 10000;
    // Index 0 gives the key char_id + 10000, index 5 char_id + 60000.
    return LocaleText(LocaleSheet::FATE_TERMS_NAME, char_id + NAME_STEP * (index + 1));
}

std::string SkillName(int skill_id) {
    return TextKey{LocaleSheet::SKILL_NAME, skill_id};
}

std::string ShortSkillText(const SkillLevel& skill) {
    return TextOf(skill, true);
}

std::string FullSkillText(const SkillLevel& skill) {
    return TextOf(skill, false);
}

int SkillCost(int skill_id) {
    const auto* row = Tables().GetSkillData(skill_id);
    // A missing row and a need_mana of -1 both fall back to the least active mana, but a need_mana
    // of 0 is returned as 0.
    return row && row->need_mana != -1 ? row->need_mana : Tables().ConstData().n_min_active_mana;
}
