// The mailbox.
#pragma once

#include <cstdint>
#include <vector>

#include "net/request.h"
#include "protocol/mail.h"

// What a collection has brought.
struct CollectedMail {
    std::vector<protos::MailCollectResponse::Collected> collects;
    // Where the box has changed; see Mailbox::RemoveCollected.
    int position = 0;
};

// Fetches the mails of one box.
Request<> RequestMailList(protos::MailType mail_type);
// Takes what some mails carry. Only those that the server names leave the box.
Request<CollectedMail> ReqMailReceive(protos::MailType mail_type, std::vector<int64_t> l_mail_ids);
