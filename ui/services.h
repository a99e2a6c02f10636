// What the interface does for the folders below it.
#pragma once

// Has the toasts and dialogs of the player's state shown, and the shop opened for it. The top bar and the guide notices
// listen by themselves.
void ServeNotices();
// Gives the requests their loading screen, their failure dialog and the notice for a refusal that nobody takes.
void ServeRequests();
