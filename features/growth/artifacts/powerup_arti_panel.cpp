/*
 * Shows an artifact before and after a gain in level or star, checks the materials and sends the
 * request. UpdateView stores the character, the kind and the mode, and nearly everything else
 * reads these: the mode picks the texts, the material, the price and the request. For levels, each
 * change of the chooser runs DrawLevels again; for a star, DrawStars runs once. Both end in
 * DrawChange, which compares the stats and colours the price. After a successful request the
 * effect plays and the panel closes.
 */
#include "features/growth/artifacts/powerup_arti_panel.h"

#include "features/common/artifact_views.h"
#include "features/common/item_name.h"
#include "features/common/shared_texts.h"
#include "features/growth/artifacts/artifact_rules.h"
#include "net/characters/character_requests.h"
#include "platform/draw/particle_system.h"
#include "platform/routine/wait.h"
#include "state/remote_save_data.h"
#include "story/door.h"
#include "ui/color_preset.h"
#include "ui/count_chooser.h"
#include "ui/game_texts.h"
#include "ui/screen.h"
#include "ui/widgets/ku_effect.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(PowerupArtiPanel);

using namespace GameData;

namespace {

constexpr UiText LEVEL_UP{1011};
constexpr UiText STAR_UP{1243};
constexpr UiText CHOOSE_LEVEL{3064};
constexpr UiText NEXT_STAR{3065};
constexpr UiText ENCHANT{3053};
constexpr UiText RAISE_STAR{3055};
constexpr UiText HIGHEST{3058};
constexpr UiText TOO_FEW_FOR_LEVELS{1793};
constexpr UiText TOO_FEW_FOR_STAR{1783};

constexpr int LEVEL_MATERIAL_COUNT = 6;
constexpr int STAR_MATERIAL_COUNT = 5;

}  // namespace

void PowerupArtiPanel::Init() {
    m_target->on_changed.Add(this, [this](int) { DrawLevels(); });
}

// The three fields come first, since the title, Artifact() and the drawing below depend on them.
void PowerupArtiPanel::UpdateView(CharRef character, ArtifactType type, Growth::Gain gain) {
    m_character = std::move(character);
    m_type = type;
    m_b_level = gain == Growth::Gain::LEVEL;
    SetText(m_title, GetPanelTitle());
    SetText(m_subtitle, m_b_level ? CHOOSE_LEVEL : NEXT_STAR);
    SetText(m_caption, m_b_level ? ENCHANT : RAISE_STAR);
    ShowArtifact(*m_picture, *m_name, m_character->m_n_db_id, m_type);
    ShowFirst(m_stars, Artifact().m_n_star);
    SetShown(m_target, m_b_level);
    SetShown(m_star_group, !m_b_level);
    DrawMaterials();
    if (!m_b_level) return DrawStars();
    const int next = Artifact().m_n_level + 1;
    // The next level and the star's cap are the bounds: at level 4 under a cap of 10 they are 5
    // and 10. At the cap itself they would cross, as 11 and 10.
    m_target->Open(next, ArtifactCap(Artifact().m_n_star), next);
    // Drawn here as well, so that the first picture doesn't depend on the chooser reporting a
    // change.
    DrawLevels();
}

void PowerupArtiPanel::OnEnableProcess() {
    if (m_b_level) Stories::Teach(TutorialType::ARTI_LV_UP, HardCodingGuideQuest::GQ_ARTI_LV_UP);
}

// The effect is still shown when the panel closes after a gain, and would otherwise be there at
// the next opening.
void PowerupArtiPanel::OnDisableProcess() {
    SetShown(m_effect, false);
}

std::string PowerupArtiPanel::GetPanelTitle() const {
    return m_b_level ? LEVEL_UP : STAR_UP;
}

// The number becomes the item's id within the category of the mode. The quantity stays 0, because
// the amounts are read from the inventory.
ItemInfo PowerupArtiPanel::Material(int number) const {
    return {m_b_level ? ItemCategory::ARTIFACT_EXP : ItemCategory::ARTIFACT_STAR, std::to_string(number), 0};
}

int PowerupArtiPanel::Owned() const {
    // Materials of other stars are listed on the panel but don't count towards the price.
    return Player().inventory.GetInvenItemAmount(Material(Artifact().m_n_star).m_rcode);
}

int PowerupArtiPanel::Needed() const {
    // The chooser holds the level aimed at, so going from 3 with 5 chosen costs the levels 4 and
    // 5.
    if (m_b_level) return MaterialsForLevels(Artifact().m_n_level, m_target->Count());
    return MaterialsForStar(Artifact().m_n_star + 1);
}

