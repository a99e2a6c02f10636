/*
 * Narrows an ordered list of characters to those that a skill acts on. Each filter hands a test to
 * Where, which answers with a new group and leaves the old one as it was, so calls can be chained.
 * Nothing here looks for duplicates: whoever stands in a group twice is tested, summed and acted
 * on twice.
 */
#include "battle/skills/verbs/group.h"

namespace BattleEngine::Skills {

Group::Group(BeChar* one_or_none) {
    if (one_or_none) Add(*one_or_none);
}

// Adds whoever takes the hit for each target, so a character that takes the hits of three targets
// stands in the group three times.
Group::Group(const TargetList& targets) {
    for (const SkillTarget& target : targets) Add(target.GetTarget());
}

BeChar* Group::Boss() const {
    return FindFirst(m_chars, [](const BeChar& bchar) { return bchar.m_b_world_boss; });
}

int Group::TotalAp() const {
    int total = 0;
    for (const BeChar& bchar : *this) total = WrapAdd(total, bchar.m_stat_cur_AP());
    return total;
}

// Uses the same test as Fallen, negated, so each member belongs to exactly one of the two.
Group Group::Standing() const {
    return Where([](const BeChar& bchar) { return !bchar.isCompletelyDead(); });
}

Group Group::Fallen() const {
    return Where([](const BeChar& bchar) { return bchar.isCompletelyDead(); });
}

// Compares instance ids, which drops every occurrence of the character, not just the first.
Group Group::Without(const BeChar& left_out) const {
    return Where([&](const BeChar& bchar) { return bchar.instanceId != left_out.instanceId; });
}

Group Group::OnSideOf(const BeChar& other) const {
    return Where([&](const BeChar& bchar) { return bchar.m_side == other.m_side; });
}

Group Group::InRowOf(const BeChar& other) const {
    return Where([&](const BeChar& bchar) { return bchar.position().Y == other.position().Y; });
}

Group Group::InColumnOf(const BeChar& other) const {
    return Where([&](const BeChar& bchar) { return bchar.position().X == other.position().X; });
}

Group Group::InColumns(const AoeFlags& columns) const {
    return Where([&](const BeChar& bchar) { return BeSkillBase::CheckXAoePosition(columns, bchar); });
}

Group Group::InRows(const AoeFlags& rows) const {
    return Where([&](const BeChar& bchar) { return BeSkillBase::CheckYAoePosition(rows, bchar); });
}

Group Group::OfClass(ClassType char_class) const {
    return Where([&](const BeChar& bchar) { return bchar.m_char_class == char_class; });
}

Group Group::Holding(StatusFilter filter) const {
    return Where([&](const BeChar& bchar) { return Holds(bchar, filter); });
}

}  // namespace BattleEngine::Skills
