/*
 * Decides which banners may be shown at the moment of asking, and keeps the groups they live in. A
 * banner is made through its kind's group, gets its window of time there, and is asked again at
 * each query, so nothing about availability is stored. The base class checks only the window;
 * lobby and package banners check it first and then look at the schedule, the open contents or the
 * player's purchases. A group must exist before a banner of its kind can be created.
 */
#include "state/events/banners.h"

#include <algorithm>

#include "base/log.h"
#include "data/local_game_data.h"
#include "state/progress/content_open.h"
#include "state/remote_save_data.h"

using GameData::ContentsType;
using GameData::ProductType;

namespace {

std::shared_ptr<Banner> MakeBanner(BannerType type) {
    // Kinds without a class of their own, such as FESTIVAL, get the plain Banner and so depend on
    // the window alone.
    switch (type) {
        case BannerType::LOBBY: return std::make_shared<LobbyBanner>();
        case BannerType::PACKAGE: return std::make_shared<PackageBanner>();
        case BannerType::EVENT: return std::make_shared<EventBanner>();
        default: return std::make_shared<Banner>();
    }
}

bool IsAllCollected(int levelup_index) {
    const auto& packages = Player().m_levelup_packages.m_l_levelup_package_progress;
    // An index outside the progress list counts as not collected, so a package without a progress
    // record holds back the next one in the chain.
    return levelup_index >= 0 && levelup_index < std::ssize(packages) && packages[levelup_index].m_b_all_clear;
}

bool IsContentOpen(int content_id) {
    const GameData::JoContentOpenRow* content = Tables().GetContentOpenInfoById(content_id);
    if (!content) Log::Error("There is no content {0} to open", content_id);
    return content && CheckContentOpen(content->m_type);
}

}  // namespace

void Banner::SetTime(DateTime start, DateTime end) {
    // Both dates are shifted here, so pass plain midnights; a moment from EventSchedule::GetTime
    // without `b_gameday` would be shifted twice.
    m_start_time = start.AddHours(UtilityTime::DAY_CHANGE_HOUR);
    m_end_time = end.AddHours(UtilityTime::DAY_CHANGE_HOUR);
}

bool Banner::IsAvailable() const {
    // The start itself is still outside the window, while the end itself is inside, because
    // IsTimeOver also compares strictly.
    return UtilityTime::Now() > m_start_time && !IsTimeOver();
}

bool Banner::IsTimeOver() const {
    return UtilityTime::Now() > m_end_time;
}

bool LobbyBanner::IsAvailable() const {
    if (!Banner::IsAvailable()) return false;
    switch (m_lobby_banner_info.m_goto_type) {
        case ContentsType::EVENT_DUNGEON: return !CheckEventDungeonEmpty();
        case ContentsType::OPEN_FESTIVAL:
            return EventSchedule::CheckActiveEvent(GameData::EventSheetType::OPEN_FESTIVAL);
        default: return true;
    }
}

bool PackageBanner::IsAvailable() const {
    if (!Banner::IsAvailable()) return false;
    const GameData::JoEventScheduleRow* schedule = Tables().GetEventScheduleInfo(m_n_id);
    if (!schedule || m_l_package_id.empty()) {
        Log::Error("The package banner {0} has no schedule or no product", m_n_id);
        return false;
    }
    // When the row names a content, that alone decides; the purchase and the chain below are not
    // consulted.
    if (schedule->n_open_content_id != 0) return IsContentOpen(schedule->n_open_content_id);

    // An entry for the first product is enough, whatever count it holds.
    const bool is_bought = Player().m_stores.FindPackage(m_l_package_id.front());
    if (m_product_type == ProductType::PACKAGE_STARTER) return !is_bought;
    if (m_product_type != ProductType::PACKAGE_LEVEL) return true;
    if (is_bought) return !IsAllCollected(m_n_levelup_index);
    // Reached only when this package is not bought. Package 0 is open at once; package 2 appears
    // when package 1 has all its rewards collected, which is also when package 1 disappears.
    return m_n_levelup_index == 0 || IsAllCollected(m_n_levelup_index - 1);
}

BannerList EventInfo::GetAvailableBannerList() const {
    BannerList available;
    // The member pointer still calls the override of each banner's class. The copies share the
    // banners with the group, so a change to one is seen in both.
    std::ranges::copy_if(m_l_banner_info, std::back_inserter(available), &Banner::IsAvailable);
    return available;
}

BannerList* Banners::GetListBannerBytype(BannerType type) {
    // The result points into the vector of groups, so do not keep it across a call that adds or
    // removes groups.
    EventInfo* group = GroupOf(type);
    return group ? &group->m_l_banner_info : nullptr;
}

BannerList Banners::GetAvailableBannerListByType(BannerType type) {
    const EventInfo* group = GroupOf(type);
    return group ? group->GetAvailableBannerList() : BannerList();
}

Banner* Banners::CreateBanner(BannerType type, int id, std::string title, std::string atlas_name, DateTime start,
                              DateTime end) {
    BannerList* banners = GetListBannerBytype(type);
    if (!banners) {
        Log::Error("Banner List is Empty : {0} {1}", type, id);
        return nullptr;
    }
    // The list owns the banner. The pointer returned below stays good when the list grows, since
    // only the shared pointers move.
    Banner& banner = *banners->emplace_back(MakeBanner(type));
    banner.m_n_id = id;
    banner.m_title = std::move(title);
    banner.m_atl_name = std::move(atlas_name);
    banner.SetTime(start, end);
    return &banner;
}

void Banners::RemoveTimeOverBanners() {
    // Empty groups must go first: the loop below starts at begin() + 1, which does not exist in an
    // empty list.
    std::erase_if(m_l_total_event_info, [](const EventInfo& group) { return group.m_l_banner_info.empty(); });
    for (EventInfo& group : m_l_total_event_info) {
        BannerList& banners = group.m_l_banner_info;
        // Order is kept: of over, running, over, the first two remain. The first is still hidden
        // from players by IsAvailable.
        banners.erase(std::remove_if(banners.begin() + 1, banners.end(), std::mem_fn(&Banner::IsTimeOver)),
                      banners.end());
    }
}

EventInfo* Banners::GroupOf(BannerType type) {
    const auto group = std::ranges::find(m_l_total_event_info, type, &EventInfo::m_banner_type);
    return group == m_l_total_event_info.end() ? nullptr : &*group;
}
