// The wording of events.
#include "tests/battle/support/event_log.h"

#include "base/text.h"

namespace BattleEngine {
namespace {

// Words with one blank between each two. Empty ones are left out.
class Words {
public:
    explicit Words(std::string first = {}) : m_text(std::move(first)) {}

    // The blank goes in only once there is text, so a line that starts empty gets none in front of
    // its first word.
    void Add(std::string_view word) {
        if (!word.empty()) m_text.append(m_text.empty() ? "" : " ").append(word);
    }
    // The arguments are evaluated even when the condition is false; only the wording is skipped.
    // So a pointer that may be null must not be dereferenced in a call to this.
    void AddIf(bool condition, std::string_view pattern, const auto&... arguments) {
        if (condition) Add(Text::Fill(pattern, arguments...));
    }
    void AddAll(std::span<const MDamageDesc> records) {
        for (const MDamageDesc& record : records) Add(Describe(record));
    }
    const std::string& Line() const { return m_text; }

private:
    std::string m_text;
};

// The tests run from the most specific mark to the least, and the first that holds decides. A
// record with SLEEP as its m_del_type on 101 reads "x:SLEEP@101", whatever its other fields hold.
std::string DescribeStatus(const MAlteredStatusDesc& record) {
    const int id = record.m_dst_inst_id;
    if (record.m_del_type != AlteredStatusType::NONE) return Text::Fill("x:{0}@{1}", record.m_del_type, id);
    if (record.m_del_category != AlteredStatusCategory::NONE) {
        return Text::Fill("x:all-{0}@{1}", record.m_del_category, id);
    }
    if (record.m_type == AlteredStatusType::NONE) return Text::Fill("redraw@{0}", id);
    // Only the type of the casting skill tells giving from removing: STUN on 101 reads "+STUN@101"
    // with one and "-STUN@101" when it is NONE.
    return Text::Fill(record.m_cast_skill_type == BE_SKILL_TYPE::NONE ? "-{0}@{1}" : "+{0}@{1}", record.m_type, id);
}

// A null part and a part with nothing to tell both come out empty, and Words::Add then drops them,
// so "before{}" never appears. Describe calls this for the parts of a part too, so the parts must
// not form a cycle.
std::string DescribePart(std::string_view name, const MSkillDesc* part) {
    const std::string text = part ? Describe(*part) : std::string();
    return text.empty() ? text : std::string(name) + "{" + text + "}";
}

// Who cast what, and what it did.
std::string DescribeCast(const MSkillDesc& desc) {
    // The colon stands even when the cast did nothing, and the line then ends with it.
    Words words(Text::Fill("{0} casts {1} {2}:", desc.m_src->instanceId, desc.m_skill_type, desc.m_skill_db_id));
    words.Add(Describe(desc));
    return words.Line();
}

std::string DescribeHp(const BattleCaster& caster) {
    Words words;
    for (BE_CHAR_SIDE side : BOTH_SIDES) {
        for (const BeChar* c : caster.m_world.Chars(side)) {
            words.AddIf(!c->isDummy(), "{0}={1}/{2}", c->instanceId, c->m_stat_cur_HP, c->m_stat_max_HP);
        }
    }
    return words.Line();
}

}  // namespace

std::string Describe(const MDamageDesc& record) {
    const bool is_heal = record.m_type == DAMAGE_TYPE::HEAL;
    // The bracket stays open while the words are gathered and is closed at the return, so that no
    // blank comes before it.
    Words words(Text::Fill("{0}({1} {2}", is_heal ? "heal" : "hit", record.m_dst_inst_id, record.m_n_total_dmg));
    words.AddIf(!is_heal && record.m_type != DAMAGE_TYPE::NORMAL, "{0}", record.m_type);
    // A sub type is told only when it adds something: BURN with sub type BURN gives the word once,
    // and so does BURN with NORMAL.
    words.AddIf(record.m_sub_type != DAMAGE_TYPE::NORMAL && record.m_sub_type != record.m_type, "{0}",
                record.m_sub_type);
    words.AddIf(record.m_org_dst_inst_id != 0, "for={0}", record.m_org_dst_inst_id);
    words.AddIf(record.m_n_extra_dmg != 0, "added={0}", record.m_n_extra_dmg);
    words.AddIf(record.m_n_absorb_dmg != 0, "absorbed={0}", record.m_n_absorb_dmg);
    words.AddIf(record.m_b_critical, "crit");
    words.AddIf(record.m_b_is_guarded, "guarded");
    words.AddIf(record.m_b_applied_battle_type, "parried");
    words.AddIf(record.m_target_is_dead, "dead");
    // A plain condition instead of AddIf, which would dereference the pointer even when it is
    // null.
    if (record.m_alteredstatus) words.Add(DescribeStatus(*record.m_alteredstatus));
    return words.Line() + ")";
}

std::string Describe(const MSkillDesc& desc) {
    Words words(DescribePart("before", desc.m_before_attack_desc));
    words.AddAll(desc.m_dmg_order.m_l_dmgs);
    for (const MReviveDesc& revived : desc.m_l_revive_desc) {
        words.Add(Text::Fill("revive({0})", revived.m_n_dst_inst_id));
    }
    for (const MAlteredStatusDesc& record : desc.m_l_altered_status) words.Add(DescribeStatus(record));
    for (const MExtraDesc& extra : desc.m_l_extra_desc) {
        words.Add(Text::Fill("{0}({1} {2})", extra.m_type, extra.m_n_dst_inst_id, extra.m_n_value));
    }
    words.Add(DescribePart("after", desc.m_after_attack_desc));
    return words.Line();
}

std::vector<std::string> EventLog::Steps() const {
    std::vector<std::string> steps;
    for (const Event& event : events) {
        // This matches the exact text that OnSkip writes, so the two must change together.
        if (event.is_step && event.text != "skip") steps.push_back(event.text);
    }
    return steps;
}

std::string EventLog::Text() const {
    std::string text;
    for (const Event& event : events) {
        // Steps start at the margin and notices are indented by two blanks, as in "round 1 #3" and
        // "  close #3". Before "::" the name Text means the namespace and not this method, since
        // lookup there ignores functions.
        text += Text::Fill("{0}{1} #{2}\n", event.is_step ? "" : "  ", event.text, event.draws);
    }
    return text;
}

void EventLog::OnStartBattle() {
    Step("start");
}

void EventLog::OnRoundStart() {
    Step(Text::Fill("round {0}", m_caster.m_n_current_round()));
}

void EventLog::OnBegin(int inst_id) {
    Step(Text::Fill("{0} begins", inst_id));
}

void EventLog::OnDotMotion(std::span<const MDamageDesc> ticks, std::span<const int> changed_inst_ids) {
    Words words("ticks");
    words.AddAll(ticks);
    for (int id : changed_inst_ids) words.Add(Text::Fill("redraw@{0}", id));
    Step(words.Line());
}

void EventLog::OnSkill(MSkillDesc& desc) {
    Step(DescribeCast(desc));
}

void EventLog::OnFailCastActiveSkill(BeASkillBase& skill) {
    Step(Text::Fill("{0} fails to cast {1}", skill.m_n_inst_id, skill.m_lgd_id));
}

void EventLog::OnTurnEnd(int inst_id, std::span<const MDamageDesc> damages) {
    Words words(Text::Fill("{0} ends", inst_id));
    words.AddAll(damages);
    Step(words.Line());
}

void EventLog::OnDisAppear(std::span<BeChar* const> chars) {
    Words words("gone");
    for (const BeChar* bchar : chars) words.Add(std::to_string(bchar->instanceId));
    Step(words.Line());
}

void EventLog::OnSkip() {
    Step("skip");
}

void EventLog::OnFinishBattle() {
    // The HP goes in as a notice ahead of the result, so Steps() ends with the result alone.
    Notice(DescribeHp(m_caster));
    Step(Text::Fill("finish {0}", m_caster.m_result()));
}

void EventLog::OnOpenBattle() {
    for (const MSkillDesc* birth : m_caster.Rule().m_l_birth_appear_skill_desc) Notice(DescribeCast(*birth));
    Notice("open " + DescribeHp(m_caster));
}

void EventLog::OnCloseBattle() {
    Notice("close");
}

void EventLog::OnUpdateAlteredStatusEffect(BeChar& bchar, AlteredStatusType) {
    Notice(Text::Fill("redraw@{0}", bchar.instanceId));
}

void EventLog::OnUpdateMana(bool) {
    // The mana is read from the caster at the moment of the call, allies first.
    Notice(Text::Fill("mana {0}:{1}", m_caster.GetCurrentMana(BE_CHAR_SIDE::ALLY),
                      m_caster.GetCurrentMana(BE_CHAR_SIDE::ENEMY)));
}

void EventLog::OnUpdateSkillCoolTime(BeASkillBase& skill) {
    Notice(Text::Fill("{0} cools {1}", skill.m_n_inst_id, skill.m_lgd_id));
}

void EventLog::OnUpdateActiveThumbs(bool is_ally) {
    Notice(is_ally ? "allies ready" : "enemies ready");
}

void EventLog::OnUpdateReserveActive(BeASkillBase& skill, bool) {
    Notice(Text::Fill("{0} reserves {1} for {2}", skill.m_n_inst_id, skill.m_lgd_id, skill.m_n_reserved_mana));
}

void EventLog::Step(std::string text) {
    // The count of draws is taken as the event is written. A battle that draws more or less often
    // therefore differs in its stored text, even where the wording is the same.
    events.push_back({std::move(text), true, m_caster.DrawCount()});
}

void EventLog::Notice(std::string text) {
    // Notices appear in Text() but not in Steps().
    events.push_back({std::move(text), false, m_caster.DrawCount()});
}

}  // namespace BattleEngine
