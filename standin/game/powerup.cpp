// A character's levels, which take potions, and its stars, which take other characters. Both cost gold.
#include "protocol/character.h"
#include "standin/game/roster.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

constexpr int HIGHEST_STAR = 6;
// Each quality is as likely as it is frequent.
constexpr int QUALITY_LOTS[] = {0, 0, 0, 0, 0, 0, 0, 1, 1, 2};

bool IsAtCap(const Call& call, const Character& character) {
    return character.level >= call.tables.GetCharMaxLvRow(character.star).char_max_lv;
}

// The potions are drunk in their order, and those that are left at the cap stay with the player.
CharExpUpResponse::Verbose Feed(Call& call, const CharExpUpRequest::Param& meal, Optional<InventoryDelta>& delta) {
    Character& character = call.OwnCharacter(meal.char_id);
    Require(!meal.victim.empty() && !IsAtCap(call, character));
    CharExpUpResponse::Verbose outcome{.quality = QUALITY_LOTS[call.Roll(std::size(QUALITY_LOTS))]};
    for (const Item& potions : meal.victim) {
        const int exp = Require(call.tables.GetExpPotionRow(potions.item_id)).m_n_exp_profit;
        Require(potions.quantity > 0, ResultCode::ITEM_WRONG_COUNT);
        Require(call.Amount(potions.item_id) >= potions.quantity, ResultCode::ITEM_NOT_ENOUGH_ITEM);
        int drunk = 0;
        for (; drunk < potions.quantity && !IsAtCap(call, character); ++drunk) call.GrantExp(character, exp);
        call.Pay({potions.item_id, drunk}, ResultCode::ITEM_NOT_ENOUGH_ITEM, delta);
        if (drunk < potions.quantity) outcome.returned.push_back(ItemOf({potions.item_id, potions.quantity - drunk}));
    }
    outcome.char_ = character;
    return outcome;
}

void LevelUp(Call& call, const CharExpUpRequest& request, CharExpUpResponse& reply) {
    Require(!request.param_.empty());
    int price = 0;
    for (const CharExpUpRequest::Param& meal : request.param_) {
        reply.verbose.push_back(Feed(call, meal, reply.inven));
        for (const Item& potions : meal.victim)
            price += call.tables.GetExpPotionRow(potions.item_id)->m_n_gold_cost * potions.quantity;
    }
    Require(request.gold == price, ResultCode::CHAR_WRONG_COST);
    Require(request.has == call.account.wallet.gold, ResultCode::CHAR_WRONG_GOLD);
    reply.gold = PayForGrowth(call, price);
}

// It takes as many characters of its star as it has stars, and keeps its level.
void StarUp(Call& call, const CharStarUpRequest& request, CharStarUpResponse& reply) {
    const int star = call.OwnCharacter(request.char_id).star;
    Require(request.want == star + 1 && request.want <= HIGHEST_STAR && std::ssize(request.victims) == star);
    for (const int64_t id : request.victims) {
        Require(id != request.char_id);
        Require(call.OwnCharacter(id).star == star, ResultCode::CHAR_NOT_ENOUGH_STAR);
        SpendCharacter(call, id, reply.removed);
    }
    Character& target = call.OwnCharacter(request.char_id);
    Require(IsAtCap(call, target));
    target.star = request.want;
    reply.upgraded = target;
    reply.gold = PayForGrowth(call, call.tables.GetCharMaxLvRow(request.want).need_gold);

    call.CountQuest(QuestEventID::Q_STAR_UP, 1, reply.quest);
    if (request.want == 4) call.CountQuest(QuestEventID::Q_STAR_UP_4, 1, reply.quest);
    if (request.want == 5) call.CountQuest(QuestEventID::Q_STAR_UP_5, 1, reply.quest);
    if (request.want == 6) call.CountQuest(QuestEventID::Q_STAR_UP_6, 1, reply.quest);
}

// exp CHARACTER AMOUNT
void GiveExp(Call& call, const Words& words) {
    call.GrantExp(call.OwnCharacter(words.Number(0)), words.Number(1));
}

const Routes ROUTES(LevelUp, StarUp);
const Verb EXP("exp", GiveExp);

}  // namespace
}  // namespace StandIn
