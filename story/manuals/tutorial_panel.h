// The screen of the manuals.
#pragma once

#include "data/scripts.h"
#include "ui/assistant_panel.h"

class ProgressBar;
class SpeechBox;
class StandingFigures;
class Texture;
class TextureWidget;

// Shows one page: a text, and perhaps a video, a picture and whoever explains them. It takes no touches itself; the
// modal layer or the tutorial's overlay hands them to the manual manager.
class TutorialPanel : public AssistantPanel {
public:
    COMPONENT(TutorialPanel, AssistantPanel);

    // Makes the figure of a character that a page names; 0 is nobody.
    void CheckCharWdgt(int char_id) const;
    // Begins to type the page's text.
    void UpdateViewForTutorial(const GameData::TutorialFileData::TutorialDataRow& page) const;
    void FinishText() const;
    // Moves the speech box to the top of the screen, which darkens, or back to its foot.
    void RaiseSpeech(bool raised) const;
    // Without a texture the video's frame is hidden.
    void ShowVideo(AssetRef<Texture> texture) const;
    void ShowProgress(float share) const;

    // It turns the page, as a tap does.
    void OnClickBack() override;
    void UnloadAssets(AssistantPanel* next_panel) override;

private:
    void Init() override;

    Ref<Node> NODE(m_movie, "grp_movie");
    Ref<TextureWidget> NODE(m_screen, "spr_movie");
    Ref<ProgressBar> NODE(m_video_progress_bar, "prg_play");
    Ref<Sprite> NODE(m_screen_shot, "spr_screen_shot");
    Ref<StandingFigures> NODE(m_figures, "grp_dummy");
    Ref<SpeechBox> NODE(m_speech, "wdgt_center_bottom");
    Ref<Node> NODE(m_shade, "spr_shade");

    Vec3 m_speech_place;
};
