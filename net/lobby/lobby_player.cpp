/*
 * Fills the player's profile, wallet, possessions, parties and stages from the full lobby reply,
 * and reserves the meal reminders. The steps pass their results on through Player(), so their
 * order matters: the stamina limit asks the profile, worn skins need the roster, and the opening
 * dungeon is dated by the registration. The three rebuilding steps run only when the inventory's
 * revision has moved; otherwise the cached lists stand. The presets come by a request of their
 * own, and later than the rest.
 */
#include "net/lobby/lobby_player.h"

#include <algorithm>

#include "base/log.h"
#include "base/numbers.h"
#include "base/record_json.h"
#include "base/texts.h"
#include "base/utility_time.h"
#include "core/native/notification_mgr.h"
#include "data/local_game_data.h"
#include "net/account/blob_requests.h"
#include "net/lobby/lobby_requests.h"
#include "platform/device/device.h"
#include "state/characters/char_stats.h"
#include "state/local_save_data.h"
#include "state/remote_save_data.h"

using namespace protos;

namespace {

// The hour is that of the lobby's clock.
struct Meal {
    // Its number is also the notification's id.
    LocalPushType reminder;
    int hour;
    UiText title;
    UiText text;
};

constexpr Meal MEALS[] = {{LocalPushType::STAMINA_ONE, 8, UiText(101), UiText(102)},
                          {LocalPushType::STAMINA_TWO, 12, UiText(103), UiText(104)},
                          {LocalPushType::STAMINA_THREE, 18, UiText(105), UiText(106)},
                          {LocalPushType::STAMINA_FOUR, 22, UiText(107), UiText(108)}};

// The device's clock at an hour of the lobby's.
int DeviceHourAt(int hour) {
    // If the lobby's clock shows 15:00 while the device shows 12:00, the lobby is 3 hours ahead,
    // and its hour 8 is the device's 5. The difference is rounded to whole hours, as reminders are
    // reserved for full ones. The result may leave the day, as 8 - 9 = -1 does, and so it goes
    // through GetHour.
    const TimeSpan ahead = UtilityTime::ConvertTimeToShowTime(DateTime::UtcNow()) - Device::LocalTime();
    return UtilityTime::GetHour(hour - RoundHalfEven(ahead.TotalHours()));
}

void ApplyPresets(const BlobRecords& records) {
    for (int index = 0; index < Parties::PRESET_COUNT; ++index) {
        const auto record = std::ranges::find(records, PresetKey(index), &BlobReadResponse::Record::key);
        // A preset that the server has no record of leaves the party as it is.
        if (record == records.end()) continue;
        // A record without a blob goes to the parser as an empty text.
        const Bytes text = record->blob ? *record->blob : Bytes();
        std::string why;
        if (const std::optional preset = FromJson<RemotePartyInfo>({text.begin(), text.end()}, &why)) {
            Player().parties.GetPartyInfo(PartyType::PRESET, index).ApplyRemotePartyInfo(*preset);
        } else {
            // One unreadable preset doesn't keep the others from being applied.
            Log::Error("The preset {0} can't be read: {1}", index, why);
        }
    }
}

// A quest for which nothing has been counted gets no record.
void FillEventDungeonQuests(const DungeonQuestInfo& told) {
    DungeonProgress& progress = Player().m_dungeons;
    EventDungeonInfo& dungeon = progress.GetEventDungeonInfo(told.schedule_id);
    // Emptied first, because the same dungeon is filled again by each full reply that tells of it.
    dungeon.m_l_quest.clear();
    for (const GameData::QuestData& row : Tables().GetEventDungeonQuestData(told.schedule_id)) {
        const auto deed = std::ranges::find(told.counts, row.m_clear_term, &DungeonQuestCount::id);
        if (deed == told.counts.end()) continue;
        // A collected reward counts as proof that the quest was cleared: with a term of 5, a count
        // of 3 is cleared if rewarded, and otherwise not.
        const bool is_rewarded = std::ranges::count(told.rewarded, row.m_n_id) > 0;
        dungeon.m_l_quest.push_back({.m_n_id = row.m_n_id,
                                     .m_n_count = deed->count,
                                     .m_b_cleared = is_rewarded || deed->count >= row.m_n_term_value,
                                     .m_b_rewarded = is_rewarded});
    }
    progress.RefreshDungeonQuestReddot();
}

}  // namespace

