#include "ui/assistant_widget.h"

#include "platform/widgets/widget.h"
#include "ui/dialog.h"
#include "ui/input_lock.h"

REGISTER_COMPONENT(AssistantWidget);

Ref<Widget> AssistantWidget::uiWidget() const {
    return GetNode().Get<Widget>();
}

// The dialog ends this hold. In a tutorial it stays until the next step clears the lock.
void AssistantWidget::OnUnhandledClick() {
    KUCamera::Hold();
    Dialog::TellNotReady();
}
