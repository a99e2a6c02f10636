/*
 * Lets the player give potions to the selected row, fill one row or all of them, and send the
 * result. A change goes into the plan first and then through the host's Redraw(), which comes back
 * to Draw() and DrawRow(), so the view follows the plan. Confirm() runs the closing sequence:
 * checks, request, effects, returned potions and the end of the pop-up.
 */
#include "features/growth/characters/level_up_pane.h"

#include "base/log.h"
#include "core/sound_mgr.h"
#include "features/common/shortage.h"
#include "features/growth/characters/powerup_panel.h"
#include "features/growth/characters/si_powerup_wdgt.h"
#include "net/characters/character_requests.h"
#include "platform/routine/wait.h"
#include "state/remote_save_data.h"
#include "ui/count_chooser.h"
#include "ui/game_colors.h"
#include "ui/rewards.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(LevelUpPane);

namespace {

constexpr UiText CHOOSE_POTIONS{3085};
constexpr UiText POTIONS_RETURNED{3084};
constexpr std::string_view LEVEL_SOUND = "snd_efx_content_hero_up";

// The pop-up stays so long with the new levels.
constexpr float LINGER_SECONDS = 1;

// Each kind once.
std::vector<protos::Item> ReturnedBy(const std::vector<protos::CharExpUpResponse::Verbose>& results) {
    std::vector<protos::Item> returned;
    for (const auto& result : results) {
        for (const protos::Item& item : result.returned) {
            // Several characters may get the same potion back: 2 for one and 3 for another become
            // a single entry of 5.
            const auto same = std::ranges::find(returned, item.item_id, &protos::Item::item_id);
            if (same == returned.end()) {
                returned.push_back(item);
            } else {
                same->quantity += item.quantity;
            }
        }
    }
    return returned;
}

}  // namespace

void LevelUpPane::Init() {
    for (int kind = 0; kind < POTION_KINDS; ++kind) {
        m_counters[kind]->on_changed.Add(this, [this, kind](int count) {
            // The counter hands over the whole count for its kind, not a difference, so the plan's
            // count is replaced.
            m_plan.Set(Host().Selected(), kind, count);
            Host().Redraw();
            Host().RevealSelected();
        });
    }
}

void LevelUpPane::Open(const std::vector<CharRef>& characters) {
    m_plan = LevelPlan(characters);
    for (int kind = 0; kind < POTION_KINDS; ++kind) m_thumbs[kind]->UpdateViewForItem({PotionRcode(kind), 0});
}

// A counter's upper end is never more than one step away, since each potion can be the last.
void LevelUpPane::Draw(bool is_new_row) {
    const int row = Host().Selected();
    for (int kind = 0; kind < POTION_KINDS; ++kind) {
        const int count = m_plan.Rows().at(row).potions[kind];
        const int most = m_plan.CanAdd(row, kind) ? count + 1 : count;
        CountChooser& counter = *m_counters[kind];
        // A counter that already shows the count just gets a new range, so its own change doesn't
        // open it afresh under the player's hand. With 2 chosen and another one free, the range is
        // 0 to 3; with none free it ends at 2.
        is_new_row || counter.Count() != count ? counter.Open(count, most, 0) : counter.SetRange(most, 0);
        SetText(m_chosen[kind], m_plan.Chosen(kind));
        SetText(m_owned[kind], LevelPlan::Owned(kind));
        UpdateColorCountLabelLess(*m_chosen[kind], m_plan.Chosen(kind), LevelPlan::Owned(kind), m_slashes[kind]);
    }
}

void LevelUpPane::DrawRow(SiPowerupWdgt& row, int index) {
    row.UpdateView(m_plan.Rows().at(index));
    row.on_next = [this, index] { Jump(index, LevelPlan::Goal::NEXT_LEVEL); };
    row.on_fill = [this, index] { Jump(index, LevelPlan::Goal::MAX_LEVEL); };
}

void LevelUpPane::Jump(int row, LevelPlan::Goal goal) {
    // Potions that the plan has taken count as owned. So a full row is reported as full even when
    // none are left over, while a player without any potions is told that instead.
    const bool owns_any = m_plan.HasPotionsLeft() || !m_plan.Orders().empty();
    if (owns_any && m_plan.Rows().at(row).IsFull()) return Report(Filling::FULL_ALREADY);
    if (!m_plan.HasPotionsLeft()) return Report(Filling::NO_MATERIALS);
    m_plan.Jump(row, goal);
    Report(Filling::ADDED);
}

void LevelUpPane::FillAll() {
    if (!m_plan.HasPotionsLeft()) return Report(Filling::NO_MATERIALS);
    bool has_room = false;
    // The |= doesn't short-circuit, so Jump() runs for each row, and the upper ones take their
    // potions first.
    for (int row = 0; row < std::ssize(m_plan.Rows()); ++row) has_room |= m_plan.Jump(row, LevelPlan::Goal::MAX_LEVEL);
    Report(has_room ? Filling::ADDED : Filling::FULL_ALREADY);
}

Routine LevelUpPane::Confirm() {
    if (m_plan.Orders().empty()) {
        Dialog::Tell(CHOOSE_POTIONS);
        co_return;
    }
    if (!CanPay(GameData::COST_TYPE::GOLD, Cost())) co_return;
    std::vector<CharInfo> before;
    // These are copies, since a row's CharRef leads to the shared character, which may change with
    // the response.
    for (const LevelUpInfo& row : m_plan.Rows()) before.push_back(*row.character);
    const auto results = co_await Busy(ReqCharExpUp(m_plan.Orders(), Cost(), Player().wallet().gold()));
    if (!results) co_return;

    const InputHold hold;
    // The effects have to end before the plan is cleared and the rows are redrawn, because
    // redrawing a row stops its effect.
    co_await Wait::Seconds(PlayResults(before, *results));
    m_plan.Clear();
    Host().Select(0);
    co_await ShowRewardToast(ReturnedBy(*results), POTIONS_RETURNED);
    co_await Wait::Seconds(LINGER_SECONDS);
    Host().Close();
}

float LevelUpPane::PlayResults(const std::vector<CharInfo>& before, const Results& results) const {
    float longest = 0;
    bool has_risen = false;
    for (const auto& result : results) {
        const int64_t id = OrEmpty(result.char_).id;
        const auto was = std::ranges::find(before, id, &CharInfo::m_n_inst_id);
        if (was == before.end()) {
            Log::Error("cant find [inst id] in [CharExUpResponse.Verbose] : {0}", id);
            continue;
        }
        has_risen |= OrEmpty(result.char_).level > was->m_n_level;
        // The copies were made in the order of the plan's rows, so a position among them is also a
        // row index.
        const int index = static_cast<int>(was - before.begin());
        // A row out of view has no widget and adds no time, but its rise still counts for the
        // sound, which plays once for all.
        if (const Ref<SiPowerupWdgt> row = Host().RowOf(index))
            longest = std::max(longest, row->PlayLevelUp(m_plan.Rows()[index], *was, result.quality));
    }
    if (has_risen) Kiln::SoundMgr::inst()->PlayEfx(LEVEL_SOUND);
    return longest;
}
