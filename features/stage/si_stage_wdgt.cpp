/*
 * Draws the card of one stage from the chapter's table row and the player's progress, and marks it
 * when it is the selected one. UpdateView stores whether the stage is a boss's and leaves the card
 * unmarked; ChooseActiveSelect reads that flag for its colours, so a card has to be drawn before
 * it is marked. A tap on the reward thumbnail goes the same way as one on the card, through
 * on_tap.
 */
#include "features/stage/si_stage_wdgt.h"

#include <algorithm>

#include "platform/tween/node_tween.h"
#include "state/progress/chapters.h"
#include "state/progress/dungeon_progress.h"
#include "ui/color_preset.h"
#include "ui/game_texts.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(SiStageWdgt);

using namespace GameData;

void SiStageWdgt::UpdateView(const JoChapterMasterRow& chapter, const ChapterInfo& progress, int index) {
    // Both lists are read with at(), which throws past the end. StageListPane keeps the index
    // below the number of stage ids.
    const int stage_id = chapter.m_l_stage_ids.at(index);
    const int stars = progress.m_arr_star_count_each_stage.at(index);
    const bool is_rune = chapter.m_type == DataDungeonType::RUNE;
    m_b_boss = !is_rune && std::ranges::count(chapter.m_l_boss_stage, stage_id) > 0;

    SetText(m_number, Text::Fill("[{0}-{1}]", Chapters::ShownNumber(chapter), index + 1));
    SetText(m_name, TextKey{LocaleSheet::CHAPTER_STAGE_NAME, stage_id});
    if (const auto* stage = Tables().GetChapterStageData(stage_id)) {
        SetAtlasToSprite(*m_picture, stage->m_atlas_name, stage->m_sprite_name);
    }
    ShowFirst(m_stars, stars);
    SetShown(m_rune_mark, is_rune);
    // Hidden first, because ShowFirstReward returns early when there is nothing to show, and a
    // card drawn again would keep the former reward.
    SetShown(m_first_reward, false);
    if (!is_rune) ShowFirstReward(stage_id, stars > 0);
    SetShown(m_boss_mark, m_b_boss);
    m_frame->SetColor(m_b_boss ? ColorPreset::chapter_boss_frame : ColorPreset::chapter_no_boss_frame);
    // The index counts from 0: with 3 stages cleared, cards 0 to 3 are open and card 4 is the
    // first locked one.
    SetShown(m_lock, index > progress.m_n_clear_stage_num);
    ChooseActiveSelect(false);
}

void SiStageWdgt::ChooseActiveSelect(bool on) {
    // Without this, each repeated selection of the same card would start its growth again.
    if (on && m_selection->IsActiveSelf()) return;
    SetShown(m_selection, on);
    SetShown(m_boss_word, m_b_boss);
    for (const Ref<Sprite> mark : {m_halo, m_arrow}) {
        mark->SetColor(m_b_boss ? ColorPreset::chapter_boss_select : ColorPreset::chapter_normal_select);
    }
    on ? m_growth->Replay() : m_growth->StopAtStart();
}

void SiStageWdgt::Init() {
    m_reward_thumb->EnableClickButton([this] { on_tap(); });
}

void SiStageWdgt::ShowFirstReward(int stage_id, bool is_taken) {
    const JoChapterStageRow* stage = Tables().GetChapterStageData(stage_id);
    if (!stage || stage->m_first_clear_reward.m_rcode.empty()) return;
    const JoItemInfoRow* item = Tables().GetItemInfoRow(stage->m_first_clear_reward.m_rcode);
    if (!item) return;
    SetShown(m_first_reward, true);
    // The thumbnail is too small for a quantity.
    const int quantity = stage->m_first_clear_reward.m_n_quantity;
    m_reward_thumb->UpdateViewForItem({stage->m_first_clear_reward.m_rcode, 0});
    SetText(m_reward_name,
            LocaleText(LocaleSheet::ITEM_NAME, item->locale_id) + (quantity > 1 ? " " + QuantityText(quantity) : ""));
    SetShown(m_reward_taken, is_taken);
}
