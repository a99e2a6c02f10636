/*
 * Draws a character's weapon or armor artifact and starts its growth. UpdateView stores the
 * character and the kind, and all drawing and all buttons work from these two, so it has to come
 * first. The level and star buttons check their limits here, then hand over to Growth with a
 * callback that draws the pane anew.
 */
#include "features/party/artifact_pane.h"

#include "features/common/armor_stats.h"
#include "features/common/artifact_row.h"
#include "features/common/skill_block.h"
#include "features/growth/door.h"
#include "features/lobby/door.h"
#include "features/party/door.h"
#include "ui/color_preset.h"
#include "ui/game_colors.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(ArtifactPane);

using namespace GameData;

namespace {

constexpr UiText LEVEL{2704};
constexpr UiText WEAPON_STAT{1652};
constexpr UiText ARMOR_STAT{1196};
constexpr UiText LEVEL_TOO_LOW{3087};
constexpr UiText ALL_STARS_REACHED{3088};
constexpr UiText MAX_LEVEL_REACHED{3089};

constexpr int MAX_STAR = 6;

}  // namespace

void ArtifactPane::UpdateView(CharRef character, DetailsTab tab) {
    m_character = std::move(character);
    // Any tab other than the weapon's is taken as armor.
    m_type = tab == DetailsTab::ARTI_WPN ? ArtifactType::Weapon : ArtifactType::Armor;
    Draw();
}

// Goes through the same handlers as the buttons, so a shortcut meets the same limits. Other
// contents do nothing.
void ArtifactPane::Follow(ContentsType content) {
    if (content == ContentsType::CHAR_ARTI_LV_UP) OnClick_btn_arti_level();
    if (content == ContentsType::CHAR_ARTI_STAR_UP) OnClick_btn_arti_star();
    if (content == ContentsType::ARTI_WPN_EQUIP || content == ContentsType::ARTI_ARM_EQUIP) Fuse();
}

ItemCategory ArtifactPane::PieceCategory() const {
    return IsWeapon() ? ItemCategory::ARTI_WPN : ItemCategory::ARTI_ARM;
}

bool ArtifactPane::IsAtMaxLevel() const {
    const JoCharArtifactStarUpRow* row = Tables().GetArtiStarUpRow(Shown().m_n_star);
    // A star without a table row counts as being at the maximum, so no level can be bought there.
    // With max_lv 20, level 19 can still grow and level 20 can't.
    return !row || Shown().m_n_level >= row->max_lv;
}

void ArtifactPane::Draw() {
    ShowNameAndPicture();
    m_owner->UpdateViewForChar(*m_character);
    SetText(m_owner_name, TextKey{LocaleSheet::CHAR_ALLY_NAME, m_character->m_n_db_id});
    ShowGrowth();
    ShowAbility();
    ShowPieces();
}

// A character without artifacts of its own has neither.
void ArtifactPane::ShowNameAndPicture() {
    const int char_no = m_character->m_n_db_id;
    const JoCharAllyMasterRow* row = Tables().GetCharAllyData(char_no);
    // Both the character's row and the artifact's own row are needed. Otherwise the picture and
    // name are hidden and keep their old contents.
    const bool exists = row && FindArtifactRow(PieceCategory(), char_no);
    SetShown(m_picture, exists);
    SetShown(m_name, exists);
    if (!exists) return;
    SetAtlasToSpriteForChar(*m_picture, IsWeapon() ? SpriteType::ARTIFACT_WEAPON : SpriteType::ARTIFACT_ARMOR, char_no);
    SetText(m_name, TextKey{IsWeapon() ? LocaleSheet::ARTIFACT_ATK_NAME : LocaleSheet::ARTIFACT_DEF_NAME, char_no});
}

