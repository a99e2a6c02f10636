// A character's awakening, which takes a copy of it or a skill book, and no gold.
#include "protocol/character.h"
#include "standin/game/roster.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

void SpendCopy(Call& call, const Character& target, int64_t copy_id, Optional<InventoryDelta>& delta) {
    const Character& copy = call.OwnCharacter(copy_id);
    Require(copy.id != target.id && copy.no == target.no);
    SpendCharacter(call, copy_id, delta);
}

// A book is for one character, or for all of a rarity.
void SpendBook(Call& call, const Character& target, const ItemInfo& book, Optional<InventoryDelta>& delta) {
    const GameData::Rarity rarity = Require(call.tables.GetCharAllyData(target.no)).rarity;
    Require(book.m_category == ItemCategory::CHAR_SKILL_BOOK);
    Require(book.m_id == std::to_string(target.no) || book.m_id == NameOf(rarity));
    call.Pay(book, ResultCode::BAD_REQUEST, delta);
}

void Awaken(Call& call, const CharAwakenRequest& request, CharAwakenResponse& reply) {
    const CharAwakenRequest::Param& wish = OrEmpty(request.param_);
    Character& target = call.OwnCharacter(wish.char_id);
    Require(wish.want == target.awaken + 1 && wish.want <= call.tables.ConstData().max_char_awaken);
    target.awaken = wish.want;
    reply.updated = target;

    if (wish.item.empty()) {
        SpendCopy(call, target, wish.victim, reply.inven);
    } else {
        SpendBook(call, target, {wish.item, 1}, reply.inven);
    }
    call.CountQuest(QuestEventID::Q_AWAKEN, 1, reply.quest);
}

const Routes ROUTES(Awaken);

}  // namespace
}  // namespace StandIn
