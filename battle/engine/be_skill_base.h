// What every battle skill is made of: its arguments, its choice of targets, and the verbs through which it acts.
#pragma once

#include <span>
#include <utility>

#include "battle/engine/loan.h"
#include "battle/engine/skill_arguments.h"
#include "battle/engine/skill_desc.h"

namespace BattleEngine {

// A character in a skill's area, and the one that takes the hit in its place.
struct SkillTarget {
    BeChar& GetTarget() const { return m_second_target ? *m_second_target : *m_first_target; }

    BeChar* m_first_target = nullptr;
    BeChar* m_second_target = nullptr;
    // PROVOKE, DMG_SPREAD or LINK_MAIN, when there is a second target.
    AlteredStatusType m_second_reason_as = AlteredStatusType::NONE;
};

using TargetList = FixedList<SkillTarget, MAX_LIST_CHARS>;
using StatusTypes = FixedList<AlteredStatusType, 12>;

// One hit as a skill asks for it, such as {.base = ap * m_f_dmg, .ignore_shield = true}.
struct Hit {
    // Both go into the formula unrounded, as one sum. The added share is shown apart.
    float base = 0;
    float add = 0;
    int extra_dp_p = 0;
    BaseDmgType base_type = BaseDmgType::NORMAL;
    // An extra hit, which BAN_EXTRADMG keeps away.
    bool is_extra = false;
    bool ignore_shield = false;
    bool ignore_dp = false;
    // No defence, multiplier, critical or shield applies.
    bool pure = false;
};

// The awakening from which an argument is read. Before it, the argument stays 0.
enum class From { Start, FirstAwakening, SecondAwakening };

// A skill is a small class that the registry makes by its script name. It declares its arguments where it declares
// its fields, and acts through the verbs of its family (battle/skills/verbs/):
//
//     struct Stuns : AfterHook {
//         int& turns = Number(0);
//         void Perform() override { Give(Victims(), AlteredStatusType::STUN, turns); }
//     };
//
// The verbs stand on the Add... operations below, which apply an effect at once and record it.
// In a raid, every operation but the heal takes a hit cell for the boss behind it.
class BeSkillBase : public Pooled {
public:
    enum class Kind { Number, Percentage, Columns, Rows };

    // One argument that the class reads from its row, and its value once the skill is open.
    struct Argument {
        Kind kind;
        int index;
        From from;
        int number = 0;
        float share = 0;
        AoeFlags places{};
    };

    // All that it has declared.
    std::span<const Argument> Arguments() const { return m_arguments; }

    // Binds the skill to its owner and its row, reads its arguments and chooses its areas. Throws without a row.
    virtual void Open(BattleCaster& bc, BeChar& src, const SkillSetup& setup);

    // Gives a lent skill its numbers, after Open.
    virtual void TakeLoan(const Loan& /*loan*/) {}

    // The statuses that the skill declares it can give. No result depends on it.
    virtual StatusTypes appliableAlteredStatus() const { return {}; }

    // Whether it may fire now.
    virtual bool IsEmittable() const { return true; }

    // Counts the cast, performs it and breaks the owner's curses. Returns its descriptor, or null when it did nothing.
    MSkillDesc* Cast();

    // The row of m_lgd_id. Throws when the table has none.
    const GameData::JoSkillDataRow& GetSkillData() const;

    // The skill's areas; a blind owner's shrink to area 1. 0 means none.
    int enemyAoeId() const;
    int allyAoeId() const;
    // The area that the presentation shows.
    int aoeId() const { return m_n_ally_aoe_id != 0 ? m_n_ally_aoe_id : m_n_enemy_aoe_id; }

    // Arguments by index, with their growth. One that cannot be read is logged and reads as far as it got.

    int GetNumberFromArg(int arg_index) const;
    float GetPercentageFromArg(int arg_index) const;
    AoeFlags GetAoeArrayFromArg(int arg_index, bool b_check_area_x) const;
    // Whether the target's column, counted from the middle of the field, or its row is flagged.
    static bool CheckXAoePosition(const AoeFlags& arr_x_aoe, const BeChar& target);
    static bool CheckYAoePosition(const AoeFlags& arr_y_aoe, const BeChar& target);

    // Targets. want_side is ALLY for my_side and ENEMY for the other one. Active skills choose by side; for all other
    // types a charmed owner's sides change places. Area 0 without a row is logged and holds nobody.

    // Who stands in the area and has not fallen, in list order. Enemies come with their redirections.
    TargetList GetSkillTargets(int aoe_key, BE_CHAR_SIDE my_side, BE_CHAR_SIDE want_side, NPoint center_point) const;
    // How many they are. Area 0 is logged and holds nobody.
    int GetAoeTargetsCount(int aoe_key, BE_CHAR_SIDE my_side, BE_CHAR_SIDE want_side, NPoint center_point) const;
    // The cells of an area, around the owner's last target when no centre is given. Only active skills heed dir.
    CellList GetAoeFromArg(int aoe_key, std::optional<NPoint> center_point, CHAR_DIR dir) const;
    // The raid boss for one of its hit cells; else the character itself.
    BeChar& GetRealBeChar(BeChar& srcBChar) const;
    // Damage measured on an enemy's HP, limited to a multiple of the owner's AP.
    float GetCalculatedDmgByEnemyHp(float f_cur_dmg) const;

    // Damage and healing, recorded in the descriptor's own damage order.