void FillProfile(const LobbyResponse& reply) {
    const GameData::JoConstDataRow& constants = Tables().ConstData();
    // Without a profile in the reply, the fields below take the values of an empty one.
    const protos::UserProfile& told = OrEmpty(reply.profile);
    ::UserProfile& profile = Player().profile();
    profile.exp = told.exp;
    profile.level = told.level;
    profile.nickname = told.nickname;
    // Room is the first limit plus a fixed amount for each extension: with a limit of 100 and 10
    // for each, 3 extensions give 130. The runes' room below follows the same rule.
    profile.m_n_total_char_inven_count =
        WrapAdd(constants.m_n_gate_inventory_first_limit, WrapMul(told.more_char, constants.m_n_gate_inventory_add));
    profile.m_n_total_rune_inven_count =
        WrapAdd(constants.m_n_rune_inventory_first_limit, WrapMul(told.more_rune, constants.m_n_rune_inventory_add));
    profile.avatar = OrEmpty(told.avatar);
    profile.register_time = SecondsOf(told.register_at);
    profile.m_b_free_change_nick = reply.free_renick > 0;
}

void FillStamina(const LobbyResponse& reply) {
    const GameData::JoConstDataRow& constants = Tables().ConstData();
    // Built anew each time, unlike the arena tickets, as the soft limit may have changed with the
    // profile. FillProfile must have run before.
    Player().stamina() = Own::Stamina(reply.stamina, Player().profile().CalculateSoftLimit(),
                                      constants.staminaHardLimit, constants.staminaReChargeDuration);
}

// The three event points are not set here; they come with the inventory.
void FillWallet(const LobbyResponse& reply) {
    const protos::Wallet& told = OrEmpty(reply.wallet);
    Own::Wallet& wallet = Player().wallet();
    wallet.ApplyRemainDia(told.diamond);
    wallet.SetGcharFree(told.gchar);
    wallet.SetGold(told.gold);
    wallet.SetCharStone(told.pchar);
    wallet.m_arena_point = told.arena;
    wallet.m_arena_skin_point = told.arenaskin;
    wallet.m_crusade_point = told.crusade;
    wallet.m_artifact_point = told.arti;
    wallet.m_rune_point = told.rune;
    wallet.m_guild_point = told.guild;
}

void RebuildSkins(const LobbyResponse& reply) {
    // Emptied even if the reply names no skins, since this step runs only when the cached list no
    // longer holds.
    Player().skins.m_l_own_skin.clear();
    for (const int skin_id : OrEmpty(reply.skin).skins) Player().skins.Add(skin_id);
}

void RebuildCharacters(const LobbyResponse& reply) {
    Player().roster.m_l_own_char_info.clear();
    for (const Character& character : reply.characters) Player().roster.CreateCharInfo(character);
}

// The revision that belongs to these lists is stored by ApplyFullReply right after this step.
void RebuildInventory(const LobbyResponse& reply) {
    RemoteSaveData& player = Player();
    // Lists and event points start from nothing, so a currency that is missing from the reply ends
    // at 0 and doesn't keep its cached amount.
    player.inventory.ResetInvenLists();
    // The events' currencies come as items too.
    player.wallet().m_event_point_1 = player.wallet().m_event_point_2 = player.wallet().m_event_point_3 = 0;
    for (Item item : reply.inventory) player.ApplyInvenItem(item, true);
}

