// The story scenes and tutorial steps that the player has behind.
#pragma once

#include <set>
#include <string_view>

#include "base/field_table.h"
#include "base/optional.h"
#include "data/enums.h"

// The tables give each scene and each step a save point, from 1. Nothing of it is stored: the server tells both sets
// at every login.
class SavePoints {
public:
    // Each replaces its set by the server's.
    void UpdateStoryPoint(const Optional<Bytes>& flags);
    void UpdateManualPoint(const Optional<Bytes>& flags);
    // Each marks one. A point beyond its table is logged.
    void UpdateStoryId(int save_point);
    void UpdateManualPoint(int save_point);

    // A scene without a save point is never done; a tutorial without one always is.
    bool CheckStory(std::string_view story_id) const;
    bool CheckTutorial(GameData::TutorialType type) const;

private:
    std::set<int> m_story_bit;
    std::set<int> m_tutorial_bit;
};
