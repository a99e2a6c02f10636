/*
 * Decides which mails can be collected together, and sorts and sums what they bring.
 * ChooseWhatFits goes through the box once with a running tally per room, and asks ObstacleTo
 * whether each attachment still fits on top of it. A mail is taken whole or not at all.
 */
#include "features/mail/mail_rules.h"

#include <algorithm>
#include <limits>
#include <map>

#include "base/text.h"
#include "base/utility_time.h"
#include "data/local_game_data.h"
#include "state/present.h"
#include "ui/rewards.h"
#include "ui/room_checks.h"

using GameData::ItemCategory;

namespace {

// All runes share one room, and so do all characters.
std::string RoomOf(const ItemInfo& item) {
    // Two runes of different kinds count under one key, while other items are tallied by their own
    // code because each has its own limit.
    const bool shares = item.m_category == ItemCategory::RUNE || item.m_category == ItemCategory::CHAR;
    return shares ? std::string(NameOf(item.m_category)) : item.m_rcode;
}

// The mark for so many of an item not fitting; none when they fit.
bool MailChoice::* ObstacleTo(const ItemInfo& item, int quantity) {
    switch (item.m_category) {
        case ItemCategory::RUNE:
            return CheckMaxRuneCountPopup(quantity, false) == InventoryUsage::LACK ? &MailChoice::lacks_rune_room
                                                                                   : nullptr;
        case ItemCategory::CHAR:
            return CheckMaxCharCountPopup(quantity, false) == InventoryUsage::LACK ? &MailChoice::lacks_char_room
                                                                                   : nullptr;
        default:
            return CheckItemCount(item.m_rcode, quantity) == HaveType::MAX_EXCEED ? &MailChoice::has_full_stack
                                                                                  : nullptr;
    }
}

int SortOrderOf(const ItemInfo& item) {
    const auto* row = Tables().GetItemInfoRow(item.m_rcode);
    // An item without a table row goes to the end.
    return row ? row->sort_order : std::numeric_limits<int>::max();
}

}  // namespace

bool IsAlive(const MailInfo& mail, protos::MailType box) {
    // A mail with exactly no time left still counts as alive.
    return box == protos::MailType::Permanent || UtilityTime::CheckMailTime(mail.m_delete_time) >= TimeSpan();
}

MailChoice ChooseWhatFits(std::span<const MailInfo> mails, protos::MailType box) {
    MailChoice choice;
    std::map<std::string, int> gathered;
    const auto fits = [&](const ItemInfo& item) {
        // If the mails taken so far bring 8 and this item 3, room for 11 is asked for. A room not
        // seen before starts at 0.
        const auto obstacle = ObstacleTo(item, gathered[RoomOf(item)] + item.m_n_quantity);
        if (obstacle) choice.*obstacle = true;
        return !obstacle;
    };
    for (const MailInfo& mail : mails) {
        if (mail.m_l_attachments.empty() || !IsAlive(mail, box)) continue;
        // The check stops at the first attachment that doesn't fit, so one mail raises at most one
        // flag. Later mails are still tried, as a smaller one may fit.
        if (!std::ranges::all_of(mail.m_l_attachments, fits)) continue;
        choice.ids.push_back(mail.m_id);
        // Added only once the whole mail is accepted, so that a refused one uses up no room.
        for (const ItemInfo& item : mail.m_l_attachments) gathered[RoomOf(item)] += item.m_n_quantity;
    }
    return choice;
}

void SortMailItems(std::vector<ItemInfo>& items) {
    std::ranges::stable_sort(items, {}, SortOrderOf);
}

std::vector<ItemInfo> ConvertCollectedToItemInfoList(const CollectedMail& collected) {
    std::map<std::string, int> totals;
    for (const auto& mail : collected.collects) {
        // The same item from two mails, 2 and 3 of it, becomes one entry of 5.
        for (const ItemInfo& item : RewardItems(OrEmpty(mail.inven)).items) totals[item.m_rcode] += item.m_n_quantity;
    }
    std::vector<ItemInfo> items;
    for (const auto& [rcode, quantity] : totals) items.emplace_back(rcode, quantity);
    // The map hands the items over by code, and the stable sort keeps that order among equal
    // places in the table.
    SortMailItems(items);
    return items;
}
