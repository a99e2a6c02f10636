/*
 * Runs the game's own code over table data, so that data it can't handle shows up.
 * CheckSkillLocale opens one caster on an empty battle and sends every skill through CheckSkill,
 * which words it and then opens it; an exception ends the check of that skill and not the whole
 * run. The two arena functions work on a party that the caller owns: one fills it with bots, the
 * other writes out its members' stats.
 */
#include "tools/dormant/editor_checks.h"

#include "base/log.h"
#include "base/record_json.h"
#include "battle/engine/battle_caster.h"
#include "battle/skills/all_skills.h"
#include "protocol/party.h"
#include "state/characters/char_stats.h"
#include "state/party/arena_party.h"
#include "state/party/party_info.h"
#include "state/present.h"
#include "tools/common/running_battle.h"
#include "ui/game_texts.h"

using namespace BattleEngine;

namespace EditorChecks {
namespace {

constexpr int REINFORCEMENTS = 10;
constexpr int MATCHES = 6;
constexpr std::array BOT_IDS = {56, 17, 55, 24, 6, 31, 2};
constexpr int BOT_LEVEL = 10;
// The slot is added to this, so the seven bots get the ids -100 to -94.
constexpr int FIRST_BOT_ID = -100;

// The texts are dropped. What counts is whether making one throws, which CheckSkill catches.
void Describe(int skill_id, int upgrade_count, bool is_awaken_skill) {
    for (const bool simple : {true, false}) {
        GetSkillDescription({skill_id, REINFORCEMENTS, upgrade_count, 0, simple, is_awaken_skill});
    }
}

// Opens the skill on a bare owner that knows only its caster and its table id. The owner is a
// local, so nothing may use the skill after this returns.
void OpenSkill(BattleCaster& caster, int char_id, const GameData::JoSkillDataRow& row) {
    BeChar owner;
    owner.m_battle_caster = &caster;
    owner.m_n_db_id = char_id;
    BeSkillBase* skill = caster.NewSkill(row.logic_script_name);
    // Thrown rather than passed over, so that an unknown script name is logged in the same way as
    // a failure inside Open.
    if (!skill) throw std::runtime_error("No skill has this name");
    skill->Open(caster, owner,
                {.lgd_id = row.id,
                 .type = row.skill_type,
                 .reinforce_count = REINFORCEMENTS,
                 .match_count = MATCHES,
                 .is_first_awaken = true,
                 .is_second_awaken = true});
    caster.pool().Sweep();
}

// An id of 0 or one without a row is skipped before the try block.
void CheckSkill(BattleCaster& caster, int char_id, int skill_id, bool has_awakened_form) {
    const GameData::JoSkillDataRow* row = skill_id == 0 ? nullptr : Tables().GetSkillData(skill_id);
    if (!row) return;
    try {
        // Each call makes a simple and a full text, so a skill with an awakened form is worded six
        // times and any other four times.
        Describe(skill_id, 0, false);
        Describe(skill_id, 1, false);
        if (has_awakened_form) Describe(skill_id, 2, true);
        OpenSkill(caster, char_id, *row);
    } catch (const std::exception& error) {
        Log::Error("SKILL_ARG!!, SKILL_ID : {0}, ARG : {1}, SCRIPT : {4}, ERROR : {2} \n {3}", skill_id,
                   WriteJson(TypeOf<decltype(row->arr_args)>(), &row->arr_args), error.what(), Log::StackText(),
                   row->logic_script_name);
    }
}

}  // namespace

void CheckSkillLocale() {
    BattleCaster caster(AllSkills());
    caster.Open(RunningBattle::NewParam());
    for (const GameData::JoCharAllyMasterRow& row : Tables().m_char_ally_master.Rows()) {
        if (!row.in_album || row.char_type != GameData::CharType::NORMAL) continue;
        // Only the skill in the AWAKEN slot is worded in its awakened form. The enemies below pass
        // false for all of theirs.
        for (int i = 0; i < std::ssize(row.arr_skill_ids); ++i) {
            CheckSkill(caster, row.id, row.arr_skill_ids[i], i == NumberOf(GameData::SkillIndex::AWAKEN));
        }
    }
    // Nothing remembers what has been checked, so a group that several stages share is checked,
    // and its failures logged, once for each of them.
    for (const GameData::JoChapterStageRow& stage : Tables().m_chapter_stage.Rows()) {
        const GameData::JoEnemyGroupRow* group = Tables().GetEnemyGroupData(stage.m_enemy_group_id);
        if (!group) continue;
        for (const GameData::EnemyInfo& enemy : group->m_l_enemies) {
            for (const int skill_id : enemy.m_arr_skill_id) CheckSkill(caster, enemy.m_n_char_id, skill_id, false);
        }
    }
    caster.Close();
}

void GetEnemyPartyForArena(PartyInfo& party) {
    // The slot sets the id, the position and the attack order. When a bot is missing its slot
    // stays free and the later ones don't move up: without the second bot, the third still gets
    // -98.
    for (int slot = 0; slot < std::ssize(BOT_IDS); ++slot) {
        const CharRef bot = CharInfoFromTable(BOT_IDS[slot], BOT_LEVEL);
        if (!bot) continue;
        // The id must be set before ChangeAttackOrder, which is given it to name the bot.
        bot->m_n_inst_id = FIRST_BOT_ID + slot;
        UpdateCharBaseStatData(*bot);
        party.JoinParty(bot, Tables().GetDefaultFormationData()->GetPosition(slot, BE_CHAR_SIDE::ALLY));
        party.ChangeAttackOrder(slot, bot->m_n_inst_id);
    }
}

std::string GenerateArenaBotStats(PartyInfo& party) {
    std::string text;
    for (const auto& member : GetArenaPartyFromPartyInfo(party).characters) {
        text += WriteJson(TypeOf<decltype(member.stats)>(), &member.stats) + '\n';
    }
    return text;
}

}  // namespace EditorChecks
