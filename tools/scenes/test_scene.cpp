/*
 * Draws a subclass's controls inside a window, or neither of them.
 */
#include "tools/scenes/test_scene.h"

#include "tools/hub/layout.h"

REGISTER_COMPONENT(TestScene);

void TestScene::OnGui() {
    if (!HasControls()) return;
    // On a screen 1920 wide, a share of 0.25 gives 480.
    const Vec2 size = Gui::Screen() * m_window;
    const Gui::Window window(std::string(GetClass().name), {HubLayout::MARGIN, HubLayout::MARGIN, size.x, size.y},
                             Gui::Window::SHEER);
    DrawControls();
}
