// What a handler of the stand-in game server works with: one request's copy of the account, and the few verbs.
#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <random>
#include <string_view>

#include "base/text.h"
#include "data/item_info.h"
#include "data/local_game_data.h"
#include "protocol/deltas.h"
#include "protocol/result_codes.h"
#include "standin/game/account.h"

// Nearly every reply has one, and its description reaches many messages. goods.cpp alone compiles it.
extern template std::span<const Field> RecordDetail::Fields<protos::InventoryDelta>();

namespace StandIn {

// Handlers speak of little else than messages and table rows.
using namespace protos;
using GameData::ItemCategory;

// Thrown to end a request with this code. Nothing of the account changes, and the reply holds the code alone.
struct Refusal {
    ResultCode code;
};

// Refuses unless the condition holds.
void Require(bool condition, ResultCode code = ResultCode::BAD_REQUEST);
// What a look-up has found; refuses if it has found nothing.
template <class Row>
Row& Require(Row* row, ResultCode code = ResultCode::BAD_REQUEST) {
    Require(row != nullptr, code);
    return *row;
}

// A reply's sub-record, which is made if it is not there yet.
template <class T>
T& Made(Optional<T>& field) {
    return field ? *field : field.emplace();
}

inline constexpr int64_t SECONDS_PER_HOUR = 3600;
inline constexpr int64_t SECONDS_PER_DAY = 24 * SECONDS_PER_HOUR;
// Game days, weeks (from Monday) and months by number. All turn at 20:00 UTC.
int64_t GameDay(int64_t unix_seconds);
int64_t GameWeek(int64_t unix_seconds);
int64_t GameMonth(int64_t unix_seconds);
Timestamp Stamp(int64_t unix_seconds);
Item ItemOf(const ItemInfo& goods);

// One transaction. A handler changes `account` freely: it is kept if the reply says OK, and dropped otherwise.
class Call {
public:
    Call(Account account, const GameData::LocalGameData& tables, int64_t now, std::mt19937& generator);

    // A feature's own record of this account; a fresh one until it is first changed. Its name must be unique.
    template <Record T>
    T& Part() {
        OpenPart& part = m_parts[std::string(T::RECORD_NAME)];
        if (!part.value) Open(part = {&TypeOf<T>(), std::make_shared<T>()});
        return *static_cast<T*>(part.value.get());
    }

    // From 0 to below the count.
    int Roll(int count);
    bool IsToday(int64_t unix_seconds) const { return GameDay(unix_seconds) == GameDay(now); }

    // How much the player has of a currency, of stamina, of tickets or of an item.
    int64_t Amount(std::string_view rcode) const;
    // Gives goods of any kind, characters, runes and skins too, and tells them in the delta. Empty goods are skipped.
    void Grant(const ItemInfo& goods, Optional<InventoryDelta>& delta);
    void Grant(const std::vector<ItemInfo>& goods, Optional<InventoryDelta>& delta);
    // Takes goods, or refuses with the code. A balance is told either in a field of its own, for which the first form
    // gives what is left, or in a delta: never in both.
    int Pay(const ItemInfo& price, ResultCode if_short);
    void Pay(const ItemInfo& price, ResultCode if_short, Optional<InventoryDelta>& delta);

    // The four refuse when the player doesn't own it. A reference is good until the next is granted or removed.
    Character& OwnCharacter(int64_t id);
    Rune& OwnRune(int64_t id);
    void RemoveCharacter(int64_t id, Optional<InventoryDelta>& delta);
    void RemoveRune(int64_t id, Optional<InventoryDelta>& delta);

    // Experience, up to the highest level. A new level of the player brings stamina and counts for the quests.
    void GrantExp(Character& character, int exp) const;
    ExpDelta GrantUserExp(int exp, Optional<QuestDelta>& quest);
    // Counts a deed on the daily, weekly and main boards, and tells it in the delta.
    void CountQuest(QuestEventID event, int count, Optional<QuestDelta>& delta);

    // The account as it is to be kept.
    Account Finish();

    // Its stamina and tickets are recharged up to `now`.
    Account account;
    const GameData::LocalGameData& tables;
    // Unix seconds.
    const int64_t now;

private:
    struct OpenPart {
        const ValueType* type = nullptr;
        std::shared_ptr<void> value;
    };

    void Open(OpenPart& part) const;
    void Recharge();
    int Add(const ItemInfo& goods, int amount);
    InventoryDelta::Summon AddCharacter(int no);
    Rune AddRune(int no);

    std::mt19937& m_generator;
    std::map<std::string, OpenPart> m_parts;
};

}  // namespace StandIn
