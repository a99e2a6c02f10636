/*
 * Draws one row of the power-up list, for levels or for stars, and plays its effect after a
 * success. UpdateView() shows the plan and puts the row back to rest. PlayLevelUp() and
 * PlayStarUp() start a coroutine and return at once, so the caller has to wait before it draws the
 * row again. The slots that show the materials are also the pieces that fly.
 */
#include "features/growth/characters/si_powerup_wdgt.h"

#include "features/common/exp_bar.h"
#include "features/growth/characters/powerup_panel.h"
#include "platform/controls/slider.h"
#include "platform/routine/wait.h"
#include "platform/tween/node_tween.h"
#include "ui/color_preset.h"
#include "ui/game_colors.h"
#include "ui/game_texts.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/widgets/ku_effect.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(SiPowerupWdgt);

using GameData::Stat;

namespace {

constexpr UiText GREAT_SUCCESS{2285};
constexpr UiText SUPERB_SUCCESS{2286};
constexpr UiText ATTACK{1742};
constexpr UiText HEALTH{1743};

constexpr float FLIGHT_SECONDS = 0.6f;
constexpr float LABEL_SECONDS = 0.3f;
// Attack, health and level.
constexpr int GAINS = 3;

std::string GainText(UiText name, int gain) {
    return Text::Fill("{0} +{1}", std::string(name), gain);
}

}  // namespace

void SiPowerupWdgt::UpdateView(const LevelUpInfo& info) {
    ShowCharacter(*info.character, true, info.HasPotions());
    ShowProjection(info);
    for (int kind = 0; kind < POTION_KINDS; ++kind) {
        const GameData::JoItemInfoRow* row = Tables().GetItemInfoRow(PotionRcode(kind));
        SetShown(m_flights[kind], row != nullptr);
        SetShown(m_unneeded[kind], false);
        if (!row) continue;
        SetSpriteAutoDecide(*m_icons[kind], row);
        UpdateRarity(*m_frames[kind], row->rarity);
        SetShown(m_shades[kind], info.potions[kind] == 0);
        SetText(m_counts[kind], info.potions[kind]);
    }
}

void SiPowerupWdgt::UpdateView(const StarUpInfo& info) {
    ShowCharacter(*info.character, false, !info.materials.empty());
    ShowStars(info.star);
    for (int slot = 0; slot < std::ssize(m_flights); ++slot) {
        // At star 2 with one material chosen, slot 0 is filled, slot 1 stays open, and the slots
        // from 2 on are marked as unneeded.
        const bool is_filled = slot < std::ssize(info.materials);
        SetShown(m_flights[slot], is_filled);
        SetShown(m_unneeded[slot], slot >= info.star);
        if (!is_filled) continue;
        SetAtlasToSpriteForChar(*m_icons[slot], GameData::SpriteType::CHAR_THUMB, info.materials[slot]->m_n_db_id);
        UpdateRarity(*m_frames[slot], info.materials[slot]->m_rarity);
        SetShown(m_shades[slot], false);
        SetText(m_counts[slot], "");
    }
}

void SiPowerupWdgt::ShowCharacter(const CharInfo& character, bool is_level, bool has_materials) {
    // An effect that still runs would go on changing the slots and the label, so it is stopped
    // before they are reset.
    m_effect.Stop();
    SetShown(m_result, false);
    for (PositionTween* flight : m_flights) flight->StopAtStart();
    m_thumb->UpdateViewForChar(character);
    SetText(m_name, TextKey{LocaleSheet::CHAR_ALLY_NAME, character.m_n_db_id});
    SetShown(m_level_group, is_level);
    SetShown(m_star_group, !is_level);
    m_mark->SetColor(has_materials ? ColorPreset::mark_exist : ColorPreset::mark_none);
    has_materials ? m_arrow->Replay() : m_arrow->StopAtStart();
}

