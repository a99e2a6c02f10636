/*
 * Draws a thumbnail for an item, character, boss or status by switching marks on and off around
 * one picture. Each view passes through Clear, which wipes the previous drawing and its tooltip,
 * and then shows what applies. Tap and toggle actions survive a redraw; ShowButtons weighs them
 * against the tooltip to choose the control that takes touches.
 */
#include "ui/widgets/thumb_basic_wdgt.h"

#include "state/remote_save_data.h"
#include "ui/color_preset.h"
#include "ui/game_colors.h"
#include "ui/game_texts.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/tooltip.h"

REGISTER_COMPONENT(ThumbBasicWdgt);

using namespace GameData;

namespace {

bool IsMaterial(ItemCategory category) {
    using enum ItemCategory;
    constexpr ItemCategory MATERIALS[] = {CHAR_S,       ARTI_WPN,    ARTI_ARM, ARTI_POWER, GRA,
                                          EQP_ENC_MAIN, EQP_ENC_SUB, STARUP,   EXP_EQUIP,  EVENT_ITEM};
    return std::ranges::count(MATERIALS, category) > 0;
}

// Other categories get an empty name. The caller sets it all the same, so that no earlier badge
// lingers on a reused thumbnail.
std::string_view GetIconSpriteName(ItemCategory category) {
    switch (category) {
        case ItemCategory::CHAR_S: return "soulstone";
        case ItemCategory::ARTI_WPN:
        case ItemCategory::ARTI_ARM:
        case ItemCategory::ARTI_POWER: return "mat_arti";
        case ItemCategory::GRA: return "mat_grade";
        default: return {};
    }
}

}  // namespace

// The fields left out keep their defaults: not dimmed, with stars and awakenings shown.
CharLook CharLook::Of(const CharInfo& character) {
    return {.char_id = character.m_n_db_id,
            .star = character.m_n_star,
            .level = character.m_n_level,
            .awaken = character.m_n_awaken,
            .skin_id = character.m_n_applied_skin_id,
            .weapon_match = character.m_weapon.m_n_match_count,
            .armor_match = character.m_armor.m_n_match_count,
            .weapon_mismatch = character.m_weapon.m_n_non_match_count,
            .armor_mismatch = character.m_armor.m_n_non_match_count};
}

void ThumbBasicWdgt::Clear(Rarity rarity) {
    for (Node* mark : m_marks->Children()) mark->SetActive(false);
    m_picture->SetSpriteName({});
    SetShown(m_frame, true);
    UpdateRarity(*m_frame, rarity);
    // Without a tooltip item another control may have to take the touches, so the buttons are
    // chosen again.
    m_tooltip_item = {};
    ShowButtons();
}

void ThumbBasicWdgt::UpdateViewForItem(const ItemInfo& item, ItemLook look) {
    const JoItemInfoRow* row = item.m_rcode.empty() ? nullptr : Tables().GetItemInfoRow(item.m_rcode);
    Clear(row ? row->rarity : Rarity::NONE);
    // Clear has turned the frame on; it stays only for an item that the tables know.
    SetShown(m_frame, row != nullptr);
    if (!row) return SetModal(look.is_dimmed);

    const int id = Text::Parse<int>(row->unique_id).value_or(0);
    if (row->item_category == ItemCategory::CHAR) {
        const JoCharAllyMasterRow* character = Tables().GetCharAllyData(id);
        UpdateViewForChar({.char_id = id, .star = character ? character->star : 0});
        // Its stars take the place of a quantity of one.
        SetQuantity(item.m_n_quantity > 1 ? item.m_n_quantity : 0);
        // Stars and number exclude each other: a quantity of 1 shows the stars alone, a quantity
        // of 3 the number alone.
        SetShown(m_stars, item.m_n_quantity <= 1);
    } else {
        SetSpriteAutoDecide(*m_picture, row);
        SetShown(m_item_type, true);
        m_item_type->SetSpriteName(GetIconSpriteName(row->item_category));
        SetShown(m_another, row->item_category == ItemCategory::SKIN && CheckAnotherSkin(id));
        SetQuantity(item.m_n_quantity);
        // Must follow SetQuantity, because it hides the plain number again and puts the pair of
        // owned and needed in its place.
        if (look.shows_owned && IsMaterial(row->item_category)) SetQuantityInvenHave(item.m_rcode, item.m_n_quantity);
    }
    // Cover and tooltip come last, because drawing a character clears the thumbnail a second time
    // and would undo both.
    SetModal(look.is_dimmed);
    if (look.tooltip) m_tooltip_item = item;
    ShowButtons();
}

void ThumbBasicWdgt::UpdateViewForChar(const CharLook& look) {
    const JoCharAllyMasterRow* row = Tables().GetCharAllyData(look.char_id);
    Clear(row ? row->rarity : Rarity::NONE);
    if (!row) return;
    SetAtlasToSpriteForChar(*m_picture, SpriteType::CHAR_THUMB, look.char_id, look.skin_id);
    SetModal(look.is_dimmed);
    SetShown(m_another, CheckAnotherSkin(look.skin_id));
    SetShown(m_strip, look.shows_detail);
    SetShown(m_stars, look.shows_detail);
    UpdateStarSprite(*m_stars, row->rarity, look.star);
    SetShown(m_class, !GetClassIconSpriteName(row->class_type).empty());
    UpdateClassSprite(*m_class, row->class_type);
    UpdateCharBattleTypeSprite(*m_battle_types[0], *m_battle_types[1], look.char_id, false);
    if (look.shows_detail) ShowAwakenings(look);
    if (look.level == 0) return;

    // The detail flag is tested first, so a boss, which is drawn with star 0, needs no level cap
    // for its stars. With a cap of 60, level 60 gets the maximum prefix in yellow and level 59 the
    // usual one in white.
    const bool is_capped = look.shows_detail && look.level >= Tables().GetCharMaxLvRow(look.star).char_max_lv;
    ShowText(m_level, (is_capped ? MAX_LEVEL_PREFIX : LEVEL_PREFIX)() + Text::Format(look.level));
    m_level->SetColor(is_capped ? ColorPreset::yellow : ColorPreset::white);
}

