// What the requests ask of the rooms above them.
#pragma once

#include <string>

#include "base/hook.h"
#include "net/request.h"

// The dialog of a failed exchange, above whatever covers the screen.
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

// Covers the screen until a request has ended.
inline constinit Hook<void(Request<> request)> cover_until;
// A refusal is over of which the player knows: the loading screen is to go, except for what is still under way.
inline constinit Hook<void()> uncover;
// The job gives true for yes or OK. A dialog that is swept away comes again for as long as there is trouble.
inline constinit Hook<Job<bool>(FailureDialog dialog)> show_failure_dialog;
// Nobody has taken a refusal: the loading screen is to go, the input to be freed and the player to be told.
inline constinit Hook<void(protos::ResultCode code)> tell_of_refusal;

// Whether the lobby's panel shows. Otherwise the next one drops the view timers, the viewer and the loading screen,
// closes the battle or the map, and enters the lobby.
inline constinit Hook<bool()> is_lobby_up;
inline constinit Hook<void()> leave_for_lobby;
// Closes the battle or the maps and enters the login; drops the loading screen, the viewer, the chat and the music.
inline constinit Hook<void()> leave_for_login;

}  // namespace NetHooks
