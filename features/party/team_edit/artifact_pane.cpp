/*
 * Draws one artifact of a character, the weapon or the armour, and leads its buttons to growth,
 * fusing, the preview and the bag. UpdateView settles the character and the type, and everything
 * after that goes through Shown(), which picks the artifact by these two. Level and star requests
 * are checked here first and answered with a toast when they cannot go ahead; fusing is passed on
 * unchecked.
 */
#include "features/party/team_edit/artifact_pane.h"

#include "features/common/armor_stats.h"
#include "features/common/artifact_views.h"
#include "features/common/shared_texts.h"
#include "features/common/skill_block.h"
#include "features/growth/door.h"
#include "features/party/door.h"
#include "features/party/team_edit/team_edit_panel.h"
#include "ui/game_colors.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(ArtifactPane);

using namespace GameData;

namespace {

constexpr UiText LEVEL_TOO_LOW{3087};
constexpr UiText ALL_STARS_REACHED{3088};
constexpr UiText MAX_LEVEL_REACHED{3089};

}  // namespace

void ArtifactPane::UpdateView(CharRef character, TeamEditTab tab) {
    m_character = std::move(character);
    m_type = tab == TeamEditTab::ARTI_WPN ? ArtifactType::Weapon : ArtifactType::Armor;
    Draw();
}

// Acts as though the matching button had been tapped, so the same checks and toasts apply. Other
// contents do nothing. The type is the one that UpdateView set last, so the tab has to be shown
// before this is called.
void ArtifactPane::Follow(ContentsType content) {
    if (content == ContentsType::CHAR_ARTI_LV_UP) OnClick_btn_arti_level();
    if (content == ContentsType::CHAR_ARTI_STAR_UP) OnClick_btn_arti_star();
    if (content == ContentsType::ARTI_WPN_EQUIP || content == ContentsType::ARTI_ARM_EQUIP) Fuse();
}

bool ArtifactPane::IsAtMaxLevel() const {
    // The cap depends on the artifact's star: if its row allows 20, level 19 can still grow and
    // level 20 cannot. A star without a row counts as being at its cap, which keeps the level
    // button from going further.
    const JoCharArtifactStarUpRow* row = Tables().GetArtiStarUpRow(Shown().m_n_star);
    return !row || Shown().m_n_level >= row->max_lv;
}

void ArtifactPane::Draw() {
    ShowArtifact(*m_picture, *m_name, m_character->m_n_db_id, m_type);
    m_owner->UpdateViewForChar(*m_character);
    SetText(m_owner_name, TextKey{LocaleSheet::CHAR_ALLY_NAME, m_character->m_n_db_id});
    ShowGrowth();
    ShowAbility();
    ShowPieces();
}

void ArtifactPane::ShowGrowth() {
    const Own::Artifact& artifact = Shown();
    SetText(m_level, AT_LEVEL(artifact.m_n_level));
    ShowFirst(m_stars, artifact.m_n_star);

    const std::string bonus = ArtifactStatText(m_character->m_rarity, m_type, artifact.m_n_star, artifact.m_n_level);
    SetShown(m_bonus, !bonus.empty());
    SetText(m_bonus_name, ArtifactStatName(m_type));
    SetText(m_bonus_value, bonus);
}

void ArtifactPane::ShowAbility() {
    // The block is filled on both tabs, with an empty level for the armour, so that the weapon's
    // skill does not linger after a change of tab.
    m_skill->UpdateView(IsWeapon() ? SkillOf(*m_character, SkillIndex::AWAKEN) : SkillLevel{});
    SetText(m_skill_type, LocalGameData::GetLocaleBySkillType(SkillIndex::AWAKEN));
    SetShown(m_armor_stats, !IsWeapon());
    if (!IsWeapon()) m_armor_stats->UpdateView(*m_character);
}

void ArtifactPane::ShowPieces() {
    const Own::Artifact& artifact = Shown();
    SetShown(m_seal, !artifact.HasPieces());
    SetShown(m_count_mark, artifact.HasPieces());
    m_count_mark->SetSpriteName(IsWeapon() ? "details_weapon" : "details_armor");
    UpdateColorArtiAwaken(*m_count, artifact.m_n_match_count, artifact.m_n_non_match_count);

    const std::vector<int> pieces = PiecesAsShown(*m_character, m_type);
    // Goes by the number of slots in the layout; at() throws if fewer pieces than slots are given.
    for (size_t place = 0; place < m_pieces.size(); ++place)
        m_pieces[place]->UpdateView(m_type, pieces.at(place), m_character->m_n_db_id);
}

void ArtifactPane::Fuse() {
    Growth::FuseArtifact(m_character, m_type);
}

void ArtifactPane::OnClick_btn_arti_level() {
    if (IsAtMaxLevel()) {
        Toast(MAX_LEVEL_REACHED);
        return;
    }
    Growth::GrowArtifact(m_character, m_type, Growth::Gain::LEVEL);
}

void ArtifactPane::OnClick_btn_arti_star() {
    // The stars come first, since an artifact with all of them has no next star to reach, whatever
    // its level. Below that, the level must have reached the cap of the present star. So a full
    // artifact is told that it has all stars, and never that its level is too low.
    if (Shown().m_n_star >= MAX_ARTIFACT_STAR) {
        Toast(ALL_STARS_REACHED);
        return;
    }
    if (!IsAtMaxLevel()) {
        Toast(LEVEL_TOO_LOW);
        return;
    }
    Growth::GrowArtifact(m_character, m_type, Growth::Gain::GRADE);
}

void ArtifactPane::OnClick_btn_arti_preview() {
    Party::PreviewArtifacts(m_character);
}

void ArtifactPane::OnClick_btn_arti_inventory() {
    Screen().VisitBag(ContentsType::INVENTORY_ARTI);
}
