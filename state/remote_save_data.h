// What the client knows of the player.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "state/account/servers.h"
#include "state/account/user_info.h"
#include "state/characters/pacts.h"
#include "state/characters/roster.h"
#include "state/characters/rune_box.h"
#include "state/characters/summons.h"
#include "state/characters/wardrobe.h"
#include "state/events/banners.h"
#include "state/events/event_missions.h"
#include "state/events/event_stores.h"
#include "state/events/festivals.h"
#include "state/events/hot_times.h"
#include "state/goods/inventory.h"
#include "state/goods/level_up_packages.h"
#include "state/goods/shop_counts.h"
#include "state/modes/arena.h"
#include "state/modes/crusade.h"
#include "state/modes/explore_slots.h"
#include "state/modes/solo_raid.h"
#include "state/party/parties.h"
#include "state/present.h"
#include "state/progress/attendance.h"
#include "state/progress/dungeon_progress.h"
#include "state/progress/guide_quests.h"
#include "state/progress/quests.h"
#include "state/progress/save_points.h"
#include "state/social/comments.h"
#include "state/social/guild_quests.h"
#include "state/social/guild_state.h"
#include "state/social/mailbox.h"

namespace protos {
struct ExpDelta;
struct InventoryDelta;
}  // namespace protos

// The client's copy of what the server keeps, one member an area. Replies write into it and screens read it, both
// through Player(). What is a FIELD here and in its area goes into the cache file, which spares the next lobby reply
// from rebuilding the owned lists; all else lasts for one session.
struct RemoteSaveData {
    RECORD(RemoteSaveData);
    static constexpr int RSD_VERSION = 17;
    static constexpr std::string_view FILE_NAME = "rsd.dat";

    // These are code for every area, so they are compiled once.
    RemoteSaveData();
    RemoteSaveData& operator=(RemoteSaveData&& other);
    ~RemoteSaveData();

    // The state in the cache file if that is of this version, this user and this device; else a fresh one.
    static std::unique_ptr<RemoteSaveData> Load(int64_t user_id);
    // Only a state that came from Load is written, so that an empty one never replaces an unread file.
    void Save();
    // The owned lists hold copies of table values, so under other tables they count as out of date.
    void NoteTables(const std::string& identity);

    Own::Wallet& wallet() { return m_user_info.wallet; }
    UserProfile& profile() { return m_user_info.profile; }
    Own::Stamina& stamina() { return m_user_info.profile.stamina; }
    // How much is held of a currency or a counter. Guild points and arena skin points read 0 here.
    int64_t GetNonInvenItemAmount(std::string_view rcode) const;
    // How much is held of an item, wherever it is kept.
    int64_t HeldAmount(std::string_view rcode) const;

    // Applies what a reply gave and took. The added items are cut to what there was room for, so show the delta
    // afterwards. An absent delta changes nothing.
    void ApplyInvenDelta(protos::InventoryDelta& delta, bool b_show_notice = true);
    void ApplyInvenDelta(Optional<protos::InventoryDelta>& delta, bool b_show_notice = true);
    // The same for one entry.
    void ApplyInvenItem(protos::Item& item, bool b_added);
    // Takes the account's experience. A new level raises the stamina limit.
    void ApplyExpDelta(const protos::ExpDelta& delta);
    // Gives the saved party of a copy's kind and number the copy's members, cells and order, and saves. No server keeps
    // it.
    void StoreParty(const PartyInfo& copy);
    // Lets stamina and arena tickets catch up with the server's clock.
    void ReChargeAllTickets();

    // The session.
    int FIELD(m_n_version);
    std::string FIELD(m_device_id, SECRET);
    std::string FIELD(m_gamedata_version);
    std::string FIELD(m_client_version);
    ServerUrls m_server_urls;
    std::string m_chat_token;
    bool m_b_loaded = false;
    // The Unix seconds at which the server last told all of this; 0 before.
    int64_t m_n_told_time = 0;

    // What the player has. The revision is the server's for characters, skins, runes and items.
    UserInfo FIELD(m_user_info);
    int64_t FIELD(m_inven_revision);
    Roster FIELD(roster);
    Wardrobe FIELD(skins);
    RuneBox FIELD(runes);
    Inventory FIELD(inventory);
    Parties FIELD(parties);

    // Stages, stories and tutorials.
    DungeonProgress m_dungeons;
    SavePoints m_save_points;

    // The arena and the other modes.
    Own::Stamina FIELD(m_arena_ticket);
    Arena FIELD(m_arena);
    Crusade m_crusade;
    SoloRaid m_solo_raid;
    ExploreSlots m_explore;

    // Guild, mail, comments, shops and pacts.
    GuildState FIELD(m_guilds);
    Mailbox FIELD(m_mail);
    CommentBoard m_comments;
    ShopCounts m_shop;
    Pacts m_pacts;

    // Quests, events and summons.
    Quests m_quests;
    GuideQuests FIELD(m_guide);
    GuildQuests m_guild_quests;
    Attendance m_attendance;
    EventSchedule m_events;
    HotTimes m_hot_times;
    Banners m_banners;
    OpenFestival m_open_festival;
    Festival m_festival;
    EventMissions m_missions;
    EventStores m_stores;
    LevelUpPackages FIELD(m_levelup_packages);
    Summons FIELD(m_summons);
};