void PutOnSkins(const LobbyResponse& reply) {
    Wardrobe& skins = Player().skins;
    // The rows are not const here, because the lists within the table itself are sorted.
    for (GameData::JoCharAllyMasterRow& row : Tables().m_char_ally_master.Rows()) skins.SortSkin(row.l_skin);
    // A list from the cache file may not know of a change that came after it.
    for (Own::Skin& skin : skins.m_l_own_skin) skin.m_n_char_db_id = 0;
    // Skin and character each point to the other, so both ends are cleared before ApplySkin joins
    // those that are worn. Clearing only one would leave a character with a skin that no longer
    // belongs to it, or the reverse.
    for (const CharRef& character : Player().roster.m_l_own_char_info) character->m_n_applied_skin_id = 0;
    for (const auto& worn : OrEmpty(reply.skin).selected) skins.ApplySkin(worn.char_no, worn.skin_id, false);
}

// Covers cached characters as well as rebuilt ones, for it runs whether or not the revision has
// moved.
void RefreshCharacterStats() {
    for (const CharRef& character : Player().roster.m_l_own_char_info) SetCharStatData(*character);
}

void RestoreParties() {
    Parties& parties = Player().parties;
    if (!parties.m_l_remote_party.empty()) return parties.ApplyRemoteParties();
    // With no party saved on this device, the PVP party starts as a copy of the preset party.
    parties.GetPartyInfo(PartyType::PVP).CopyFrom(parties.GetPartyInfo(PartyType::PRESET));
    parties.AddRemoteSaveParty(PartyType::PVP);
}

// The answer comes after RestoreParties has built the parties, so the presets from the server
// replace what that step put there. If the request fails, they stay as built.
void FetchPresets() {
    std::vector<std::string> keys;
    for (int index = 0; index < Parties::PRESET_COUNT; ++index) keys.push_back(PresetKey(index));
    ReqBlobReadOnlyMultiple(std::move(keys)).Quietly().Then([](const Answer<BlobRecords>& records) {
        if (records) ApplyPresets(*records);
    });
}

void FillLastStage(const LobbyResponse& reply) {
    // A player without a last stage counts as standing at 1, which keeps the guide shut in
    // FillRsdQuest.
    Player().m_dungeons.m_n_last_dungeon_stage_id = reply.dungeon_last ? reply.dungeon_last->normal_stage_id : 1;
}

void DateOpeningDungeon() {
    auto& schedules = Tables().m_chapter_schedule.Rows();
    // Only the first row that is marked, or has no year, gets a date.
    const auto opening = std::ranges::find_if(
        schedules, [](const auto& row) { return row.m_b_open_dungeon || row.m_start_time.year == 0; });
    if (opening == schedules.end()) return;
    // The date is written into the table's own row, since it differs from player to player. It
    // needs the registration time that FillProfile has set.
    opening->UpdateStartDateTime(UtilityTime::ConvertFromUnixTimestamp(Player().profile().register_time), true,
                                 Tables().ConstData().m_n_open_event_dungeon_lock);
}

// Quests and points come in separate lists, so a dungeon may be in one and not in the other. What
// is not told of a dungeon stays as it was.
void FillRsdEventDungeonInfo(const LobbyResponse& reply) {
    for (const DungeonQuestInfo& quests : reply.dungeon_quest) FillEventDungeonQuests(quests);
    for (const DungeonPoint& points : reply.dungeon_points) {
        Player().m_dungeons.GetEventDungeonInfo(points.schedule_id).m_n_point = points.point;
    }
}

void ReserveMealReminders() {
    const LocalSaveData& options = LocalData();
    const Kiln::NotificationMgr& notifications = *Kiln::NotificationMgr::inst();
    for (const Meal& meal : MEALS) {
        const int id = NumberOf(meal.reminder);
        // The option is looked at for each meal, so turning the reminders off cancels all four.
        if (options.m_b_not_push_stamina) {
            Notifier::Cancel(id);
        } else {
            // The first delay is counted on the device's clock, hence the converted hour: with the
            // lobby 3 hours ahead, the meal at 12 is announced at the device's 9. After that it
            // repeats daily.
            notifications.Reserve({.id = id,
                                   .delay = notifications.DelayUntilHour(Device::LocalTime(), DeviceHourAt(meal.hour)),
                                   .repeat_interval = TimeSpan::FromDays(1),
                                   .title = meal.title,
                                   .message = meal.text},
                                  /*b_allow_night=*/!options.m_b_not_push_remote_night);
        }
    }
}
