// The handle of the run that comes before every shown battle.
#pragma once

#include <vector>

#include "battle/engine/motion_handle.h"

namespace BattleEngine {

// Notes the most that any one cast, or any one report of the fallen, has brought: so many effects are made ahead. What
// it holds is of the last battle that it has heard.
class CollectMotionHandle final : public IMotionHandle {
public:
    struct SkillHistory {
        BE_SKILL_TYPE m_skill_type{};
        int m_n_skill_id = 0;
        int m_n_char_id = 0;
        // 0 for the usual look.
        int m_n_skin_id = 0;
        int m_n_max_hit_count = 0;
        int m_n_max_revive_count = 0;
    };

    struct AlteredStatusHistory {
        AlteredStatusType m_as_type{};
        // That of the cast that first gave it.
        BE_SKILL_TYPE m_skill_type{};
        int m_n_max_count = 0;
    };

    explicit CollectMotionHandle(const BattleCaster& caster) : m_caster(caster) {}

    void OnOpenBattle() override;
    void OnStartBattle() override;
    void OnSkill(MSkillDesc& desc) override;
    void OnDisAppear(std::span<BeChar* const> chars) override;

    std::vector<SkillHistory> m_l_skill_history;
    std::vector<AlteredStatusHistory> m_l_as_history;
    int m_n_death_count_onetime = 0;

private:
    void CountHits(const MSkillDesc& desc);
    void CountStatuses(const MSkillDesc& desc);

    const BattleCaster& m_caster;
};

}  // namespace BattleEngine
