/*
 * Fills the event fields that no single cell supplies. The Complete methods either read the row's
 * cells again or adjust fields already loaded, so they must run after the plain fields are set.
 * Missions, shop offers and trades join several item lists into one through ItemsOf.
 */
#include "data/tables/event_tables.h"

#include <span>
#include <utility>

#include "data/tables/shared_forms.h"

namespace GameData {

namespace {

// The items of several item lists, in turn.
std::vector<ItemInfo> ItemsOf(std::span<const Cells> lists) {
    std::vector<ItemInfo> items;
    for (const Cells& list : lists) Append(items, list.As<std::vector<ItemInfo>>());
    return items;
}

// The converter gathers an offer's filled item columns into its last element.
std::vector<Cells> ItemListsOfOffer(const Cells& offer) {
    return offer.Items().back().Items();
}

// Both terms fields are read from element 1 of a task, so each festival table blanks the one that
// isn't its own.
template <class Terms>
void ClearTerms(FestivalDay& day, Terms FestivalRowData::* terms) {
    for (FestivalData& category : day.m_l_festival) {
        for (FestivalRowData& task : category.m_l_festival) task.*terms = {};
    }
}

}  // namespace

void JoEventScheduleRow::Complete(const Cells&) {
    reward_time = end_time;
    b_open_event = start_time.year == 0;
}

void JoEventBannerRow::Complete(const Cells& cells) {
    constexpr std::pair<const char*, ContentsType> BANNERS[] = {
        {"open_festival", ContentsType::OPEN_FESTIVAL},
        {"event_story", ContentsType::EVENT_DUNGEON},
        {"gacha_pickup", ContentsType::GACHA_CHAR},
        {"notice", ContentsType::NOTICE},
    };
    for (const auto& [column, content] : BANNERS) {
        const Cells sprite = cells.At(column);
        if (!sprite.IsEmpty()) m_l_lobby_banner_info.push_back({content, sprite.Text()});
    }
}

void MissionData::Complete(const Cells& cells) {
    const std::vector<Cells> elements = cells.Items();
    // Elements 0 to 3 are the plain fields; of six elements, 4 and 5 are item lists. subspan needs
    // at least four elements.
    rewards = ItemsOf(std::span(elements).subspan(4));
}

void EventShop::Complete(const Cells& cells) {
    m_l_event_product = ItemsOf(ItemListsOfOffer(cells));
}

void EventTrade::Complete(const Cells& cells) {
    std::vector<Cells> lists = ItemListsOfOffer(cells);
    // Must come before back() and pop_back(), which need a list. Lists A, B, C make C the result
    // and A and B the materials.
    if (lists.empty()) cells.Fail("A trade needs a result");
    m_result_item = lists.back().Parse(FirstItem);
    lists.pop_back();
    m_l_material_item = ItemsOf(lists);
}

void JoFestivalRow::Complete(const Cells&) {
    ClearTerms(*this, &FestivalRowData::m_quest_clear_terms);
}

void JoOpenFestivalRow::Complete(const Cells&) {
    ClearTerms(*this, &FestivalRowData::m_event_clear_terms);
}

void HotTime::Complete(const Cells&) {
    hot_time_day |= Week::ALL;
}

}  // namespace GameData
