// The layers of this game, beside the platform's "Default" and "UI". Templates know them by the names in the comments.
#pragma once

namespace GameLayers {

// "UI_Lobby" and "UI_3D", the two further layers of the interface.
constexpr int UI_LOBBY = 9;
constexpr int UI_3D = 10;
// "UI_TOUCH_EFF": what a finger leaves on the screen.
constexpr int UI_TOUCH_EFF = 11;
// "UI_Loading": the notices and the loading screens, above all panels and never in the picture behind a pop-up.
constexpr int UI_LOADING = 12;
// "UI_Pause": what stays in sight when a battle is paused during a close-up.
constexpr int UI_PAUSE = 13;
// "Map" and "Map_Dir_Light": the backdrop with its grid, and what only stories show of it.
constexpr int MAP = 14;
constexpr int MAP_DIR_LIGHT = 15;
// "Char" and "Char_Ui": figures on the map, and in the interface's viewer.
constexpr int CHAR = 16;
constexpr int CHAR_UI = 17;
// "Effect": effects on the map.
constexpr int EFFECT = 18;
// "CAMWORK_TARGET" and "CAMWORK_TARGET_UI": all that a close-up shows, and the cut-in before it.
constexpr int CAMWORK_TARGET = 19;
constexpr int CAMWORK_TARGET_UI = 20;

}  // namespace GameLayers
