// The trial skills, and the parties that carry them.
#include "tests/battle/support/trial_battles.h"

#include <string>

#include "battle/engine/battle_caster.h"
#include "battle/engine/statuses/special_statuses.h"

namespace BattleEngine {
namespace {

using enum AlteredStatusType;
using Trigger = BE_SKILL_TYPE;

// Takes the AP at the moment of the call, so raised or lowered AP counts. With 410 AP a share of 2
// gives 820.
float ShareOfAp(const BeChar& owner, float share) {
    return static_cast<float>(owner.m_stat_cur_AP()) * share;
}

// Types whose payload is a share. A type that is missing here gets the whole number from its row
// instead.
bool TakesRealPayload(AlteredStatusType type) {
    return type == INC_CRI || type == INC_DMG_DEC || type == INC_RECEIVE_DMG || type == COUNTER_ATTACK ||
           type == RESURRECTION;
}

// A skill whose first three arguments are a status.
template <class Base>
class Giving : public Base {
protected:
    // Writes the status into the descriptor that the caller chooses. Payloads are whole numbers in
    // the row; for a real payload they are percents, so INC_RECEIVE_DMG with 15 gives 0.15, while
    // BLEEDING with 35 gives 35.
    void GiveTo(BeChar& target, MSkillDesc& desc) {
        const auto type = static_cast<AlteredStatusType>(m_n_type);
        // Lets a row do without a status, so that Trial_Strike can be used for its damage alone.
        if (type == NONE) return;
        AlteredStatus& status = Make(type);
        if (TakesRealPayload(type)) {
            this->AddAlteredStatusDesc(target, status, static_cast<float>(m_n_payload) / 100, m_n_turns, desc);
        } else {
            this->AddAlteredStatusDesc(target, status, m_n_payload, m_n_turns, desc);
        }
    }

private:
    // BURN, POISON and CURSE take a further number besides the payload. The row has no argument
    // for it, so it is fixed here.
    AlteredStatus& Make(AlteredStatusType type) const {
        if (type == BURN) return this->NewStatus(type, {.amount = 5});
        if (type == POISON) return this->NewStatus(type, {.amount = 10});
        if (type == CURSE) return this->NewStatus(type, {.share = 0.05f});
        return this->NewStatus(type);
    }

    // References to the skill's arguments, so they show the values that the base class holds when
    // the skill acts, even if those are set after construction. The order has to match
    // AddTrialSkill.
    const int& m_n_type = this->Number(0);
    const int& m_n_payload = this->Number(1);
    const int& m_n_turns = this->Number(2);
};

// Hits the targets around the main target with a share of the owner's AP, then gives them the
// status. The damage goes into one order, and the statuses go into the part after it, so they
// follow the hits and don't change them.
class Trial_Strike : public Giving<BeASkillBase> {
    MSkillDesc* Emit() override {
        const TargetList targets =
            GetSkillTargets(enemyAoeId(), m_own_side, BE_CHAR_SIDE::ENEMY, *m_main_target_position);
        AddDamageOrder(targets, {.base = ShareOfAp(*m_src, m_f_dmg)}, Desc());
        for (const SkillTarget& target : targets) GiveTo(target.GetTarget(), AfterPart());
        return &Desc();
    }

    // The fourth argument, since Giving has taken the first three.
    const float& m_f_dmg = Percentage(3);
};

// Gives its status to those whom the normal attack has hit, reading them from the finished
// descriptor. The status is added to that same descriptor, and a victim with two hits in it is
// given the status twice.
class Trial_Inflict : public Giving<BeAXSkillBase> {
    void OnAfterNormalSkillCast(MSkillDesc& desc) override {
        for (const MDamageDesc& hit : desc.m_dmg_order.m_l_dmgs) {
            GiveTo(*m_bc->GetBeCharAnySide(hit.m_dst_inst_id), desc);
        }
    }
};

// Adds a share of the owner's AP to the base damage before the formula runs, so defence and
// bonuses apply to the addition as well.
class Trial_Sharpen : public BeAXSkillBase {
    void OnBeforeDamageFormula(BeChar&, WorkingHit& hit) override { hit.f_base_dmg += ShareOfAp(*m_src, m_f_add); }

