// The player's mail.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "data/item_info.h"
#include "protocol/lobby.h"
#include "protocol/mail.h"

// One mail. Its title and its body may each name a text of the sheet SERVER: "@1234@".
struct MailInfo {
    // A mail as the server lists it. Attachments that can't be read are logged and left out.
    static MailInfo From(const protos::Mail& mail);
    // The number between the first and the last at sign, or -1.
    static int GetParsedLocaleId(std::string_view text);

    // Title and body as the player reads them.
    std::string GetTitle() const;
    std::string GetBody() const;

    bool operator==(const MailInfo&) const = default;

    int64_t m_id = 0;
    std::string m_from;
    std::string m_title;
    std::string m_body;
    // Only for show: what a mail really gives is told when it is collected.
    std::vector<ItemInfo> m_l_attachments;
    // When it was sent. A normal mail expires seven days later.
    int64_t m_delete_time = 0;
};

// The two boxes as they were last listed, and the counts behind the lobby's mail button.
class Mailbox {
public:
    RECORD(Mailbox);

    // The mails of one box.
    std::vector<MailInfo>& Box(protos::MailType type);

    // Replaces a box. Of normal mail it takes the first 99, less those that have expired.
    void SetMails(protos::MailType type, const std::vector<protos::Mail>& mails);
    // Removes the collected mails, and answers the position from which a list on the screen has changed: that of a
    // single mail (-1 if it was not listed), and 0 for several.
    int RemoveCollected(protos::MailType type, const std::vector<protos::MailCollectResponse::Collected>& collected);
    // Takes the counts of a lobby reply. The mark is set when they tell of something new, and goes with the last mail.
    void FillRsdNewsValue(const protos::News& news);

    std::vector<MailInfo> m_l_mail_normal;
    std::vector<MailInfo> m_l_mail_permanent;
    protos::News FIELD(m_news);
    // The counts as the player last saw them.
    int m_n_prev_normal_mail = 0;
    int m_n_prev_permanent_mail = 0;
    bool m_b_mail_noti_mark = false;

private:
    int Recount(protos::MailType type);
};
