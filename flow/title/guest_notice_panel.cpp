/*
 * Registers the guest warning as a component; its button handlers stand in the header.
 */
#include "flow/title/guest_notice_panel.h"

REGISTER_COMPONENT(GuestNoticePanel);
