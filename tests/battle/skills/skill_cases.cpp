// Playing a case, and putting its outcome into words.
#include "tests/battle/skills/skill_cases.h"

#include <algorithm>

#include <gmock/gmock.h>

#include "battle/engine/statuses/special_statuses.h"
#include "battle/skills/all_skills.h"
#include "battle/skills/verbs/effects.h"
#include "tests/battle/support/skilled_battles.h"
#include "tests/support/log_capture.h"

namespace BattleEngine::SkillCases {
namespace {

constexpr int PLAIN_ACTIVE_ID = 1;
constexpr int ACTIVE_COST = 4;
// Taught skills are numbered upwards from here in the order of teaching, so the first is 7 and an
// outcome that starts with "as 8" was answered by the second.
constexpr int FIRST_SKILL_ID = 7;
constexpr int FIRST_AWAKENING_SKILL_ID = 10007;
// An index counted from 0, so the awakening skill is the fourth in the list of its owner.
constexpr size_t AWAKENING_SLOT = 3;
// Also the first row for statuses given by steps, and the bound from which Staging tells a hook as
// lent.
constexpr int FIRST_LENT_SKILL_ID = 20001;
constexpr int ARCHER = 4;
constexpr int RAID_BOSS = 5;
// Far above the 4000 HP of the strongest usual fighter, so one hit kills.
constexpr int LETHAL_DAMAGE = 100000;

using Texts = std::vector<std::string>;

// The arguments are evaluated even if the condition is false. A pointer must therefore be checked
// before the call, as Staging does with its parts.
void AddIf(Texts& texts, bool condition, std::string_view pattern, const auto&... arguments) {
    if (condition) texts.push_back(Text::Fill(pattern, arguments...));
}

// AP is a tenth of HP, so a fighter with 1000 HP has 100 AP, and a percentage of either is easy to
// tell apart in an outcome.
Fighter Standing(NPoint at, TestChar id, int hp) {
    return {.at = at, .id = id, .hp = hp, .ap = hp / 10, .ally_area = ONE_CELL, .skills = {PLAIN_ACTIVE_ID}};
}

// Allies are numbered from 1 and enemies from 101 in the order of these lists. The expected
// outcomes rest on the places, classes and HP given here, so a change to one fighter alters the
// numbers of many cases.
Setting UsualSetting() {
    Setting setting;
    setting.allies = {Standing({3, 1}, DEALER, 1000), Standing({4, 1}, TANKER, 2000), Standing({3, 0}, SUPPORTER, 3000),
                      Standing({1, 2}, DEALER, 4000)};
    setting.enemies = {Standing({5, 1}, DEALER, 1600), Standing({7, 1}, TANKER, 2400),
                       Standing({6, 0}, SUPPORTER, 3200)};
    return setting;
}

// Keeps up to four decimals and drops trailing zeros: 0.125 stays as it is, 250 has no point.
std::string Number(float value) {
    return Text::Format(value, "0.####");
}

// The number that a status is built with, beside its payload.
void AddHiddenNumber(Texts& facts, int id, const AlteredStatus& status) {
    // Draining statuses are recognised by their class, so each type built on it is covered; the
    // backlash belongs to the one type CURSE.
    if (dynamic_cast<const DrainingStatus*>(&status)) {
        facts.push_back(Text::Fill("{0}.drain={1}", id, status.m_numbers.amount));
    } else if (status.m_type == CURSE) {
        facts.push_back(Text::Fill("{0}.backlash={1}", id, Number(status.m_numbers.share)));
    }
}

// These are always listed, but reach an outcome only if an action changed them.
void AddStats(Texts& facts, const BeChar& c) {
    const std::pair<std::string_view, float> stats[] = {
        {"max_hp", c.m_stat_max_HP},        {"ap", c.m_stat_base_AP},          {"dp", c.m_stat_base_DP},
        {"dp_p", c.m_stat_base_DP_P},       {"cri", c.m_stat_base_CRI},        {"cri_dmg", c.m_stat_base_CRI_DMG},
        {"dmg_inc", c.m_stat_base_DMG_INC}, {"dmg_dec", c.m_stat_base_DMG_DEC}};
    for (const auto& [name, value] : stats) {
        facts.push_back(Text::Fill("{0}.{1}={2}", c.instanceId, name, Number(value)));
    }
}

std::string Staging(const MSkillDesc& desc) {
    Texts words;
    // An active skill always has both parts.
    if (!IsActiveFamily(desc.m_skill_type)) {
        if (const MSkillDesc* part = desc.m_before_attack_desc) AddIf(words, true, "before={0}", part->m_skill_db_id);
        if (const MSkillDesc* part = desc.m_after_attack_desc) AddIf(words, true, "after={0}", part->m_skill_db_id);
    }
    const NPoint centre = desc.m_ally_aoe_center_point;
    // A centre whose X is 0 or less counts as not set and is left out.
    AddIf(words, centre.X > 0, "allies={0},{1}", centre.X, centre.Y);
    AddIf(words, desc.m_b_is_global, "global");
    AddIf(words, desc.m_b_need_char_thumbs_update, "thumbs");
    for (const BeAXSkillBase* hook : desc.m_src->m_l_appendix_skill) {
        // Hooks with ids below the lent rows, such as the taught skills from 7 or 10007, are not
        // told.
        AddIf(words, hook->m_lgd_id >= FIRST_LENT_SKILL_ID, "lent={0}", hook->m_lgd_id);
    }
    return "shown(" + Text::Join(words, " ") + ")";
}

// Arranging steps change the setting before the battle exists. Doing and Acting steps run in the
// finished battle, and only Acting marks a step as an action, which keeps Check from adding the
// usual one.
Step Arranging(std::function<void(Setting&)> arrange) {
    return {.arrange = std::move(arrange)};
}

Step Doing(std::function<void(Scene&)> perform) {
    return {.perform = std::move(perform)};
}

Step Acting(std::function<void(Scene&)> perform) {
    return {.perform = std::move(perform), .is_action = true};
}

}  // namespace

// The battle of one case, at the start of its first round, and the outcomes so far.
class Scene : public TestBattle {
public:
    // The battle is opened twice. The first opening, without the taught skills, gives the facts
    // that NoteOpening compares with; the second one plays with the skills. The rows must be added
    // before either, because a raid also replaces the enemies in m_setting.
    Scene(Setting setting, std::string_view skills) : TestBattle(AllSkills()), m_setting(std::move(setting)) {
        AddCommonRows();
        Open(m_setting.allies, m_setting.enemies);
        m_facts_without_skills = Facts({});

        for (const std::string_view skill : Text::Split(skills, '&')) Teach(m_setting.owner_id, Text::Trim(skill));
        // Taught after the owner's skills, so these never take the first row, 7, from a skill of
        // the owner.
        for (const auto& [id, skill] : m_setting.other_skills) Teach(id, skill);
        Open(m_setting.allies, m_setting.enemies);
        RunUntil("round");
    }

