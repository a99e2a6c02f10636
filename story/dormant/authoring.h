// What the authors of tutorials need.
#pragma once

#include "data/enums.h"

class TutorialHardPanel;
class TutorialMgr;

namespace Tutorial {

// Writes the scenarios as the asset "dat_tutorial", below the data folder.
void Save(const TutorialMgr& tutorials);
// Takes all scenarios, or the one at a place, from the plain script "dat_tutorial_alpha".
void LoadRawData(TutorialMgr& tutorials, int n_index = -1);
// Starts a tutorial at the sequence that its scenario names for a second try.
void RePlay(TutorialMgr& tutorials, GameData::TutorialType type);
// Hides the screen behind the overlay, or bares it.
void SetBackgroundBlack(const TutorialHardPanel& overlay, bool on);

}  // namespace Tutorial
