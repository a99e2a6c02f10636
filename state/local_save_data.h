// What the player has chosen on this device.
#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "base/record.h"
#include "state/game_state_type.h"
#include "state/modes/chain_option.h"
#include "state/party/party_type.h"

namespace BattleEngine {
enum class BATTLE_TYPE : int32_t;
}
namespace GameData {
enum class DataDungeonType : int32_t;
}

// The player's quality option. NONE means that none has been chosen yet.
ENUM(DeviceQality, NONE, HIGH, MIDDLE, LOW);

// The ids of the reminders on the device.
ENUM(LocalPushType, STAMINA_ONE = 1, STAMINA_TWO, STAMINA_THREE, STAMINA_FOUR, EXPLORE_ONE, EXPLORE_TWO, EXPLORE_THREE,
     EXPLORE_FOUR, ARENA_TICKET, LIMIT_SHOP);

// How the battles of one game state are played.
struct DungeonState {
    RECORD(DungeonState);

    GAME_STATE_TYPE FIELD(m_type);
    bool FIELD(m_b_auto);
    int FIELD(m_n_game_speed);
};

// The options for chains of one type of battle.
struct ChainBattleState {
    RECORD(ChainBattleState);

    bool hasOption(ChainOption option) const { return HasAny(m_options, option); }
    // Back to the defaults of the type.
    void ResetOption();

    BattleEngine::BATTLE_TYPE FIELD(m_type);
    ChainOption FIELD(m_options);
};

// A difficulty that has opened, and is still to be announced on the map.
struct DifficultyOpenData {
    RECORD(DifficultyOpenData);

    bool operator==(const DifficultyOpenData&) const = default;

    GameData::DataDungeonType FIELD(m_type);
    int FIELD(m_n_schedule_id);  // 0 for the story
};

// The settings that belong to the device and not to the account. Screens change the fields directly, and save when a
// change must survive a crash.
struct LocalSaveData {
    RECORD(LocalSaveData);
    static constexpr int LSD_VERSION = 27;
    static constexpr std::string_view FILE_NAME = "lsd.dat";

    // Becomes what the file holds, if that is of this version and this device. Of another version only the identity is
    // taken.
    bool Load();
    // Writes nothing before a load was tried, so that an empty record never replaces an unread file.
    void Save();
    // Forgets what belonged to the user before.
    void ResetData();

    // Each is made on first use; none for a state without battles, or a type without chains. Don't keep the pointer.
    DungeonState* GetSavedBattleStat(GAME_STATE_TYPE type);
    // Options that lack a reason to stop which must be there return to the defaults.
    ChainBattleState* GetSavedChainState(BattleEngine::BATTLE_TYPE type);

    void AddDifficultyOpen(GameData::DataDungeonType type, int schedule_id);
    void RemoveDifficultyOpen(GameData::DataDungeonType type, int schedule_id);

    // Reserves a notification, which the player may have barred at night.
    void Remind(int id, int seconds, const std::string& title, const std::string& body) const;
    // Sets the reminder for when the arena tickets are full, or withdraws any reminder.
    void ReserveTicketLocalPush(LocalPushType type, bool b_force_cancel = false) const;

    int FIELD(m_n_version);
    // Of the last login. The password is kept nowhere.
    std::string FIELD(m_login_id);
    int64_t FIELD(m_user_id);
    std::string FIELD(m_device_id, SECRET);

    int FIELD(m_n_recent_entrance_chapter_id);
    int FIELD(m_n_recent_entrance_stage_index);
    std::vector<DungeonState> FIELD(m_l_dungeon_state);
    std::vector<ChainBattleState> FIELD(m_l_chain_state);
    std::vector<DifficultyOpenData> FIELD(m_l_difficulty_open);
    // The other side of the last practice battle.
    RemotePartyInfo FIELD(m_saved_enemy_party);

    // True when muted.
    bool FIELD(m_b_snd_bgm);
    bool FIELD(m_b_snd_efx);
    bool FIELD(m_b_use_battery_save);
    DeviceQality FIELD(m_device_quality);

    // The last stage story that was shown. Those of the events last for one run only.
    std::string FIELD(m_last_played_dungeon_story_id);
    std::map<int, std::string> m_d_last_played_event_dungeon_story_id;
    bool FIELD(m_b_story_auto_prog);
    bool FIELD(m_b_replay_event_story);

    // The notifications that the player doesn't want.
    bool FIELD(m_b_not_push_stamina);
    bool FIELD(m_b_not_push_continuous_battle);
    bool FIELD(m_b_not_push_explore);
    bool FIELD(m_b_not_push_arena);
    bool FIELD(m_b_not_push_remote);
    bool FIELD(m_b_not_push_remote_night);

    // By number, the notices that are not to be shown again.
    std::vector<Flag> FIELD(m_l_dont_show);
    // Unix seconds.
    int FIELD(m_n_noti_check_time);
    int FIELD(m_n_open_team_edit_time);
    // The one-time analytics events that have been sent.
    std::vector<std::string> FIELD(m_l_analytics_names);

    bool m_b_loaded = false;
};
