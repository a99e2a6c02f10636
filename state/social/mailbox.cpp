/*
 * Turns the server's mail lists into the two boxes and keeps the counts in m_news in step with
 * them. SetMails and RemoveCollected both end in Recount, which overwrites the count of the box
 * they touched, while FillRsdNewsValue takes both counts from the server. The mark is decided only
 * there, by comparing the server's counts with the previous ones. Listing a box leaves those
 * previous counts alone; collecting moves them.
 */
#include "state/social/mailbox.h"

#include <algorithm>
#include <span>

#include "base/json.h"
#include "base/locale_ruler.h"
#include "base/log.h"
#include "base/utility_time.h"

using protos::MailType;

namespace {

constexpr size_t MAX_MAIL_AMOUNT = 99;

// The items of a text like [{"r": "GOLD:0", "q": 500}], where a quantity may also stand in quotes.
std::optional<std::vector<ItemInfo>> ReadAttachments(std::string text) {
    const std::optional<Json> list = Json::Parse(std::move(text));
    if (!list || !list->IsArray()) return std::nullopt;

    std::vector<ItemInfo> items;
    for (const Json& item : list->Items()) {
        const std::optional<int> quantity = Text::Parse<int>(item["q"].AsText());
        // One bad item rejects the whole list, so a mail doesn't show just a part of its
        // attachments.
        if (!quantity || !item["r"].IsText()) return std::nullopt;
        items.emplace_back(item["r"].AsText(), *quantity);
    }
    return items;
}

std::string Localized(const std::string& text) {
    const int key = MailInfo::GetParsedLocaleId(text);
    return key < 0 ? text : LocaleText(LocaleSheet::SERVER, key);
}

}  // namespace

MailInfo MailInfo::From(const protos::Mail& mail) {
    MailInfo info{mail.id, mail.from, mail.title, mail.body, {}, SecondsOf(mail.ctime)};
    if (!mail.attachments || mail.attachments->empty()) return info;

    if (auto items = ReadAttachments({mail.attachments->begin(), mail.attachments->end()})) {
        info.m_l_attachments = std::move(*items);
    } else {
        Log::Error("The attachments of mail {0} can't be read", mail.id);
    }
    return info;
}

int MailInfo::GetParsedLocaleId(std::string_view text) {
    const size_t first = text.find('@');
    const size_t last = text.rfind('@');
    // Without a sign both searches give npos, and with one they meet at the same place, so either
    // way the answer is -1. In "@1234@" the signs are at 0 and 5, and the four characters from 1
    // are parsed.
    return first == last ? -1 : Text::Parse<int>(text.substr(first + 1, last - first - 1)).value_or(-1);
}

std::string MailInfo::GetTitle() const {
    return Localized(m_title);
}

std::string MailInfo::GetBody() const {
    return Localized(m_body);
}

std::vector<MailInfo>& Mailbox::Box(MailType type) {
    return type == MailType::Normal ? m_l_mail_normal : m_l_mail_permanent;
}

void Mailbox::SetMails(MailType type, const std::vector<protos::Mail>& mails) {
    const bool is_normal = type == MailType::Normal;
    // The cut comes before the check for expiry. If 10 of the first 99 have expired, 89 remain,
    // and the hundredth doesn't move up.
    const size_t count = is_normal ? std::min(mails.size(), MAX_MAIL_AMOUNT) : mails.size();
    Box(type).clear();
    for (const protos::Mail& mail : std::span(mails).first(count)) {
        const bool has_expired = is_normal && UtilityTime::CheckMailTime(SecondsOf(mail.ctime)) < TimeSpan();
        if (!has_expired) Box(type).push_back(MailInfo::From(mail));
    }
    Recount(type);
}

int Mailbox::RemoveCollected(MailType type, const std::vector<protos::MailCollectResponse::Collected>& collected) {
    std::vector<MailInfo>& box = Box(type);
    int position = -1;
    for (const auto& one : collected) {
        const auto mail = std::ranges::find(box, one.mailid, &MailInfo::m_id);
        if (mail == box.end()) continue;
        position = static_cast<int>(mail - box.begin());
        box.erase(mail);
    }
    (type == MailType::Normal ? m_n_prev_normal_mail : m_n_prev_permanent_mail) = Recount(type);
    // The position was taken before the erase, so it is the row that the mail had. An empty list
    // answers 0 too.
    return collected.size() == 1 ? position : 0;
}

void Mailbox::FillRsdNewsValue(const protos::News& news) {
    m_news = news;
    if (news.normal == 0 && news.permanent == 0) {
        m_n_prev_normal_mail = m_n_prev_permanent_mail = 0;
        m_b_mail_noti_mark = false;
    } else if (m_n_prev_normal_mail != news.normal || m_n_prev_permanent_mail != news.permanent) {
        m_b_mail_noti_mark = true;
    }
}

// Assigns through the count that the type selects and returns the new size. RemoveCollected stores
// it as the previous count as well: after 2 of 5 mails are collected both are 3, and a reply that
// tells of 3 is no news for that box.
int Mailbox::Recount(MailType type) {
    return (type == MailType::Normal ? m_news.normal : m_news.permanent) = static_cast<int>(Box(type).size());
}
