/*
 * Shows one shop at a time with its tabs, its goods and the points it takes. UpdateView only picks
 * the shop for CoEnter to show, while GotoShop and the tabs switch it on screen; they all end in
 * CoShowShop, which sets m_type, redraws the frame, empties the goods, asks the server where
 * needed and fills them again. Title, tabs, points and goods are derived from m_type, so it has to
 * be set before they are drawn. m_returns_to_event decides whether the way back closes the panel
 * or leads to the event's shop.
 */
#include "features/shop/shop_panel.h"

#include "features/common/shop_goods_list.h"
#include "features/growth/door.h"
#include "features/lobby/door.h"
#include "net/goods/shop_requests.h"
#include "state/game_states.h"
#include "state/remote_save_data.h"
#include "story/door.h"
#include "ui/currency.h"
#include "ui/game_texts.h"
#include "ui/panel_type.h"
#include "ui/screen.h"
#include "ui/top_bar/common_top_bar_panel.h"

REGISTER_COMPONENT(ShopPanel);

using GameData::ContentsType;
using GameData::COST_TYPE;
using GameData::ShopType;
using enum ShopType;

namespace {

constexpr UiText EVENT_TITLE{2810};
constexpr UiText DIAMOND_TITLE{2073};
constexpr UiText CONTENTS_TITLE{3046};

// The points that a shop takes, and the content that pays them with its screen.
struct Points {
    UiText name;
    COST_TYPE currency;
    ContentsType source;
    GAME_PANEL_TYPE source_panel = GAME_PANEL_TYPE::None;
};

Points PointsOf(ShopType type) {
    switch (type) {
        case SHOP_ARTI_P: return {UiText{2311}, COST_TYPE::P_ARTI, ContentsType::INVENTORY_ARTI};
        case SHOP_ARENA: return {UiText{3209}, COST_TYPE::P_ARENA, ContentsType::ARENA, GAME_PANEL_TYPE::ARENA};
        case SHOP_ARENA_SKIN:
            return {UiText{3420}, COST_TYPE::P_ARENA_SKIN, ContentsType::ARENA, GAME_PANEL_TYPE::ARENA};
        case SHOP_CRUSADE:
            return {UiText{2107}, COST_TYPE::P_CRUSADE, ContentsType::CRUSADE, GAME_PANEL_TYPE::CRUSADE_EXPLORE};
        // Stands for the event's shop. The shops for diamonds would land here too, but ShowFrame
        // returns before it asks for their points.
        default: return {UiText{2644}, COST_TYPE::P_EVENT_1, ContentsType::NONE};
    }
}

bool IsHighClassShop(ShopType type) {
    return type == SHOP_DIAMOND || type == SHOP_SKIN;
}

// Nothing is sold for real money.
ShopType WithTab(ShopType type) {
    return type == SHOP_CASH ? SHOP_DIAMOND : type;
}

}  // namespace

void ShopPanel::Init() {
    m_goods->SetActions({.on_event_over = [this] { OnClickBack(); }, .show_character = Growth::ShowCharacter});
}

void ShopPanel::UpdateView(ShopType type) {
    // If the arena's shop was shown and the crusade's is opened, m_pre_type keeps the arena's, and
    // Pop puts it back.
    m_pre_type = std::exchange(m_type, WithTab(type));
    m_returns_to_event = false;
}

void ShopPanel::GotoShop(ShopType type) {
    // Worked out before CoShowShop overwrites m_type. From the event's shop to the diamonds' it
    // turns true, a further move to skins keeps it, and the return to the event's clears it, so
    // that the next step back closes the panel.
    m_returns_to_event = type != SHOP_EVENT && (m_returns_to_event || m_type == SHOP_EVENT);
    Start(*this, CoShowShop(WithTab(type)));
}

std::string ShopPanel::GetPanelTitle() const {
    return m_type == SHOP_EVENT ? EVENT_TITLE : IsHighClassShop(m_type) ? DIAMOND_TITLE : CONTENTS_TITLE;
}

