// The debug interface: windows that a developer tool describes anew in every frame.
#pragma once

#include "platform/scene/component.h"

// Whatever draws with gui.h. Each live one is asked once a frame, after the per-frame calls; an error ends only its own
// draw. The windows lie over all cameras, and what they take of the input never reaches the game, locked or not.
// Without a live view the debug interface costs nothing.
class DebugView : public Component {
public:
    COMPONENT(DebugView, Component);

    // Describes its windows. Of two the later one is in front.
    virtual void OnGui() = 0;
    // Of two views the lower one is in front.
    virtual int GuiDepth() const { return 0; }

protected:
    DebugView();
    ~DebugView() override;
};

// For the display: paints the windows of the last frame.
void PaintDebugViews();
