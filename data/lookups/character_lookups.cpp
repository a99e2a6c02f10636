// Characters, their looks, and what a battle is set up from.
#include "data/local_game_data.h"
#include "data/lookups/query.h"

namespace GameData {

namespace {

using Character = JoCharAllyMasterRow;

// ALL is the one filter that ignores the character type. The named filters need a NORMAL character
// as well as the class or battle type. The default takes the remaining filter values and selects
// the characters that are not NORMAL, so a new InfoType without its own case would list those.
bool PassesFilter(const Character& character, InfoType filter) {
    const bool is_fighter = character.char_type == CharType::NORMAL;
    switch (filter) {
        case InfoType::ALL: return true;
        case InfoType::ATK: return is_fighter && character.class_type == ClassType::DEALER;
        case InfoType::DEF: return is_fighter && character.class_type == ClassType::TANKER;
        case InfoType::SUP: return is_fighter && character.class_type == ClassType::SUPPORTER;
        case InfoType::JUMP_ATK: return is_fighter && character.HasBattleType(CharBattleType::JUMP_ATTACK);
        case InfoType::BACK_ATK: return is_fighter && character.HasBattleType(CharBattleType::BACK_ATTACK);
        case InfoType::JUMP_DEF: return is_fighter && character.HasBattleType(CharBattleType::JUMP_ATTACK_DEFENCE);
        case InfoType::BACK_DEF: return is_fighter && character.HasBattleType(CharBattleType::BACK_ATTACK_DEFENCE);
        default: return !is_fighter;
    }
}

}  // namespace

const JoCharAllyMasterRow* LocalGameData::GetCharAllyData(int char_id) const {
    return First(m_char_ally_master, Is(&Character::id, char_id));
}

// Returns a value and not a pointer, so there is no null for the caller to test: char_id must
// belong to a row. GetClassType has the same precondition.
Rarity LocalGameData::GetCharRarity(int char_id) const {
    return Existing(GetCharAllyData(char_id), char_id).rarity;
}

ClassType LocalGameData::GetClassType(int char_id) const {
    return Existing(GetCharAllyData(char_id), char_id).class_type;
}

// ALL lifts the class and type conditions but not the album condition of GetCharListData.
RowList<JoCharAllyMasterRow> LocalGameData::GetCharInfoList() const {
    return GetCharListData(InfoType::ALL);
}

RowList<JoCharAllyMasterRow> LocalGameData::GetCharListData(InfoType type) const {
    // The album flag is tested before the filter, so a character outside the album is in none of
    // these lists, although GetCharAllyData can still find it by id.
    return All(m_char_ally_master, [&](const Character& row) { return row.in_album && PassesFilter(row, type); });
}

// Skin 0 means no skin and returns null before the character is looked up, so char_id is not
// checked in that case. With another skin id the character must exist.
const CharSkin* LocalGameData::GetSkinData(int char_id, int skin_id) const {
    return skin_id == 0 ? nullptr : Existing(GetCharAllyData(char_id), char_id).FindSkin(skin_id);
}

// Searches the skin table by skin id alone, without going through a character. It returns a
// different type from the two-argument overload, which reads the skins held by the character row.
const JoCharSkinRow* LocalGameData::GetSkinData(int skin_id) const {
    return First(m_char_skin, Is(&JoCharSkinRow::skin_id, skin_id));
}

// The character must exist even when the skin decides the motion, because its row holds both the
// skins and the fallback motion.
const JoCharPrfMotionRow* LocalGameData::GetPrfMotionData(int char_id, int skin_id) const {
    const Character& character = Existing(GetCharAllyData(char_id), char_id);
    // Zero and negative ids both count as no skin here, whereas GetSkinData lets only zero through
    // without a search.
    const CharSkin* skin = skin_id > 0 ? character.FindSkin(skin_id) : nullptr;
    // The skin wins only if it was found and names a motion above 0. With a character motion of 5,
    // a skin motion of 7 gives 7, while a skin motion of 0 or an unknown skin gives 5.
    const int motion_id = skin && skin->char_prf_motion_id > 0 ? skin->char_prf_motion_id : character.prf_motion_id;
    return First(m_prf_motion, Is(&JoCharPrfMotionRow::id, motion_id));
}

const JoCharPrfMotionRow* LocalGameData::GetPrfMotionData(std::string_view prf_name) const {
    return First(m_prf_motion, Is(&JoCharPrfMotionRow::prf_name, prf_name));
}

std::string LocalGameData::GetCharPrfName(int char_id, int skin_id) const {
    // The log entry carries both ids because either one can decide which motion was searched for.
    const JoCharPrfMotionRow* motions = LogMiss(
        GetPrfMotionData(char_id, skin_id), "Can't Find MotionData, CHAR_ID : {0} , SKIN_ID : {1}", char_id, skin_id);
    return FieldOrNothing(motions, &JoCharPrfMotionRow::prf_name);
}

// Reads m_d_rows, which MoveDataFromListToDic fills from the loaded list. Until BuildLookups has
// run, newly loaded skills are not in there and the search misses them. A miss is also logged.
const JoSkillDataRow* LocalGameData::GetSkillData(int skill_id) const {
    const JoSkillDataRow* skill = First(m_skill_data.m_d_rows, Is(&JoSkillDataRow::id, skill_id));
    return LogMiss(skill, "Can't Find Skill Data, SKILL ID : {0}", skill_id);
}

const JoAlteredStatusRow* LocalGameData::GetAlteredStatusData(BattleEngine::AlteredStatusType type) const {
    return First(m_altered_status, Is(&JoAlteredStatusRow::type, type));
}

const JoAoeRow* LocalGameData::GetAoeData(int id) const {
    return First(m_aoe, Is(&JoAoeRow::id, id));
}

const JoEnemyGroupRow* LocalGameData::GetEnemyGroupData(int group_id) const {
    return First(m_enemy_group, Is(&JoEnemyGroupRow::m_n_id, group_id));
}

const JoFormationRow* LocalGameData::GetFormationData(int formation_id) const {
    return First(m_formation, Is(&JoFormationRow::id, formation_id));
}

// Goes through the ordinary id look-up, so the standard formation has to be a row in the table
// like the others.
const JoFormationRow* LocalGameData::GetDefaultFormationData() const {
    return GetFormationData(JoFormation::STANDARD_ID);
}

}  // namespace GameData
