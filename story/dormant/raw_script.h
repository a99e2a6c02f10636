// The plain form in which authors sketch a script. It can name neither a focus nor a wait:
//
//     {"login": {"comment": "...", "opening": {"StoryDirector": "OPENING"}, "save": {"RunMethodDirector": "..."}}}
#pragma once

#include "data/tutorial_script.h"

namespace Tutorial {

// None when the text is no JSON. Keys that hold "comment" are skipped; sequences are counted through all scenarios.
std::optional<TutorialFileData> ReadRawScript(std::string_view text);
// Gives a sequence an index, and the name that goes with it.
void NumberRawSequence(SequenceParam& sequence, int index);

}  // namespace Tutorial
