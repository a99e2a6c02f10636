/*
 * Collects an expedition from the server and plays its result. Collect puts up the loading screen,
 * sends the request and, on success, shows the panel with the members as they were before their
 * gain. Once enabled, the panel takes the loading screen away, plays the grade, counts the gold
 * and then moves the experience bars. A failed request instead puts off the next collection by a
 * growing pause.
 */
#include "features/explore/explore_reward_panel.h"

#include <algorithm>
#include <array>

#include "base/utility_time.h"
#include "features/common/exp_bar.h"
#include "features/explore/door.h"
#include "net/modes/explore_requests.h"
#include "platform/animation/clip_player.h"
#include "platform/loop/loop.h"
#include "platform/tween/tweens.h"
#include "state/remote_save_data.h"
#include "ui/game_texts.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

REGISTER_COMPONENT(ExploreRewardPanel);

namespace {

// By ExploreReward.
constexpr std::array GRADE_CLIPS{"explore_reward_4", "explore_reward_5", "explore_reward_6"};

constexpr float PLAIN_GRADE_SECONDS = 1.16f;
constexpr float BEFORE_SHAKE_SECONDS = 0.75f;
constexpr float AFTER_SHAKE_SECONDS = 1.43f;
constexpr float SHAKE_SECONDS = 0.2f;
constexpr Vec3 SHAKE_STRENGTH(10, 10, 0);
constexpr float COUNT_SECONDS = 0.5f;

constexpr int FIRST_PAUSE_SECONDS = 10;
constexpr int LONGEST_PAUSE_SECONDS = 3600;

// Reads the members from the party's slot, so a party without a slot gives an empty list. Anyone
// the roster no longer holds is left out.
std::vector<ExploreRewardPanel::Member> MembersOf(const ExploreResult& result) {
    std::vector<ExploreRewardPanel::Member> members;
    const ExploreSlots::Slot* slot = Player().m_explore.Find(result.party_id);
    if (!slot) return members;
    for (const int64_t inst_id : slot->member) {
        const CharRef member = Player().roster.Find(inst_id);
        if (!member) continue;
        members.push_back({CharLook::Of(*member),
                           {.rarity = member->m_rarity,
                            .star = member->m_n_star,
                            .level = member->m_n_level,
                            .exp = member->m_n_exp}});
        // The face gets level 0, while the real level stays in the gain that feeds the bar.
        members.back().look.level = 0;
        members.back().gain.Take(result.members, inst_id);
    }
    return members;
}

// Shared by all parties: one successful collection, or the Close phase, sets it back to the first
// pause.
int pause_seconds = FIRST_PAUSE_SECONDS;

const PhaseHook CLOSE(Phase::Close, [] { pause_seconds = FIRST_PAUSE_SECONDS; });

// Each failure brings a notice, so a server that keeps refusing is asked ever more seldom.
void PauseAfterFailure() {
    // The present pause is applied before it is doubled, so failures in a row wait 10, 20, 40 and
    // so on up to 2560 seconds, and then 3600 each time.
    Player().m_explore.m_n_next_collect_time = UtilityTime::curUnixTime() + pause_seconds;
    pause_seconds = std::min(2 * pause_seconds, LONGEST_PAUSE_SECONDS);
}

}  // namespace

// The panel takes the loading screen away. The members are read at once: by the time it is loaded they have their new
// levels.
Job<bool> Explore::Collect(int party_id) {
    // The callbacks finish their copies of this job, which is how the caller who holds the
    // returned one learns the outcome.
    const Job<bool> seen;
    ShowLoading();
    ReqFinishExplore(party_id).Then([seen](const Answer<ExploreResult>& result) {
        if (!result) {
            PauseAfterFailure();
            HideLoading();
            return seen.Finish(false);
        }
        pause_seconds = FIRST_PAUSE_SECONDS;
        ShowPanel<ExploreRewardPanel>(As::STILL_POP_UP, *result, MembersOf(*result)).Then([seen] {
            // Normally CoPlayGrade hides the loading screen. If there is no panel by now, it has
            // to be hidden here or it would stay up. The answer is still true, since the server
            // has finished the expedition.
            if (!FindPanel<ExploreRewardPanel>()) HideLoading();
            seen.Finish(true);
        });
    });
    return seen;
}

