// The two boxes of mail. Collecting a mail deletes it, whether or not it still has something to give.
#include <algorithm>

#include "base/record_json.h"
#include "protocol/lobby.h"
#include "standin/game/letters.h"
#include "standin/game/raid_season.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

// Keeps all letters of the account in one list and shows them as two boxes according to their
// type. List, Collect and TellNews reach them through LettersOf, and new ones come in through
// SendLetter. Age is judged only when a letter is read, so an expired one stays stored, unseen,
// until it is collected.
constexpr int KEPT_SECONDS = 7 * SECONDS_PER_DAY;

struct Letters {
    RECORD(Letters);

    // The newest first.
    std::vector<Letter> FIELD(all);
    // Not lowered when letters are erased, so the id of a collected letter is not given out again.
    int64_t FIELD(last_id);
};

struct Attachment {
    RECORD(Attachment);

    std::string FIELD(r);
    int FIELD(q);
};

std::vector<Letter>& LettersOf(Call& call) {
    // Runs before the list is handed out, so that callers do not hold an iterator into it
    // meanwhile.
    TurnRaidSeason(call);
    return call.Part<Letters>().all;
}

bool IsIn(const Call& call, const Letter& letter, MailType box) {
    // A normal letter is still there at exactly 604800 seconds of age and gone one second later.
    // Permanent ones do not age.
    return letter.type == box && (box == MailType::Permanent || call.now - letter.sent_at <= KEPT_SECONDS);
}

Mail Told(const Letter& letter) {
    Mail mail{.id = letter.id, .from = letter.from, .title = letter.title, .body = letter.body};
    mail.ctime = Stamp(letter.sent_at);
    // A letter without goods keeps its attachments unset instead of carrying an empty list.
    if (letter.goods.empty()) return mail;

    std::string list;
    for (const ItemInfo& goods : letter.goods) {
        // Writes a JSON array by hand: the first record brings the opening bracket and each
        // further one a comma.
        list += (list.empty() ? "[" : ",") + ToJson(Attachment{.r = goods.m_rcode, .q = goods.m_n_quantity});
    }
    list += ']';
    mail.attachments = Bytes(list.begin(), list.end());
    return mail;
}

void List(Call& call, const MailListRequest& request, MailListResponse& reply) {
    for (const Letter& letter : LettersOf(call)) {
        if (IsIn(call, letter, request.type)) reply.mails.push_back(Told(letter));
    }
}

// An id that is gone already is passed over, so that a request can be sent twice.
void Collect(Call& call, const MailCollectRequest& request, MailCollectResponse& reply) {
    std::vector<Letter>& letters = LettersOf(call);
    for (const int64_t id : request.ids) {
        const auto letter = std::ranges::find(letters, id, &Letter::id);
        if (letter == letters.end()) continue;
        // A letter can be collected only through the box it belongs to.
        Require(letter->type == request.type);
        MailCollectResponse::Collected& collected = reply.collects.emplace_back();
        collected.mailid = id;
        Made(collected.inven);
        // The type has just been checked, so this depends on age alone: an expired letter is
        // reported and deleted but gives nothing.
        if (IsIn(call, *letter, request.type)) call.Grant(letter->goods, collected.inven);
        // Comes last, as it ends the iterator. The next id is searched afresh, and one listed
        // twice is passed over the second time.
        letters.erase(letter);
    }
}

void TellNews(Call& call, const LobbyRequest&, LobbyResponse& reply) {
    for (const Letter& letter : LettersOf(call)) {
        // Adds 1 or 0, so expired letters are not counted.
        Made(reply.news).normal += IsIn(call, letter, MailType::Normal);
        Made(reply.news).permanent += IsIn(call, letter, MailType::Permanent);
    }
}

// mail SENDER TITLE BODY [RCODE AMOUNT]... [permanent=1] [left=SECONDS]
void Deliver(Call& call, const Words& words) {
    // With left=3600, the letter is dated 6 days and 23 hours back and expires in an hour. Without
    // it the two terms cancel out and the letter is sent now.
    Letter letter{.type = words.Option("permanent", 0) ? MailType::Permanent : MailType::Normal,
                  .from = words.Text(0),
                  .title = words.Text(1),
                  .body = words.Text(2),
                  .sent_at = call.now - KEPT_SECONDS + words.Option("left", KEPT_SECONDS)};
    for (size_t i = 3; i < words.Count(); i += 2) letter.goods.emplace_back(words.Text(i), words.Number(i + 1));
    SendLetter(call, std::move(letter));
}

const Routes ROUTES(List, Collect);
const Shares SHARES(TellNews);
const Verb MAIL("mail", Deliver);

}  // namespace

void SendLetter(Call& call, Letter letter) {
    Letters& letters = call.Part<Letters>();
    letter.id = ++letters.last_id;
    // Put in front, because List tells the letters in stored order.
    letters.all.insert(letters.all.begin(), std::move(letter));
}

}  // namespace StandIn
