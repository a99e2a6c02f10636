/*
 * Shows a message in a dialog whose confirmation routes to the lobby.
 */
#include "features/events/ways.h"

#include "data/enums.h"
#include "features/lobby/door.h"
#include "ui/dialog.h"

void TellAndLeave(std::string message) {
    Dialog::Show({.msg = std::move(message), .act_yes = [] { Lobby::Route(GameData::ContentsType::LOBBY); }});
}
