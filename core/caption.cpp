#include "core/caption.h"

#include "base/locale_ruler.h"
#include "platform/controls/text_input.h"
#include "platform/scene/node.h"

REGISTER_COMPONENT(Caption);

void Caption::Follow() {
    // The boot scene is there before any text is, so one that the table lacks may yet come.
    const std::string* text = Kiln::LocaleRuler::Shared().Get(m_sheet, m_key);
    if (text ? *text == m_shown : !IsLive() || !m_shown.empty()) return;
    m_shown = LocaleText(m_sheet, m_key);
    if (const Ref<TextInput> input = GetNode().Get<TextInput>()) {
        input->SetPlaceholder(m_shown);
    } else {
        GetNode().GetBelow<Label>()->SetText(m_shown);
    }
}
