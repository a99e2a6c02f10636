/*
 * Fills the blocks that sum up a character. CharFacts writes the numbers and hands the character's
 * number on to its BattleTypes, while the skill preview and the artifact box deal out skills and
 * pieces over their child nodes by index. BattleTypes alone keeps data between calls: the types
 * that a later hold shows in the tooltip.
 */
#include "features/common/char_summary.h"

#include "data/local_game_data.h"
#include "features/common/area_grid.h"
#include "features/common/artifact_views.h"
#include "features/common/skill_block.h"
#include "state/characters/char_info.h"
#include "ui/game_colors.h"
#include "ui/game_texts.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/tooltip.h"

REGISTER_COMPONENT(BattleTypes);
REGISTER_COMPONENT(CharFacts);
REGISTER_COMPONENT(UpdateMainSkillPreview);
REGISTER_COMPONENT(ArtifactBox);

using GameData::ArtifactType;
using enum GameData::CharBattleType;

void BattleTypes::UpdateView(int char_no) {
    const GameData::JoCharAllyMasterRow* row = Tables().GetCharAllyData(char_no);
    // A character without a row counts as having no types, so the note appears and the touch area
    // is hidden, which leaves nothing to hold.
    m_types = row ? std::array{row->battle_type1, row->battle_type2} : std::array{NONE, NONE};
    UpdateCharBattleTypeSprite(*m_signs[0], *m_signs[1], char_no, true);
    UpdateCharBattleTypeLabel(*m_names[0], *m_names[1], char_no);
    const bool has_none = m_types == std::array{NONE, NONE};
    SetShown(m_touch_area, !has_none);
    SetShown(m_no_type, has_none);
}

void BattleTypes::OnHoldPress_hdb_types() {
    ShowTooltipCharBattleType(*m_touch_area, m_types[0], m_types[1]);
}

void BattleTypes::OnHoldRelease_hdb_types() {
    HideTooltip();
}

void CharFacts::UpdateView(const CharInfo& character) {
    SetText(m_power, SetNumberAddComma(character.m_n_battle_score));
    SetText(m_speed, character.GetTotalStat(GameData::Stat::FIRST_ATTACK_POINT));
    UpdateColorCharAwaken(*m_awaken, character.m_n_awaken);
    UpdateColorArtiAwaken(*m_weapon_awaken, character.m_weapon.m_n_match_count, character.m_weapon.m_n_non_match_count);
    UpdateColorArtiAwaken(*m_armor_awaken, character.m_armor.m_n_match_count, character.m_armor.m_n_non_match_count);
    m_battle_types->UpdateView(character.m_n_db_id);
}

void UpdateMainSkillPreview::UpdateView(const CharInfo& character) {
    // The index of a block is also its SkillIndex, so the order of the nodes must follow that
    // enum.
    for (int slot = 0; slot < std::ssize(m_blocks); ++slot)
        m_blocks[slot]->UpdateView(SkillOf(character, static_cast<GameData::SkillIndex>(slot)));
    m_area->UpdateView(AreaOf(*Tables().GetCharAllyData(character.m_n_db_id), character.m_n_awaken));
}

void ArtifactBox::UpdateView(const CharInfo& character, ArtifactType type) {
    const int char_id = character.m_n_db_id;
    const std::vector<int> pieces = PiecesAsShown(character, type);
    for (size_t i = 0; i < m_pieces.size(); ++i) {
        // PiecesAsShown must give at least one entry per light, since at() throws past the end.
        // For character 12 with pieces 12, 0 and 7, the first light has the match colour, the
        // second is hidden and the third has the mismatch colour.
        SetShown(m_pieces[i], pieces.at(i) != 0);
        m_pieces[i]->SetColor(pieces.at(i) == char_id ? m_match_color : m_mismatch_color);
    }

    const bool exists = ShowArtifact(*m_picture, *m_name, char_id, type);
    SetShown(m_none, !exists);
    // Hides the lights' parents, so the slots vanish as a whole when there is no artifact; the
    // lights keep what the loop set.
    for (const Ref<Sprite> piece : m_pieces) SetShown(piece->GetNode().Parent(), exists);
}
