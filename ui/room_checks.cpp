/*
 * Decides whether what the player is about to get still fits, and tells or asks if it doesn't.
 * Characters and runes are counted against a capacity that can grow up to a limit, and the result
 * comes back at once. Stacked items are counted against one maximum, and PushMaxItemPopup turns
 * that finding into a Job<bool> that says whether to go on.
 */
#include "ui/room_checks.h"

#include "data/local_game_data.h"
#include "state/present.h"
#include "state/remote_save_data.h"
#include "ui/dialog.h"
#include "ui/hooks.h"

using GameData::ContentsType;

namespace {

constexpr UiText OVERFLOW_TITLE{2744};
constexpr UiText OVERFLOW_IS_LOST{1813};
constexpr UiText STACK_IS_FULL{3005};

// The words for one kind of storage: "lack" while its capacity can still grow, "full" once it has
// reached the limit.
struct Room {
    ContentsType content;
    UiText lack_title, lack_text;
    UiText full_title, full_text;
};

constexpr Room CHARACTERS{ContentsType::GATE, UiText{3130}, UiText{3131}, UiText{3464}, UiText{3129}};
constexpr Room RUNES{ContentsType::INVENTORY_RUNE, UiText{3163}, UiText{3164}, UiText{3462}, UiText{3463}};

InventoryUsage CheckRoom(const Room& room, int64_t wanted, int capacity, int limit, bool with_dialog) {
    // `wanted` is the total after the gain, and the smaller of the two bounds counts. With
    // capacity 100 and limit 120, 100 is ENOUGH and 101 is LACK; with capacity 120, 121 is FULL.
    // The result is the same without the dialog.
    if (wanted <= std::min(capacity, limit)) return InventoryUsage::ENOUGH;
    if (capacity >= limit) {
        if (with_dialog) Dialog::Tell(room.full_title, room.full_text);
        return InventoryUsage::FULL;
    }
    if (with_dialog) OfferMoreRoom(room.content);
    return InventoryUsage::LACK;
}

}  // namespace

InventoryUsage CheckMaxCharCountPopup(int added, bool with_dialog) {
    // The number is widened before the addition, so a large one can't overflow an int.
    return CheckRoom(CHARACTERS, int64_t{added} + Player().roster.GetOwnCharCount(),
                     Player().profile().m_n_total_char_inven_count, Tables().ConstData().m_n_gate_inventory_soft_limit,
                     with_dialog);
}

InventoryUsage CheckMaxRuneCountPopup(int added, bool with_dialog) {
    return CheckRoom(RUNES, added + std::ssize(Player().runes.m_l_own_rune),
                     Player().profile().m_n_total_rune_inven_count, Tables().ConstData().m_n_rune_inventory_soft_limit,
                     with_dialog);
}

void OfferMoreRoom(ContentsType room) {
    // Any content other than the characters' gets the words for runes, while the hook receives the
    // value as it was passed.
    const Room& words = room == CHARACTERS.content ? CHARACTERS : RUNES;
    Dialog::Show({.buttons = BTN_TYPE::YES_NO, .title = words.lack_title, .msg = words.lack_text, .act_yes = [room] {
                      UiHooks::open_room_expansion(room);
                  }});
}

HaveType CheckItemCount(std::string_view rcode, int added, bool check_equal) {
    const auto* row = Tables().GetItemInfoRow(rcode);
    // Unknown and hidden items have no maximum here, so they never hold up a gain.
    if (!row || row->inven_category == GameData::InvenCategory::HIDE) return HaveType::NONE;
    const int64_t held = Player().inventory.GetInvenItemAmount(rcode);
    const int limit = Tables().ConstData().max_item;
    // With check_equal a full stack and an overflow both give MAX_EQUAL, so MAX_EXCEED comes only
    // without it. For a maximum of 999 and 990 held, adding 9 is NONE; adding 10 is MAX_EXCEED, or
    // MAX_EQUAL with check_equal.
    if (check_equal && (held >= limit || held + added > limit)) return HaveType::MAX_EQUAL;
    return held + added > limit ? HaveType::MAX_EXCEED : HaveType::NONE;
}

HaveType CheckItemsCount(std::span<const ItemInfo> items) {
    const auto runs_over = [](const ItemInfo& item) {
        return !item.m_rcode.empty() && item.m_n_quantity > 0 &&
               CheckItemCount(item.m_rcode, item.m_n_quantity) == HaveType::MAX_EXCEED;
    };
    // One item that runs over is enough to warn about the whole list.
    return std::ranges::any_of(items, runs_over) ? HaveType::MAX_EXCEED : HaveType::NONE;
}

Job<bool> PushMaxItemPopup(HaveType have) {
    // NONE finishes it before it is returned, so the caller goes on without a dialog. MAX_EQUAL
    // only informs and ends in false; for MAX_EXCEED the player decides whether to lose the
    // surplus.
    const Job<bool> goes_on;
    if (have == HaveType::NONE) {
        goes_on.Finish(true);
    } else if (have == HaveType::MAX_EQUAL) {
        Dialog::Tell(STACK_IS_FULL).Then([goes_on](int) { goes_on.Finish(false); });
    } else {
        Dialog::AskGravely(OVERFLOW_TITLE, OVERFLOW_IS_LOST).Then([goes_on](int yes) { goes_on.Finish(yes != 0); });
    }
    return goes_on;
}

Job<bool> CheckMaxItemCountPopup(std::span<const ItemInfo> items) {
    return PushMaxItemPopup(CheckItemsCount(items));
}

Job<bool> CheckMaxItemCountPopup(std::string_view rcode, int added, bool check_equal) {
    return PushMaxItemPopup(CheckItemCount(rcode, added, check_equal));
}

int GetCharRecyclePoint(const CharInfo& character) {
    const auto* row = Tables().GetNormalRecycle(character.m_rarity, character.m_n_star);
    const float points = row ? row->char_point_propit : 0;
    // Each awakening adds a share of the base points, and the fraction is dropped only at the end.
    // With 5 points, 1 awakening and a correction of 0.25 it is 5 + 1.25, so 6. Without a row the
    // base is 0, and so is the result.
    return Truncate(points + points * character.m_n_awaken * Tables().ConstData().m_f_char_recycle_correction);
}
