/*
 * Draws the battle's mana, its round and the three star conditions from the present state of the
 * battle. Each gauge has a plain way to set itself up, and updates to call when something changes.
 * The stars rely on that order: Reset makes them whole, and the updates after it can only make
 * them blink or break.
 */
#include "battle/view/fight/gauges.h"

#include <algorithm>

#include "battle/view/battle_mgr.h"
#include "battle/view/on_show.h"
#include "data/local_game_data.h"
#include "platform/tween/node_tween.h"
#include "platform/tween/tweens.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"

REGISTER_COMPONENT(ManaGauge);
REGISTER_COMPONENT(RoundCounter);
REGISTER_COMPONENT(StarConditions);

namespace {

constexpr UiText DAMAGE_BONUS{2296};
constexpr float PUNCH_SECONDS = 0.2f;
constexpr float OVER_ROUND_PUNCH = 1.2f;
// With so few deaths or turns left, a star blinks.
constexpr int STG_STAR_COND_DEAD = 1;
constexpr int STG_STAR_COND_TURN = 9;

// Ends the punch before, which leaves its node as it was.
void Punch(Tween& punch, const Label& label, float power = 1) {
    punch.Kill(true);
    // Callers keep one tween per gauge, so a new punch finds the one before even if that was on
    // another label.
    punch = Tweens::PunchScale(&label.GetNode(), {power, power, 0}, PUNCH_SECONDS).SetEase(Ease::Linear);
}

const GameData::JoChapterStageRow& Stage() {
    return *Tables().GetChapterStageData(Caster().m_n_stage_db_id());
}

}  // namespace

void ManaGauge::UpdateView() const {
    SetText(m_max, Caster().m_n_max_mana());
    SetText(m_own, Caster().m_n_cur_mana());
    ShowFirst(m_pips, Caster().m_n_cur_mana());
    // No pip is new when the gauge is set up, so none sparks.
    ShowFirst(m_sparks, 0);
}

void ManaGauge::UpdateWithMotion() {
    const int mana = Caster().m_n_cur_mana();
    Punch(m_punch, *m_own);
    SetText(m_own, mana);
    for (int i = 0; i < std::ssize(m_pips); ++i) {
        // Has to run before the pips are updated, as it finds the new ones by their still being
        // hidden. From 3 to 5 mana, pips 3 and 4 spark; when mana falls, none does.
        if (i < mana && !m_pips[i]->IsActiveSelf()) SetShown(m_sparks[i], true);
    }
    ShowFirst(m_pips, mana);
}

bool RoundCounter::IsOverRound(int round) {
    // Raids have no such bonus, however long they last.
    return !Caster().IsRaid() && round >= Tables().ConstData().battle_buff_round;
}

void RoundCounter::UpdateRound(int round, bool needtween) {
    const bool is_over = IsOverRound(round);
    SetShown(m_normal, !is_over);
    SetShown(m_over, is_over);
    Label& number = is_over ? *m_over_round : *m_normal_round;
    SetText(&number, round);
    if (needtween) Punch(m_punch, number, is_over ? OVER_ROUND_PUNCH : 1);
    if (!is_over) return;

    const auto& amounts = Tables().ConstData().battle_buff_amounts;
    // If the bonus starts at round 10 and has three amounts, round 10 takes the first, and round
    // 12 and all later ones take the last. The difference can't be negative, since earlier rounds
    // have returned.
    const size_t index = std::min<size_t>(round - Tables().ConstData().battle_buff_round, amounts.size() - 1);
    SetText(m_bonus, DAMAGE_BONUS(amounts.at(index) * 100));
}

void RoundCounter::UpdateBuffCount() const {
    const int count = Caster().IsRaid() ? Player().m_solo_raid.m_n_buff_count : 0;
    SetShown(m_challenge, count > 0);
    // A factor of 0.05 and a count of 3 give +15%.
    SetText(m_challenge_bonus, Text::Fill("+{0}%", Tables().ConstData().m_f_raid_boss_try_buff_factor * 100 * count));
}

void StarConditions::Reset(bool shown) const {
    SetShown(this, shown);
    for (AlphaTween* star : m_stars) {
        // Stops the blinking of the battle before and shows each star whole, since nothing else
        // brings a broken one back.
        star->StopAtStart();
        SetShown(star, true);
    }
    ShowFirst(m_broken, 0);
    UpdateDeaths();
    UpdateTurns();
}

void StarConditions::UpdateDeaths() const {
    // Hidden conditions end here, before Stage() is asked for a row that only stages have.
    if (!GetNode().IsActiveSelf()) return;
    const auto& allies = Caster().m_l_allies();
    const int dead = static_cast<int>(std::ranges::count_if(allies, &BeChar::isCompletelyDead));
    // This star breaks when no ally is left. It never blinks, as its limit of 0 already counts as
    // broken.
    Show(WIN, static_cast<int>(allies.size()) - dead, 0);

    // With a limit of 3, two deaths leave 1 and the star blinks; the third breaks it. The label
    // never goes below 0.
    const int left = Stage().m_n_two_star_clear_condition - dead;
    SetText(m_deaths_left, std::max(left, 0));
    Show(DEATHS, left, STG_STAR_COND_DEAD);
}

void StarConditions::UpdateTurns() const {
    if (!GetNode().IsActiveSelf()) return;
    // With a limit of 20 turns, the star blinks once 11 have passed and breaks at 20.
    const int left = Stage().m_n_three_star_clear_condition - Caster().m_world.m_n_passed_turn_count;
    SetText(m_turns_left, std::max(left, 0));
    Show(TURNS, left, STG_STAR_COND_TURN);
}

void StarConditions::Show(Star star, int left, int blinks_from) const {
    // Tested first, so that a star with nothing left breaks instead of blinking. With more left
    // than the limit for blinking, it is not touched.
    if (left <= 0) {
        SetShown(m_stars[star], false);
        SetShown(m_broken[star], true);
    } else if (left <= blinks_from) {
        m_stars[star]->PlayForward();
    }
}
