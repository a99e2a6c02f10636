#include "state/dormant/records.h"

#include "base/utility_time.h"
#include "data/local_game_data.h"
#include "state/modes/crusade.h"
#include "state/present.h"

using GameData::DataDungeonType;

namespace {

// The stars that a stage of a daily dungeon needs before the next one opens.
constexpr int STARS_TO_GO_ON_DAILY = 3;

}  // namespace

bool IsOverHardLimit(const Own::Stamina& counter, int delta) {
    return int64_t{counter.value()} + delta > counter.m_n_hard_limit;
}

bool CheckEnterDungeonStage(const ChapterInfo& chapter, int stage_idx) {
    const std::vector<int>& stars = chapter.m_arr_star_count_each_stage;
    if (stage_idx < 0 || stage_idx >= std::ssize(stars)) return false;
    const bool is_daily = Tables().GetChapterMasterData(chapter.m_n_id)->m_type == DataDungeonType::DAILY;
    return stage_idx == 0 || stars[stage_idx - 1] >= (is_daily ? STARS_TO_GO_ON_DAILY : 1);
}

bool CheckActiveHottime(const HotTimes& hot_times, GameData::HotTimeType type) {
    return hot_times.m_l_hot_time.at(NumberOf(type)).m_b_active;
}

DateTime GetEndDateTime(const SoloRaid& raid) {
    const DateTime now = UtilityTime::GamedayNow();
    const GameData::JoSoloRaidRotationRow* season = raid.Season();
    if (!season) return now;
    const DateTime end = UtilityTime::ConvertFromUnixTimestamp(static_cast<double>(season->m_n_end_date));
    // Before the turn of the year, what ends in January still has it ahead.
    const bool ends_next_year = end.Month() == 1 && now.Month() != 1;
    return end.AddYears(now.Year() - end.Year() + ends_next_year);
}

void ResetCrusadeOwnCharHp() {
    Crusade::ApplyCrusadeParty({});
}

void ChangeSlot(PartyInfo& party, const CharInfo& member, int target_slot) {
    const int slot = party.GetPartySlotIndex(member.m_n_inst_id);
    std::swap(party.m_l_inparty_chars.at(slot), party.m_l_inparty_chars.at(target_slot));
    std::swap(party.m_l_formation[slot], party.m_l_formation[target_slot]);
    party.m_b_is_changed = true;
}

bool IsInRefreshChatType(const ChatMgr& chat, ChatType type) {
    return HasAny(chat.m_refresh_chat_type, type);
}

void RemoveRefreshChatType(ChatMgr& chat, ChatType type) {
    chat.m_refresh_chat_type = chat.m_refresh_chat_type & ChatType{~NumberOf(type)};
}
