// A row of the raid's list of rewards for boss levels.
#pragma once

#include "ui/assistant_widget.h"

class ThumbBasicWdgt;
namespace GameData {
struct JoSoloRaidBossStatRow;
}

// Shows what beating one level brings, and whether the player has done so.
class SiClearRewardWdgt : public AssistantWidget {
public:
    COMPONENT(SiClearRewardWdgt, AssistantWidget);

    void UpdateView(const GameData::JoSoloRaidBossStatRow& boss);

private:
    Ref<ThumbBasicWdgt> NODE(m_reward_thumb, "dummy_thumb");
    Ref<Label> NODE(m_name, "lbl_add_name");
    Ref<Node> NODE(m_complete, "grp_receive_complete");
    Ref<Node> NODE(m_incomplete, "lbl_incomplete");
};
