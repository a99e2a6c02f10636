/*
 * Fills a row of the battle history and a row of the reward tiers from the records passed in. A
 * row keeps only its replay action, which its button calls later.
 */
#include "features/arena/arena_rows.h"

#include "base/utility_time.h"
#include "features/arena/arena_texts.h"
#include "features/common/player_plate.h"
#include "ui/color_preset.h"
#include "ui/game_texts.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(SiArenaAtkDefWdgt);
REGISTER_COMPONENT(SiRewardWdgt);

namespace {

constexpr UiText WON{1542};
constexpr UiText LOST{1543};
constexpr UiText REPLAY{1975};
constexpr UiText EXPIRED{2825};

Color GreenIf(bool is_good) {
    return is_good ? ColorPreset::green : ColorPreset::red;
}

}  // namespace

void SiArenaAtkDefWdgt::UpdateView(const Arena::BattleHistory& battle, TapAction<> on_replay) {
    SetText(m_result, battle.m_b_is_win ? WON : LOST);
    m_result->SetColor(GreenIf(battle.m_b_is_win));
    m_opponent->UpdateView(battle.m_enemy_user);

    const int change = battle.m_n_score_delta;
    // A gain needs its plus sign added, while a loss brings its own minus: 12 gives "+12" and -8
    // gives "-8". A change of 0 has no sign and is red, since only a gain counts as good.
    SetText(m_change, Text::Fill("{0}{1}", change > 0 ? "+" : "", change));
    m_change->SetColor(GreenIf(change > 0));
    SetText(m_time, TimeAgoText(UtilityTime::curUnixTime() - battle.m_n_battle_time));

    // One flag sets the button, its text and its colour, so they can't disagree.
    SetButtonState(*m_replay, battle.m_b_is_available);
    SetText(m_replay_label, battle.m_b_is_available ? REPLAY : EXPIRED);
    m_replay_label->SetColor(battle.m_b_is_available ? ColorPreset::white : ColorPreset::font_red);
    // Replaces the action of the battle shown before, so a row that is filled again replays the
    // one it now shows.
    m_on_replay = std::move(on_replay);
}

void SiRewardWdgt::UpdateViewArena(const GameData::JoArenaRewardRow& tier, bool is_own) {
    m_badge->SetSpriteName(GetRewardTierSpriteName(tier.tier));
    SetText(m_name, GetRewardTierName(tier.tier, tier.n_tier_level));
    SetText(m_terms, QualificationText(tier));
    ShowItems(m_items, tier.weekly_reward);
    SetShown(m_own_mark, is_own);
}
