// What the battle's view can do beyond what battles ask of it.
#pragma once

// Shows or hides the battle screen and the bars.
void ToggleBattleUi(bool b_active);

// The map's camera. Takes it back to its rest in a short glide.
void OnRewindResetCameraDefault();
// Two of its finishing touches, which show while those are on: the glow, and air that shimmers as over a fire.
void ToggleBloom(bool on);
void ToggleDistortion(bool on);

// Lets a paused camera work run on, and gives the seconds that it still has to run; 0 without one.
float ResumeCameraWork();
