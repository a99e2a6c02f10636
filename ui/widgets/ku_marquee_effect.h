// Texts that are too long for their label, and scroll through it.
#pragma once

#include <string>

#include "platform/math/color.h"
#include "platform/scene/component.h"

class Label;
class Panel;

// Stands on a label of one row. When the text doesn't fit, two copies of it take turns behind a window of the label's
// size, with a pause before each pass; the label itself is empty meanwhile. A new text is noticed in the next frame.
class KUMarqueeEffect : public Component {
public:
    COMPONENT(KUMarqueeEffect, Component);

    // Starts over with the label's text, at once.
    void Init();
    void ChangeSubLabelColor(Color color);
    // Hides the scrolling texts of all labels, or shows them again.
    static void ToggleActivePanels(bool on);

private:
    void OnEnable() override { Init(); }
    void OnFrame() override;
    void MakeWindow();
    void PlaceCopies() const;

    // The gap between the copies, the pause, and the units that they move in a frame.
    int FIELD_DEFAULT(m_n_space_size, 96);
    float FIELD_DEFAULT(m_f_wait_seconds, 1.5f);
    float FIELD_DEFAULT(m_f_speed, 3);
    // A label that doesn't clamp scrolls from so many characters on.
    int FIELD_DEFAULT(m_n_text_max_count, 20);

    std::string m_org_text;
    Ref<Panel> m_generated_panel;
    Ref<Label> m_copies[2];
    float m_waited = 0;
    float m_moved = 0;
    bool m_scrolls = false;
};
