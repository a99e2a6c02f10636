// What the top bar and the quest screens do alike with a guide quest.
#pragma once

#include "platform/routine/job.h"

namespace GameData {
struct GuideInfo;
}
namespace protos {
struct QuestCollectRewardResponse;
}

// Whether to collect a guide quest: asks when the stacks can't take all that it brings.
Job<bool> CheckRoomForGuideQuest(int quest_id);
// Collects the reward of the guide quest that is next, and shows it.
Routine CollectGuideQuest();
// Shows a collected quest's reward, then that of the step which it has completed, and moves the top bar on.
Routine ShowGuideRewards(protos::QuestCollectRewardResponse reply);

// Leads to where a quest is done: in place if the panel on top shows that content.
void GoToGuideQuest(const GameData::GuideInfo& quest);
