/*
 * Builds the record of a lane battle from two lists of fighters: their summed first-attack points
 * choose who begins, then both lists move into the record, joined by a plain user and a
 * computer-led one.
 */
#include "battle/view/content_state.h"

#include "state/remote_save_data.h"

REGISTER_COMPONENT(ContentState);

using namespace BattleEngine;

namespace {

int64_t FirstAttackPoints(const ContentState::Side& side) {
    int64_t sum = 0;
    for (const BCharOpenParam& member : side) sum += member.GetIntStat(Stat::FIRST_ATTACK_POINT);
    return sum;
}

FirstTurn FirstTurnOf(const ContentState::Side& allies, const ContentState::Side& enemies, bool is_defence) {
    const int64_t lead = FirstAttackPoints(allies) - FirstAttackPoints(enemies);
    // With sums of 30 and 30 the lead is 0, so the allies begin unless `is_defence` is set; with
    // 29 against 30 the enemies begin either way.
    return lead > 0 || (lead == 0 && !is_defence) ? FirstTurn::ALLY : FirstTurn::ENEMY;
}

SharedList<std::shared_ptr<BeUser>> PlayerAndComputer() {
    const auto computer = std::make_shared<BeUser>();
    computer->m_side = BE_CHAR_SIDE::ENEMY;
    computer->m_b_is_ai = true;
    return Share(std::vector{std::make_shared<BeUser>(), computer});
}

}  // namespace

ContentState::Side ContentState::Allies(PartyType kind) {
    return Player().parties.GetPartyInfo(kind).GetPartyBCharOpemParams();
}

BattleOpenParam ContentState::MakeDuel(Side allies, Side enemies, bool is_defence) {
    BattleOpenParam battle;
    // Must stay ahead of the moves below, since it reads both lists.
    battle.firstTurn = FirstTurnOf(allies, enemies, is_defence);
    battle.l_allies_param = Share(std::move(allies));
    battle.l_enemies_param = Share(std::move(enemies));
    battle.l_users = PlayerAndComputer();
    return battle;
}
