// The one rule of an event trigger.
#include "platform/controls/event_trigger.h"

REGISTER_COMPONENT(EventTrigger);

void EventTrigger::Run(const HandlerList<>& list) const {
    if (IsEnabled()) list.Run();
}