void ArtifactPane::ShowGrowth() {
    const Own::Artifact& artifact = Shown();
    SetText(m_level, LEVEL(artifact.m_n_level));
    ShowFirst(m_stars, artifact.m_n_star);

    // The bonus depends on the character's rarity and the artifact's star; without a row for that
    // pair it is hidden.
    const JoCharArtifactStatRow* row = Tables().GetArtiStatRow(m_character->m_rarity, artifact.m_n_star);
    SetShown(m_bonus, row != nullptr);
    if (!row) return;
    const DeltaStat& stat = IsWeapon() ? row->arti_wpn_stat : row->arti_arm_stat;
    // The growth rises evenly with the level: at 0.5 a level, level 10 gives 5, which the stat
    // then turns into the value shown.
    const float growth = static_cast<float>(artifact.m_n_level) * Tables().ConstData().arti_level_stat;
    SetText(m_bonus_name, IsWeapon() ? WEAPON_STAT : ARMOR_STAT);
    SetText(m_bonus_value, Text::Fill("+ {0:#0.##%}", stat.GetAppliedValue(growth)));
}

void ArtifactPane::ShowAbility() {
    // For armor an empty skill is drawn, so that the weapon's skill doesn't stay behind after a
    // change of tab.
    m_skill->UpdateView(IsWeapon() ? SkillOf(*m_character, SkillIndex::AWAKEN) : SkillLevel{});
    SetText(m_skill_type, LocalGameData::GetLocaleBySkillType(SkillIndex::AWAKEN));
    SetShown(m_armor_stats, !IsWeapon());
    if (!IsWeapon()) m_armor_stats->UpdateView(*m_character);
}

void ArtifactPane::ShowPieces() {
    const Own::Artifact& artifact = Shown();
    // The seal and the count mark exclude each other: one stands for an artifact without pieces,
    // the other for one that has some.
    SetShown(m_seal, !artifact.HasPieces());
    SetShown(m_count_mark, artifact.HasPieces());
    m_count_mark->SetSpriteName(IsWeapon() ? "details_weapon" : "details_armor");
    UpdateColorArtiAwaken(*m_count, artifact.m_n_match_count, artifact.m_n_non_match_count);

    const std::vector<int> order = m_character->ArtifactSlotOrder(m_type);
    for (size_t place = 0; place < m_pieces.size(); ++place) {
        // The order maps places on the screen to slots: with 2, 0, 1 the first place shows slot 2.
        // A place beyond the order counts as empty, and 0 stands for no piece.
        const int piece = place < order.size() ? artifact.m_l_slots.at(order[place]) : 0;
        SetShown(m_pluses[place], piece == 0);
        SetShown(m_pieces[place], piece != 0);
        SetShown(m_edges[place], piece != 0);
        // An empty place keeps its old sprite and color, which are hidden by now.
        if (piece == 0) continue;
        SetSpriteAutoDecide(*m_pieces[place], Tables().GetItemInfoRow(PieceCategory(), piece));
        // A piece is numbered by the character it belongs to, so it matches when that number is
        // the owner's.
        const bool matches = piece == m_character->m_n_db_id;
        m_edges[place]->SetColor(matches ? ColorPreset::arti_match_orange : ColorPreset::arti_miss_match_gray);
    }
}

std::function<void()> ArtifactPane::Redrawing() {
    // Holds a Ref and tests it when called, as the pane may be gone by the time the growth is
    // finished.
    return [pane = Ref(this)] {
        if (pane) pane->Draw();
    };
}

void ArtifactPane::Fuse() {
    Growth::FuseArtifact(m_character, m_type, Redrawing());
}

void ArtifactPane::OnClick_btn_arti_level() {
    if (IsAtMaxLevel()) {
        Toast(MAX_LEVEL_REACHED);
        return;
    }
    Growth::GrowArtifact(m_character, m_type, Growth::Gain::LEVEL, Redrawing());
}

void ArtifactPane::OnClick_btn_arti_star() {
    // The star limit is tested first, so an artifact with all its stars isn't told to gain levels.
    // One with 5 stars must reach the maximum level of that star before it goes on.
    if (Shown().m_n_star >= MAX_STAR) {
        Toast(ALL_STARS_REACHED);
        return;
    }
    if (!IsAtMaxLevel()) {
        Toast(LEVEL_TOO_LOW);
        return;
    }
    Growth::GrowArtifact(m_character, m_type, Growth::Gain::GRADE, Redrawing());
}

void ArtifactPane::OnClick_btn_arti_preview() {
    Party::PreviewArtifacts(m_character);
}

void ArtifactPane::OnClick_btn_arti_inventory() {
    Lobby::GoToContents(ContentsType::INVENTORY_ARTI);
}
