// The interface as a whole, for whatever shares the screen with its panels: a battle, a story, a tutorial.
#pragma once

#include "platform/routine/job.h"
#include "platform/scene/ref.h"
#include "ui/panel_kind.h"

class AssistantPanel;
class Camera;
class Node;

// While its node is switched off, nothing of the interface is seen.
Camera& InterfaceCamera();
// The plain ground behind all panels, which would hide a map.
void ShowGround(bool on);
// Whether an effect plays where a touch ends.
void ShowTouches(bool on);

// Whether what lies behind a pop-up is shown blurred. A battle that goes on meanwhile is not.
// Gives what held before.
bool BlurBehindPopUps(bool on);
// What lies behind a pop-up: it shows the blurred picture, and catches the touches beside.
Node& GroundOfPopUps();
// Places a pop-up above a depth, with its ground right below.
void LiftPopUp(AssistantPanel& panel, int depth);

// Makes a panel without a loading screen, which would interrupt what goes on: at once, or over frames.
Ref<AssistantPanel> MakePanel(GAME_PANEL_TYPE kind);
Job<Ref<AssistantPanel>> MakePanelAsync(GAME_PANEL_TYPE kind);
// Makes what needs the patched data: the top bar, the push banner, the loading screens and the sounds.
void CompleteInterface();
// Ends what all open panels are about.
void StopPanels();
