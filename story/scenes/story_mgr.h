// The manager of the stories.
#pragma once

#include <string>

#include "core/single_ton.h"
#include "platform/routine/routine.h"
#include "story/scenes/story_ruler.h"

class StoryPanel;

// Plays one story at a time, over whatever is on the screen: it opens the story panel, hands the story's directors to
// its ruler, and closes the panel when that stops. It tells the server nothing.
//
// The first step finds the screen covered, so a story begins with a fade-in. It ends with a fade-out, or a skip.
class StoryMgr : public Kiln::SingleTon<StoryMgr> {
public:
    COMPONENT(StoryMgr, SingleTon);

    // Ends when the panel is gone, also for a story that doesn't exist. A tutorial's has no skip button, and while a
    // tutorial plays the screen stays covered afterwards.
    RoutineHandle Play(std::string id, bool b_in_tutorial = false);
    // Ends the story now.
    void Stop();
    Kiln::StoryRuler& Ruler() const;

private:
    Routine CoPlay(std::string id, bool b_in_tutorial);
    Routine CoTell(std::string id, bool b_in_tutorial, Ref<StoryPanel> panel);
    Routine CoOnStop(Ref<StoryPanel> panel);
    bool LoadStoryData(const std::string& id, StoryPanel& panel) const;
};
