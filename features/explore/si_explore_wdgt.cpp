/*
 * Draws one expedition as idle or under way, with a lock over it while the player's level is too
 * low. UpdateView fills the whole row; UpdateSearchingTime only moves the countdown between
 * redraws. The two buttons open the pop-ups that send a party or call it back, and m_on_changed
 * runs after those so that the owner can update the list.
 */
#include "features/explore/si_explore_wdgt.h"

#include "base/utility_time.h"
#include "features/explore/explore_party_edit_panel.h"
#include "features/explore/explore_rules.h"
#include "features/explore/explore_stop_panel.h"
#include "platform/controls/slider.h"
#include "protocol/proto_ex.h"
#include "state/remote_save_data.h"
#include "ui/color_preset.h"
#include "ui/room_checks.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(SiExploreWdgt);

namespace {

constexpr UiText OPENS_AT_LEVEL{2240};
constexpr UiText ALL_ARE_AWAY{2242};
constexpr UiText ROUTE{2284};
constexpr UiText ALL_SLOTS_OPEN_AT{2631};

std::string NoFreeSlotText() {
    const GameData::JoConstDataRow& constants = Tables().ConstData();
    // The first level the player has not reached is the one named. If lv_2 were 30 and lv_1 were
    // 15, a player at level 10 would be told 30, and one at 30 that all are away.
    for (const int level : {constants.extension_party_count_lv_2, constants.extension_party_count_lv_1}) {
        if (Player().profile().level < level) return ALL_SLOTS_OPEN_AT(level);
    }
    return ALL_ARE_AWAY;
}

}  // namespace

void SiExploreWdgt::UpdateView(const GameData::ExploreInfo& info, int index, std::function<void()> on_changed) {
    m_explore_info = info;
    m_on_changed = std::move(on_changed);
    SetText(m_name, ROUTE(index + 1));
    SetShown(m_drop_reward, !info.m_drop_reward.m_rcode.empty());
    m_drop_reward->UpdateViewForItem(info.m_drop_reward);
    SetText(m_exp, info.m_n_get_exp);
    SetText(m_gold, info.m_n_get_gold);

    const ExploreSlots::Slot* slot = FindPartyOn(info.m_n_id);
    SetShown(m_idle, !slot);
    SetShown(m_running, slot != nullptr);
    m_time->SetColor(slot ? ColorPreset::font_orange : ColorPreset::font_white);
    if (slot) {
        ShowCountdown(ProtoEx::GetExploreSearchingLeftTime(*slot), ProtoEx::GetExploreSearchingTotalTime(*slot));
    } else {
        SetText(m_time, TimeSpan::FromSeconds(info.m_n_explore_time).ToString());
    }

    SetShown(m_lock, Player().profile().level < info.m_n_open_lv);
    SetText(m_lock_reason, OPENS_AT_LEVEL(info.m_n_open_lv));
}

void SiExploreWdgt::UpdateSearchingTime() const {
    const ExploreSlots::Slot* slot = FindPartyOn(m_explore_info.m_n_id);
    const int64_t left = slot ? ProtoEx::GetExploreSearchingLeftTime(*slot) : 0;
    // Without a slot the time left is 0, so the slot is only read when there is one. At 0 the row
    // keeps its last countdown until it is drawn again.
    if (left > 0) ShowCountdown(left, ProtoEx::GetExploreSearchingTotalTime(*slot));
}

// One whose collection has failed has no end any more, and so no length.
void SiExploreWdgt::ShowCountdown(int64_t left, int64_t total) const {
    // With 25 of 100 seconds left the bar stands at 75 / 100 = 0.75. A total of 0 skips the
    // division and fills it.
    m_progress->SetValue(total > 0 ? static_cast<float>(total - left) / static_cast<float>(total) : 1);
    SetText(m_time, UtilityTime::GetRemainTime(TimeSpan::FromSeconds(left)));
}

Routine SiExploreWdgt::OnClick_btn_move() {
    if (CountPartiesAway() >= ExploreSlots::explorePartyMaxCount()) {
        Dialog::Tell(NOTICE_TITLE, NoFreeSlotText());
        co_return;
    }
    // Copied, because the row may be given another expedition while the check below is awaited.
    // The drop refers into this copy, not into the member.
    const GameData::ExploreInfo info = m_explore_info;
    const ItemInfo& drop = info.m_drop_reward;
    if (!drop.m_rcode.empty() && !co_await CheckMaxItemCountPopup(drop.m_rcode, drop.m_n_quantity)) co_return;
    ShowPopUp<ExplorePartyEditPanel>(info.m_n_id, info.m_l_terms).Then(this, m_on_changed);
}

void SiExploreWdgt::OnClick_btn_explore() {
    // Looked up again at the tap, so nothing opens if the party is no longer on this expedition.
    if (const ExploreSlots::Slot* slot = FindPartyOn(m_explore_info.m_n_id))
        ShowPopUp<ExploreStopPanel>(*slot).Then(this, m_on_changed);
}
