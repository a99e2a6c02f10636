#include "features/common/char_summary.h"

#include "data/local_game_data.h"
#include "features/common/area_grid.h"
#include "features/common/artifact_row.h"
#include "features/common/skill_block.h"
#include "platform/controls/hold_button.h"
#include "state/char_info.h"
#include "ui/game_colors.h"
#include "ui/game_texts.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/tooltip.h"

REGISTER_COMPONENT(CharFacts);
REGISTER_COMPONENT(UpdateMainSkillPreview);
REGISTER_COMPONENT(ArtifactBox);

using GameData::ArtifactType;
using GameData::CharBattleType;

void CharFacts::UpdateView(const CharInfo& character) {
    SetText(m_power, SetNumberAddComma(character.m_n_battle_score));
    SetText(m_speed, character.GetTotalStat(GameData::Stat::FIRST_ATTACK_POINT));
    UpdateColorCharAwaken(*m_awaken, character.m_n_awaken);
    UpdateColorArtiAwaken(*m_weapon_awaken, character.m_weapon.m_n_match_count, character.m_weapon.m_n_non_match_count);
    UpdateColorArtiAwaken(*m_armor_awaken, character.m_armor.m_n_match_count, character.m_armor.m_n_non_match_count);

    const GameData::JoCharAllyMasterRow& row = *Tables().GetCharAllyData(character.m_n_db_id);
    m_battle_types = {row.battle_type1, row.battle_type2};
    UpdateCharBattleTypeSprite(*m_types[0], *m_types[1], row.id, true);
    UpdateCharBattleTypeLabel(*m_type_names[0], *m_type_names[1], row.id);
    SetShown(m_no_type, row.battle_type1 == CharBattleType::NONE && row.battle_type2 == CharBattleType::NONE);
}

void CharFacts::OnHoldPress_hdb_type_(HoldButton& held, int index) {
    ShowTooltipCharBattleType(held.GetNode(), m_battle_types.at(index));
}

void CharFacts::OnHoldRelease_hdb_type_() {
    HideTooltip();
}

void UpdateMainSkillPreview::UpdateView(const CharInfo& character) {
    m_skills.clear();
    for (int slot = 0; slot < std::ssize(m_blocks); ++slot) {
        m_skills.push_back(SkillOf(character, static_cast<GameData::SkillIndex>(slot)));
        m_blocks[slot]->UpdateView(m_skills.back());
    }
    m_area->UpdateView(AreaOf(*Tables().GetCharAllyData(character.m_n_db_id), character.m_n_awaken));
}

void UpdateMainSkillPreview::OnHoldPress_hdb_skill(HoldButton& held, int slot) {
    ShowTooltipOnlyMsg(held.GetNode(), FullSkillText(m_skills.at(slot)));
}

void UpdateMainSkillPreview::OnHoldRelease_hdb_skill() {
    HideTooltip();
}

void ArtifactBox::UpdateView(const CharInfo& character, ArtifactType type) {
    const int char_id = character.m_n_db_id;
    const std::vector<int>& slots = character.GetArtifactByType(type).m_l_slots;
    const std::vector<int> order = character.ArtifactSlotOrder(type);
    for (size_t i = 0; i < m_pieces.size(); ++i) {
        const int piece = i < order.size() && order[i] < std::ssize(slots) ? slots[order[i]] : 0;
        SetShown(m_pieces[i], piece != 0);
        m_pieces[i]->SetColor(piece == char_id ? m_match_color : m_mismatch_color);
    }

    const bool is_weapon = type == ArtifactType::Weapon;
    const auto category = is_weapon ? GameData::ItemCategory::ARTI_WPN : GameData::ItemCategory::ARTI_ARM;
    const auto* item = FindArtifactRow(category, char_id);
    SetShown(m_none, item == nullptr);
    for (const Ref<Sprite> piece : m_pieces) SetShown(piece->GetNode().Parent(), item != nullptr);
    SetShown(m_picture, item != nullptr);
    SetShown(m_name, item != nullptr);
    if (!item) return;
    SetSpriteAutoDecide(*m_picture, item);
    SetText(m_name, TextKey{is_weapon ? LocaleSheet::ARTIFACT_ATK_NAME : LocaleSheet::ARTIFACT_DEF_NAME, char_id});
}
