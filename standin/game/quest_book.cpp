/*
 * Counts a player's deeds towards daily, weekly and main quests, and tells the lobby how they
 * stand. CountQuest is the entry: it raises both boards and the main chain, notes in the reply the
 * quests this fulfils, and then passes the deed on to the listeners. The book is reached through
 * QuestBook::Of, which first drops entries of past days and weeks, so resets happen on access and
 * need no timer.
 */
#include "standin/game/quest_book.h"

#include "standin/game/routes.h"

namespace StandIn {
namespace {

// Counts for the quests of one board, and notes those that this fulfils.
template <class Row>
void Count(const std::vector<Row>& rows, QuestBook::Board& board, const QuestDelta::Count& deed, int64_t now,
           std::vector<int>& cleared) {
    for (const Row& row : rows) {
        if (row.m_clear_term != deed.event_) continue;
        QuestBook::Entry& entry = board[row.m_n_id];
        // A quest is noted only by the deed that carries it over its goal. With a goal of 5 and a
        // count of 3, a deed of 3 gives 6 and clears it; the next deed finds it no longer open.
        const bool was_open = entry.count < row.m_n_clear_terms_value;
        // This time keeps the entry in the book, since QuestBook::Of drops those whose last time
        // is not of the present day or week.
        entry.last = now;
        entry.count += static_cast<int>(deed.count);
        if (was_open && entry.count >= row.m_n_clear_terms_value) cleared.push_back(row.m_n_id);
    }
}

// The daily and weekly replies have types of their own but the same fields, so one template fills
// both.
template <class Told>
std::vector<Told> Tell(const QuestBook::Board& board) {
    std::vector<Told> told;
    for (const auto& [id, entry] : board) {
        const DailyOccur counter{.last = Stamp(entry.last), .daily = entry.count};
        told.push_back({.id = id, .counter = counter, .collected = entry.collected});
    }
    return told;
}

void TellBoards(Call& call, const LobbyRequest& request, LobbyResponse& reply) {
    if (request.quick) return;
    const QuestBook& book = QuestBook::Of(call);
    LobbyResponse::Quest& quest = Made(reply.quest);
    quest.daily = Tell<LobbyResponse::DailyQuest>(book.daily);
    quest.weekly = Tell<LobbyResponse::WeeklyQuest>(book.weekly);
    for (const auto& [event, chain] : book.main) {
        quest.main.push_back({.event_ = event, .counter = chain.count, .collected_until = chain.collected_until});
    }
    Made(quest.guide).collected_until = book.guide_collected_until;
}

// deed EVENT COUNT
void Deed(Call& call, const Words& words) {
    const std::optional<QuestEventID> event = ParseEnum<QuestEventID>(words.Text(0));
    Require(event.has_value());
    // No reply waits for this delta, so it is dropped; the book and the listeners still get the
    // deed as in play.
    Optional<QuestDelta> untold;
    call.CountQuest(*event, words.Number(1), untold);
}

// guide QUEST: the guide quests are collected up to this one.
void Guide(Call& call, const Words& words) {
    QuestBook::Of(call).guide_collected_until = words.Number(0);
}

const Shares SHARES(TellBoards);
const Verb DEED("deed", Deed);
const Verb GUIDE("guide", Guide);

}  // namespace

QuestBook& QuestBook::Of(Call& call) {
    QuestBook& book = call.Part<QuestBook>();
    std::erase_if(book.daily, [&](const auto& quest) { return !call.IsToday(quest.second.last); });
    // Weeks are compared by the game's own reckoning, for the entry's last time and for now.
    std::erase_if(book.weekly, [&](const auto& quest) { return GameWeek(quest.second.last) != GameWeek(call.now); });
    return book;
}

void Call::CountQuest(QuestEventID event, int count, Optional<QuestDelta>& delta) {
    // The delta is made before the count is checked, so a count of zero still gives the reply an
    // empty one.
    QuestDelta& told = Made(delta);
    if (count <= 0) return;
    QuestBook& book = QuestBook::Of(*this);
    const QuestDelta::Count deed{.event_ = event, .count = count};
    told.count.push_back(deed);
    Count(tables.m_quest_daily.Rows(), book.daily, deed, now, told.daily_cleared);
    Count(tables.m_quest_weekly.Rows(), book.weekly, deed, now, told.weekly_cleared);

    // Main counts are not reset by day or week. The old value is kept to see which goals lie
    // between it and the new one.
    const int64_t before = std::exchange(book.main[event].count, book.main[event].count + count);
    for (const GameData::JoQuestMainRow& row : tables.m_quest_main.Rows()) {
        // The goal must lie above the old count and not above the new one. From 8, a deed of 5
        // gives 13: goals of 10 and 13 are noted, one of 8 was noted before.
        const bool is_reached = before < row.m_n_clear_terms_value && row.m_n_clear_terms_value <= before + count;
        if (row.m_clear_term == event && is_reached) told.main_cleared.push_back(row.m_n_id);
    }
    // Called last, so a listener that reads the book finds this deed already counted.
    for (const DeedListener::Listen listen : DeedListener::All()) listen(*this, event, count);
}

}  // namespace StandIn
