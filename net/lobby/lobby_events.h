// The steps of the lobby reply that concern quests, attendance, summons and the calendar of events.
#pragma once

#include "protocol/lobby.h"

// Rebuilds the preview summons, and finds out whether a tutorial's step for one of them is still to be reported.
void FillSummonPreviews(const protos::LobbyResponse& reply);
// Sets the red dot for a free pull.
void FillSummonMark(const protos::LobbyResponse& reply);

// Replaces the three boards and tells the guide how far it is collected. The last stage must be known.
void FillRsdQuest(const protos::LobbyResponse& reply);
// Finds the guide's next quest. The pacts must be known.
void UpdateGuide();

// Takes the three attendance boards.
void FillAttendance(const protos::LobbyResponse& reply);
// Gives the schedule its dates, and finds the events and hot times that run. The profile must be known.
void FillEventSchedule(const protos::LobbyResponse& reply);
