// What the requests ask of the rooms above them.
#pragma once

#include <string>

#include "base/hook.h"
#include "platform/routine/job.h"
#include "protocol/result_code.h"

// The error dialog of a failed exchange. It takes a loading screen away when it appears.
struct FailureDialog {
    // Empty for the usual title.
    std::string title;
    std::string message;
    // With yes and no, not only an OK button.
    bool is_question = true;
    // Whether it presses its yes button by itself after a few seconds.
    bool confirms_itself = false;
};

namespace NetHooks {

// The loading screen of the kind Progress.
inline constinit Hook<void()> show_loading;
inline constinit Hook<bool()> is_loading_up;
// The job gives true for yes or OK, and false also when the dialog is swept away.
inline constinit Hook<Job<bool>(FailureDialog dialog)> show_failure_dialog;
// Nobody has taken a refusal: the loading screen is to go, the input to be freed and the player to be told.
inline constinit Hook<void(protos::ResultCode code)> tell_of_refusal;

// Unless the lobby's panel shows: drops the view timers, the viewer and the loading screen, closes the battle or the
// map, and enters the lobby.
inline constinit Hook<void()> leave_for_lobby;
// Closes the battle or the maps and enters the login; drops the loading screen, the viewer, the chat and the music.
inline constinit Hook<void()> leave_for_login;

}  // namespace NetHooks
