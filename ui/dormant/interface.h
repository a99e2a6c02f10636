// What nobody asks of the interface today.
#pragma once

#include <string>

#include "ui/base/ui_base.h"

// A length on the screen, in pixels, as one of the interface, in units.
int GetScaledWidth(float pixels);
int GetScaledHeight(float pixels);

// How far a widget, with those below it, is from the edges of the screen, in pixels of the resolution at the start. A
// view of the device that lies over the interface is placed by this.
struct ScreenMargin {
    float left = 0;
    float top = 0;
    float right = 0;
    float bottom = 0;
};
ScreenMargin GetScreenSpaceMargin(const Node& widget);

// Has all open panels that are hidden let go of their pictures, until they are shown again.
void UnloadAssetsAllPanelsInHistory();
// Ends the effects within an object, whose nodes stay shown.
void DespawnAllKueffects(const UiBase& object);
// A hidden widget, made over frames and with its assets; none if it can't be loaded.
Job<Ref<UiBase>> CreateWidgetAsync(std::string template_name, Ref<Node> parent = {});
