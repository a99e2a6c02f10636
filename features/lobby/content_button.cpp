/*
 * Draws a content's marks and its ticket count. ContentButton reads the template's colours once,
 * the first time it is shown, so that it can be dimmed and restored as often as the condition
 * changes.
 */
#include "features/lobby/content_button.h"

#include "platform/controls/button.h"
#include "ui/color_preset.h"
#include "ui/nodes.h"

REGISTER_COMPONENT(ContentButton);
REGISTER_COMPONENT(TicketCounter);

void ContentButton::Show(Lobby::ContentsCondition condition) {
    SetShown(m_lock, condition.is_locked);
    SetShown(m_new_mark, condition.is_new);
    SetShown(m_dot, condition.has_red_dot);
    Dim(condition.is_locked);
}

void ContentButton::Dim(bool is_locked) {
    Button& button = *GetNode().Get<Button>();
    // The colours have to be read before the first change, or grey would be kept as the open
    // colour. Slot 0 is the button's and slot i + 1 belongs to m_dims[i].
    if (m_open_colors.empty()) {
        m_open_colors.push_back(button.DefaultColor());
        for (const Widget* widget : m_dims) m_open_colors.push_back(widget->GetColor());
    }
    const Color grey = ColorPreset::lobby_inactive_content_icon;
    const Color locked = m_is_card ? ColorPreset::lobby_inactive_content_btn : grey;
    button.SetDefaultColor(is_locked ? locked : m_open_colors[0]);
    for (size_t i = 0; i < m_dims.size(); ++i) m_dims[i]->SetColor(is_locked ? grey : m_open_colors[i + 1]);
}

void TicketCounter::Show(int have, int max) const {
    // Of 5, 5 gives green, 3 orange and 0 white. The limit is tested first, so 0 of 0 is green.
    Show(have, max,
         have >= max ? ColorPreset::font_green
         : have > 0  ? ColorPreset::font_orange
                     : ColorPreset::font_white);
}

void TicketCounter::Show(int have, int max, Color color) const {
    ShowWithCountIn(have, max, color);
    m_max->SetColor(color);
    GetNode().Get<Label>()->SetColor(color);
}

void TicketCounter::ShowWithCountIn(int have, int max, Color color) const {
    SetText(m_have, have);
    SetText(m_max, max);
    m_have->SetColor(color);
}
