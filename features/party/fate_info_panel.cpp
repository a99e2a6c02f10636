/*
 * Hands the character, which must not be null, to the fate list.
 */
#include "features/party/fate_info_panel.h"

#include "features/party/fate_list.h"
#include "ui/screen.h"

REGISTER_COMPONENT(FateInfoPanel);

void FateInfoPanel::UpdateView(CharRef character) {
    m_fates->UpdateView(*character);
}
