// The place where the figures of a story or a manual stand.
#pragma once

#include <map>

#include "story/figures/char_story_wdgt.h"

// Makes one figure for each character that is asked for, and keeps it until its panel lets go of its assets.
class StandingFigures : public AssistantWidget {
public:
    COMPONENT(StandingFigures, AssistantWidget);

    // Makes a character's figure, hidden, unless it has one.
    void Preload(int char_id);
    // The figure of a character, or none.
    Ref<CharStoryWdgt> Find(int char_id) const;

    // Lights the speaker and turns all others grey.
    void SetSpeakerActive(int char_id, Story::Emotion emotion) const;
    // Hides those that stand at a place, or all.
    void HideAt(float x) const;
    void HideAll() const;
    // Destroys them all.
    void Release();

private:
    std::map<int, Ref<CharStoryWdgt>> m_d_char_wdgt;
};
