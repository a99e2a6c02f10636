/*
 * Builds the skill dialog's list from one of three sources: a character's own slots and runes, an
 * enemy's skill ids, or a raid season's row. Each function first gathers its entries, empty ones
 * included, and drops those with skill id 0 as its last step. Where a needed row is not found, the
 * result is an empty list.
 */
#include "features/party/sheets/skill_list.h"

#include "data/local_game_data.h"
#include "state/characters/char_info.h"
#include "state/party/stage_enemy.h"
#include "state/present.h"

using GameData::SkillIndex;

namespace {

// Where a skill has no slot of its own, this one words and frames it as a passive.
constexpr SkillIndex ANY_PASSIVE = SkillIndex::SKILL_0;

std::vector<ListedSkill> WithoutEmptySlots(std::vector<ListedSkill> skills) {
    std::erase_if(skills, [](const ListedSkill& skill) { return skill.level.skill_id == 0; });
    return skills;
}

}  // namespace

std::vector<ListedSkill> OwnSkills(const CharInfo& character) {
    std::vector<ListedSkill> skills;
    for (const SkillIndex slot : {SkillIndex::ACTIVE, SkillIndex::SKILL_0, SkillIndex::SKILL_1, SkillIndex::AWAKEN}) {
        const SkillLevel level = SkillOf(character, slot);
        skills.push_back({level, level.IsLocked()});
    }
    if (character.m_rune_category != GameData::RuneCategory::NONE) {
        // A set skill of 0 is added here too and goes with the other empty slots below.
        skills.push_back({.level = {character.m_n_set_skill, ANY_PASSIVE}, .rune = character.m_rune_category});
    }
    return WithoutEmptySlots(std::move(skills));
}

std::vector<ListedSkill> StageEnemySkills(const CharInfo& enemy) {
    const auto* stage = StageBeingEntered();
    const auto* row = Tables().GetCharAllyData(enemy.m_n_db_id);
    const std::optional<StageEnemy> entry = RequireStageEnemy(stage ? stage->m_n_id : 0, enemy.m_n_db_id);
    if (!entry || !row) return {};

    std::vector<ListedSkill> skills;
    for (const int skill_id : enemy.m_l_skill_id) {
        // The number of entries so far serves as the slot, so an id of 0 must stay in the list
        // until the end. With ids 11, 0 and 13, the last is looked up in slot 2; dropping the 0 at
        // once would move it to slot 1.
        SkillLevel level = SkillAt(*row, static_cast<SkillIndex>(skills.size()), entry->awaken);
        // The enemy's own id replaces the one from the table, while the rest of the level stays as
        // found.
        level.skill_id = skill_id;
        if (level.slot != SkillIndex::ACTIVE) level.slot = ANY_PASSIVE;
        skills.push_back({level});
    }
    return WithoutEmptySlots(std::move(skills));
}

std::vector<ListedSkill> RaidBossSkills(const CharInfo& boss) {
    const auto* season = Tables().GetSoloRaidSeasonData(boss.m_n_db_id);
    if (!season) return {};

    std::vector<ListedSkill> skills;
    for (const int skill_id : season->m_active_skill_ids) skills.push_back({{skill_id}});
    for (size_t i = 0; i < season->m_passive_skill_ids.size(); ++i) {
        // A passive opens at exactly its level: one that requires 20 is locked at 19 and open at
        // 20. The levels are matched by index, and at() throws if there are fewer of them than
        // skills.
        const bool is_locked = boss.m_n_level < season->m_passive_req_lvs.at(i);
        skills.push_back({{season->m_passive_skill_ids[i], ANY_PASSIVE}, is_locked});
    }
    return WithoutEmptySlots(std::move(skills));
}
