// What the requests have to announce, such as a rare summon, goes out to the public channel.
#include "net/hooks.h"
#include "state/chat_mgr.h"
#include "ui/hooks.h"

namespace {

void AnnounceInChat() {
    NetHooks::Get().on_system_chat_line.Add(
        [](const std::string& line) { ChatMgr::inst()->ChatSend(ChatType::SYSTEM, line); });
}

}  // namespace

AT_BOOT(AnnounceInChat);
