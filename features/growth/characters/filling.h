// What it comes to when materials are chosen for the player.
#pragma once

// Of several that have failed, the player is told the last in this order.
enum class Filling { ADDED, NO_MATERIALS, FULL_ALREADY };
