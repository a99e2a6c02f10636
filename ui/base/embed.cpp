/*
 * Makes an embedded widget once, and shows it at each call.
 */
#include "ui/base/embed.h"

#include "ui/base/ui_base.h"
#include "ui/panels.h"

REGISTER_COMPONENT(Embed);

void Embed::Create() {
    if (!m_embedded) m_embedded = CreateWidget(m_widget, &GetNode());
    SetShown(m_embedded, true);
}
