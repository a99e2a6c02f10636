// Where a widget lies on the screen, for the views that the device draws over it.
#pragma once

#include "core/native/webview_adapter.h"

class Widget;

// The distances from a widget, with its children, to the screen's edges, in pixels of the screen as it was at the
// start.
Larch::Webview::Margin GetScreenSpaceMargin(const Widget& widget);
