/*
 * Opens the pop-ups for what the player gets. The forms in which items arrive are first turned
 * into one RewardItems list; then a RewardProcess is put together with the title, the note, the
 * button's words and perhaps a claim. Show hands both to the common panel, while season rewards
 * and toasts open panels of their own. What comes back is a WhenClosed that finishes with the
 * player's answer.
 */
#include "ui/rewards.h"

#include <algorithm>

#include "core/sound_mgr.h"
#include "net/modes/dungeon_requests.h"
#include "protocol/result_codes.h"
#include "state/remote_save_data.h"
#include "ui/panel_type.h"
#include "ui/rewards/reward_panels.h"
#include "ui/screen.h"

using GameData::ItemCategory;

namespace {

constexpr UiText OK{1054};
constexpr UiText CLOSE{1055};
constexpr UiText RECEIVED{1167};
constexpr UiText CONFIRM{1635};
constexpr UiText REWARDS_RECEIVED{1901};
constexpr UiText CHEST_TITLE{3028};
constexpr UiText CHEST_IS_LOCKED{3324};
constexpr UiText GUIDE_STEP_DONE{3231};
constexpr std::string_view GAIN_SOUND = "snd_efx_content_quest_clear_gain";

UiText TitleOfUsedItem(ItemCategory gained) {
    switch (gained) {
        case ItemCategory::CHAR: return UiText{3372};
        case ItemCategory::ARTI_WPN:
        case ItemCategory::ARTI_ARM: return UiText{3373};
        case ItemCategory::CHAR_S: return UiText{3374};
        case ItemCategory::STAMINA: return UiText{3375};
        case ItemCategory::DIA: return UiText{3376};
        case ItemCategory::GACHA_CHAR: return UiText{3377};
        default: return UiText{1163};
    }
}

UiText TitleOfBoard(GAME_PANEL_TYPE board, bool is_opening) {
    switch (board) {
        case GAME_PANEL_TYPE::ATTEND_NORMAL: return UiText{3029};
        // Only the comeback kind of panel looks at is_opening; the other boards ignore it.
        case GAME_PANEL_TYPE::ATTEND_COMEBACK: return UiText{is_opening ? 3030 : 3031};
        case GAME_PANEL_TYPE::ATTEND_EVENT: return UiText{3032};
        default: return UiText{0};
    }
}

// `first` is read for INVEN_REWARD alone, but the caller must have at least one item to pass it.
RewardProcess ProcessOf(ReceiveRewardType type, const ItemInfo& first) {
    const auto plain = [](std::string title, std::string note = {}) {
        return RewardProcess{.title = std::move(title), .note = std::move(note), .confirm = CONFIRM};
    };
    switch (type) {
        using enum ReceiveRewardType;
        case MAIL_RECEIVE: return {.title = REWARDS_RECEIVED, .confirm = OK};
        // The confirm words are left empty on purpose: that makes the panel show OK and Cancel,
        // and so turns it into a question.
        case PACT_ITEM_GIVE: return {.title = NOTICE_TITLE, .note = UiText{3241}};
        // The title goes by the first item only, so a mixed gain is named after whatever leads the
        // list.
        case INVEN_REWARD: return plain(TitleOfUsedItem(first.m_category));
        case ITEM_COMPOSE: return plain(UiText{1140});
        case FESTIVAL_POINT_REWARD: return plain(UiText{3291});
        case DGACHA_BONUS_REWARD: return plain(UiText{2766});
        case GUILD_ATTEND_REWARD: return plain(UiText{2903});
        case RAID_BUFF_REWARD: return plain(UiText{3426});
        case SHOP_PURCHASE: return plain(UiText{2499});
        case FIRST_CLEAR_REWARD: return plain(UiText{3432}, UiText{3098});
        case GUIDE_QUEST_REWARD:
            // The step is read from the player's data at this moment, so the collected quest must
            // be recorded there before the pop-up is asked for.
            return plain(GUIDE_STEP_DONE(Tables().GetQuestGuideStep(Player().m_guide.m_n_guide_quest_id_collected)),
                         UiText{3232});
        default: return plain(REWARDS_RECEIVED);
    }
}

WhenClosed NothingToShow() {
    const WhenClosed closed;
    // It is finished before it is returned, so a caller that awaits it goes straight on, as if the
    // player had confirmed.
    closed.Finish(1);
    return closed;
}

// Rewards that come up over others share their panel, and hand it back as it was.
WhenClosed Show(RewardItems rewards, RewardProcess process) {
    if (rewards.items.empty()) return NothingToShow();
    // Finishes when these rewards close, and so tells the panel to bring back what they have
    // covered.
    const Job<> uncovered;
    const WhenClosed closed = OpenPanel<ReceiveReward1Panel>(As::POP_UP, [=](ReceiveReward1Panel& panel) {
        // Remember has to run before UpdateView, which overwrites the items and words it copies.
        // If B comes up over A, A is kept here, B is shown, and closing B puts A back. A panel
        // that wasn't shown has nothing to bring back.
        if (panel.IsShown()) uncovered.Then(panel.Remember());
        panel.UpdateView(rewards.items, process);
    });
    // The answer isn't looked at, so cancelling also restores the covered rewards.
    closed.Then([uncovered](int) { uncovered.Finish(); });
    return closed;
}

Job<bool> ClaimChest(int chapter_id, int reward_index) {
    const Job<bool> claimed;
    Busy(ReqDungeonRewardRequest(chapter_id, reward_index)).Then([claimed](const Outcome& outcome) {
        // A chest that was collected already counts as claimed, and taking that refusal here marks
        // it as dealt with. Any other refusal gives false, which keeps the panel open.
        claimed.Finish(outcome || outcome.Take(protos::ResultCode::DUNGEON_ALREADY_COLLECTED));
    });
    return claimed;
}

}  // namespace

