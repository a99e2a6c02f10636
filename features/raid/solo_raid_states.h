// What the raid's screens and mode ask of its states.
#pragma once

// Whether the raid may be fought now; if not, the player is told why.
bool VerifyRaidTicket();
