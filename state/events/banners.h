// The banners of the lobby and of the event screen, and which of them may be shown now.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "data/tables/event_tables.h"
#include "data/tables/shop_tables.h"

ENUM(BannerType, NONE, LOBBY, PACKAGE, EVENT, FESTIVAL, OPEN_FESTIVAL);

// A banner is available inside its window of time. Some kinds ask for more.
class Banner {
public:
    virtual ~Banner() = default;

    // Takes two dates at midnight. The window runs from the start of the one game day to the start of the other.
    void SetTime(DateTime start, DateTime end);
    virtual bool IsAvailable() const;
    bool IsTimeOver() const;

    // The row of the schedule; for a lobby banner, of the banner table.
    int m_n_id = 0;
    std::string m_title;
    std::string m_atl_name;
    DateTime m_start_time;
    DateTime m_end_time;
};

// Leads from the lobby to a content, which must be running if it is an event.
class LobbyBanner : public Banner {
public:
    bool IsAvailable() const override;

    GameData::LobbyBannerInfo m_lobby_banner_info;
};

// Offers a package. A starter package is offered until it is bought, level-up packages one after the other.
class PackageBanner : public Banner {
public:
    NESTED_ENUM(AtlasType, LEVELUP, PACKAGE);

    bool IsAvailable() const override;

    // The first product stands for the package. Each has its price for display.
    std::vector<std::string> m_l_package_id;
    std::vector<std::string> m_l_cost;
    std::string m_icon_spr_name;
    bool m_b_use_hot_icon = false;
    bool m_b_lvup_package = false;
    ResetTimeType m_reset_type = ResetTimeType::NONE;
    GameData::ProductType m_product_type = GameData::ProductType::NONE;
    // Its place in the chain of level-up packages, from 0.
    int m_n_levelup_index = 0;
    AtlasType m_atlas_type = AtlasType::LEVELUP;
};

// Stands for an event on the event screen.
class EventBanner : public Banner {
public:
    NESTED_ENUM(EventType, NONE, MISSION, HOTDEAL, VIEW);

    EventType m_event_type = EventType::NONE;
    std::string m_icon_spr_name;
    // The group of missions that it shows.
    int m_n_group_no = 0;
    bool m_b_use_hot_icon = false;
};

// A screen may keep the banners that it shows, also when the groups are built anew.
using BannerList = std::vector<std::shared_ptr<Banner>>;

// The banners of one kind.
struct EventInfo {
    BannerList GetAvailableBannerList() const;

    BannerType m_banner_type = BannerType::NONE;
    BannerList m_l_banner_info{};
};

// All groups of banners. They are built anew after every full lobby reply; of two groups of a kind the first counts.
class Banners {
public:
    // The banners of a kind, or none when it has no group.
    BannerList* GetListBannerBytype(BannerType type);
    // Those of them that are available now.
    BannerList GetAvailableBannerListByType(BannerType type);
    bool CheckActiveEvent(BannerType type) { return !GetAvailableBannerListByType(type).empty(); }

    // Appends a banner of the class that belongs to the kind; the caller fills in that class's own fields. A kind
    // without a group is logged and gives none.
    Banner* CreateBanner(BannerType type, int id, std::string title, std::string atlas_name, DateTime start,
                         DateTime end);
    // Drops the banners whose time is over, but never a group's first, and the groups that have none.
    void RemoveTimeOverBanners();

    std::vector<EventInfo> m_l_total_event_info;
    // Unix seconds at which the banners were last built.
    int64_t m_n_last_received_event_time = 0;

private:
    EventInfo* GroupOf(BannerType type);
};
