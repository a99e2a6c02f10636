// What other features of the stand-in may ask of the mailbox.
#pragma once

#include "protocol/mail.h"
#include "standin/game/call.h"

namespace StandIn {

// Title and body are texts, or "@KEY@" for one of the sheet SERVER.
struct Letter {
    RECORD(Letter);

    int64_t FIELD(id);
    MailType FIELD(type);
    std::string FIELD(from);
    std::string FIELD(title);
    std::string FIELD(body);
    std::vector<ItemInfo> FIELD(goods);
    int64_t FIELD(sent_at);
};

// Puts it on top of its box, under an id of its own.
void SendLetter(Call& call, Letter letter);

}  // namespace StandIn
