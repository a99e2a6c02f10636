// Texts that are written letter by letter:
//
//     lbl_desc  Label 900x160  Typewriter rate=30
#pragma once

#include "platform/scene/component.h"
#include "platform/scene/handler_list.h"

// Uncovers the text of the label on its node, on game time. The rows are those of the whole text, so no word jumps.
class Typewriter : public Component {
public:
    COMPONENT(Typewriter, Component);

    // Covers the text and begins to write it. An empty one finishes with the next frame.
    void Restart();
    // If it is still writing: shows all at once, and runs the finish list.
    void Finish();
    bool IsWriting() const { return m_writing; }

    // Characters per second.
    int FIELD_DEFAULT(rate, 30);
    HandlerList<> FIELD(on_finished);

private:
    void OnFrame() override;

    bool m_writing = false;
    // How many characters are due, with the fraction of the next.
    float m_written = 0;
};
