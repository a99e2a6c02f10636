/*
 * Shows a character's stats on two pages that share one way of filling a row, and a toggle picks
 * the page. The character must be stored before a page is refreshed, since the rows read it.
 */
#include "features/party/sheets/status_info_panel.h"

#include "ui/screen.h"
#include "ui/widgets/stat_rows.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(StatusInfoPanel);

void StatusInfoPanel::Init() {
    for (const Ref<UICustomWrap> list : m_lists) {
        list->Initialize<SiStat0Wdgt>([this](SiStat0Wdgt& row, int index) { row.UpdateData(*m_char_info, index); });
    }
}

void StatusInfoPanel::UpdateView(CharRef character) {
    m_char_info = character;
    SetText(m_title, TextKey{LocaleSheet::CHAR_ALLY_NAME, character->m_n_db_id});
    // Set silently because ShowPage is called right below.
    m_explains->SetSilently(false);
    ShowPage(false);
}

void StatusInfoPanel::ShowPage(bool explains) {
    const int page = explains ? 1 : 0;
    ShowOnly(m_pages, page);
    m_lists[page]->Refresh(SiStat0Wdgt::ROW_COUNT, true);
}
