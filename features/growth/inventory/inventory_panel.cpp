/*
 * Picks one of three pages by content and passes the panel's events on to it. UpdateView has to
 * run first, as it sets the page that the other methods use without a test. Enabling then opens
 * that page, and it hears of its arrival only once the panel's own entry has ended.
 */
#include "features/growth/inventory/inventory_panel.h"

#include "data/sprite_type.h"
#include "features/growth/door.h"
#include "platform/tween/node_tween.h"
#include "ui/screen.h"

REGISTER_COMPONENT(InventoryPage);
REGISTER_COMPONENT(InventoryPanel);

using GameData::ContentsType;

namespace {

constexpr UiText ITEMS_TITLE{3452};
constexpr UiText ARTIFACTS_TITLE{3136};
constexpr UiText RUNES_TITLE{3149};

}  // namespace

void Growth::OpenInventory(ContentsType content) {
    ShowScreen<InventoryPanel>(content);
}

void InventoryPanel::Init() {
    AddPreLoadAtlasList(GameData::SpriteType::ITEM);
    AddPreLoadAtlasList(GameData::SpriteType::CHAR_THUMB);
}

void InventoryPanel::UpdateView(ContentsType content) {
    m_wanted_content = content;
    m_page = PageOf(content);
    // Goes through the three pages, so that one left visible by an earlier call is hidden again.
    for (const Ref<InventoryPage> page : {m_items, m_artifacts, m_runes}) SetShown(page, page == m_page);

    // A tween of a hidden page would never end.
    m_l_basic_tween = NodeTween::InGroupBelow(m_page->GetNode(), BASIC_TWEEN_GROUP);
}

void InventoryPanel::OnEnableProcess() {
    m_page->Open(std::exchange(m_wanted_content, ContentsType::NONE));
}

Routine InventoryPanel::CoEnter() {
    co_await AssistantPanel::CoEnter();
    m_page->OnArrived();
}

std::string InventoryPanel::GetPanelTitle() const {
    return m_page == m_runes ? RUNES_TITLE : m_page == m_artifacts ? ARTIFACTS_TITLE : ITEMS_TITLE;
}

void InventoryPanel::OnClickBack() {
    // The page goes first: while it is in a state of choosing, one press ends that state and a
    // second closes the panel.
    if (!m_page->LeaveState()) return Close();
}

bool InventoryPanel::ShowContentsInPlace(ContentsType content) {
    // False tells the caller that the content lies on another page; the panel does not switch
    // pages here.
    if (PageOf(content) != m_page) return false;
    m_page->GoTo(content);
    return true;
}

Ref<InventoryPage> InventoryPanel::PageOf(ContentsType content) const {
    switch (content) {
        case ContentsType::INVENTORY_ARTI:
        case ContentsType::ARTI_RECYCLE_WPN:
        case ContentsType::ARTI_RECYCLE_ARM: return m_artifacts;
        case ContentsType::INVENTORY_RUNE:
        case ContentsType::RUNE_LV_UP: return m_runes;
        // Item contents such as INVENTORY_CONSUME land here, and so does NONE.
        default: return m_items;
    }
}
