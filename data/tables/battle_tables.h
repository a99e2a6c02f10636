// What a battle is set up from: statuses, areas, enemy groups and formations.
#pragma once

#include <string>
#include <vector>

#include "data/battle_enums.h"
#include "data/npoint.h"
#include "data/table.h"

namespace GameData {

// Where on its holder a status is shown.
ENUM(AlteredStatusMotionSlot, HEAD, BODY, FOOT, SIDE_RIGHT, SIDE_LEFT, SPEECH, MAX);

struct JoAlteredStatusRow {
    RECORD(JoAlteredStatusRow);
    static constexpr Guard GUARD{Catch::BadNumbers, Tell::Cells};

    // "BUFF_INCREASE_AP" is INC_AP, "MEZ_STUN" is STUN; NONE for a name that the battle doesn't know.
    static BattleEngine::AlteredStatusType TypeOfName(std::string_view name);

    std::string FIELD(name, Column("name"));
    int FIELD(locale_id, Column("locale_id:LOC_ALTERED_STATUS", StrictInt));
    BattleEngine::AlteredStatusCategory FIELD(category_1, Column("category_1", AnyCase));
    BattleEngine::AlteredStatusCategory FIELD(category_2, Column("category_2", AnyCase));
    int FIELD(priority, Column("visual_priority"));
    AlteredStatusMotionSlot FIELD(motion_slot, Column("motion_slot", IfEmpty(AlteredStatusMotionSlot::HEAD)));
    BattleEngine::AlteredStatusType FIELD(type, KEY, Column("name", TypeOfName));
    std::string FIELD(eff_loop_prf_name, Column("effect_loop_prf_name"));
    std::string FIELD(eff_once_prf_name, Column("effect_once_prf_name"));
    std::string FIELD(spr_name, Column("spr_name"));
    std::string FIELD(hit_eff_prf_name, Column("hit_eff_prf_name"));
    std::string FIELD(hit_snd_name, Column("hit_snd_prf_name"));
    std::string FIELD(dmg_text_symbol_key, Column("dmg_text_symbol_key"));
    std::string FIELD(atlas_name, Atlas("atlas_name"));
};
using JoAlteredStatus = Table<JoAlteredStatusRow>;

// An attack area, and the square window in which the screens draw it.
struct JoAoeRow {
    RECORD(JoAoeRow);
    static constexpr Guard GUARD{Catch::Any, Tell::Cells};

    void Complete(const Cells& cells);

    int FIELD(id, KEY, Column("id", StrictInt));
    std::vector<NPoint> FIELD(points);  // offsets from the centre
    int FIELD(need_area);               // the window's side, 3 or 5
    int FIELD(center_delta_x);          // the shift that brings the area into the window
    int FIELD(center_delta_y);
};
using JoAoe = Table<JoAoeRow>;

// One enemy of a group. Where its battle type is NONE or a list of areas is empty, the character's own applies.
struct EnemyInfo {
    RECORD(EnemyInfo);

    void Complete(const Cells& cells);

    // Where it stands when its party fights on that side.
    NPoint GetPosition(BattleEngine::BE_CHAR_SIDE side) const;

    // "1_2" as a point, and as two area ids.
    static NPoint GetPointFromString(std::string_view text);
    static std::vector<int> GetAoeId(std::string_view text);

    int FIELD(m_n_char_id, Element(1, StrictInt));
    bool FIELD(m_b_boss, Element(2, IsOne));
    int FIELD(m_n_attack_order);                               // from 0, where the sheet counts from 1
    NPoint FIELD(m_position, Element(4, GetPointFromString));  // as on the allies' side
    BalanceInfo FIELD(m_balance_info, Element(5));
    std::vector<int> FIELD(m_arr_skill_id);  // the active skill, even when it is 0, then the others
    CharBattleType FIELD(m_battle_type);
    std::vector<int> FIELD(m_aoe_ally_id, Element(14, IfEmpty(std::vector<int>(), GetAoeId)));
    std::vector<int> FIELD(m_aoe_enemy_id, Element(15, IfEmpty(std::vector<int>(), GetAoeId)));
    int FIELD(m_n_name_locale, Element(16));
    int FIELD(m_n_skin_id, Element(17));
};

struct JoEnemyGroupRow {
    RECORD(JoEnemyGroupRow);
    static constexpr Guard GUARD{Catch::Any, Tell::Cells};

    void Complete(const Cells& cells);

    int FIELD(m_n_id, KEY, Column("id", StrictInt));
    std::vector<EnemyInfo> FIELD(m_l_enemies, Column("enemy_data"));
};
using JoEnemyGroup = Table<JoEnemyGroupRow>;

struct JoFormationRow {
    RECORD(JoFormationRow);

    // Where a party's slot stands on that side. Raises std::out_of_range for a slot that the formation lacks.
    NPoint GetPosition(int index, BattleEngine::BE_CHAR_SIDE side) const;

    int FIELD(id, KEY);
    std::vector<NPoint> FIELD(l_formation);  // by slot, as on the allies' side
};

// No sheet fills it: it is made with the standard formation, which places parties that have no points of their own.
struct JoFormation : Table<JoFormationRow> {
    RECORD(JoFormation, Table<JoFormationRow>);
    static constexpr int STANDARD_ID = 1;

    JoFormation();
};

}  // namespace GameData
