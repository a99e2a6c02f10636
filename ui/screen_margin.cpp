/*
 * Projects two opposite corners of a widget's bounds through its camera, and scales the gaps to
 * the screen's edges from present to original pixels.
 */
#include "ui/screen_margin.h"

#include "platform/device/device.h"
#include "platform/widgets/bounds.h"
#include "platform/widgets/widget.h"
#include "state/global_app.h"

Larch::Webview::Margin GetScreenSpaceMargin(const Widget& widget) {
    const Rect area = Bounds::InWorld(widget.GetNode()).value_or(Rect());
    const Vec3 low = widget.GetCamera()->WorldToScreen(Vec3(area.Center() - area.Size() / 2));
    const Vec3 high = widget.GetCamera()->WorldToScreen(Vec3(area.Center() + area.Size() / 2));
    const float width = Device::ScreenWidth(), height = Device::ScreenHeight();
    const GlobalApp::Resolution original = GlobalApp::inst()->originalResolution;
    // If the screen was 1920 wide and is now 960, across is 2, and a gap of 10 pixels becomes 20.
    const float across = original.width / width, up = original.height / height;
    return {.left = across * low.x,
            .top = up * (height - high.y),
            .right = across * (width - high.x),
            .bottom = up * low.y};
}
