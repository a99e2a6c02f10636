// The base of the game's widgets: rows, thumbnails, and the panes of large panels.
#pragma once

#include "ui/base/ui_base.h"

class Widget;

// An interface object within a panel, whose controls have the same default handlers as a panel's.
class AssistantWidget : public UiBase {
public:
    COMPONENT(AssistantWidget, UiBase);

    // The widget on its own node, or none.
    Ref<Widget> uiWidget() const;

private:
    bool HasDefaultHandlers() const final { return true; }
    void OnUnhandledClick() final;
};
