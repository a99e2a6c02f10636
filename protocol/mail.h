// The player's two mailboxes.

#pragma once

#include "protocol/common.h"
#include "protocol/deltas.h"
#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// A mailbox. Normal mail expires, permanent mail doesn't.
ENUM(MailType, Normal, Permanent);

// One mail. Title and body are texts, or a key of the server's text sheet between two at signs.
struct Mail {
    MESSAGE(Mail);
    int64_t FIELD(id, 1);
    std::string FIELD(from, 2);
    std::string FIELD(title, 3);
    std::string FIELD(body, 4);
    Optional<Bytes> FIELD(attachments, 5);  // a JSON array of {"r": item, "q": quantity}
    Optional<Timestamp> FIELD(ctime, 6);
};

// Asks for the mail in one box.
struct MailListRequest {
    MESSAGE(MailListRequest);
    POSTED_TO("api/mail/list", MailListResponse);
    MailType FIELD(type, 1);
};

// The reply: the mails.
struct MailListResponse {
    MESSAGE(MailListResponse);
    ResultCode FIELD(result, 1);
    std::vector<Mail> FIELD(mails, 2);
};

// Takes the attachments of some mails.
struct MailCollectRequest {
    MESSAGE(MailCollectRequest);
    POSTED_TO("api/mail/collect", MailCollectResponse);
    MailType FIELD(type, 1);
    std::vector<int64_t> FIELD(ids, 2);
};

// The reply: what each mail gave.
struct MailCollectResponse {
    // What one mail gave.
    struct Collected {
        MESSAGE(Collected);
        int64_t FIELD(mailid, 1);
        Optional<InventoryDelta> FIELD(inven, 2);
        Optional<QuestDelta> FIELD(quest, 3);
    };

    MESSAGE(MailCollectResponse);
    ResultCode FIELD(result, 1);
    std::vector<Collected> FIELD(collects, 2);
};

}  // namespace protos