void ShopPanel::OnClickBack() {
    if (m_returns_to_event) return GotoShop(SHOP_EVENT);
    Close();
}

bool ShopPanel::ShowContentsInPlace(ContentsType) {
    if (m_type != SHOP_ARTI_P) GotoShop(SHOP_ARTI_P);
    return true;
}

Routine ShopPanel::CoEnter() {
    const InputHold hold;
    // Started and not awaited, so that the goods load while the panel slides in.
    Start(*this, CoShowShop(m_type));
    co_await HideLoading();
    co_await CoSlideIn();
}

// A screen below that is hidden may have to load what it has let go of.
Routine ShopPanel::CoLeave() {
    co_await CoSlideOut();
    const Ref<AssistantPanel> below = FindPanel(PreviousPanelType());
    if (!below || !below->IsShown()) co_await CoverWayOut();
}

void ShopPanel::Pop(int outcome) {
    m_type = m_pre_type;
    AssistantPanel::Pop(outcome);
}

// After a refusal the shelves stay bare, and the tab can be tapped again.
Routine ShopPanel::CoShowShop(ShopType type) {
    m_type = type;
    ShowFrame();
    // Emptied before the request, or the last shop's goods would stand under the new tab while it
    // runs and after a refusal.
    m_goods->Clear();
    if (type != SHOP_EVENT && !co_await BusyIfSent(ReqShopInfo(type))) {
        // Tabs count from 0 and shops from 1: shop 3 has m_tabs[2]. The event's shop skips the
        // request and so never gets here.
        m_tabs[NumberOf(type) - 1]->SetSilently(false);
        co_return;
    }
    m_goods->UpdateView(Shown());
    if (type != SHOP_ARTI_P) co_return;
    // A top bar that came in after the manual would lie over it.
    co_await Wait::Until([this] { return enableTopbar(); });
    Stories::Teach(GameData::TutorialType::SHOP_ARTI_P, GameData::HardCodingGuideQuest::GQ_SHOP_ARTI_P);
}

void ShopPanel::ShowFrame() const {
    SetShown(m_diamond_tabs, IsHighClassShop(m_type));
    SetShown(m_content_tabs, !IsHighClassShop(m_type) && m_type != SHOP_EVENT);
    // Set silently, as the shop is already being shown by the caller.
    for (int i = 0; i < std::ssize(m_tabs); ++i) m_tabs[i]->SetSilently(i + 1 == NumberOf(m_type));
    if (const auto bar = FindPanel<CommonTopBarPanel>()) bar->UpdatePanelTitle(GetPanelTitle());

    SetShown(m_points_group, !IsHighClassShop(m_type));
    if (IsHighClassShop(m_type)) return;
    SetText(m_points_name, PointsOf(m_type).name);
    SetCurrencyIcon(*m_points_icon, PointsOf(m_type).currency);
    UpdatePoint();
}

void ShopPanel::UpdatePoint() const {
    SetText(m_points, SetNumberAddComma(GetCurrentCost(Shown())));
}

ShopId ShopPanel::Shown() const {
    // The schedule tells one event's shop from another's; the other shops go by their type alone
    // and pass 0.
    return {m_type, m_type == SHOP_EVENT ? GameStates::Get().event.m_n_select_schedule_id : 0};
}

void ShopPanel::OnToggle_rdb_tab_(int number, bool on) {
    // The toggle's number is the shop's own number. A tab leaves m_returns_to_event alone, so the
    // way back still leads to the event's shop after some browsing.
    if (on) Start(*this, CoShowShop(static_cast<ShopType>(number)));
}

void ShopPanel::OnClick_btn_plus() {
    const Points points = PointsOf(m_type);
    // If the screen that pays these points lies right below, as when the arena's shop was opened
    // from the arena, going back is enough. Points without a source take the same way.
    if (points.source == ContentsType::NONE || points.source_panel == PreviousPanelType()) return OnClickBack();
    // The source is captured by value, because the local points may be gone when the call is made.
    if (Lobby::CheckContents(points.source))
        LeaveFor([source = points.source] { Lobby::Route(source, {.removes_history = false}); });
}
