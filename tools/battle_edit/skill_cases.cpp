/*
 * Plays a short script of hits for every ordered pair of a roster and gathers one line of
 * comma-separated text for each pair whose last hit left a wound. Run places the dummies, attacker
 * and defender, Play goes through the hits, and Pairing turns the script's roles into instance
 * ids. The hits act on the one open battle, so characters must be removed before the next take
 * their points. A hit that is refused is logged on the spot and doesn't end the run.
 */
#include "tools/battle_edit/skill_cases.h"

#include "base/log.h"
#include "base/text.h"
#include "battle/view/battle_mgr.h"
#include "tools/battle_edit/battle_records.h"
#include "tools/common/refusal.h"
#include "tools/common/running_battle.h"

using namespace BattleEngine;

namespace SkillCases {
namespace {

using enum Role;

// Seven columns, in the order in which Play fills its row; the two must be changed together.
constexpr std::string_view HEADER = "ATK_ID,DEF_ID,TYPE,최대체력,현재체력,받은피해,결과\n";
constexpr int PLENTY_OF_MANA = 1'000'000;
// SetInBattle knows a dummy by these two ids alone. Attackers use their table ids as they are, so
// neither number may be the table id of a character in the roster.
constexpr int ALLY_DUMMY = 1000;
constexpr int ENEMY_DUMMY = 1001;
// Attacker and defender stand side by side, and the dummies in the first and last of the columns
// used here. The four points must differ, because RunningBattle refuses one that is taken.
constexpr NPoint ATTACKER_POINT{4, 1};
constexpr NPoint DEFENDER_POINT{5, 1};
constexpr NPoint ALLY_DUMMY_POINT{0, 2};
constexpr NPoint ENEMY_DUMMY_POINT{9, 2};

struct Pairing {
    // For attacker 12 and defender -30, C is 1001 when A hits it and 1000 when B does. hit_by
    // matters for C alone.
    int IdOf(Role role, Role hit_by) const {
        if (role == C) return hit_by == A ? ENEMY_DUMMY : ALLY_DUMMY;
        return role == A ? atkID : defID;
    }