    // One hit. On a SkillTarget it follows the redirection, and its record says so.
    void AddDamageDesc(BeChar& targetChar, const Hit& hit, MSkillDesc& desc);
    void AddDamageDesc(const SkillTarget& skill_target, const Hit& hit, MSkillDesc& desc);
    // The same hit on each target, on whom each earlier record hit, or on one character. An order never takes the pure
    // formula: a pure hit only ignores defence here.
    void AddDamageOrder(const TargetList& l_target, const Hit& hit, MSkillDesc& desc);
    void AddDamageOrder(const DamageList& l_dmg_desc, const Hit& hit, MSkillDesc& desc);
    void AddDamageOrder(BeChar& target, const Hit& hit, MSkillDesc& desc);
    // Damage that only shields can lessen.
    void AddDamageDescForReflect(BeChar& targetChar, float damage, MSkillDesc& desc);
    // A heal, which under DEATH_HEAL is a hit.
    void AddDamageDescForRecovery(BeChar& targetChar, int recoveryAmount, MSkillDesc& desc);
    // Brings a character back with this much HP and none but its infinite statuses.
    void AddReviveDesc(BeChar& targetChar, int revive_hp, MSkillDesc& desc);
    // Reports another change of a value. Combo points are also added.
    void AddExtraDesc(BeChar& targetChar, int n_value, EXTRA_TYPE extra_type, MSkillDesc& desc);

    // Statuses. Nothing happens to a fallen target.

    // A status for the forms below; statuses/special_statuses.h tells which are built with numbers.
    AlteredStatus& NewStatus(AlteredStatusType type, const Loan& numbers = {}) const;
    // Gives a status with an integer or a real payload, and returns whether it was taken. A hook's record goes into the
    // before or after part of the descriptor. Integer damage over time gets the owner's boosts.
    bool AddAlteredStatusDesc(BeChar& targetChar, AlteredStatusType type, int n_value, int turnCount, MSkillDesc& desc);
    bool AddAlteredStatusDesc(BeChar& targetChar, AlteredStatusType type, float f_value, int turnCount,
                              MSkillDesc& desc);
    bool AddAlteredStatusDesc(BeChar& targetChar, AlteredStatus& status, int n_value, int turnCount, MSkillDesc& desc);
    bool AddAlteredStatusDesc(BeChar& targetChar, AlteredStatus& status, float f_value, int turnCount,
                              MSkillDesc& desc);
    // The same for a status that is already open, such as a stolen one.
    bool AddAlteredStatusDesc(BeChar& targetChar, AlteredStatus& status, MSkillDesc& desc);
    // Removes one status. An infinite one stays, but is recorded all the same.
    void AddRemoveAlteredStatusDesc(BeChar& targetChar, AlteredStatus& status, MSkillDesc& desc);
    // Deletes all finite statuses of a category. Without a descriptor, no record names the category.
    void AddDeleteAlteredStatusDesc(BeChar& targetChar, AlteredStatusCategory category, MSkillDesc& desc);
    void AddDeleteAlteredStatusDesc(BeChar& targetChar, AlteredStatusCategory category);
    // Has the target's statuses drawn again.
    void AddUpdateAlteredStatusDesc(BeChar& targetChar, MSkillDesc& desc);

    BeChar* m_src = nullptr;
    BattleCaster* m_bc = nullptr;
    const GameData::JoSkillDataRow* m_skill_data = nullptr;
    int m_lgd_id = 0;
    // The trigger under which it was opened. It, and not the class, decides when the skill runs.
    BE_SKILL_TYPE m_type{};
    int m_n_reinforce_count = 0;
    int m_n_match_count = 0;
    int m_n_non_match_count = 0;
    bool isFirstAwaken = false;
    bool isSecondAwaken = false;
    bool b_awaken_skill = false;
    int m_n_ally_aoe_id = 0;
    int m_n_enemy_aoe_id = 0;
    // An active skill's own descriptor, used again for every cast; none for the other kinds.
    Kept<MSkillDesc> m_skill_desc;
    int totalCastedCount = 0;

protected:
    // Performs the skill.
    virtual MSkillDesc* Emit() { return nullptr; }

    // Reads the declared arguments, in the order of their declaration. It runs before the areas are chosen.
    virtual void SetArguments();

    // Each declares an argument of the row and gives the place where its value will stand once the skill is open. Keep
    // the reference: const float& m_f_dmg = Percentage(0);
    int& Number(int index, From from = From::Start) { return Declare(Kind::Number, index, from).number; }
    float& Percentage(int index, From from = From::Start) { return Declare(Kind::Percentage, index, from).share; }
    AoeFlags& Columns(int index, From from = From::Start) { return Declare(Kind::Columns, index, from).places; }
    AoeFlags& Rows(int index, From from = From::Start) { return Declare(Kind::Rows, index, from).places; }

private:
    Argument& Declare(Kind kind, int index, From from);
    bool HasReached(From from) const;
    SkillSetup Growth() const;
    void ChooseAreas(int aoe_id);
    void BreakCurses(MSkillDesc& desc);

    CharList CharsInArea(int aoe_key, BE_CHAR_SIDE my_side, BE_CHAR_SIDE want_side, NPoint center_point) const;
    MDamageDesc* ResolveHit(BeChar& targetChar, const Hit& hit, MSkillDesc& desc);
    MSkillDesc& PartForStatusRecords(MSkillDesc& desc) const;

    FixedList<Argument, 10> m_arguments;
};

}  // namespace BattleEngine
