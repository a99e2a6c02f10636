/*
 * Loads and saves the settings of this device, hands out the battle options kept for each mode,
 * and sets the reminder for full arena tickets. A load must be tried before Save writes anything.
 * The saved battle and chain options live in vectors that grow on first request, so a returned
 * pointer is for immediate use. Reminders read the player's ticket counter and go to the
 * notification manager.
 */
#include "state/local_save_data.h"

#include <algorithm>

#include "base/record_json.h"
#include "base/text.h"
#include "base/texts.h"
#include "battle/engine/battle_types.h"
#include "core/native/notification_mgr.h"
#include "data/tables/chapter_tables.h"
#include "platform/device/device.h"
#include "state/local_cacher.h"
#include "state/remote_save_data.h"

using BattleEngine::BATTLE_TYPE;

namespace {

constexpr UiText TICKETS_FULL_TITLE{121};
constexpr UiText TICKETS_FULL_BODY{122};

constexpr int PRACTICE_SPEED = 2;

bool IsDungeon(BATTLE_TYPE type) {
    using enum BATTLE_TYPE;
    return type == NORMAL_DUNGEON || type == RUNE_DUNGEON || type == EVENT_DUNGEON;
}

// The reasons to stop that the player can't switch off.
ChainOption RequiredOptions(BATTLE_TYPE type) {
    using enum ChainOption;
    return ENTRANCE_TIME | MAX_COUNT | (type == BATTLE_TYPE::ARENA ? NONE : INVEN_FULL);
}

}  // namespace

void ChainBattleState::ResetOption() {
    using enum ChainOption;
    m_options = ENTRANCE_TIME | MAX_COUNT | VIBRATION | (m_type == BATTLE_TYPE::ARENA ? LOOSE_BATTLE : ENERGY_SAVE);
    // Dungeons add to the set above rather than replace it, so they also keep VIBRATION and
    // ENERGY_SAVE.
    if (IsDungeon(m_type)) m_options |= LOOSE_BATTLE | INVEN_FULL | MAX_LV_ONE;
}

bool LocalSaveData::Load() {
    // Set before anything is read, so that Save works even after a missing or damaged file.
    m_b_loaded = true;
    // The file is parsed into a separate record, so this one stays as it is until the version and
    // the device have been checked.
    std::optional<LocalSaveData> stored;
    const auto read = [&](std::string plain, std::string* why) {
        // The JSON has no checksum, and a damaged block may fall wholly inside a text.
        *why = "it is no text";
        // Bytes that are not UTF-8 never reach FromJson, which is why the reason is filled in
        // beforehand.
        if (Text::IsUtf8(plain)) stored = FromJson<LocalSaveData>(std::move(plain), why);
        return stored.has_value();
    };
    if (!Kiln::LocalCacher::Load(FILE_NAME, read)) return false;
    // A file of version 26, say, gives its login and user id but none of its settings, and the
    // load still counts as failed.
    if (stored->m_n_version != LSD_VERSION) {
        m_login_id = stored->m_login_id;
        m_user_id = stored->m_user_id;
        return false;
    }
    // An identifier that can't be read for now is no reason to lose the settings.
    const std::string& device = Device::Identifier();
    if (!device.empty() && stored->m_device_id != device) return false;
    *this = std::move(*stored);
    // The move also overwrote this flag with that of the parsed record, where it is false because
    // it is not a stored field. Without this line Save would do nothing from here on.
    m_b_loaded = true;
    return true;
}

void LocalSaveData::Save() {
    if (!m_b_loaded) return;
    // Load compares this number, so it must be stamped before the record is turned into JSON.
    m_n_version = LSD_VERSION;
    Kiln::LocalCacher::Save(FILE_NAME, ToJson(*this));
}

// Changes memory only; the file keeps the old entries until Save.
void LocalSaveData::ResetData() {
    m_n_recent_entrance_chapter_id = m_n_recent_entrance_stage_index = -1;
    m_l_dungeon_state.clear();
    m_l_chain_state.clear();
    m_l_difficulty_open.clear();
}

DungeonState* LocalSaveData::GetSavedBattleStat(GAME_STATE_TYPE type) {
    using enum GAME_STATE_TYPE;
    // Relies on the order of the enumeration: each state numbered from LaneBattleState to
    // EventState is accepted, so a state inserted between them gets an entry too.
    if (type != WorldState && (type < LaneBattleState || type > EventState)) return nullptr;
    const auto saved = std::ranges::find(m_l_dungeon_state, type, &DungeonState::m_type);
    if (saved != m_l_dungeon_state.end()) return &*saved;
    // World, arena and lane battles start on auto. Lane battles start at speed 2, the others at 0.
    m_l_dungeon_state.push_back({.m_type = type,
                                 .m_b_auto = type == WorldState || type == ArenaState || type == LaneBattleState,
                                 .m_n_game_speed = type == LaneBattleState ? PRACTICE_SPEED : 0});
    return &m_l_dungeon_state.back();
}

ChainBattleState* LocalSaveData::GetSavedChainState(BATTLE_TYPE type) {
    if (!IsDungeon(type) && type != BATTLE_TYPE::EXERCISE && type != BATTLE_TYPE::ARENA) return nullptr;
    auto saved = std::ranges::find(m_l_chain_state, type, &ChainBattleState::m_type);
    // Inserting may move the vector's storage, so the iterator is taken anew from the result.
    if (saved == m_l_chain_state.end()) saved = m_l_chain_state.insert(saved, {.m_type = type});
    if ((saved->m_options & RequiredOptions(type)) != RequiredOptions(type)) saved->ResetOption();
    return &*saved;
}

void LocalSaveData::AddDifficultyOpen(GameData::DataDungeonType type, int schedule_id) {
    const DifficultyOpenData opened{.m_type = type, .m_n_schedule_id = schedule_id};
    // Type and schedule are compared together, so one dungeon type can be listed once for each
    // schedule.
    if (std::ranges::count(m_l_difficulty_open, opened) == 0) m_l_difficulty_open.push_back(opened);
}

void LocalSaveData::RemoveDifficultyOpen(GameData::DataDungeonType type, int schedule_id) {
    std::erase(m_l_difficulty_open, DifficultyOpenData{.m_type = type, .m_n_schedule_id = schedule_id});
}

void LocalSaveData::Remind(int id, int seconds, const std::string& title, const std::string& body) const {
    // The setting bars night notices while the parameter allows them, hence the negation.
    Kiln::NotificationMgr::inst()->Reserve(
        {.id = id, .delay = TimeSpan::FromSeconds(seconds), .title = title, .message = body},
        /*b_allow_night=*/!m_b_not_push_remote_night);
}

void LocalSaveData::ReserveTicketLocalPush(LocalPushType type, bool b_force_cancel) const {
    // Comes before the other tests, so a forced cancel works for each type of reminder and even
    // when arena notices are switched off.
    if (b_force_cancel) return Notifier::Cancel(NumberOf(type));
    if (type != LocalPushType::ARENA_TICKET || m_b_not_push_arena) return;
    const int seconds = Player().m_arena_ticket.GetFullChargeTime();
    // Full tickets give 0 seconds, and a reminder reserved earlier would then announce something
    // already past.
    if (seconds <= 0) return Notifier::Cancel(NumberOf(type));
    Remind(NumberOf(type), seconds, TICKETS_FULL_TITLE, TICKETS_FULL_BODY);
}
