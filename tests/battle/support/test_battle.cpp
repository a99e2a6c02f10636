// Stepping a test's battle and acting in it.
#include "tests/battle/support/test_battle.h"

#include <stdexcept>

#include "base/text.h"

namespace BattleEngine {

TestBattle::TestBattle(const SkillRegistry& skills) : TestBattle(std::make_unique<BattleCaster>(skills)) {}

// The reference is bound before the pointer moves into its member. Moving a unique_ptr leaves the
// caster where it is, so the reference stays good.
TestBattle::TestBattle(std::unique_ptr<BattleCaster> own_caster) : TestBattle(*own_caster) {
    m_own_caster = std::move(own_caster);
}

// The log is made from `caster`, which is why that member is declared before it in the class.
TestBattle::TestBattle(BattleCaster& caster) : caster(caster) {
    param.randomSeed = 1;
    param.firstTurn = FirstTurn::ALLY;
    param.handle = &log;
}

void TestBattle::Open(const std::vector<Fighter>& allies, const std::vector<Fighter>& enemies) {
    // Ends the battle before, so one TestBattle can open several in turn.
    caster.Recycle();
    log.events.clear();
    // Fetched at each opening, so that rows which the test has added or changed since are in the
    // look-ups.
    param.game_data = &tables.Data();
    param.l_allies_param = Party(allies);
    param.l_enemies_param = Party(enemies);
    caster.Open(param);
}

std::string TestBattle::Step() {
    // Marks where this step's events begin; lines of earlier steps must not be returned again.
    const size_t first_new = log.events.size();
    caster.TokenOver();
    for (size_t i = first_new; i < log.events.size(); ++i) {
        // Other events of the same step stay in `log.events`, where a test can look for them.
        if (log.events[i].is_step) return log.events[i].text;
    }
    return {};
}

std::string TestBattle::RunUntil(std::string_view start) {
    // Steps before it compares, so a second call with the same start moves on to the next such
    // line.
    std::string line = Step();
    while (!line.empty() && !line.starts_with(start)) line = Step();
    return line;
}

BATTLE_RESULT TestBattle::RunToEnd() {
    // Also ends when a step gives no line, so a battle that is over already doesn't loop.
    RunUntil("finish");
    return caster.m_result();
}

BeChar& TestBattle::Char(int inst_id) {
    BeChar* bchar = caster.GetBeCharAnySide(inst_id);
    if (!bchar) throw std::out_of_range(Text::Fill("The battle has no character {0}", inst_id));
    return *bchar;
}

BeASkillBase& TestBattle::Active(int owner_id) {
    // Looks through the whole side of the owner, whose list holds the active skills of its other
    // members too.
    BeASkillBase* skill = FindFirst(caster.m_world.Actives(Char(owner_id).m_side),
                                    [&](const BeASkillBase& s) { return s.m_n_inst_id == owner_id; });
    if (!skill) throw std::out_of_range(Text::Fill("Character {0} has no active skill", owner_id));
    return *skill;
}

BeSkillBase& TestBattle::SkillOf(int owner_id, BE_SKILL_TYPE type, int skill_id) {
    BeSkillBase& skill = caster.pool().Make<BeSkillBase>();
    // Skill id 0 is the plain attack's row, which TestTables adds at its start.
    skill.Open(caster, Char(owner_id), {.lgd_id = skill_id, .type = type});
    return skill;
}

MSkillDesc& TestBattle::NewDesc() {
    caster.m_current_desc = &caster.NewSkillDesc(0, BE_SKILL_TYPE::NORMAL, nullptr);
    return *caster.m_current_desc;
}

std::string TestBattle::Strike(int attacker_id, int victim_id, const Hit& hit, BE_SKILL_TYPE type) {
    MSkillDesc& desc = NewDesc();
    // The skill writes into the descriptor that NewDesc has just made current, so Describe sees
    // this hit and nothing of the turn.
    SkillOf(attacker_id, type).AddDamageDesc(Char(victim_id), hit, desc);
    return Describe(desc);
}

std::string TestBattle::Statuses(int inst_id) {
    std::vector<std::string> words;
    for (const AlteredStatus* status : Char(inst_id).m_l_altered_status) {
        std::string payload;
        // A payload of zero leaves the brackets empty, as in STUN()x1. If both payloads are set,
        // the real one is shown.
        if (status->m_n_value != 0) payload = Text::Format(status->m_n_value);
        if (status->m_f_percentage_value != 0) payload = Text::Format(status->m_f_percentage_value, "0.####");
        words.push_back(Text::Fill("{0}({1})x{2}", status->m_type, payload, status->m_n_turn_cnt));
    }
    return Text::Join(words, " ");
}

}  // namespace BattleEngine
