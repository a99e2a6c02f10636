// What each of a story's stored directors does when its step comes, and for how long.
#pragma once

#include "data/story_directors.h"
#include "story/scenes/story_ruler.h"

class StoryPanel;

// Has a panel preload what a director needs, and gives that director as the ruler plays it there.
Kiln::StoryRuler::Director Direct(const Story::AssistantStoryDirector& stored, StoryPanel& panel);
