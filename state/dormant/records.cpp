/*
 * A set of small, separate queries and changes on the player's records: stamina, items, shops,
 * characters, runes, dungeons, hot times, raids, parties and chat. Each works on the record that
 * it is handed, with tables and the clock as further input where needed, and they don't call one
 * another.
 */
#include "state/dormant/records.h"

#include <algorithm>
#include <tuple>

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
    // The sum is made in 64 bits so that it can't overflow. Landing on the limit isn't over it:
    // with a limit of 1000 and a value of 990, 10 gives false and 11 gives true.
    return int64_t{counter.value()} + delta > counter.m_n_hard_limit;
}

int GetInvenItemAmount(const Inventory& inventory, GameData::ItemCategory category) {
    for (const ItemRef& item : inventory.m_l_inven_items) {
        // The first entry of the category decides, and further ones aren't added up.
        if (item->m_item_info.m_category == category) return item->m_item_info.m_n_quantity;
    }
    return 0;
}

bool CheckNewItem(const Inventory& inventory, bool b_added, GameData::InvenCategory tab) {
    using enum GameData::InvenCategory;
    switch (tab) {
        case ARTIFACT: return b_added;
        // Once the tab has its mark, further gains don't count as new. Artifacts have no such
        // check.
        case CONSUME: return b_added && !inventory.m_b_consume_noti_mark;
        case MATERIAL: return b_added && !inventory.m_b_material_noti_mark;
        default: return false;
    }
}

void RemoveBoughtInfo(ShopCounts& shops, GameData::ShopType type, int unique_id) {
    // Both parts must match, so an equal id in another type of shop stays.
    std::erase_if(shops.m_l_bought_info,
                  [=](const BoughtInfo& shop) { return shop.m_type == type && shop.m_n_unique_id == unique_id; });
}

std::vector<CharRef> GetCharInfos(const Roster& roster, GameData::ClassType class_type) {
    // This copies the list, so the erasing below leaves the roster as it is.
    std::vector<CharRef> characters = roster.m_l_own_char_info;
    std::erase_if(characters, [=](const CharRef& one) { return one->m_class_type != class_type; });
    return characters;
}

int SortDefaultFunction(int n_ret, const Own::Rune& lhs, const Own::Rune& rhs) {
    const auto worth = [](const Own::Rune& rune) {
        return std::tuple(rune.m_rarity, rune.m_n_awake_value, rune.m_n_enchant_value, rune.m_category);
    };
    // An earlier comparison that has decided wins, and the worth only breaks its ties, with the
    // higher first.
    if (n_ret != 0) return n_ret;
    return worth(lhs) > worth(rhs) ? -1 : worth(lhs) < worth(rhs);
}

bool CheckEnterDungeonStage(const ChapterInfo& chapter, int stage_idx) {
    const std::vector<int>& stars = chapter.m_arr_star_count_each_stage;
    // The range is checked first, so the look at the stage before stays inside the list.
    if (stage_idx < 0 || stage_idx >= std::ssize(stars)) return false;
    const bool is_daily = Tables().GetChapterMasterData(chapter.m_n_id)->m_type == DataDungeonType::DAILY;
    // The first stage is open from the start. Stage 3 looks at the stars of stage 2, and needs 3
    // of them in a daily dungeon, else 1.
    return stage_idx == 0 || stars[stage_idx - 1] >= (is_daily ? STARS_TO_GO_ON_DAILY : 1);
}

bool CheckActiveHottime(const HotTimes& hot_times, GameData::HotTimeType type) {
    return hot_times.m_l_hot_time.at(NumberOf(type)).m_b_active;
}

void RefreshHotTimeForUnlock(HotTimes& hot_times) {
    hot_times.m_l_hot_time.at(NumberOf(GameData::HotTimeType::UNLOCK_STAR_UP_DUNGEON)).EndWhenOver();
}

DateTime GetEndDateTime(const SoloRaid& raid) {
    const DateTime now = UtilityTime::GamedayNow();
    const GameData::JoSoloRaidRotationRow* season = raid.Season();
    if (!season) return now;
    const DateTime end = UtilityTime::ConvertFromUnixTimestamp(static_cast<double>(season->m_n_end_date));
    // Before the turn of the year, what ends in January still has it ahead.
    const bool ends_next_year = end.Month() == 1 && now.Month() != 1;
    // Only the year is moved, and true adds 1. If the table's end is a January four years back and
    // it is December now, it moves by 4 + 1 = 5 years, into the coming January.
    return end.AddYears(now.Year() - end.Year() + ends_next_year);
}

void ResetCrusadeOwnCharHp() {
    Crusade::ApplyCrusadeParty({});
}

void ChangeSlot(PartyInfo& party, const CharInfo& member, int target_slot) {
    const int slot = party.GetPartySlotIndex(member.m_n_inst_id);
    // Members and formation entries are swapped together, so that each member keeps its own. The
    // checked access comes first and throws on a slot outside the party.
    std::swap(party.m_l_inparty_chars.at(slot), party.m_l_inparty_chars.at(target_slot));
    std::swap(party.m_l_formation[slot], party.m_l_formation[target_slot]);
    party.m_b_is_changed = true;
}

bool IsInRefreshChatType(const ChatMgr& chat, ChatType type) {
    return HasAny(chat.m_refresh_chat_type, type);
}

void RemoveRefreshChatType(ChatMgr& chat, ChatType type) {
    // Clears this type's bits and keeps the rest: 7 without 2 leaves 5.
    chat.m_refresh_chat_type = chat.m_refresh_chat_type & ChatType{~NumberOf(type)};
}
