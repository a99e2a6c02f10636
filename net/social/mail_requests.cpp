/*
 * Fetches a mailbox or collects from it, and updates the player's state before the caller gets the
 * answer.
 */
#include "net/social/mail_requests.h"

#include "net/deltas.h"
#include "net/send.h"
#include "state/remote_save_data.h"

using namespace protos;

Request<> RequestMailList(MailType mail_type) {
    return Send(MailListRequest{.type = mail_type},
                [=](MailListResponse& reply) { Player().m_mail.SetMails(mail_type, reply.mails); });
}

Request<CollectedMail> ReqMailReceive(MailType mail_type, std::vector<int64_t> l_mail_ids) {
    return Send(MailCollectRequest{.type = mail_type, .ids = std::move(l_mail_ids)}, [=](MailCollectResponse& reply) {
        for (MailCollectResponse::Collected& mail : reply.collects) ApplyDeltas(mail, mail.inven);
        // Must run before the return, which moves the collected mails out of the reply and would
        // leave nothing to remove by.
        const int position = Player().m_mail.RemoveCollected(mail_type, reply.collects);
        return CollectedMail{std::move(reply.collects), position};
    });
}
