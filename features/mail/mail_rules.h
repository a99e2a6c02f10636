// What may be collected from a box of mail, and how that is shown.
#pragma once

#include <span>

#include "net/social/mail_requests.h"
#include "state/social/mailbox.h"

// The mails that one request collects, and why others were left.
struct MailChoice {
    std::vector<int64_t> ids;
    bool lacks_char_room = false;
    bool lacks_rune_room = false;
    bool has_full_stack = false;
};

// Whether a mail of that box has not expired.
bool IsAlive(const MailInfo& mail, protos::MailType box);
// Goes down a box, and takes every living mail whose attachments fit beside those taken before.
MailChoice ChooseWhatFits(std::span<const MailInfo> mails, protos::MailType box);

// Puts items into the order of their table.
void SortMailItems(std::vector<ItemInfo>& items);
// What some mails have brought, each kind once and in that order.
std::vector<ItemInfo> ConvertCollectedToItemInfoList(const CollectedMail& collected);