    BeChar& Owner() { return Char(m_setting.owner_id); }
    // Id 0 stands for the owner, whoever the case has chosen.
    BeChar& CharOrOwner(int id) { return id == 0 ? Owner() : Char(id); }

    // The verbs of a character. Each use has a row of its own, so that statuses of one type stand side by side.
    Skills::Effects EffectsOf(int id) { return Skills::Effects(SkillOf(id, NORMAL, m_next_giving_id++), &NewDesc()); }

    // The striker is the first fighter of the other side: 1 strikes an owner numbered above 100,
    // otherwise 101 strikes.
    void StrikeOwner(int damage, BE_SKILL_TYPE type) {
        Strike(m_setting.owner_id > 100 ? 1 : 101, m_setting.owner_id, {static_cast<float>(damage)}, type);
    }

    // Notes the outcome of an action, which answers its records.
    void Note(const std::function<std::string()>& action) {
        // HP is told only for those who were down before the action. Their return would otherwise
        // go unseen, as in "1.hp=250", while the HP lost by others already shows in the hit
        // records. Both snapshots use this same list, so the facts can be compared.
        const CharList down = caster.m_l_token_chars().Where([](const BeChar* c) { return c->isDead(); });
        const Texts before = Facts(down);
        const std::string records = action();
        NoteChange(records, before, Facts(down));
    }