void ExploreRewardPanel::UpdateView(const ExploreResult& result, const std::vector<Member>& members) {
    m_n_explore_id = result.explore_id;
    m_n_party_id = result.party_id;
    const bool is_lower = result.quality == ExploreReward::SUCESS || result.quality == ExploreReward::GREAT_SUCCESS;
    // Anything but the two lower grades counts as the best, so an unexpected value from the result
    // cannot index past GRADE_CLIPS.
    m_quality = is_lower ? result.quality : ExploreReward::BEST_SUCCESS;

    SetShown(m_grade_clips, false);
    ShowOnly(m_level_ups, -1);
    ShowFirst(m_members, static_cast<int>(members.size()));
    // Bounded by the places too, as the list is as long as the slot's party.
    for (size_t i = 0; i < std::min(members.size(), m_members.size()); ++i) {
        m_faces[i]->UpdateViewForChar(members[i].look);
        m_bars[i]->UpdateView(members[i].gain);
    }
    ShowDrops(result.drops);
}

// Of several items the last is shown.
void ExploreRewardPanel::ShowDrops(const protos::InventoryDelta& drops) {
    m_n_gold = 0;
    // A count still running on the label would write over the 0 set next.
    Tweens::KillOn(m_gold.Get());
    SetText(m_gold, 0);
    SetShown(m_reward_place, false);
    for (const protos::Item& added : drops.item_added) {
        const ItemInfo item(added.item_id, added.quantity);
        if (item.m_category == GameData::ItemCategory::GOLD) {
            m_n_gold = added.quantity;
        } else {
            SetShown(m_reward_place, true);
            m_reward_thumb->UpdateViewForItem(item);
        }
    }
}

// The lobby unloads it with its own assets.
void ExploreRewardPanel::UnloadAssets(AssistantPanel* next_panel) {
    if (!next_panel || next_panel->Kind() != GAME_PANEL_TYPE::LOBBY) AssistantPanel::UnloadAssets(next_panel);
}

void ExploreRewardPanel::OnEnableProcess() {
    Start(*this, CoPlayEffect());
}

Routine ExploreRewardPanel::CoPlayEffect() {
    co_await CoPlayGrade();
    ExpBar::Count(*m_gold, 0, m_n_gold, COUNT_SECONDS, SetNumberAddComma);
    // Waits as long as the count runs, so the bars start when the gold has reached its sum.
    co_await Wait::Seconds(COUNT_SECONDS);
    for (size_t i = 0; i < m_bars.size(); ++i) m_bars[i]->PlayExpMotion(m_level_ups[i]);
}

Routine ExploreRewardPanel::CoPlayGrade() {
    // Lives until this coroutine ends, by the early return as well. Input is held through the
    // loading and the grade, but not during the gold and the bars.
    const InputHold hold;
    co_await HideLoading();
    const bool is_plain = m_quality == ExploreReward::SUCESS;
    ShowOnly(m_grades, NumberOf(m_quality));
    SetShown(m_bump, !is_plain);
    SetShown(m_grade_clips, true);
    m_grade_clips->Stop();
    m_grade_clips->Play(GRADE_CLIPS[NumberOf(m_quality)]);

    // A plain grade takes 1.16 seconds. The others take 0.75 + 1.43 = 2.18, with the 0.2 seconds
    // of shaking inside the second wait because the shake is not awaited.
    co_await Wait::Seconds(is_plain ? PLAIN_GRADE_SECONDS : BEFORE_SHAKE_SECONDS);
    if (is_plain) co_return;
    Tweens::Shake(m_stage, SHAKE_STRENGTH, SHAKE_SECONDS);
    co_await Wait::Seconds(AFTER_SHAKE_SECONDS);
}

Routine ExploreRewardPanel::OnClick_btn_retry() {
    // The members come from the slot as it is now. Without a slot nothing is sent, and after a
    // failed request the panel stays open.
    const ExploreSlots::Slot* slot = Player().m_explore.Find(m_n_party_id);
    if (slot && co_await Busy(ReqStartExplore(m_n_explore_id, slot->member))) Close();
}
