/*
 * Offers the characters that match a box's rarity, one class to a tab, and spends the boxes on the
 * chosen one. ShowClass rebuilds m_offered and preselects its first entry; the rows draw from that
 * vector and report taps to Choose. Confirming turns the kind of box into an item category, with a
 * second panel for artifacts, and CoInvenItemUse then sends the request and presents the gain.
 */
#include "features/growth/items/char_choice_panel.h"

#include "data/local_game_data.h"
#include "features/arena/door.h"
#include "features/common/item_name.h"
#include "features/growth/items/arti_choice_panel.h"
#include "features/growth/items/item_use.h"
#include "features/growth/items/si_char_choice_wdgt.h"
#include "net/goods/item_requests.h"
#include "ui/room_checks.h"
#include "ui/screen.h"
#include "ui/widgets/cell_rows.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(CharChoicePanel);

using GameData::ClassType;
using GameData::ItemCategory;

namespace {

// By tab.
constexpr ClassType CLASSES[] = {ClassType::DEALER, ClassType::TANKER, ClassType::SUPPORTER};

}  // namespace

void CharChoicePanel::Init() {
    AddPreLoadAtlasList(GameData::SpriteType::CHAR_ILLUST_S);
    m_list->Initialize<SiCharChoiceWdgt>(
        [this](SiCharChoiceWdgt& row, int index) {
            // Row 2 starts at entry 10. The span runs on to the end of the list, and the row
            // itself cuts it to five.
            row.UpdateView(std::span(m_offered).subspan(index * SiCharChoiceWdgt::WDGT_CHAR_MAX), m_n_select_char_no);
        },
        [this](SiCharChoiceWdgt& row) { row.on_chosen.Add(this, &CharChoicePanel::Choose); });
}

void CharChoicePanel::UpdateView(const ItemInfo& box, int count, std::function<void()> on_used) {
    m_box = box;
    m_rarity = Tables().GetItemInfoRow(box.m_rcode)->rarity;
    m_n_item_count = count;
    m_on_used = std::move(on_used);
    SetText(m_title, GetItemName(box.m_rcode));
    // The tab is set silently and its list is filled by the explicit call that follows.
    m_tabs.front()->SetSilently(true);
    ShowClass(0);
}

void CharChoicePanel::OnToggle_rdb_class_(int tab, bool on) {
    if (on) ShowClass(tab);
}

void CharChoicePanel::ShowClass(int tab) {
    m_offered.clear();
    for (const GameData::JoCharAllyMasterRow& row : Tables().m_char_ally_master.Rows()) {
        if (row.m_b_drop_check && row.rarity == m_rarity && row.class_type == CLASSES[tab]) m_offered.push_back(row.id);
    }
    // 0 stands for no choice, as when a class has nobody of this rarity, and confirming then does
    // nothing.
    m_n_select_char_no = m_offered.empty() ? 0 : m_offered.front();
    m_list->Refresh(RowsFor(m_offered.size(), SiCharChoiceWdgt::WDGT_CHAR_MAX), true);
}

void CharChoicePanel::Choose(int char_no) {
    m_n_select_char_no = char_no;
    m_list->Redraw();
}

void CharChoicePanel::OnClick_btn_most_char() {
    Arenas::ShowMostUsed();
}

Routine CharChoicePanel::OnClick_btn_choice() {
    if (m_n_select_char_no == 0) co_return;
    // Character boxes ask for the character and other non-artifact boxes for CHAR_S. An artifact
    // box needs the piece first, and a result of 0 from that panel spends nothing.
    if (!m_box.IsArtiSBox()) {
        co_await CoInvenItemUse(m_box.IsCharSBox() ? ItemCategory::CHAR : ItemCategory::CHAR_S);
    } else if (const int piece = co_await ShowPopUp<ArtiChoicePanel>(m_n_select_char_no)) {
        co_await CoInvenItemUse(static_cast<ItemCategory>(piece));
    }
}

Routine CharChoicePanel::CoInvenItemUse(ItemCategory wanted) {
    const std::string rcode = ItemInfo(wanted, std::to_string(m_n_select_char_no), 1).m_rcode;
    // Characters skip this check because CoUseItem has already checked their room before opening
    // the panel.
    if (wanted != ItemCategory::CHAR && !co_await CheckMaxItemCountPopup(rcode, m_n_item_count, true)) co_return;
    const auto gain = co_await Busy(ReqInvenItemUse(m_box.m_rcode, m_n_item_count, rcode));
    if (!gain) co_return;
    // Reached only once the request has succeeded, and before the reveal, so the caller learns of
    // the spent boxes at once.
    m_on_used();
    // The flow runs on its own and the panel may be gone by the time of the callback, hence the
    // Ref and its test. The panel closes between the reveal and the reward.
    StartFlow(CoPresentGain(m_box, *gain, [panel = Ref(this)] {
        if (panel) panel->Close(1);
    }));
}
