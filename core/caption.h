// Fixed texts in templates:
//
//     btn_collect  :button Caption key=5600
//     lbl_notice   :title  Caption key=19 sheet=IMPORTED
#pragma once

#include <string>

#include "base/locale_data.h"
#include "platform/scene/component.h"

// Puts a text of the locale into the first label on or below its node, or into the placeholder of a text input on it,
// and follows a change of language.
class Caption : public Component {
public:
    COMPONENT(Caption, Component);

    int Key() const { return m_key; }
    LocaleSheet Sheet() const { return m_sheet; }

private:
    void OnCreate() override { Follow(); }
    void OnEnable() override { Follow(); }
    void OnFrame() override { Follow(); }

    void Follow();

    int FIELD(m_key);
    LocaleSheet FIELD_DEFAULT(m_sheet, LocaleSheet::UI_TEXT);
    // What it has last put there. A text that code has set meanwhile stays until this one changes.
    std::string m_shown;
};