void ThumbBasicWdgt::ShowAwakenings(const CharLook& look) {
    SetShown(m_awakenings, true);
    SetShown(m_char_awaken->GetNode().Parent(), look.awaken > 0);
    // Pieces that don't match count too: 0 matching and 2 others still show the mark, and its
    // colour is chosen from both numbers.
    SetShown(m_weapon_awaken->GetNode().Parent(), look.weapon_match + look.weapon_mismatch > 0);
    SetShown(m_armor_awaken->GetNode().Parent(), look.armor_match + look.armor_mismatch > 0);
    UpdateColorCharAwaken(*m_char_awaken, look.awaken);
    UpdateColorArtiAwaken(*m_weapon_awaken, look.weapon_match, look.weapon_mismatch);
    UpdateColorArtiAwaken(*m_armor_awaken, look.armor_match, look.armor_mismatch);
}

void ThumbBasicWdgt::UpdateViewForRaidBoss(int boss_id, int level) {
    UpdateViewForChar({.char_id = boss_id, .level = level, .shows_detail = false});
    // The character view supplies frame, class and level. The boss picture has to come after it,
    // since that view clears and sets the picture itself.
    SetAtlasToSpriteForBoss(*m_picture, SpriteType::BOSS_THUMB, boss_id);
}

void ThumbBasicWdgt::UpdateViewForAlteredStatus(BattleEngine::AlteredStatusType status, int turns) {
    Clear(Rarity::NONE);
    SetShown(m_frame, false);
    SetSpriteAutoDecide(*m_picture, Tables().GetAlteredStatusData(status));
    ShowText(m_quantity, TurnsText(turns));
}

void ThumbBasicWdgt::SetQuantity(int quantity) {
    ShowText(m_quantity, quantity < 1 ? "" : QuantityText(quantity));
    // The strip also lies behind the stars, so it stays without a quantity as long as they are
    // switched on.
    SetShown(m_strip, quantity >= 1 || m_stars->GetNode().IsActiveSelf());
}

void ThumbBasicWdgt::SetQuantityInvenHave(std::string_view rcode, int needed) {
    const int owned = Player().inventory.GetInvenItemAmount(rcode);
    SetShown(m_quantity, false);
    SetShown(m_strip, true);
    SetShown(m_owned->GetNode().Parent(), true);
    SetText(m_owned, owned);
    SetText(m_needed, needed);
    UpdateColorCountLabelOver(m_owned, owned, needed);
}

void ThumbBasicWdgt::EnableLock(bool on, bool b_force_modal_off) {
    SetShown(m_lock, on);
    // This sets the cover in both directions: unlocking also removes one that SetModal had put
    // there.
    SetModal(on && !b_force_modal_off);
}

void ThumbBasicWdgt::SetModal(bool on) {
    SetShown(m_modal, on);
}

void ThumbBasicWdgt::EnableClickButton(TapAction<> action) {
    m_button = std::move(action);
    ShowButtons();
}

void ThumbBasicWdgt::EnableToggleButton(TapAction<bool> action) {
    m_toggle = std::move(action);
    ShowButtons();
}

// One control takes all touches. The hold button knows taps too.
void ThumbBasicWdgt::ShowButtons() {
    // A toggle wins over a tooltip, and a tooltip over a plain tap. With both a tooltip and a tap
    // action the hold button is shown, and its taps reach the action through Tapped.
    const bool has_tooltip = !m_tooltip_item.m_rcode.empty();
    SetShown(m_toggle_button, static_cast<bool>(m_toggle));
    SetShown(m_hold_button, !m_toggle && has_tooltip);
    SetShown(m_click_button, !m_toggle && !has_tooltip && m_button);
}

void ThumbBasicWdgt::Tapped() {
    m_button();
}

void ThumbBasicWdgt::OnToggle_rdb_basic(bool on) {
    m_toggle(on);
}

void ThumbBasicWdgt::OnHoldPress_hdb_basic() {
    ShowTooltipItem(GetNode(), m_tooltip_item);
}

void ThumbBasicWdgt::OnHoldRelease_hdb_basic() {
    HideTooltip();
}

void ShowItems(const std::vector<Ref<ThumbBasicWdgt>>& thumbs, std::span<const ItemInfo> items, ItemLook look) {
    for (size_t i = 0; i < thumbs.size(); ++i) {
        // The parent is the thumbnail's place in the list. With 4 thumbnails and 2 items the last
        // two places are hidden without being redrawn; with 6 items the last two items are left
        // out.
        SetShown(thumbs[i]->GetNode().Parent(), i < items.size());
        if (i < items.size()) thumbs[i]->UpdateViewForItem(items[i], look);
    }
}
