/*
 * Writes what a skill does into the record of its cast. An Effects has to be bound to a record
 * before its verbs run, since most of them use it unchecked; they then pass their work to the
 * skill's own functions for adding records. Groups are walked one character at a time, which lets
 * an amount differ for each of them. The larger verbs, such as Execute, Link and Cleanse, are
 * built from the simpler ones.
 */
#include "battle/skills/verbs/effects.h"

#include "battle/engine/battle_caster.h"
#include "battle/engine/statuses/special_statuses.h"

namespace BattleEngine::Skills {

void Effects::RecordIn(MSkillDesc& desc, Part part) {
    m_desc = &desc;
    m_part = part;
}

void Effects::Strike(const Group& victims, const Hit& hit) const {
    for (BeChar& victim : victims) m_skill.AddDamageDesc(victim, hit, *Records());
}

void Effects::Strike(const SkillTarget& target, const Hit& hit) const {
    m_skill.AddDamageDesc(target, hit, *Records());
}

// Adds the whole list as one damage order, where the overload for groups adds a separate damage
// for each victim.
void Effects::Strike(const TargetList& targets, const Hit& hit) const {
    m_skill.AddDamageOrder(targets, hit, *Records());
}

void Effects::Execute(BeChar& victim) const {
    Strike(victim, Pure(victim.m_stat_cur_HP));
}

void Effects::Heal(const Group& patients, Amount amount) const {
    for (BeChar& patient : patients) m_skill.AddDamageDescForRecovery(patient, amount.For(patient), *Records());
}

int Effects::HealWithSurplus(BeChar& patient, int amount) const {
    // Measured before the heal, which changes the current HP. With 300 missing, a heal of 500
    // leaves a surplus of 200, and one of 100 gives -200, so a caller must expect negative
    // results. A holder of DEATH_HEAL has no surplus.
    const int missing = WrapSub(patient.m_stat_max_HP, patient.m_stat_cur_HP);
    const int surplus = Holds(patient, DEATH_HEAL) ? 0 : WrapSub(amount, missing);
    Heal(patient, amount);
    return surplus;
}

void Effects::Give(const Group& receivers, const Status& status, int turns) const {
    Pool& pool = m_skill.m_bc->pool();
    for (BeChar& receiver : receivers) {
        // Each receiver gets a status of its own from the battle's pool. A share is passed on as
        // it is, while a value is first worked out for that receiver.
        AlteredStatus& made = MakeStatus(status.type, pool, status.numbers);
        if (status.share) {
            m_skill.AddAlteredStatusDesc(receiver, made, *status.share, turns, *m_desc);
        } else {
            m_skill.AddAlteredStatusDesc(receiver, made, status.value.For(receiver), turns, *m_desc);
        }
    }
}

void Effects::Link(const Group& companions, float damage_decrease, int turns) const {
    const Status sub = {LINK_SUB, m_skill.m_src->instanceId};
    Give(companions, sub, turns);
    if (!Records()) return;

    // A companion may have lost its new link already: when a later one left an old link, that link's end freed all who
    // had ever been in it. Linking it again appends a record, so the list is walked by index.
    const PoolList<MAlteredStatusDesc>& records = Records()->m_l_altered_status;
    LinkMainStatus* main = nullptr;
    for (size_t i = 0; i < records.size(); ++i) {
        if (records[i].m_type != LINK_SUB) continue;
        // The main link is made at the first LINK_SUB record, so a cast without one gives the
        // owner nothing.
        if (!main) main = &static_cast<LinkMainStatus&>(m_skill.NewStatus(LINK_MAIN));
        BeChar* linked = m_skill.m_bc->GetBeCharInBattle(records[i].m_dst_inst_id);
        if (!linked) continue;
        if (!Holds(*linked, LINK_SUB)) Give(linked, sub, turns);
        main->MakeLink(linked->instanceId);
    }
    // Given last, when the main link already knows all its companions.
    if (main) m_skill.AddAlteredStatusDesc(*m_skill.m_src, *main, damage_decrease, turns, *m_desc);
}

void Effects::Delete(const Group& holders, Category category) const {
    for (BeChar& holder : holders) {
        if (Records()) {
            m_skill.AddDeleteAlteredStatusDesc(holder, category, *Records());
        } else {
            m_skill.AddDeleteAlteredStatusDesc(holder, category);
        }
    }
}

void Effects::Cleanse(const Group& holders) const {
    for (BeChar& holder : holders) {
        Delete(holder, Category::DEBUFF);
        Delete(holder, Category::DOT);
    }
}

int Effects::Remove(const Group& holders, StatusFilter filter) const {
    int met = 0;
    for (BeChar& holder : holders) {
        // Walks from the back because RemoveStatus takes entries out of the very list being
        // walked.
        WalkBackwards(holder.m_l_altered_status, [&](AlteredStatus& status) {
            if (!filter(status)) return;
            RemoveStatus(holder, status);
            ++met;
        });
    }
    return met;
}

void Effects::RemoveStatus(BeChar& holder, AlteredStatus& status) const {
    m_skill.AddRemoveAlteredStatusDesc(holder, status, *Records());
}

void Effects::Shorten(const Group& holders, StatusFilter filter, std::optional<int> turns) const {
    DamageList& damages = Records()->m_dmg_order.m_l_dmgs;
    for (BeChar& holder : holders) {
        bool some_run_on = false;
        for (AlteredStatus* status : holder.GetAlteredStatusList(filter)) {
            // Without a number of turns, a status is shortened by all that it has left.
            const bool ended =
                holder.DecreaseAlteredStatusTurn(*status, turns.value_or(status->m_n_turn_cnt), damages, true);
            if (ended) RemoveStatus(holder, *status);
            some_run_on |= !ended;
        }
        // One update for each holder covers all its statuses that run on; those that ended have
        // their own removal records.
        if (some_run_on) m_skill.AddUpdateAlteredStatusDesc(holder, *Records());
    }
}

void Effects::WearShields(const Group& holders, Amount amount) {
    // Uses up the shields directly and leaves no record.
    for (BeChar& holder : holders) holder.UseExtraHpShield(amount.For(holder));
}

}  // namespace BattleEngine::Skills
