/*
 * Shows an item's card with the place that gives it, and takes the player there. UpdateView
 * settles on one destination and keeps it in m_content and m_stage_id, which the button reads
 * later. When the destination is NONE, a remark from the item's row replaces the button and its
 * texts.
 */
#include "features/growth/inventory/update_item_get_info_preview.h"

#include "data/local_game_data.h"
#include "features/growth/inventory/inventory_panel.h"
#include "features/growth/inventory/item_card.h"
#include "features/lobby/door.h"
#include "state/remote_save_data.h"
#include "ui/color_preset.h"
#include "ui/content_checks.h"
#include "ui/screen.h"

REGISTER_COMPONENT(UpdateItemGetInfoPreview);

using GameData::ContentsType;

namespace {

constexpr UiText GO{1137};
constexpr UiText LOCKED{1138};
constexpr UiText STAGE{3103};

// CHAPTER has no case here because UpdateView builds that name from the stage itself.
UiText NameOfSource(ContentsType content) {
    switch (content) {
        case ContentsType::SHOP_ARENA: return UiText{2501};
        case ContentsType::SHOP_CRUSADE: return UiText{2098};
        case ContentsType::SHOP_CHAR: return UiText{2502};
        case ContentsType::SHOP_ARTI: return UiText{2522};
        case ContentsType::CRUSADE: return UiText{1160};
        case ContentsType::DGACHA_ARTI: return UiText{2264};
        case ContentsType::EXPLORE: return UiText{3874};
        case ContentsType::INVENTORY_COMBINE: return UiText{1017};
        case ContentsType::EVENT_DUNGEON: return UiText{2806};
        default: return UiText{0};
    }
}

}  // namespace

void UpdateItemGetInfoPreview::UpdateView(const std::string& rcode) {
    const GameData::JoItemInfoRow* row = Tables().GetItemInfoRow(rcode);
    // An unknown code leaves the previous item on view, along with its destination.
    if (!row) return;
    m_content = row->content_type;
    std::string source = NameOfSource(m_content);
    // A stage wins over the row's own content type, and only the first stage counts. An item with
    // SHOP_ARENA and two stages shows the first stage, and the button leads to CHAPTER.
    if (!row->arr_obtainable_dungeon.empty()) {
        const GameData::ObtainableDungeon& stage = row->arr_obtainable_dungeon.front();
        m_content = ContentsType::CHAPTER;
        m_stage_id = stage.m_n_stage_id;
        source = STAGE(stage.m_str_stage);
    }
    m_card->UpdateView({rcode, Player().inventory.GetInvenItemAmount(rcode)});
    SetShown(m_way, m_content != ContentsType::NONE);
    SetShown(m_remark, m_content == ContentsType::NONE);
    if (m_content == ContentsType::NONE) return SetText(m_remark, UiText{row->unobtainable_locale_id});

    // A closed content changes only the words and their colour. The button stays, and the tap
    // checks again.
    const bool is_open = CheckContentOpen(m_content);
    SetText(m_content_name, source);
    SetText(m_move_words, is_open ? GO : LOCKED);
    m_move_words->SetColor(is_open ? ColorPreset::font_brown : ColorPreset::font_red);
}

void UpdateItemGetInfoPreview::OnClick_btn_move() {
    if (!CheckContentOpenAndPopup(m_content) || !Lobby::CheckContents(m_content)) return;
    // The action captures copies of both values and not this widget, because it runs in the course
    // of leaving the inventory that the widget belongs to.
    FindPanel<InventoryPanel>()->LeaveFor([content = m_content, stage_id = m_stage_id] {
        content == ContentsType::CHAPTER ? Lobby::ShowStage(stage_id) : Lobby::Route(content);
    });
}