    int atkID = 0;
    int defID = 0;
};

BeChar& SetInBattle(int inst_id, const CharInfo& info, NPoint pos, BE_CHAR_SIDE side) {
    const bool is_dummy = inst_id == ALLY_DUMMY || inst_id == ENEMY_DUMMY;
    const BCharOpenParam record = BattleRecords::GetBCharOpenParam(info, pos, side == BE_CHAR_SIDE::ALLY, is_dummy);
    return RunningBattle::Put(inst_id, record, side);
}

// No turn passes here that would lift a cool time, and a skill that gives mana cuts it down to the usual cap.
const BeChar* HitActively(BeChar& source, int target_id) {
    BeASkillBase* skill = RunningBattle::ActiveSkillOf(source);
    if (!skill) return nullptr;
    skill->SetOutCoolTime();
    Caster().m_world.Mana(source.m_side) = PLENTY_OF_MANA;
    // It may be null. CastActive then throws, so a target that is returned was found.
    BeChar* target = Caster().GetBeCharInBattle(target_id);
    RunningBattle::CastActive(*skill, target);
    return target;
}

const BeChar* HitNormally(BeChar& source, int target_id) {
    const CharList& others = Caster().m_world.Chars(Opposite(source.m_side));
    if (others.empty()) throw Refusal("상대방이 아무도 없어서 스킬 발동 불가!!");
    // The target is set by hand instead of being left to the battle's own choice, because the
    // script names whom to hit.
    source.m_last_target = FindFirst(others, [&](const BeChar& other) { return other.instanceId == target_id; });
    if (!source.m_last_target) throw Refusal("상대를 찾지 못하였습니다.");
    return source.EmitSKillBySkillType(BE_SKILL_TYPE::NORMAL) ? source.m_last_target : nullptr;
}

// Whom it has hit, if anybody.
const BeChar* PlaySkillByType(const Hit& hit, const Pairing& pairing) {
    // No case has C strike, so the second argument has no effect here.
    BeChar* source = Caster().GetBeCharInBattle(pairing.IdOf(hit.from, hit.from));
    if (!source) return nullptr;
    const int target_id = pairing.IdOf(hit.to, hit.from);
    // Caught for each hit, so that one refusal doesn't throw away the rows of all the other
    // pairings.
    try {
        return hit.type == BE_SKILL_TYPE::ACTIVE ? HitActively(*source, target_id) : HitNormally(*source, target_id);
    } catch (const Refusal& refusal) {
        Log::Error(refusal.what());
        return nullptr;
    }
}

// The pairing's row, which is empty when its last hit has left no wound.
std::string Play(const Case& played, const Pairing& pairing) {
    const BeChar* target = nullptr;
    for (const Hit& hit : played.hits) {
        // Each hit overwrites the target, so a last hit that fails leaves null and thus an empty
        // row, even if an earlier one struck.
        target = PlaySkillByType(hit, pairing);
        Caster().EndMotion();
    }
    // All the health the target lacks, not only what the last hit took. A target with 400 of 500
    // has damage 100 and the last column 5.0.
    const int damage = target ? target->m_stat_max_HP - target->m_stat_cur_HP : 0;
    // This also keeps the division below from having a zero divisor.
    if (damage < 1) return {};
    // Without a thousands' comma, which would be one column more.
    return Text::Fill("{0},{1},{2},{3},{4},{5},{6:F1}\n", pairing.atkID, pairing.defID, played.hits.back().type,
                      target->m_stat_max_HP, target->m_stat_cur_HP, damage,
                      static_cast<float>(target->m_stat_max_HP) / damage);
}

}  // namespace

std::span<const Case> All() {
    constexpr BE_SKILL_TYPE NORMAL = BE_SKILL_TYPE::NORMAL, ACTIVE = BE_SKILL_TYPE::ACTIVE;
    // Static, because the returned span points into it and callers keep using it after the call.
    static const Case CASES[] = {
        {"A가 B를 평타로 친다.", {{A, NORMAL, B}}},
        {"A가 C를 평타로 치고 B를 엑티브로 친다.", {{A, NORMAL, C}, {A, ACTIVE, B}}},
        {"B가 C를 평타로 친다. A가 B를 평타로 친다.", {{B, NORMAL, C}, {A, NORMAL, B}}},
        {"B가 C를 평타로 친다. A가 c를 평타로 치고 B를 엑티브로 친다.",
         {{B, NORMAL, C}, {A, NORMAL, C}, {A, ACTIVE, B}}},
        {"B가 C를 평타로 치고 엑티브로 친다. A가 B를 평타로 친다.", {{B, NORMAL, C}, {B, ACTIVE, C}, {A, NORMAL, B}}},
        {"B가 C를 평타로 치고 엑티브로 친다. A가 c를 평타로 치고 B를 엑티브로 친다.",
         {{B, NORMAL, C}, {B, ACTIVE, C}, {A, NORMAL, C}, {A, ACTIVE, B}}},
    };
    return CASES;
}

BattleOpenParam BattleParam() {
    BattleOpenParam param = RunningBattle::NewParam();
    param.firstTurn = FirstTurn::ENEMY;
    param.allyManaStartCount = param.enemyManaStartCount = param.manaMaxCount = PLENTY_OF_MANA;
    param.b_only_result = true;
    return param;
}

std::string Run(const Case& played, std::span<const CharRef> roster) {
    using enum BE_CHAR_SIDE;
    // Renewed for each pairing, so the wounds of one don't carry over into the next. SetInBattle
    // replaces a character that has the same id.
    const auto renew_dummies = [&] {
        SetInBattle(ALLY_DUMMY, *roster.front(), ALLY_DUMMY_POINT, ALLY);
        SetInBattle(ENEMY_DUMMY, *roster.front(), ENEMY_DUMMY_POINT, ENEMY);
    };
    // Must come before the first renew_dummies, which takes the roster's front.
    if (roster.empty()) throw Refusal("Char List is NULL");
    renew_dummies();
    std::string text(HEADER);
    for (const CharRef& attacker : roster) {
        // The dummies already stand in the battle when the attacker's birth skills are cast, but
        // no defender does.
        RunningBattle::EmitBirthSkills(SetInBattle(attacker->m_n_db_id, *attacker, ATTACKER_POINT, ALLY));
        for (const CharRef& defender : roster) {
            // The roster meets itself, so character 12 also fights its own copy. The negated id
            // keeps the two apart, as 12 and -12.
            const Pairing pairing{attacker->m_n_db_id, -defender->m_n_db_id};
            renew_dummies();
            RunningBattle::EmitBirthSkills(SetInBattle(pairing.defID, *defender, DEFENDER_POINT, ENEMY));
            text += Play(played, pairing);
            // Frees the point for the next defender, whose id is another and who would be refused
            // there.
            RunningBattle::Remove(pairing.defID);
        }
        RunningBattle::Remove(attacker->m_n_db_id);
    }
    return text;
}

}  // namespace SkillCases
