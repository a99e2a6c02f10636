// The frame of the test scenes.
#pragma once

#include "platform/debug/debug_view.h"
#include "platform/debug/gui.h"
#include "platform/routine/wait.h"
#include "tools/tool_scenes.h"

// Registers a class and the scene of its name.
#define TEST_SCENE(Class, ...) \
    REGISTER_COMPONENT(Class); \
    TOOL_SCENE(Class, __VA_ARGS__)

// One window at the top left, which bears the name of the class.
class TestScene : public DebugView {
public:
    COMPONENT(TestScene, DebugView);

protected:
    virtual void DrawControls() {}
    // Off, there is no window either.
    virtual bool HasControls() const { return true; }

    // A button as wide as the window.
    static bool Button(std::string_view caption) { return Gui::Button(std::string(caption), {.width = Gui::WIDE}); }

private:
    void OnGui() final;

    // In shares of the screen. A height of 0 is what the controls need.
    Vec2 FIELD_DEFAULT(m_window, Vec2(0.25f, 0));
};
