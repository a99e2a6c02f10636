// What the requests need of the folders above them. Those fill it in when they open; until then it does no harm.
#pragma once

#include <functional>
#include <string>

#include "platform/scene/handler_list.h"
#include "protocol/result_code.h"

// The error dialog of a failed exchange. It takes a loading screen away when it appears.
struct FailureDialog {
    // Empty for the usual title.
    std::string title;
    std::string message;
    // Exactly one of the two is to be called. Without `on_no` the dialog has only an OK button.
    std::function<void()> on_yes;
    std::function<void()> on_no = {};
    // Whether it presses its yes button by itself after a few seconds.
    bool confirms_itself = false;
};

struct NetHooks {
    // They last until the platform layer closes.
    static NetHooks& Get();

    // The loading screen of the kind Progress.
    std::function<void()> show_loading = [] {};
    std::function<void()> hide_loading = [] {};
    std::function<bool()> is_loading_up = [] { return false; };
    // With nobody to ask, the exchange is given up.
    std::function<void(const FailureDialog&)> show_failure_dialog = [](const FailureDialog& dialog) {
        dialog.on_no ? dialog.on_no() : dialog.on_yes();
    };

    // Unless the lobby's panel shows: drops the view timers, the viewer and the loading screen, closes the battle or
    // the map, and enters the lobby.
    std::function<void()> leave_for_lobby = [] {};
    // Closes the battle or the maps and enters the login; drops the viewer, the chat and the music.
    std::function<void()> leave_for_login = [] {};

    // Both work on the records in state/, which the reply has just written.
    std::function<void()> scale_crusade_opponents = [] {};
    std::function<void()> build_arena_enemy_party = [] {};

    // Nobody has taken a refusal: the loading screen is to go, the input to be freed and the player to be told.
    HandlerList<protos::ResultCode> on_refusal;
    HandlerList<> on_tutorial_flags_arrived;
    HandlerList<const std::string&> on_system_chat_line;
};
