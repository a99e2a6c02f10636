// The frame rate, counted and shown.
#pragma once

#include "platform/content/asset.h"
#include "platform/routine/routine.h"
#include "platform/scene/component.h"
#include "platform/scene/handler_list.h"

class Font;

namespace Kiln {

// Counts the frames of each half second of real time.
class FPSCounter : public Component {
public:
    COMPONENT(FPSCounter, Component);

    int FramesPerSec() const { return m_frames_per_second; }

    HandlerList<int> OnFPSUpdate;

private:
    void OnStart() override { Start(*this, Count()); }
    Routine Count();

    float FIELD_DEFAULT(m_f_interval, 0.5f);
    int m_frames_per_second = 0;
};

// The frame rate as a red number in the top left corner, over the interface. There is at most one, and it lives as long
// as its parent. Misuse raises std::logic_error.
class FPSDisplay : public Component {
public:
    COMPONENT(FPSDisplay, Component);

    static void Open(const AssetRef<Font>& font, Node* tf_parent);
    // Shows or hides the number.
    static void Toggle(bool b_on);
};

}  // namespace Kiln