    // Birth skills have been played by the time the scene stands, so there is no earlier moment to
    // compare with. The facts of the opening without skills serve instead.
    void NoteOpening() {
        Texts records;
        for (const MSkillDesc* birth : caster.Rule().m_l_birth_appear_skill_desc) records.push_back(Records(birth));
        NoteChange(Text::Join(records, "; "), m_facts_without_skills, Facts({}));
    }

    void NoteAnswer() {
        Note([this]() -> std::string {
            const BE_CHAR_PHASE phase = Owner().m_phase;
            // The phase is read before anything is played: outside these two phases the owner has
            // no answer waiting.
            if (phase != BE_CHAR_PHASE::ON_HIT_SKILL && phase != BE_CHAR_PHASE::ON_DEATH_SKILL) return "no answer";
            // Ending the phase is what makes the engine play the answer. The log and
            // m_current_desc may be read only after it.
            caster.Rule().PhaseOver(Owner());
            if (log.events.back().text == "skip") return "skip";
            const MSkillDesc* desc = caster.m_current_desc;
            // The first taught row is the expected one and goes unnamed; any other is announced,
            // as in "as 8".
            const std::string row =
                desc->m_skill_db_id == FIRST_SKILL_ID ? "" : Text::Fill("as {0}", desc->m_skill_db_id);
            return Joined(row, " ", Records(desc));
        });
    }

    // A skill that was not cast yields no description, and this is told in words instead of being
    // read.
    std::string Records(const MSkillDesc* desc) const {
        if (!desc) return "not cast";
        return Joined(Describe(*desc), " ", m_setting.tells_staging ? Staging(*desc) : "");
    }

    // Reads row 7, so the case must have taught its first skill to an owner without matching
    // artifacts.
    const std::string& ScriptName() { return tables.Data().GetSkillData(FIRST_SKILL_ID)->logic_script_name; }
    std::string Outcome() const { return Text::Join(m_outcomes, " | "); }

private:
    // The separator appears only between two texts that both have content, so an outcome has no
    // loose arrow when records or changes are missing.
    static std::string Joined(const std::string& first, const char* separator, const std::string& second) {
        return first + (first.empty() || second.empty() ? "" : separator) + second;
    }

    void AddCommonRows() {
        tables.AddSkill(PLAIN_ACTIVE_ID, ACTIVE, "BeActive_Basic", {"100%"}, ACTIVE_COST);
        tables.AddChar(ARCHER, ClassType::DEALER).normal_atk_type = GameData::SkillAtkType::RANGE;
        if (!m_setting.is_raid) return;

        GameData::JoSoloRaidSeasonRow& season = tables.AddRaidBoss(RAID_BOSS, {{5, 1}, {7, 1}});
        season.m_active_skill_ids = {PLAIN_ACTIVE_ID, PLAIN_ACTIVE_ID};
        season.m_active_aoe_ids = {ONE_CELL, ONE_CELL};
        // The boss takes the place of all three usual enemies and, as the only enemy, answers to
        // 101.
        m_setting.enemies = {{.at = {8, 1}, .id = RAID_BOSS, .hp = 8000, .is_raid_boss = true}};
        param.rule = BattleRule::RAID;
        param.battle_type = BATTLE_TYPE::RAID;
    }