void PowerupArtiPanel::DrawMaterials() {
    const int star = Artifact().m_n_star;
    const int count = m_b_level ? LEVEL_MATERIAL_COUNT : STAR_MATERIAL_COUNT;
    ShowFirst(m_rows, count);
    // Arrows are indexed from 0 and stars from 1: an artifact of 3 stars lights arrow 2, in the
    // third row.
    ShowOnly(m_arrows, star - 1);
    for (int i = 0; i < count; ++i) {
        const ItemInfo material = Material(i + 1);
        m_thumbs[i]->UpdateViewForItem(material, {.tooltip = false});
        SetText(m_names[i], GetItemName(material.m_rcode));
        m_names[i]->SetColor(i + 1 == star ? ColorPreset::lobby_active_content_icon : ColorPreset::white);
        SetText(m_amounts[i], Player().inventory.GetInvenItemAmount(material.m_rcode));
    }
    m_need_thumb->UpdateViewForItem(Material(star), {.tooltip = false});
    SetText(m_need_name, GetItemName(Material(star).m_rcode));
}

void PowerupArtiPanel::DrawLevels() {
    const int target = m_target->Count();
    // Compared with the cap of the last star and not with the artifact's own, so the cap of a
    // lower star still appears as a number.
    const bool is_highest = target == ArtifactCap(MAX_ARTIFACT_STAR);
    SetText(m_level, AT_LEVEL(Artifact().m_n_level));
    SetText(m_next_level, is_highest ? AT_LEVEL(std::string(HIGHEST)) : AT_LEVEL(target));
    m_next_level->SetColor(is_highest ? ColorPreset::font_orange : ColorPreset::font_white);
    // Levels leave the star alone, so only the level differs between the two stats.
    DrawChange(Artifact().m_n_star, target);
}

void PowerupArtiPanel::DrawStars() {
    const int star = Artifact().m_n_star;
    ShowFirst(m_stars_before, star);
    ShowFirst(m_stars_after, star + 1);
    SetText(m_cap, ArtifactCap(star));
    SetText(m_next_cap, ArtifactCap(star + 1));
    // The star goes up while the level stays, so the second stat shows what the star alone brings.
    DrawChange(star + 1, Artifact().m_n_level);
}

// The stat now and at a star and a level, and what it takes to get there.
void PowerupArtiPanel::DrawChange(int star, int level) {
    const Rarity rarity = m_character->m_rarity;
    SetText(m_stat_name, ArtifactStatName(m_type));
    SetText(m_stat, ArtifactStatText(rarity, m_type, Artifact().m_n_star, Artifact().m_n_level));
    SetText(m_next_stat, ArtifactStatText(rarity, m_type, star, level));
    SetText(m_need_count, QuantityText(Needed()));
    // Red appears under the same condition that makes OnClick_btn_lvup refuse.
    m_need_count->SetColor(Owned() < Needed() ? ColorPreset::font_red : ColorPreset::font_white);
}

Routine PowerupArtiPanel::OnClick_btn_lvup() {
    if (Owned() < Needed()) {
        Dialog::Tell(m_b_level ? TOO_FEW_FOR_LEVELS : TOO_FEW_FOR_STAR);
        co_return;
    }
    const int64_t id = m_character->m_n_inst_id;
    // Both requests name the level or star to reach, not the number of steps.
    const auto grown = co_await Busy(m_b_level ? ReqArtifactLvUp(id, m_type, m_target->Count())
                                               : ReqArtifactStarUp(id, m_type, Artifact().m_n_star + 1));
    // After a failure the panel stays open with the choice as it was.
    if (!grown) co_return;
    co_await PlayEffect();
    Close();
}

// It lasts as long as the longest of its particle systems.
Routine PowerupArtiPanel::PlayEffect() {
    // Lives until the routine ends, and so covers the whole wait below.
    const InputHold hold;
    // Artifact() is read again here, so a star gained by the request is lit before the effect
    // starts.
    ShowFirst(m_stars, Artifact().m_n_star);
    SetShown(m_effect, true);
    m_effect->PlayEffect();
    float seconds = 0;
    // Without an effect node the wait is 0 seconds, and the panel closes right away.
    if (const Ref<Node> effect = m_effect->instanceEffect()) {
        for (const Ref<ParticleSystem> system : effect->GetAllBelow<ParticleSystem>())
            seconds = std::max(seconds, system->duration);
    }
    co_await Wait::Seconds(seconds);
}
