/*
 * Puts a manual's page on the screen, while the manager decides which page and when. The figures
 * are made for all pages before the panel opens, and each page then only hides and shows them. The
 * end of a text comes back through on_written, which changes the manager's play state and so the
 * meaning of the next tap.
 */
#include "story/manuals/tutorial_panel.h"

#include "platform/controls/slider.h"
#include "platform/loop/clock.h"
#include "platform/widgets/texture_widget.h"
#include "story/figures/speech_box.h"
#include "story/figures/standing_figures.h"
#include "story/manuals/manual_mgr.h"
#include "ui/pictures.h"
#include "ui/screen.h"

REGISTER_COMPONENT(TutorialPanel);

void TutorialPanel::CheckCharWdgt(int char_id) const {
    if (char_id != 0) m_figures->Preload(char_id);
}

void TutorialPanel::UpdateViewForTutorial(const ManualMgr::Page& page) const {
    // Hidden first, so that a page without a picture does not keep the one before it.
    SetShown(m_screen_shot, false);
    if (!page.img_name.empty()) SetAtlasToSprite(*m_screen_shot, page.atl_name, page.img_name);

    m_figures->HideAll();
    if (const Ref<CharStoryWdgt> figure = m_figures->Find(page.char_id)) {
        figure->UpdateStander(page.f_position, page.b_flip, Story::Emotion::NORMAL);
        SetShown(figure, true);
    }

    Speech speech{.text = LocaleText(LocaleSheet::TUTORIAL_TEXT, page.text_locale_id)};
    if (page.char_id != 0) speech.portrait = Text::Fill("story_thumb_{0}", page.char_id);
    m_speech->Say(speech);
}

void TutorialPanel::FinishText() const {
    m_speech->Finish();
}

void TutorialPanel::RaiseSpeech(bool raised) const {
    constexpr Vec3 RISE{0, 702, 0};
    // Both places are reckoned from the one stored in Init, so raising the box twice does not lift
    // it twice.
    m_speech->GetNode().SetLocalPosition(raised ? m_speech_place + RISE : m_speech_place);
    SetShown(m_shade, raised);
}

void TutorialPanel::ShowVideo(AssetRef<Texture> texture) const {
    m_screen->SetTexture(texture);
    SetShown(m_movie, static_cast<bool>(texture));
}

void TutorialPanel::ShowProgress(float share) const {
    m_video_progress_bar->SetValue(share);
}

void TutorialPanel::OnClickBack() {
    ManualMgr::inst()->ClickNext();
}

void TutorialPanel::UnloadAssets(AssistantPanel* next_panel) {
    // The figures must stay as long as the panel is shown.
    if (IsShown()) return;
    m_figures->Release();
    AssistantPanel::UnloadAssets(next_panel);
}

void TutorialPanel::Init() {
    // Has to be read before RaiseSpeech first moves the box.
    m_speech_place = m_speech->GetNode().LocalPosition();
    AddPreLoadAtlasList(GameData::SpriteType::STORY_THUMB);
    m_speech->on_written.Add(this, [] {
        Clock::SetTimeScale(1);
        ManualMgr::inst()->m_play_state = ManualMgr::PlayState::PLAYING;
    });
}
