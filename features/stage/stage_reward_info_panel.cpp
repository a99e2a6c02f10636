/*
 * Fills a fixed set of rows with the rewards of one chapter's stages, matching rows to stages by
 * their order in the chapter.
 */
#include "features/stage/stage_reward_info_panel.h"

#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(StageRewardInfoPanel);

namespace {

constexpr UiText STAGE_NUMBER{3103};

}  // namespace

void StageRewardInfoPanel::UpdateView(int chapter_id) {
    const std::vector<int>& stage_ids = Tables().GetChapterMasterData(chapter_id)->m_l_stage_ids;
    SetText(m_chapter_name, TextKey{LocaleSheet::CHAPTER_NAME, chapter_id});
    // Goes through the rows and not the stage ids, so that rows left over from a longer chapter
    // are hidden again.
    for (size_t i = 0; i < m_stages.size(); ++i) {
        const auto* stage = i < stage_ids.size() ? Tables().GetChapterStageData(stage_ids[i]) : nullptr;
        SetShown(m_stages[i], stage != nullptr);
        if (!stage) continue;
        SetText(m_numbers[i], STAGE_NUMBER(i + 1));
        m_first_rewards[i]->UpdateViewForItem(stage->m_first_clear_reward);
        SetShown(m_drop_groups[i], !stage->m_arr_drop_rewards.empty());
        // The first entry stands for all the drops.
        if (!stage->m_arr_drop_rewards.empty()) m_drops[i]->UpdateViewForItem({stage->m_arr_drop_rewards.front(), 0});
    }
}
