// The set-up for the channel changer, to which no screen leads.
#include "features/chat/dormant/chain_ch_panel.h"
#include "tests/drive/driver.h"
#include "ui/panels.h"

SET_UP(channel_changer) {
    ShowPopUp<ChainChPanel>();
}
