/*
 * Draws a skin's row in two steps. UpdateView resets the row to a bare preview, then the host may
 * call ShowOwned or ShowLocked to add one button with its action. Called the other way round,
 * UpdateView would hide that button again.
 */
#include "features/common/si_skin_wdgt.h"

#include "ui/color_preset.h"
#include "ui/pictures.h"
#include "ui/screen.h"

REGISTER_COMPONENT(SiSkinWdgt);

namespace {

constexpr UiText WEAR{1015};
constexpr UiText TAKE_OFF{1759};
constexpr UiText CLAIM{1054};
constexpr UiText NOT_EARNED{1762};

}  // namespace

void SiSkinWdgt::Init() {
    // Must be read before UpdateView first turns the name orange, or an unselected row couldn't
    // get its own colour back.
    m_org_lbl_name_color = m_name->GetColor();
}

void SiSkinWdgt::UpdateView(int char_id, int skin_id, bool is_selected, TapAction<> on_preview) {
    m_on_preview = std::move(on_preview);
    SetText(m_name, TextKey{LocaleSheet::SKIN_NAME, skin_id});
    m_name->SetColor(is_selected ? ColorPreset::font_orange : m_org_lbl_name_color);
    SetAtlasToSpriteForChar(*m_picture, GameData::SpriteType::SKIN_THUMB, char_id, skin_id);
    SetShown(m_another, CheckAnotherSkin(skin_id));
    SetShown(m_selection, is_selected);
    // Clears what an earlier ShowOwned or ShowLocked left on the row.
    for (Node* part : {m_lock, m_in_effect, m_apply}) SetShown(part, false);
    SetShown(m_claim, false);
}

void SiSkinWdgt::ShowOwned(bool is_worn, bool is_in_effect, TapAction<> on_apply) {
    m_on_button = std::move(on_apply);
    SetShown(m_in_effect, is_in_effect);
    SetShown(m_apply, true);
    SetText(m_apply_word, is_worn ? TAKE_OFF : WEAR);
}

void SiSkinWdgt::ShowLocked(bool is_earned, TapAction<> on_claim) {
    // Shares m_on_button with ShowOwned, so the later call decides what either button does.
    m_on_button = std::move(on_claim);
    SetShown(m_lock, true);
    SetShown(m_claim, true);
    SetButtonState(*m_claim, is_earned);
    SetText(m_claim_word, is_earned ? CLAIM : NOT_EARNED);
}