void SiPowerupWdgt::ShowProjection(const LevelUpInfo& info) {
    const CharInfo& character = *info.character;
    const int level = info.ProjectedLevel();
    // The first bar shows the present experience as long as the level stays. From level 10 to 12
    // it is 0, since that experience belongs to a lower level, and the second bar shows the share
    // within level 12. A full row has 0 and 1.
    const bool keeps_level = level == character.m_n_level && !info.IsFull();
    m_current_exp->SetValue(keeps_level ? ExpBar::ShareOf(level, character.m_n_exp, character.m_rarity) : 0);
    m_projected_exp->SetValue(info.IsFull() ? 1 : ExpBar::ShareOf(level, info.ProjectedExp(), character.m_rarity));
    SetText(m_level, level);
    SetText(m_max_level, info.MaxLevel());
    UpdateColorCountLabelLess(*m_level, level, info.MaxLevel(), m_slash);
}

void SiPowerupWdgt::ShowStars(int star) {
    ShowFirst(m_stars, star);
    ShowFirst(m_stars_after, star + 1);
    // At star 3 the row shows 3 stars and then 4; at the last star there is no next one to show.
    SetShown(m_after, star < std::ssize(m_stars));
}

void SiPowerupWdgt::Play(KUEffect& effect) const {
    ShowAnew(&effect.GetNode());
    effect.PlayEffect(1, GetNode().GetAbove<PowerupPanel>()->ListArea());
}

float SiPowerupWdgt::PlayLevelUp(const LevelUpInfo& info, const CharInfo& before, int quality) {
    m_effect = Start(*this, CoLevelUp(info, before, quality));
    // The three gains take 0.6 + 0.3 * 3 = 1.5 seconds, and a quality label makes it 1.8. Without
    // a rise in level the coroutine ends right after the flight, sooner than told here.
    return FLIGHT_SECONDS + LABEL_SECONDS * static_cast<float>(GAINS + (quality > 0));
}

// The arguments are copies because the coroutine outlives the call that starts it, and the
// caller's plan may be cleared in the meantime.
Routine SiPowerupWdgt::CoLevelUp(LevelUpInfo info, CharInfo before, int quality) {
    for (int kind = 0; kind < POTION_KINDS; ++kind) {
        if (info.potions[kind] > 0) m_flights[kind]->Replay();
    }
    co_await Wait::Seconds(FLIGHT_SECONDS);
    // Slots whose potions have flown disappear; the unused ones stay.
    for (int kind = 0; kind < POTION_KINDS; ++kind) SetShown(m_flights[kind], info.potions[kind] == 0);

    const CharRef now = info.character;
    if (now->m_n_level <= before.m_n_level) co_return;
    Play(*m_small_effect);
    if (quality > 0) {
        co_await CoFlyLabel(quality == 1 ? GREAT_SUCCESS : SUPERB_SUCCESS);
        Play(*m_large_effect);
    }
    // All labels share one node, so each is awaited before the next. The gains compare the
    // character as it is now with the copy from before the request.
    co_await CoFlyLabel(GainText(ATTACK, now->GetTotalStat(Stat::AP) - before.GetTotalStat(Stat::AP)));
    co_await CoFlyLabel(GainText(HEALTH, now->GetTotalStat(Stat::HP) - before.GetTotalStat(Stat::HP)));
    co_await CoFlyLabel(GainText(LEVEL_PREFIX, now->m_n_level - before.m_n_level));
}

Routine SiPowerupWdgt::CoFlyLabel(std::string text) {
    SetText(m_result, text);
    ShowAnew(&m_result->GetNode());
    co_await Wait::Seconds(LABEL_SECONDS);
    SetShown(m_result, false);
}

void SiPowerupWdgt::PlayStarUp(const StarUpInfo& info, float flight_seconds, float merging_seconds) {
    m_effect = Start(*this, CoStarUp(info, flight_seconds, merging_seconds));
}

Routine SiPowerupWdgt::CoStarUp(StarUpInfo info, float flight_seconds, float merging_seconds) {
    Play(*m_star_effects.at(info.star));
    // The star is also the number of materials that fly: at star 3 these are slots 0 to 2.
    for (int slot = 0; slot < info.star; ++slot) m_flights.at(slot)->Replay();
    co_await Wait::Seconds(flight_seconds);
    ShowFirst(m_flights, 0);
    Play(*m_small_effect);
    co_await Wait::Seconds(merging_seconds);
    m_thumb->UpdateViewForChar(*info.character);
    // The star is read from the character itself, since info.star is a copy from the start of the
    // effect.
    ShowStars(info.character->m_n_star);
}
