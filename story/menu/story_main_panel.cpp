/*
 * Lists the stories of one chapter and tells the chosen one again. ShowChapter puts the chapter's
 * stories into m_l_chapter_data and refreshes the list, whose rows are filled by the callback from
 * Init. A row keeps only its index and hands it to Replay, so that index is valid only for the
 * chapter now shown. After the story CoEnter runs again, to bring back the lobby's music and the
 * row.
 */
#include "story/menu/story_main_panel.h"

#include "core/sound_mgr.h"
#include "data/local_game_data.h"
#include "state/progress/chapters.h"
#include "state/remote_save_data.h"
#include "story/scenes/story_mgr.h"
#include "ui/pictures.h"
#include "ui/screen.h"
#include "ui/widgets/ui_custom_wrap.h"

REGISTER_COMPONENT(SiStoryMainWdgt);
REGISTER_COMPONENT(StoryMainPanel);

namespace {

constexpr UiText TITLE{3311};
// A chapter's description has this key plus its number.
constexpr int CHAPTER_INFO_LOCALE_START_ID = 3210;

}  // namespace

void SiStoryMainWdgt::UpdateView(const GameData::StoryData& story, int index) {
    m_n_wdgt_idx = index;
    SetText(m_title, LocaleText(LocaleSheet::CHAPTER_STAGE_NAME, story.m_stage_id));
    if (const auto* stage = Tables().GetChapterStageData(story.m_stage_id))
        SetAtlasToSprite(*m_picture, stage->m_atlas_name, stage->m_sprite_name);
    // Stage ids are compared by size: if the last cleared stage is 12, then 12 is open and 13 is
    // covered.
    const bool is_open = story.m_stage_id <= Player().m_dungeons.m_n_last_dungeon_stage_id;
    SetShown(m_cover, !is_open);
    SetShown(m_button, is_open);
}

void SiStoryMainWdgt::OnClick_btn_basic() {
    FindPanel<StoryMainPanel>()->Replay(m_n_wdgt_idx);
}

void StoryMainPanel::UpdateView() {
    ShowChapter(1);
}

std::string StoryMainPanel::GetPanelTitle() const {
    return TITLE;
}

void StoryMainPanel::Init() {
    m_wrap->Initialize<SiStoryMainWdgt>(
        [this](SiStoryMainWdgt& row, int index) { row.UpdateView(m_l_chapter_data[index], index); });
}

Routine StoryMainPanel::CoEnter() {
    Kiln::SoundMgr::inst()->PlayBgm("snd_bgm_lobby");
    // 0 is the first row and also the value after a change of chapter, so there is nothing to
    // scroll to.
    if (m_n_selected_wdgt_idx != 0) m_wrap->SpringToWdgtIndex(m_n_selected_wdgt_idx);
    co_return;
}

Routine StoryMainPanel::CoLeave() {
    co_await CoverWayOut();
}

void StoryMainPanel::ShowChapter(int chapter_id) {
    m_n_chapter_id = chapter_id;
    m_n_selected_wdgt_idx = 0;
    m_picture->SetSpriteName(Text::Fill("story_chapter_{0}", chapter_id));
    SetText(m_title, LocaleText(LocaleSheet::CHAPTER_NAME, chapter_id));
    // Chapter 4 takes the text 3210 + 4 = 3214.
    SetText(m_description, UiText(CHAPTER_INFO_LOCALE_START_ID + chapter_id));
    SetText(m_number, chapter_id);
    SetText(m_last_number, Chapters::ChaptersPerDifficulty());
    // The handlers of the two buttons add or subtract 1 without a check; hiding the buttons at
    // both ends keeps the chapter in range.
    SetShown(m_previous, chapter_id != 1);
    SetShown(m_next, chapter_id != Chapters::ChaptersPerDifficulty());
    m_l_chapter_data = Tables().GetStoryMenuInfo(chapter_id);
    m_wrap->Refresh(m_l_chapter_data.size(), true);
}

// The story's panel takes the loading screen away.
Routine StoryMainPanel::CoReplay(int index) {
    m_n_selected_wdgt_idx = index;
    co_await ShowLoading(LoadingImgType::loading_blur_force);
    co_await StoryMgr::inst()->Play(m_l_chapter_data[index].m_id);
    co_await CoEnter();
}
