// What the tabs of a character's details have in common.
#pragma once

#include <vector>

#include "state/characters/char_info.h"
#include "ui/assistant_widget.h"

class TeamEditPanel;

enum class TeamEditTab { MAIN, ARTI_WPN, ARTI_ARM, FATE, RUNE, CHAR_AWAKEN };

// The content of a tab, with its own buttons. The panel shows it, and plays its tweens of the basic group in and out.
class TabPane : public AssistantWidget {
public:
    COMPONENT(TabPane, AssistantWidget);

    // Its tab has been chosen, or the character has changed under it. The panel may still be hidden.
    virtual void UpdateView(CharRef, TeamEditTab) {}
    // A route has led here for a content: does what the button for that does.
    virtual void Follow(GameData::ContentsType) {}
    // Goes a step back within the tab. False when it can't.
    virtual bool LeaveState() { return false; }
    // For the awakening's pane: it is about to return with the result; and then, it is back in its place.
    virtual void OnSuccessRequest() {}
    virtual void PlaySkillUpEffect() {}

    // The tweens with which it comes and goes.
    std::vector<Ref<NodeTween>> Tweens() const;

protected:
    // The panel around it.
    static TeamEditPanel& Screen();
};
