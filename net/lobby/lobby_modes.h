// What the lobby reply tells of the arena, expeditions, the guild, pacts, the raid and the crusade: one step each.
#pragma once

#include "protocol/lobby.h"

// Steps of the full reply.

// The arena tickets. A counter from the cache keeps its limits.
void FillAllTicketValue(const protos::LobbyResponse& reply);
// The defence party, and whether it counts as registered. It needs the characters and the parties.
void FillArenaDefence(const protos::LobbyResponse& reply, bool has_revision_moved);
// It needs the characters.
void FillExploreSlots(const protos::LobbyResponse& reply);
// What RefreshGuild takes, and the guild's quests.
void FillGuild(const protos::LobbyResponse& reply);
// It needs the inventory and the quests.
void FillPacts(const protos::LobbyResponse& reply);
// Today's entries.
void FillSoloRaid(const protos::LobbyResponse& reply);
// Whether today's run has been entered and cleared.
void FillCrusade(const protos::LobbyResponse& reply);

// Of both replies: the mail counts.
void FillRsdNewsValue(const protos::LobbyResponse& reply);

// Of the quick reply: enters, updates or leaves the guild. The lobby learns of an expulsion.
void RefreshGuild(const protos::LobbyResponse& reply);
