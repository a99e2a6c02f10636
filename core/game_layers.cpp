/*
 * Gives the game's layer numbers their names during static initialisation, so that templates can
 * refer to layers by name.
 */
#include "core/game_layers.h"

#include "platform/scene/layers.h"

namespace GameLayers {
namespace {

// The result carries no information; it only lets a constant's initialiser run this function.
bool NameAll() {
    Layers::SetName(UI_LOBBY, "UI_Lobby");
    Layers::SetName(UI_3D, "UI_3D");
    Layers::SetName(UI_TOUCH_EFF, "UI_TOUCH_EFF");
    Layers::SetName(UI_LOADING, "UI_Loading");
    Layers::SetName(UI_PAUSE, "UI_Pause");
    Layers::SetName(MAP, "Map");
    Layers::SetName(MAP_DIR_LIGHT, "Map_Dir_Light");
    Layers::SetName(CHAR, "Char");
    Layers::SetName(CHAR_UI, "Char_Ui");
    Layers::SetName(EFFECT, "Effect");
    Layers::SetName(CAMWORK_TARGET, "CAMWORK_TARGET");
    Layers::SetName(CAMWORK_TARGET_UI, "CAMWORK_TARGET_UI");
    return true;
}

// The names must be there before the first template is read.
[[maybe_unused]] const bool ARE_NAMED = NameAll();

}  // namespace
}  // namespace GameLayers
