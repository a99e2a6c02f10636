/*
 * Draws the heading of the shown chapter and, for the story, keeps the ids that fill the drop-down
 * list. UpdateView has to come first, because the rows are drawn later from the ids, the shown
 * chapter and the last open chapter that it stored. A tap on a row folds the list and hands the
 * chapter to on_pick; the pane itself changes no chapter.
 */
#include "features/stage/chapter_name_pane.h"

#include "data/local_game_data.h"
#include "state/progress/chapters.h"
#include "state/progress/dungeon_progress.h"
#include "ui/color_preset.h"
#include "ui/screen.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(SiChptListWdgt);
REGISTER_COMPONENT(ChapterNamePane);

using GameData::ContentsType;

namespace {

constexpr UiText CHAPTER_NUMBER{3466};
constexpr UiText RUNE_DUNGEON{3467};
constexpr UiText EVENT_DUNGEON{3468};

std::string TitleOf(const GameData::JoChapterMasterRow& chapter) {
    switch (Chapters::ContentOf(chapter.m_type)) {
        case ContentsType::RUNE_DUNGEON: return RUNE_DUNGEON;
        case ContentsType::EVENT_DUNGEON: return EVENT_DUNGEON;
        default: return CHAPTER_NUMBER(ConvertNumToRome(Chapters::ShownNumber(chapter)));
    }
}

}  // namespace

void SiChptListWdgt::UpdateView(int chapter_id, bool is_locked, bool is_shown) {
    SetText(m_number, TitleOf(*Tables().GetChapterMasterData(chapter_id)));
    m_number->SetColor(is_shown && !is_locked ? ColorPreset::font_yellow : ColorPreset::white);
    SetText(m_name, TextKey{LocaleSheet::CHAPTER_NAME, chapter_id});
    // A locked chapter gets neither the mark nor the yellow number, even if it is the one on show.
    SetShown(m_mark, is_shown && !is_locked);
    SetShown(m_lock, is_locked);
}

void ChapterNamePane::UpdateView(const GameData::JoChapterMasterRow& chapter) {
    const bool is_story = Chapters::ContentOf(chapter.m_type) == ContentsType::CHAPTER;
    SetText(m_title, TitleOf(chapter));
    SetText(m_name, TextKey{LocaleSheet::CHAPTER_NAME, chapter.m_n_id});
    SetShown(m_select_button, is_story);
    // Other contents leave the stored list untouched; with the button hidden it cannot be
    // unfolded.
    if (!is_story) return;

    m_shown_id = chapter.m_n_id;
    m_last_open_id = Chapters::GetDungeonTypeLastChapterId(chapter.m_type);
    m_chapter_ids = Tables().GetChapterMasterIds(chapter.m_type);
    // The minimum lets the list shrink but never grow, since growing would append chapters with id
    // 0.
    m_chapter_ids.resize(std::min<size_t>(m_chapter_ids.size(), Chapters::ChaptersPerDifficulty()));
}

void ChapterNamePane::Init() {
    m_list->Initialize<SiChptListWdgt>([this](SiChptListWdgt& row, int index) { DrawRow(row, m_chapter_ids[index]); });
}

void ChapterNamePane::DrawRow(SiChptListWdgt& row, int chapter_id) {
    // Comparing ids to find the locked chapters relies on them rising in the order in which the
    // chapters open.
    row.UpdateView(chapter_id, chapter_id > m_last_open_id, chapter_id == m_shown_id);
    // Set at each drawing, so that a row used for another chapter picks that one.
    row.on_tap = [this, chapter_id] {
        Fold();
        if (chapter_id != m_shown_id) on_pick(chapter_id);
    };
}

void ChapterNamePane::OnClick_btn_chapter_select() {
    // Filled before it is shown, so the list opens with the current locks and mark.
    m_list->Refresh(m_chapter_ids.size(), true);
    SetShown(m_drop, !IsUnfolded());
}
