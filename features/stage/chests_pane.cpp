/*
 * Shows a chapter's star count, the bar and the chests with their thresholds and rewards.
 * UpdateView notes the chapter and draws everything; UpdateChestState redraws one chest after a
 * claim. Both take a chest's look from StateOf, which works it out from the player's progress and
 * the chapter's table row, so no state is stored here that could grow stale.
 */
#include "features/stage/chests_pane.h"

#include <algorithm>

#include "platform/controls/slider.h"
#include "state/remote_save_data.h"
#include "ui/color_preset.h"
#include "ui/rewards.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(ChestsPane);

namespace {

constexpr int MAX_STAR_COUNT = 3;
constexpr int STARS_BEFORE_BAR = 10;

Color ColorOf(bool is_reached) {
    return is_reached ? ColorPreset::chapter_orange : ColorPreset::white;
}

}  // namespace

// With 30 stars to win the bar starts at 10, so 20 stars give (20 - 10) / (30 - 10) = 0.5, and 5
// stars are clamped to 0. With 10 or fewer it starts at 0, which also keeps the divisor above
// zero; a chapter without stages gives 0.
float StarBarShare(int stars, int most_stars) {
    const int start = most_stars > STARS_BEFORE_BAR ? STARS_BEFORE_BAR : 0;
    return most_stars > 0 ? std::clamp(static_cast<float>(stars - start) / (most_stars - start), 0.0f, 1.0f) : 0;
}

void ChestsPane::UpdateView(int chapter_id) {
    m_chapter_id = chapter_id;
    const GameData::JoChapterMasterRow& chapter = *Tables().GetChapterMasterData(chapter_id);
    const int stars = Player().m_dungeons.GetChapterInfo(chapter_id)->m_n_total_star_count;
    const int most_stars = static_cast<int>(chapter.m_l_stage_ids.size()) * MAX_STAR_COUNT;
    SetText(m_stars, stars);
    m_stars->SetColor(ColorOf(stars >= most_stars));
    SetText(m_most_stars, Text::Fill("/{0}", most_stars));
    m_bar->SetValue(StarBarShare(stars, most_stars));

    // The shortest of the three lists decides, so the loop never reads past the rewards or
    // thresholds.
    const int count = static_cast<int>(
        std::min({m_chests.size(), chapter.l_clear_star_rewards.size(), chapter.m_l_clear_star_count.size()}));
    ShowFirst(m_chests, count);
    for (int i = 0; i < count; ++i) {
        SetText(m_thresholds[i], chapter.m_l_clear_star_count[i]);
        m_thumbs[i]->UpdateViewForItem(chapter.l_clear_star_rewards[i]);
        UpdateChestState(i);
    }
}

void ChestsPane::UpdateChestState(int index) {
    const RewardState state = StateOf(index);
    SetShown(m_opened.at(index), state == RewardState::Open);
    SetShown(m_claim_marks[index], state == RewardState::UnLock);
    m_thresholds[index]->SetColor(ColorOf(state != RewardState::Lock));
    m_rings[index]->SetColor(ColorOf(state != RewardState::Lock));
}

// Reaching the threshold is enough: at 10, 9 stars give Lock and 10 give UnLock, which means
// claimable. Open means already received. Without progress a chest counts as locked.
RewardState ChestsPane::StateOf(int index) const {
    const ChapterInfo* progress = Player().m_dungeons.GetChapterInfo(m_chapter_id);
    if (!progress) return RewardState::Lock;
    const int threshold = Tables().GetChapterMasterData(m_chapter_id)->m_l_clear_star_count.at(index);
    if (progress->m_n_total_star_count < threshold) return RewardState::Lock;
    return progress->m_arr_check_received.at(index) ? RewardState::Open : RewardState::UnLock;
}

void ChestsPane::Init() {
    // The handler looks up on_tap when tapped, so the owner may set it after Init.
    for (int i = 0; i < std::ssize(m_thumbs); ++i) m_thumbs[i]->EnableClickButton([this, i] { on_tap(i); });
}