    const float& m_f_add = Percentage(0);
};

// Gives the status to its owner. Rows use it both at birth and when hit.
class Trial_Bless : public Giving<BeOBSkillBase> {
    MSkillDesc* Emit(MSkillDesc& desc) override {
        GiveTo(*m_src, desc);
        return &desc;
    }
};

// Strikes back at the last attacker. It serves the trial rows, with the share as an argument, and
// lent skills, whose loan overwrites that argument.
class Trial_Counter : public BePSkillBase {
    void TakeLoan(const Loan& loan) override { m_f_dmg = loan.share; }

    MSkillDesc* Emit(MSkillDesc& desc) override {
        // Set before the checks, so the skill counts as cast even when there is nobody to strike.
        alreadyCastedSkill = true;
        BeChar* attacker = m_src->LastAttacker();
        // The attacker may be missing or already dead; null then reports that nothing was done.
        if (!attacker || attacker->isCompletelyDead()) return nullptr;
        AddDamageDesc(*attacker, {.base = ShareOfAp(*m_src, m_f_dmg)}, desc);
        return &desc;
    }

    float& m_f_dmg = Percentage(0);
};

// Revives its owner with a share of its maximum HP: a share of 0.4 of 4200 gives 1680. A loan can
// replace the share, as in Trial_Counter.
class Trial_Revive : public BePSkillBase {
public:
    // Set in the constructor, so the engine can tell a reviving skill before it has acted.
    Trial_Revive() { isReviveSkill = true; }

private:
    void TakeLoan(const Loan& loan) override { m_f_hp = loan.share; }

    MSkillDesc* Emit(MSkillDesc& desc) override {
        alreadyCastedSkill = true;
        AddReviveDesc(*m_src, RoundUp(static_cast<float>(m_src->m_stat_max_HP) * m_f_hp), desc);
        return &desc;
    }

