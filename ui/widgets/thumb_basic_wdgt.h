// The small square picture of anything that a player can own. In a template: `dummy_thumb :thumb`.
#pragma once

#include <span>
#include <vector>

#include "data/local_game_data.h"
#include "ui/assistant_widget.h"
#include "ui/tap_action.h"

class Toggle;
struct CharInfo;

// How an item is drawn.
struct ItemLook {
    // A material shows how many are owned against how many it names.
    bool shows_owned = false;
    // Holding it shows its tooltip.
    bool tooltip = true;
    bool is_dimmed = false;
};

// A character as a thumbnail tells of it.
struct CharLook {
    static CharLook Of(const CharInfo& character);

    int char_id = 0;
    int star = 0;
    // 0 shows none.
    int level = 0;
    int awaken = 0;
    int skin_id = 0;
    int weapon_match = 0;
    int armor_match = 0;
    int weapon_mismatch = 0;
    int armor_mismatch = 0;
    bool is_dimmed = false;
    // Its stars and awakenings.
    bool shows_detail = true;
};

// An item, a character, a boss or a status in a frame of its rarity's colour, 144 units wide. Each way of drawing
// starts from a clean frame. A list that it stands in can be dragged by it.
class ThumbBasicWdgt : public AssistantWidget {
public:
    COMPONENT(ThumbBasicWdgt, AssistantWidget);

    // The empty item, and one that the tables don't know, leave an empty frame.
    void UpdateViewForItem(const ItemInfo& item, ItemLook look = {});
    void UpdateViewForChar(const CharLook& look);
    void UpdateViewForChar(const CharInfo& character) { UpdateViewForChar(CharLook::Of(character)); }
    void UpdateViewForRaidBoss(int boss_id, int level);
    void UpdateViewForAlteredStatus(BattleEngine::AlteredStatusType status, int turns);

    // Below 1 it shows none.
    void SetQuantity(int quantity);
    void SetQuantityInvenHave(std::string_view rcode, int needed);
    void EnableLock(bool on, bool b_force_modal_off = false);
    void SetModal(bool on);

    // What a tap does; none lets taps through, unless it has a tooltip.
    void EnableClickButton(TapAction<> action);
    // Makes it a toggle, which tells its new state; none takes that back.
    void EnableToggleButton(TapAction<bool> action);

private:
    void Clear(GameData::Rarity rarity);
    void ShowAwakenings(const CharLook& look);
    void ShowButtons();

    HANDLER(OnClick_btn_basic)() { Tapped(); }
    HANDLER(OnClick_hdb_basic)() { Tapped(); }
    HANDLER(OnToggle_rdb_basic)(bool on);
    HANDLER(OnHoldPress_hdb_basic)();
    HANDLER(OnHoldRelease_hdb_basic)();
    void Tapped();

    Ref<Sprite> NODE(m_frame, "spr_frame");
    Ref<Sprite> NODE(m_picture, "spr_thumb");
    Ref<Node> NODE(m_marks, "grp_marks");
    Ref<Node> NODE(m_strip, "spr_bottom_bg");
    Ref<Sprite> NODE(m_item_type, "spr_item_type");
    Ref<Label> NODE(m_quantity, "lbl_qtt");
    Ref<Label> NODE(m_owned, "lbl_center/lbl_own");
    Ref<Label> NODE(m_needed, "lbl_center/lbl_max");
    Ref<Sprite> NODE(m_stars, "spr_star");
    Ref<Sprite> NODE(m_class, "spr_class");
    Ref<Label> NODE(m_level, "lbl_level");
    Ref<Node> NODE(m_awakenings, "grp_awaken");
    Ref<Label> NODE(m_char_awaken, "lbl_char");
    Ref<Label> NODE(m_weapon_awaken, "lbl_wpn");
    Ref<Label> NODE(m_armor_awaken, "lbl_arm");
    std::vector<Ref<Sprite>> NODE(m_battle_types, "spr_battle_type_*");
    Ref<Node> NODE(m_another, "spr_another");
    Ref<Node> NODE(m_modal, "spr_modal");
    Ref<Node> NODE(m_lock, "spr_lock");
    Ref<Node> NODE(m_click_button, "btn_basic");
    Ref<Node> NODE(m_hold_button, "hdb_basic");
    Ref<Toggle> NODE(m_toggle_button, "rdb_basic");

    // What its tooltip tells of; empty without one.
    ItemInfo m_tooltip_item;
    TapAction<> m_button;
    TapAction<bool> m_toggle;
};

// Shows as many items as there are thumbnails, and hides the places that are left over, so that a stack closes up.
void ShowItems(const std::vector<Ref<ThumbBasicWdgt>>& thumbs, std::span<const ItemInfo> items, ItemLook look = {});
