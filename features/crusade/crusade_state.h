// What the crusade's screens and mode ask of its state.
#pragma once

#include <functional>

#include "platform/routine/job.h"

// As Lobby::CheckDaySpan; a fight that could have been continued is forgotten.
bool CheckCrusadeDaySpan(std::function<void()> act_on_confirm = {});
// Both go on with the crusade's screen, and give false when the request has failed. The first fetches the step that the
// run has reached and runs the action before the screen moves; the second turns a card, unless one is turned already.
Job<bool> ContinueCrusade(std::function<void()> act_on_next = {});
Job<bool> SelectCrusadeCard(int n_selected_card_index, bool b_skip_move_motion);
