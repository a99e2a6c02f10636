/*
 * Turns the slots of the battle editor and the enemy groups of the stage tables into the
 * characters and records with which a battle is opened. One path builds a whole character in
 * MakeCharacter, stats included, for parties, rosters and single fighters. The other writes a
 * record straight from the master row and lets Complete fill in its stats. Both get the row
 * through RowOf, which has the id and the skin checked first. Input that can't make a fighter ends
 * in a Refusal, so a caller gets a full result or none.
 */
#include "tools/battle_edit/battle_records.h"

#include "base/text.h"
#include "data/local_game_data.h"
#include "state/characters/char_stats.h"
#include "state/party/stage_enemy.h"
#include "state/present.h"
#include "tools/common/refusal.h"
#include "tools/common/running_battle.h"

using namespace BattleEngine;
using GameData::JoCharAllyMasterRow;

namespace BattleRecords {
namespace {

// Stage enemies count up from here, clear of the allies of CollectAllyData, whose ids are slot
// indices from 0.
constexpr int FIRST_ENEMY_ID = 100;
// Shared by all dummies, whichever character they are made from.
constexpr int DUMMY_ID = 1000;
constexpr int DUMMY_HP = 1'000'000;

const JoCharAllyMasterRow& RowOf(int char_id, int skin_id) {
    // Must come before the lookup, whose result is dereferenced without a test for null.
    RunningBattle::CheckCharacter(char_id, skin_id);
    return *Tables().GetCharAllyData(char_id);
}

NPoint PointOf(int slot_index) {
    return Tables().GetDefaultFormationData()->GetPosition(slot_index, BE_CHAR_SIDE::ALLY);
}

// A low rarity has fewer stars than the slots begin with, and gets as many as it can.
Own::Artifact MakeArtifact(const CharSlot::Artifact& typed, const JoCharAllyMasterRow& wearer) {
    // Values above the general limits are refused, but a star that merely lacks a stat row for
    // this rarity is lowered. If the rows end at 4, a typed 6 becomes 4. The search stops at 1
    // without asking for a row.
    int star = typed.star;
    if (star > Tables().ConstData().n_char_max_star || typed.awaken > Own::Artifact::SLOT_COUNT) {
        throw Refusal(Text::Fill("No artifact has {0} stars and {1} awakenings", star, typed.awaken));
    }
    while (star > 1 && !Tables().GetArtiStatRow(wearer.rarity, star)) --star;
    return {.m_n_level = typed.level, .m_n_star = star, .m_n_match_count = typed.awaken};
}

CharRef MakeCharacter(const CharSlot& slot, int inst_id, bool wears_pieces) {
    const JoCharAllyMasterRow& row = RowOf(slot.id, slot.skin_id);
    if (slot.star > Tables().ConstData().n_char_max_star) throw Refusal(Text::Fill("Nobody has {0} stars", slot.star));
    const CharRef character = CharInfoFromTable(slot.id, slot.level);
    character->m_n_inst_id = inst_id;
    character->m_n_star = slot.star;
    character->m_n_awaken = slot.awaken;
    character->m_weapon = MakeArtifact(slot.weapon, row);
    character->m_armor = MakeArtifact(slot.armor, row);
    for (Own::Artifact* artifact : {&character->m_weapon, &character->m_armor}) {
        // The pieces are copies of the wearer's own id, one for each awakening. MakeArtifact has
        // already held that number to SLOT_COUNT.
        for (int i = 0; wears_pieces && i < artifact->m_n_match_count; ++i) artifact->m_l_slots.push_back(slot.id);
    }
    // Comes after stars, awakenings and artifacts are set, so that the stats can take them into
    // account. The check of HP below relies on it.
    SetCharStatData(*character);
    if (character->GetTotalStat(Stat::HP) < 1) throw Refusal(Text::Fill("ID {0} would have no HP", slot.id));
    return character;
}

// All else is as the row has it.
void Complete(BCharOpenParam& record, const JoCharAllyMasterRow& row, int ap, int hp) {
    // AP and HP are handed in because they depend on level and stars, which the row alone doesn't
    // know. The four zeros are bonuses that such a record starts without.
    record.m_l_stat_param = {{Stat::AP, ap},
                             {Stat::HP, hp},
                             {Stat::DP, row.dp},
                             {Stat::CRI, row.cri},
                             {Stat::CRI_DMG, row.cri_dmg},
                             {Stat::DP_P, 0},
                             {Stat::CRI_R, 0},
                             {Stat::DMG_INC, 0},
                             {Stat::DMG_DEC, 0},
                             {Stat::FIRST_ATTACK_POINT, row.first_attack_point}};
    record.m_ally_aoe_id = row.aoe_to_ally_ids;
    record.m_enemy_aoe_id = row.aoe_to_enemy_ids;
}

BCharOpenParam EnemyRecord(const GameData::EnemyInfo& entry, const GameData::JoChapterStageRow& stage) {
    const JoCharAllyMasterRow& row = RowOf(entry.m_n_char_id, 0);
    const CharRef enemy = MakeEnemy(entry, stage);
    // Level, stars and awakenings come from the enemy built for this stage, while skills, skin and
    // attack order come from the group's entry. The instance id is left to CollectEnemyData.
    BCharOpenParam record(row.id, entry.GetPosition(BE_CHAR_SIDE::ENEMY), enemy->m_n_level, enemy->m_n_star,
                          enemy->m_n_awaken, {{}, {}}, {});
    Complete(record, row, enemy->GetBasicStat(Stat::AP), enemy->GetBasicStat(Stat::HP));
    record.m_n_applied_skin_id = entry.m_n_skin_id;
    record.m_l_skill_id = entry.m_arr_skill_id;
    record.m_n_skill_order = entry.m_n_attack_order;
    return record;
}

}  // namespace

std::vector<SelectableChar> SelectableChars() {
    std::vector<SelectableChar> choices;
    for (const JoCharAllyMasterRow& row : Tables().m_char_ally_master.Rows()) {
        if (!row.in_album) continue;
        // The plain look goes first, as skin 0, followed by the skins. A character with two skins
        // thus gives three choices.
        choices.push_back({row.id, 0});
        for (const GameData::CharSkin& skin : row.l_skin) choices.push_back({row.id, skin.skin_id});
    }
    return choices;
}

PartyInfo AllyParty(std::span<const CharSlot> slots) {
    PartyInfo party(PartyType::NORMAL_DUNGEON);
    for (int i = 0; i < std::ssize(slots); ++i) {
        // A copy, so that dropping the skin doesn't change what is typed in the editor.
        CharSlot slot = slots[i];
        if (!slot.m_b_use) continue;
        slot.skin_id = 0;
        // Instance ids begin at 1 and follow the slot, not the number of members: with slots 0 and
        // 2 in use they are 1 and 3. The place in the formation follows the slot as well.
        party.JoinParty(MakeCharacter(slot, i + 1, true), PointOf(i));
        party.ChangeAttackOrder(i, i + 1);
    }
    return party;
}

std::vector<BCharOpenParam> CollectAllyData(std::span<const CharSlot> slots) {
    std::vector<BCharOpenParam> allies;
    for (int i = 0; i < std::ssize(slots); ++i) {
        const CharSlot& slot = slots[i];
        if (!slot.m_b_use) continue;
        const JoCharAllyMasterRow& row = RowOf(slot.id, slot.skin_id);
        // Of the artifacts only the awakenings go into this record. Their levels and stars play no
        // part on this path, unlike in MakeCharacter.
        BCharOpenParam record(slot.id, PointOf(i), slot.level, slot.star, slot.awaken,
                              {{0, slot.weapon.awaken}, {0, slot.armor.awaken}}, {});
        Complete(record, row, row.GetAtk(slot.level, slot.star, Tables().ConstData()),
                 row.GetHp(slot.level, slot.star, Tables().ConstData()));
        record.m_n_applied_skin_id = slot.skin_id;
        record.m_l_skill_id = row.arr_skill_ids;
        // Both are the slot's index, so an unused slot leaves a gap but moves nobody else.
        record.m_n_inst_id = record.m_n_skill_order = i;
        allies.push_back(std::move(record));
    }
    return allies;
}

std::vector<BCharOpenParam> CollectEnemyData(int n_stage_id) {
    const auto* stage = Tables().GetChapterStageData(n_stage_id);
    // An unknown stage leads to a null group, so the one check below covers both lookups.
    const auto* group = stage ? Tables().GetEnemyGroupData(stage->m_enemy_group_id) : nullptr;
    if (!group) throw Refusal(Text::Fill("There is no stage {0}", n_stage_id));
    std::vector<BCharOpenParam> enemies;
    for (const GameData::EnemyInfo& entry : group->m_l_enemies) {
        // Read before the record is added, so the first enemy gets 100 and the second 101.
        const int inst_id = FIRST_ENEMY_ID + static_cast<int>(enemies.size());
        enemies.emplace_back(EnemyRecord(entry, *stage)).m_n_inst_id = inst_id;
    }
    return enemies;
}

BCharOpenParam GetBCharOpenParam(const CharSlot& slot) {
    const CharRef character = MakeCharacter(slot, slot.inst_id, false);
    // MakeCharacter only has the skin checked and doesn't put it on the character, so that is done
    // here.
    character->m_n_applied_skin_id = slot.skin_id;
    return MakeOpenParam(*character, slot.position, 0);
}

std::vector<CharRef> CreateCharInfoList(CharSlot pattern) {
    std::vector<CharRef> roster;
    for (const JoCharAllyMasterRow& row : Tables().m_char_ally_master.Rows()) {
        // The pattern is the function's own copy. Only its id changes from row to row, and levels,
        // stars and awakenings are the same for the whole roster. The row's id also serves as the
        // instance id, and one Refusal ends the whole list.
        pattern.id = row.id;
        if (row.m_b_drop_check) roster.push_back(MakeCharacter(pattern, row.id, false));
    }
    return roster;
}

BCharOpenParam GetBCharOpenParam(const CharInfo& info, NPoint pos, bool b_is_ally, bool b_is_dummy) {
    BCharOpenParam record = MakeOpenParam(info, pos, b_is_dummy ? 1 : 0);
    // A dummy's id goes before any question of side. Enemies get the negative id, so character 29
    // can stand on both sides, as 29 and as -29.
    record.m_n_inst_id = b_is_dummy ? DUMMY_ID : b_is_ally ? info.m_n_inst_id : -info.m_n_inst_id;
    // Relies on MakeOpenParam to list HP among the stats, as the result of the search is used
    // unchecked.
    if (b_is_dummy) std::ranges::find(record.m_l_stat_param, Stat::HP, &StatParam::m_stat)->m_n_value = DUMMY_HP;
    return record;
}

}  // namespace BattleRecords
