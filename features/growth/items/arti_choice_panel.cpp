/*
 * Shows a character's two artifacts as toggles and closes with the category number of the one
 * picked, which the caller awaits.
 */
#include "features/growth/items/arti_choice_panel.h"

#include "ui/pictures.h"
#include "ui/screen.h"

REGISTER_COMPONENT(ArtiChoicePanel);

using GameData::ItemCategory;
using GameData::SpriteType;

void ArtiChoicePanel::UpdateView(int char_no) {
    // The row is used without a null check, so the number has to be that of a character in the
    // table.
    const GameData::JoCharAllyMasterRow& row = *Tables().GetCharAllyData(char_no);
    SetText(m_weapon_name, TextKey{LocaleSheet::ARTIFACT_ATK_NAME, char_no});
    SetText(m_armor_name, TextKey{LocaleSheet::ARTIFACT_DEF_NAME, char_no});
    SetAtlasToSprite(*m_weapon_picture, row.arti_wpn_atlas_name, GetSpriteName(SpriteType::ARTIFACT_WEAPON, char_no));
    SetAtlasToSprite(*m_armor_picture, row.arti_arm_atlas_name, GetSpriteName(SpriteType::ARTIFACT_ARMOR, char_no));
    // Neither is chosen beforehand. Until one is, confirming matches neither test and the panel
    // stays open.
    m_weapon->SetSilently(false);
    m_armor->SetSilently(false);
}

void ArtiChoicePanel::OnClick_btn_confirm() {
    if (m_weapon->IsOn()) return Close(NumberOf(ItemCategory::ARTI_WPN));
    if (m_armor->IsOn()) return Close(NumberOf(ItemCategory::ARTI_ARM));
}
