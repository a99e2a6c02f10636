// What a skill can do to characters.
#pragma once

#include <optional>

#include "battle/skills/verbs/group.h"

namespace BattleEngine::Skills {

// The verbs of all skill families. Each acts at once on every character of a group, in order, and leaves its records
// in the descriptor that this object stands for. Fallen characters take no status and no heal.
class Effects {
public:
    // The before or the after part of a descriptor.
    using Part = Kept<MSkillDesc> MSkillDesc::*;

    explicit Effects(BeSkillBase& skill, MSkillDesc* desc = nullptr) : m_skill(skill), m_desc(desc) {}

    // One hit each. Hits on an area's targets follow their redirections and are marked with them.
    void Strike(const Group& victims, const Hit& hit) const;
    void Strike(const SkillTarget& target, const Hit& hit) const;
    void Strike(const TargetList& targets, const Hit& hit) const;
    // Pure damage of all the HP that the victim has left.
    void Execute(BeChar& victim) const;
    void Heal(const Group& patients, Amount amount) const;
    // Heals, and answers by how much the amount exceeded the missing HP. A heal that hurts exceeds nothing.
    int HealWithSurplus(BeChar& patient, int amount) const;

    void Give(const Group& receivers, const Status& status, int turns) const;
    // Ties the companions to the skill's owner, who then takes their hits with this damage decrease. Whoever has a
    // LINK_SUB record in the descriptor is linked, also by an earlier skill; with no record the owner gets nothing.
    void Link(const Group& companions, float damage_decrease, int turns) const;

    // Deletes a whole category, with one record for each character.
    void Delete(const Group& holders, Category category) const;
    // Deletes each one's debuffs and then its damage over time.
    void Cleanse(const Group& holders) const;
    // Removes statuses one by one, the newest first, with a record for each. Answers how many it met.
    int Remove(const Group& holders, StatusFilter filter) const;
    void RemoveStatus(BeChar& holder, AlteredStatus& status) const;
    // Takes so many turns off statuses, or all that they have left, and removes those that end.
    void Shorten(const Group& holders, StatusFilter filter, std::optional<int> turns) const;
    // Lets HP shields take damage that never reaches their holders. It leaves no record.
    static void WearShields(const Group& holders, Amount amount);

protected:
    // From now on records go to this descriptor, or to a part of it. Status records are always handed to the descriptor
    // itself, which files those of a hook by the hook's type.
    void RecordIn(MSkillDesc& desc, Part part = nullptr);

    // The descriptor of the cast, and where in it the records go. That part may not exist yet.
    MSkillDesc& CastDesc() const { return *m_desc; }
    MSkillDesc* Records() const { return m_part ? static_cast<MSkillDesc*>(m_desc->*m_part) : m_desc; }

    BeSkillBase& m_skill;

private:
    MSkillDesc* m_desc;
    Part m_part = nullptr;
};

}  // namespace BattleEngine::Skills