    void Teach(int owner_id, std::string_view skill) {
        if (skill.empty()) return;
        Fighter& owner = m_setting.FighterOf(owner_id);
        const std::vector<std::string_view> words = Text::Split(skill, ' ');
        // The trigger follows from the script name unless FiledAs has set one.
        const BE_SKILL_TYPE trigger = m_setting.trigger.value_or(TriggerOf(words.front()));
        const bool is_awakening_skill = owner.artifacts.m_n_match > 0;
        // The count is shared by all owners and both ranges, so no two taught skills get the same
        // row. A skill taught second to an owner with matching artifacts gets 10008.
        const int id = (is_awakening_skill ? FIRST_AWAKENING_SKILL_ID : FIRST_SKILL_ID) + m_taught_count++;
        tables.AddSkill(id, trigger, words.front(), {words.begin() + 1, words.end()}).target_order = m_setting.order;

        // Filling up to three entries first makes the following push_back land on index 3.
        if (is_awakening_skill) owner.skills.resize(AWAKENING_SLOT);
        // A taught active skill replaces the plain one, so that Cast finds the taught one.
        if (trigger == ACTIVE) owner.skills.clear();
        owner.skills.push_back(id);
    }

    // All that an outcome can tell beside its records.
    Texts Facts(const CharList& down) {
        Texts facts;
        for (const BE_CHAR_SIDE side : BOTH_SIDES) {
            for (BeChar* bchar : caster.m_world.Chars(side)) AddFacts(facts, *bchar, down.Contains(bchar));
        }
        // Allies stand before the colon, enemies behind it.
        facts.push_back(Text::Fill("mana={0}:{1}", caster.GetCurrentMana(BE_CHAR_SIDE::ALLY),
                                   caster.GetCurrentMana(BE_CHAR_SIDE::ENEMY)));
        facts.push_back(Text::Fill("draws={0}", caster.DrawCount()));
        return facts;
    }

    void AddFacts(Texts& facts, const BeChar& bchar, bool tells_hp) {
        const int id = bchar.instanceId;
        // All statuses of a character form a single fact, so a change to one tells the others
        // again: "1: INC_AP()x9 IMMORTAL()x2". An empty list needs the word "none", since
        // NoteChange cannot show a fact that merely disappeared.
        facts.push_back(Text::Fill("{0}: {1}", id, bchar.m_l_altered_status.empty() ? "none" : Statuses(id)));
        for (const AlteredStatus* status : bchar.m_l_altered_status) AddHiddenNumber(facts, id, *status);
        AddIf(facts, tells_hp, "{0}.hp={1}", id, bchar.m_stat_cur_HP);
        AddStats(facts, bchar);
        for (const BeASkillBase* skill : caster.m_world.Actives(bchar.m_side)) {
            // Actives returns the skills of a whole side, so those of other characters are passed
            // over.
            if (skill->m_n_inst_id != id) continue;
            facts.push_back(Text::Fill("{0}.{1}={2}", id, skill->m_type, skill->inCoolTime ? "cooling" : "ready"));
            facts.push_back(Text::Fill("{0}.cost={1}", id, skill->orgNeedMana));
        }
    }

    void NoteChange(const std::string& records, const Texts& before, Texts after) {
        // A fact counts as new if its exact text was absent before. Each text carries its
        // character's id or its own label, so equal values of two characters are not confused.
        std::erase_if(after, [&](const std::string& fact) { return std::ranges::count(before, fact) > 0; });
        const std::string outcome = Joined(records, " => ", Text::Join(after, ", "));
        // An action without records or changes still adds an entry, which keeps the parts between
        // the bars in step with the actions.
        m_outcomes.push_back(outcome.empty() ? "nothing" : outcome);
    }

