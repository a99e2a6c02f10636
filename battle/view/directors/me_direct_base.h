// The frame of every directed motion.
#pragma once

#include <vector>

#include "battle/view/on_show.h"
#include "platform/routine/routine.h"
#include "platform/scene/component.h"

// A director plays one motion at a time, and serves every battle. This base holds what any motion can do: showing the
// notes of statuses that were given or taken.
class MeDirectBase : public Component {
public:
    COMPONENT(MeDirectBase, Component);

    // Ends all that it is doing, and hands nothing back.
    virtual void Close() { StopRoutines(*this); }

protected:
    // The time between two notes on one character.
    static constexpr float NOTE_SECONDS = 0.7f;

    static void CommonAlteredStatusDescMotion(const MAlteredStatusDesc& note);
    // Shows all notes of a cast or of a part of it: at once, or on each character one after another.
    static void ShowNotesAtOnce(const MSkillDesc& desc);
    Routine CoCommonAlteredStatusDescMotion(const MSkillDesc& desc);

private:
    static Routine CoAlteredStatusDescMotionWithDelay(MAlteredStatusDesc note, float delay);
};