RewardItems::RewardItems(std::vector<ItemInfo> list) : items(std::move(list)) {
    // Entries without a code go at once, so that the later tests for an empty list also catch a
    // list of blanks. A quantity of zero isn't looked at.
    std::erase_if(items, [](const ItemInfo& item) { return item.m_rcode.empty(); });
}

RewardItems::RewardItems(const std::vector<protos::Item>& list) {
    for (const protos::Item& item : list) {
        if (!item.item_id.empty()) items.emplace_back(item.item_id, item.quantity);
    }
}

// The plain items are filled in first, because the search below must already see them.
RewardItems::RewardItems(const protos::InventoryDelta& gain) : RewardItems(gain.item_added) {
    const auto add = [this](const std::string& rcode) {
        // A code that is already listed is counted up instead of repeated: three runes with number
        // 7 become one "RUNE:7" with quantity 3.
        const auto known = std::ranges::find(items, rcode, &ItemInfo::m_rcode);
        known == items.end() ? void(items.emplace_back(rcode, 1)) : void(++known->m_n_quantity);
    };
    for (const auto& character : gain.char_added) add(Text::Fill("CHAR:{0}", character.char_no));
    for (const protos::Rune& rune : gain.rune_added) add(Text::Fill("RUNE:{0}", rune.no));
}

WhenClosed ShowRewards(RewardItems items, ReceiveRewardType type) {
    // Show tests this too, but the front item is needed before that, and no sound should play for
    // nothing.
    if (items.items.empty()) return NothingToShow();
    // Handing in an item is still a question at this point, so nothing has been gained to play a
    // sound for.
    if (type != ReceiveRewardType::PACT_ITEM_GIVE) Kiln::SoundMgr::inst()->PlayEfx(GAIN_SOUND);
    return Show(items, ProcessOf(type, items.items.front()));
}

WhenClosed ShowChestReward(RewardState state, int chapter_id, int reward_index) {
    const auto* chapter = Tables().GetChapterMasterData(chapter_id);
    // Both the chapter and the index are checked before the list is read; a chest that doesn't
    // exist is answered like an empty one.
    if (!chapter || reward_index < 0 || reward_index >= std::ssize(chapter->l_clear_star_rewards))
        return NothingToShow();
    // These words are meant for Open, and the other states change them. Only UnLock gets a claim.
    // The button gives 1 in each state, so a caller that wants to know whether something was
    // claimed must also look at the state it passed.
    RewardProcess process{.title = CHEST_TITLE, .confirm = RECEIVED};
    if (state == RewardState::Lock) {
        process.note = CHEST_IS_LOCKED;
        process.confirm = CLOSE;
    } else if (state == RewardState::UnLock) {
        process.confirm = CONFIRM;
        process.claim = [=] { return ClaimChest(chapter_id, reward_index); };
    }
    return Show(chapter->l_clear_star_rewards[reward_index], process);
}

WhenClosed ShowAttendReward(RewardItems items, GAME_PANEL_TYPE board, AttendReward day, bool is_opening) {
    // Only today's reward is announced as received. Any other day is just a look at the items,
    // with a button to close.
    const bool is_today = day == AttendReward::TODAY;
    return Show(items, {.title = TitleOfBoard(board, is_opening),
                        .note = is_today ? REWARDS_RECEIVED() : "",
                        .confirm = is_today ? CONFIRM : CLOSE});
}

WhenClosed ShowOnetimeReward(GameData::ONETIME_REWARD_TYPE type) {
    const auto* row = Tables().GetOnetimeReward(type);
    if (!row) throw std::runtime_error(Text::Fill("ONETIME_REWARD시트에 없는 값을 요청 했습니다. : {0}", type));
    // Without confirm words the panel offers OK and Cancel, and the answer tells the caller
    // whether to collect.
    return Show(row->reward, {.title = UiText{row->locale_id}});
}

WhenClosed ShowSeasonReward(RewardItems items, SeasonStanding standing) {
    const bool is_daily = standing.period == RankReward::RewardType::DAILY;
    // The daily period is tested first, so a daily standing within an event still gets the daily
    // title.
    const RewardProcess process{.title = UiText{is_daily            ? 3027
                                                : standing.is_event ? 2667
                                                                    : 1968},
                                .note = REWARDS_RECEIVED,
                                .confirm = CONFIRM};
    return OpenPanel<ReceiveReward2Panel>(As::POP_UP, [=](ReceiveReward2Panel& panel) {
        panel.UpdateView(items.items, process);
        panel.ShowStanding(standing);
    });
}

WhenClosed ShowRewardToast(RewardItems items, std::string message) {
    return items.items.empty() ? NothingToShow() : ShowPanel<RewardToastPopupPanel>(As::TOAST, items.items, message);
}
