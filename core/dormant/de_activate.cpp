/*
 * One routine waits, then switches off the node that runs it.
 */
#include "core/dormant/de_activate.h"

#include "platform/routine/wait.h"
#include "platform/scene/node.h"

REGISTER_COMPONENT(DeActivate);

Routine DeActivate::CoDeActivate() {
    co_await Wait::Seconds(m_f_duration);
    GetNode().SetActive(false);
}
