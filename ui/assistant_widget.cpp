/*
 * Finds the widget on its own node at each call, and answers clicks that have no handler.
 */
#include "ui/assistant_widget.h"

#include "platform/widgets/widget.h"
#include "ui/dialog.h"

REGISTER_COMPONENT(AssistantWidget);

Ref<Widget> AssistantWidget::uiWidget() const {
    return GetNode().Get<Widget>();
}

void AssistantWidget::OnUnhandledClick() {
    Dialog::TellNotReady();
}
