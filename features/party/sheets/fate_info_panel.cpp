/*
 * Hands the character to the fate list, which does the showing.
 */
#include "features/party/sheets/fate_info_panel.h"

#include "features/party/team_edit/fate_list.h"
#include "ui/screen.h"

REGISTER_COMPONENT(FateInfoPanel);

void FateInfoPanel::UpdateView(CharRef character) {
    m_fates->UpdateView(*character);
}
