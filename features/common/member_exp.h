// A character's level and bar of experience on a result screen. The style :member_exp brings them.
#pragma once

#include <span>

#include "data/enums.h"
#include "features/common/level_count.h"
#include "platform/tween/tween.h"
#include "protocol/deltas.h"

class ProgressBar;

// Where a character stood before a battle or an expedition, and where it stands after it.
struct ExpGain {
    // Counts back from its entry in a reply. One that has none has gained nothing.
    void Take(std::span<const protos::CharacterExpUpVerbose> gains, int64_t inst_id);

    GameData::Rarity rarity{};
    int star = 0;
    int level = 0;
    int exp = 0;
    int level_after = level;
    int exp_after = exp;
};

// Shows the state before, and moves on to the one after when it is told to.
class MemberExp : public LevelCount {
public:
    COMPONENT(MemberExp, LevelCount);

    void UpdateView(const ExpGain& gain);
    // However many levels were gained, the bar fills once; then the node is shown.
    void PlayExpMotion(Ref<Node> level_up_mark);

private:
    void OnDisableProcess() override { m_motion.Kill(); }
    bool GainsLevel() const { return m_gain.level < m_max_level && m_gain.level_after != m_gain.level; }
    float ShareOf(int level, int exp) const;

    Ref<ProgressBar> NODE(m_bar, "prg_current_exp");

    ExpGain m_gain;
    int m_max_level = 0;
    Tween m_motion;
};