    Setting m_setting;
    Texts m_facts_without_skills;
    Texts m_outcomes;
    // Raised by each skill taught, never reset by the second opening.
    int m_taught_count = 0;
    int m_next_giving_id = FIRST_LENT_SKILL_ID;
};

namespace {

void Check(const Step& usual_action, const std::vector<Case>& cases) {
    for (const Case& tried : cases) {
        std::vector<Step> steps = tried.steps;
        // A case without an action gets the usual one at its end, after all its preparations. One
        // action of its own is enough to prevent that.
        if (std::ranges::none_of(steps, &Step::is_action)) steps.push_back(usual_action);

        // Stands before the scene, so that errors logged while the battle is being built fail the
        // case too.
        const LogCapture log;
        Setting setting = UsualSetting();
        // All arranging steps run before the scene is built, wherever they stand in the case. The
        // performing steps then run in the order written, so Has before or after TakeHit makes a
        // difference.
        for (const Step& step : steps) {
            if (step.arrange) step.arrange(setting);
        }
        Scene scene(setting, tried.skills);
        for (const Step& step : steps) {
            if (step.perform) step.perform(scene);
        }
        // A failed expectation does not stop the loop, and the skills printed with it tell which
        // case failed.
        EXPECT_EQ(scene.Outcome(), tried.outcome) << tried.skills;
        EXPECT_THAT(log.errors, testing::IsEmpty()) << tried.skills;
    }
}

}  // namespace

void CheckCasts(const std::vector<Case>& cases) {
    Check(Cast(), cases);
}

void CheckAttacks(const std::vector<Case>& cases) {
    Check(Attack(), cases);
}

void CheckOpenings(const std::vector<Case>& cases) {
    Check(Opening(), cases);
}

void CheckAnswers(const std::vector<Case>& cases) {
    Check(TakeHit(), cases);
}

void CheckDeaths(const std::vector<Case>& cases) {
    Check(Die(), cases);
}

Step Awakened() {
    return With(1, &Fighter::awaken, 1);
}

// Matching artifacts make Teach use the rows from 10007 and the awakening slot. Awakened sets the
// awakening alone, and its skills keep the ordinary rows.
Step TwiceAwakened() {
    return With(1, &Fighter::artifacts, {.m_n_match = 6});
}

Step Wide() {
    return With(1, &Fighter::area, WHOLE_ROW);
}

Step AllyArea(int area) {
    return With(1, &Fighter::ally_area, area);
}

Step Order(TargetOrder order) {
    return Arranging([=](Setting& setting) { setting.order = order; });
}

Step OwnedBy(int id) {
    return Arranging([=](Setting& setting) { setting.owner_id = id; });
}

Step FiledAs(BE_SKILL_TYPE trigger) {
    return Arranging([=](Setting& setting) { setting.trigger = trigger; });
}

// These skills are taught after those of the case, in the order of the steps, and continue its
// numbering.
Step Also(int id, std::string_view birth_skill) {
    return Arranging([=](Setting& setting) { setting.other_skills.emplace_back(id, birth_skill); });
}

Step Boss(int id) {
    return With(id, &Fighter::is_world_boss, true);
}

// Swaps the whole character row, since the range of the normal attack belongs to the row and not
// to the fighter.
Step Ranged(int id) {
    return With(id, &Fighter::id, ARCHER);
}

Step InRaid() {
    return Arranging([](Setting& setting) { setting.is_raid = true; });
}

Step Staged() {
    return Arranging([](Setting& setting) { setting.tells_staging = true; });
}

// The character is the giver of its own status, through the same verbs that the skills use. As
// this is no action, nothing of it appears in the outcome.
Step Has(int id, const Status& status, int turns) {
    return Doing([=](Scene& scene) { scene.EffectsOf(id).Give(scene.Char(id), status, turns); });
}

Step Linked(int main_id, int sub_id) {
    return Doing([=](Scene& scene) { scene.EffectsOf(main_id).Link(scene.Char(sub_id), 0, 9); });
}

// Counts a turn down without removing what has run out, so a status may be left with 0 turns.
Step Ticked(int id) {
    return Doing([=](Scene& scene) {
        for (AlteredStatus* status : scene.Char(id).m_l_altered_status) {
            status->OnTurnStart();
            --status->m_n_turn_cnt;
        }
    });
}

// Changes the current HP alone. With 400 HP left, 25% of the maximum of 101 is still 400 of 1600,
// and kills.
Step Hp(int id, int hp) {
    return Doing([=](Scene& scene) { scene.Char(id).m_stat_cur_HP = hp; });
}

// Ending the DISAPPEAR phase lets the engine take the fallen out by its own rules; zero HP alone
// would leave it merely down.
Step Gone(int id) {
    return Doing([=](Scene& scene) {
        BeChar& fallen = scene.Char(id);
        fallen.m_stat_cur_HP = 0;
        fallen.m_phase = BE_CHAR_PHASE::DISAPPEAR;
        scene.caster.Rule().PhaseOver(fallen);
    });
}

Step Cooling(int id) {
    return Doing([=](Scene& scene) { scene.Active(id).SetInCoolTime(); });
}

Step Mana(int allies, int enemies) {
    return Doing([=](Scene& scene) {
        scene.caster.m_world.Mana(BE_CHAR_SIDE::ALLY) = allies;
        scene.caster.m_world.Mana(BE_CHAR_SIDE::ENEMY) = enemies;
    });
}

Step InRound(int round) {
    return Doing([=](Scene& scene) { scene.caster.m_world.m_n_cur_round = round; });
}

// Strikes without playing the answer, so that other steps can come between the hit and a later
// Answer.
Step Struck(int damage, BE_SKILL_TYPE type) {
    return Doing([=](Scene& scene) { scene.StrikeOwner(damage, type); });
}

Step Opening() {
    return Acting(&Scene::NoteOpening);
}

Step Cast(int id) {
    return Acting([=](Scene& scene) {
        BeASkillBase& skill = scene.Active(scene.CharOrOwner(id).instanceId);
        // There may be no target. The skill then keeps the one it had, and whether it is cast at
        // all shows in the records.
        if (BeChar* target = scene.caster.Rule().FindMainTargetForActiveSkill(skill)) {
            skill.UpdateMainTargetChar(*target);
        }
        scene.Note([&] { return scene.Records(skill.Cast()); });
    });
}

Step Attack(int id) {
    return Acting([=](Scene& scene) {
        BeChar& attacker = scene.CharOrOwner(id);
        // The target is chosen afresh before each attack, so steps that removed or changed
        // fighters are taken into account.
        attacker.m_last_target = scene.caster.Rule().FindMainTarget(attacker);
        scene.Note([&] { return scene.Records(attacker.EmitNormalSkill()); });
    });
}

Step Answer() {
    return Acting(&Scene::NoteAnswer);
}

// The strike comes before the snapshot in Note, so the outcome holds the answer alone and not the
// loss of HP. After a deadly hit the owner is already down when the facts are taken, which is why
// its HP is told if it returns.
Step TakeHit(int damage, BE_SKILL_TYPE type) {
    return Acting([=](Scene& scene) {
        scene.StrikeOwner(damage, type);
        scene.NoteAnswer();
    });
}

Step Die() {
    return TakeHit(LETHAL_DAMAGE);
}

// Makes mana due at the next turn by setting the duration to 1 and the count to 0, then begins a
// turn for ally 4, who must still be in the battle. No records are returned; the gain shows as a
// changed "mana=" fact.
Step Regenerate() {
    return Acting([](Scene& scene) {
        scene.caster.m_world.m_n_mana_regen_duration = 1;
        scene.caster.m_world.m_n_mana_regen_count = 0;
        scene.Note([&] {
            // Mana comes at the beginning of a turn.
            BeChar& bystander = scene.Char(4);
            bystander.m_phase = BE_CHAR_PHASE::BEGIN;
            scene.caster.Rule().PhaseOver(bystander);
            return std::string();
        });
    });
}

// Builds the skill by its script name without casting it. The awakening is set first, so that it
// is in place when the skill is asked for its statuses.
Step Declares() {
    return Acting([](Scene& scene) {
        BeSkillBase& skill = *scene.caster.NewSkill(scene.ScriptName());
        skill.isFirstAwaken = scene.Owner().m_stat_awaken > 0;
        Texts names;
        for (const AlteredStatusType type : skill.appliableAlteredStatus()) names.emplace_back(NameOf(type));
        scene.Note([&] { return Text::Join(names, " "); });
    });
}

}  // namespace BattleEngine::SkillCases
