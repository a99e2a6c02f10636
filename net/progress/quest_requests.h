// The rewards of quests and pacts.
#pragma once

#include "data/item_info.h"
#include "net/request.h"
#include "protocol/quest.h"

// Collects a quest's reward, and answers the whole reply for its display. The event matters for a main quest only.
Request<protos::QuestCollectRewardResponse> ReqQuestReward(protos::QuestCollectRewardRequest::QuestType board,
                                                           int quest_id, protos::QuestEventID event_id = {});

// Hands in a term of a pact; the second form for one that asks for a gift, of which the player `has` so many.
Request<> ReqPactComplete(int pact_id, int term_id);
Request<> ReqPactComplete(int pact_id, int term_id, const ItemInfo& gift, int has);
// Summons the character of a pact whose terms are all handed in.
Request<> ReqPactReward(int pact_id);