    float& m_f_hp = Percentage(0);
};

// The last two entries give trial classes the names of game scripts, so rows that name those
// scripts run here without the real skills.
constexpr SkillEntry TRIAL_SKILLS[] = {
    SKILL(Trial_Bless),
    SKILL(Trial_Counter),
    SKILL(Trial_Inflict),
    SKILL(Trial_Revive),
    SKILL(Trial_Sharpen),
    SKILL(Trial_Strike),
    {"BeOnDeath_Revive_Dpbuff", &MakeSkill<Trial_Revive>},
    {"BeOnHit_Dmg", &MakeSkill<Trial_Counter>},
};

// Constants with which every step of the formula counts.
void MakeConstantsLively(GameData::JoConstDataRow& constants) {
    // Replaces the neutral values of SetPlainConstants. The round bonus now has its round at 4
    // instead of 1000, and the five columns range from 1.1 down to 0.9, so an error in one step of
    // the formula shows in the log.
    constants.m_f_battle_dp_val_A = 0.9f;
    constants.battle_buff_round = 4;
    constants.battle_buff_amounts = {0.1f, 0.25f, 0.5f};
    constants.field_dmg_bonus = {1.1f, 1.05f, 1, 0.95f, 0.9f};
}

// Active skills are 1 to 7, hooks 11 to 17, passives 21 to 27 and 31 to 34.
void AddPartySkills(TestTables& tables) {
    struct Status {
        AlteredStatusType type;
        int payload;
        int turns;
    };
    // This table and the two below need seven entries, because one loop index serves them all. The
    // index is also the offset of the skill's id: CURSE, at index 1, belongs to skill 2.
    constexpr Status STRIKES[] = {{STUN, 0, 3},   {CURSE, 300, 4}, {CHARM, 0, 8},  {DEC_DP, 40, 9},
                                  {SLEEP, 0, 12}, {BLIND, 0, 9},   {SILENCE, 0, 9}};
    constexpr Status HOOKS[] = {{BLEEDING, 35, 4}, {BURN, 30, 3},  {POISON, 25, 4},   {INC_RECEIVE_DMG, 15, 7},
                                {DEC_AP, 60, 8},   {WEAKEN, 0, 2}, {INFECTION, 40, 3}};
    constexpr Status BIRTHS[] = {{SHIELD_ADD_HP, 500, 30},
                                 {COUNTER_ATTACK, 60, 40},
                                 {RESURRECTION, 40, WHOLE_BATTLE},
                                 {PROVOKE, 0, 20},
                                 {SHIELD_COUNT, 2, 50},
                                 {HIDE, 0, 25},
                                 {DMG_SPREAD, 0, WHOLE_BATTLE}};
    const auto add = [&](int id, Trigger trigger, std::string_view script, const Status& status, int mana = 0) {
        AddTrialSkill(tables, id, trigger, script, status.type, status.payload, status.turns, mana);
    };
    for (int i = 0; i < 7; ++i) {
        // The costs go 4, 5, 6, 4, 5, 6, 4 for skills 1 to 7, so the active skills don't all
        // become ready together.
        add(1 + i, Trigger::ACTIVE, "Trial_Strike", STRIKES[i], 4 + i % 3);
        add(11 + i, Trigger::AFTER_NORMAL, "Trial_Inflict", HOOKS[i]);
        add(21 + i, Trigger::ON_BIRTH, "Trial_Bless", BIRTHS[i]);
    }
    add(31, Trigger::ON_HIT, "Trial_Bless", {HEAL, 40, 3});
    add(32, Trigger::ON_HIT, "Trial_Bless", {INC_CRI, 10, 6});
    // These two take no status, so their first argument is the share itself and they bypass
    // AddTrialSkill.
    tables.AddSkill(33, Trigger::ON_DEATH, "Trial_Counter", {"200%"});
    tables.AddSkill(34, Trigger::BEFORE_NORMAL, "Trial_Sharpen", {"25%+5%"});
}

// The shift gives a side's skills to other members than on the other side.
std::vector<Fighter> TrialParty(int size, BE_CHAR_SIDE side, int shift) {
    // Places for at most seven members, written for the allies; the enemies get them mirrored.
    constexpr NPoint CELLS[] = {{4, 1}, {4, 0}, {3, 2}, {2, 1}, {2, 0}, {1, 2}, {0, 1}};
    constexpr int AREAS[] = {ONE_CELL, WHOLE_ROW, ONE_CELL, CROSS, WHOLE_COLUMN};
    constexpr CharBattleType KINDS[] = {CharBattleType::JUMP_ATTACK_DEFENCE, CharBattleType::NONE,
                                        CharBattleType::JUMP_ATTACK, CharBattleType::BACK_ATTACK_DEFENCE,
                                        CharBattleType::BACK_ATTACK};
    std::vector<Fighter> party;
    for (int i = 0; i < size; ++i) {
        // Only AP, area and skills turn with the shift. HP, defence, class, awakening and battle
        // type follow the place in the party.
        const int turned = i + shift;
        // The first member gets the skills 1, 31, 13 and 21 with shift 0, but 4, 34, 16 and 24
        // with shift 3. The active skill has to stand first. The hook is two further on than the
        // others, so that an active skill and a hook of the same index don't meet in one member.
        // Seven members with shift 0 or 3 carry each active skill once.
        party.push_back({.at = side == BE_CHAR_SIDE::ALLY ? CELLS[i] : CELLS[i].Mirrored(),
                         .id = DEALER + i % 3,
                         .hp = 4200 - 230 * i,
                         .ap = 410 + 23 * (turned % 7),
                         .dp = 70 - 8 * i,
                         .dp_p = 5 * i,
                         .cri = 0.15f + 0.03f * static_cast<float>(i),
                         .cri_r = 0.05f,
                         .dmg_inc = 0.02f * static_cast<float>(i),
                         .dmg_dec = 0.07f,
                         .awaken = i % 3,
                         .area = AREAS[turned % 5],
                         .battle_type = KINDS[i % 5],
                         .skills = {1 + turned % 7, 31 + turned % 4, 11 + (turned + 2) % 7, 21 + turned % 7}});
    }
    return party;
}

BattleOpenParam TrialBattle(TestTables& tables, const std::vector<Fighter>& allies,
                            const std::vector<Fighter>& enemies) {
    // Constants and skills have to be in place before Data builds the look-ups below. The record
    // keeps a pointer to the tables, so they must outlive the battle.
    MakeConstantsLively(tables.Constants());
    AddPartySkills(tables);
    BattleOpenParam param;
    param.game_data = &tables.Data();
    param.l_allies_param = Party(allies);
    param.l_enemies_param = Party(enemies);
    param.randomSeed = 1;
    param.allyManaStartCount = param.enemyManaStartCount = 2;
    return param;
}

}  // namespace

const SkillRegistry& TrialSkills() {
    // Static, because a TestBattle needs its registry for as long as it lives.
    static const SkillRegistry registry({TRIAL_SKILLS});
    return registry;
}

void AddTrialSkill(TestTables& tables, int id, BE_SKILL_TYPE type, std::string_view script_name,
                   AlteredStatusType status, int payload, int turns, int need_mana) {
    // BURN with 30 for 3 turns becomes its enum number, "30", "3" and "100%", the last of which is
    // the damage share that Trial_Strike reads. The temporary strings live until the call ends,
    // which is enough because AddSkill parses them before it returns.
    tables.AddSkill(id, type, script_name,
                    {std::to_string(NumberOf(status)), std::to_string(payload), std::to_string(turns), "100%"},
                    need_mana);
}

BattleOpenParam TrialLaneBattle(TestTables& tables) {
    BattleOpenParam param =
        TrialBattle(tables, TrialParty(7, BE_CHAR_SIDE::ALLY, 0), TrialParty(7, BE_CHAR_SIDE::ENEMY, 3));
    param.battle_type = BATTLE_TYPE::ARENA;
    param.firstTurn = FirstTurn::ALLY;
    return param;
}

BattleOpenParam TrialRaidBattle(TestTables& tables) {
    constexpr int BOSS = 900;
    // The season row is filled before TrialBattle runs, since that builds the look-ups.
    GameData::JoSoloRaidSeasonRow& season = tables.AddRaidBoss(BOSS, {{6, 0}, {6, 1}, {6, 2}, {7, 1}});
    // Goes in step with the areas below: skill 1 has WHOLE_ROW, 2 has ONE_CELL and 4 has
    // WHOLE_SIDE. The second place has 0 in both lists.
    season.m_active_skill_ids = {1, 0, 2, 4};
    season.m_active_aoe_ids = {WHOLE_ROW, 0, ONE_CELL, WHOLE_SIDE};
    season.m_passive_skill_ids = {12, 21, 34};
    // Goes in step with the passives above. Skill 34 asks for level 6, which is above this boss's
    // level of 5.
    season.m_passive_req_lvs = {1, 5, 6};
    const Fighter boss = {
        .at = {7, 1}, .id = BOSS, .hp = 16000, .ap = 640, .dp = 60, .cri = 0.2f, .level = 5, .is_raid_boss = true};

    // With shift 1 the five allies carry the active skills 2 to 6, so skill 1 is left to the boss.
    BattleOpenParam param = TrialBattle(tables, TrialParty(5, BE_CHAR_SIDE::ALLY, 1), {boss});
    param.rule = BattleRule::RAID;
    param.battle_type = BATTLE_TYPE::RAID;
    param.firstTurn = FirstTurn::ENEMY;
    param.m_n_raid_boss_try_count = 2;
    return param;
}

}  // namespace BattleEngine
