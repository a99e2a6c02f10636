// The screen of the stories.
#pragma once

#include <string>

#include "story/figures/speech_box.h"
#include "story/figures/standing_figures.h"
#include "story/scenes/story_stage.h"
#include "ui/assistant_panel.h"

class AlphaTween;
class ClipPlayer;
class Toggle;

// The directors draw on it, and the player answers on it: a tap completes a text or goes on, the auto mode does so by
// itself, and the skip button and the back key end the story. The story manager opens and closes it.
class StoryPanel : public AssistantPanel {
public:
    COMPONENT(StoryPanel, AssistantPanel);

    using StandMotion = Story::CharStandDirector::StandMotion;

    static constexpr float SHAKE_ALL_SECONDS = 0.7f;

    // Empties it for a play. A tutorial's never shows the skip button.
    void SettingDefault(bool b_hide_skip);

    StoryStage& Stage() const { return *m_stage; }
    StandingFigures& Figures() const { return *m_figures; }

    // A figure comes, in place of any that stands there, or goes. It must have been preloaded.
    void CharStandOnMotion(int n_char_id, float x, bool flip, StandMotion motion, Story::Emotion emotion) const;
    void CharStandOffMotion(int n_char_id, StandMotion motion) const;
    void ShakeFigure(int n_char_id, bool b_is_strong) const;
    void ShakeAll() const { StoryStage::Shake(GetNode(), SHAKE_ALL_SECONDS); }

    // A speech and a main text wait for the player. When a main or a sub text goes, it clears the stage.
    void SpeechOnMotion(const Speech& speech, int n_speeker_id, Story::Emotion emotion);
    void SpeechOffMotion() const { m_speech->Hide(); }
    void TextOnMotion(bool b_main_text, const std::string& text);
    // Each of these two hides the skip button, until the next background.
    void TitleOnMotion(const std::string& stage_name, const std::string& title);
    void SceneOnMotion(const std::string& scene_name);

    void ActiveButtonSkip(bool show) const;
    // The picture is about to be uncovered.
    void BeforeFadeIn() const;

    void OnClickBack() override { Start(*this, OnClick_btn_skip()); }
    void UnloadAssets(AssistantPanel* next_panel) override;

private:
    void Init() override;
    void OnEnableProcess() override;

    void MotionClear() const;
    Routine CoMainTextOnMotion();
    Routine CoSubTextOnMotion();
    Routine CoTitleOnMotion();
    Routine CoSceneOnMotion();

    HANDLER(OnClick_btn_basic)();
    HANDLER(OnClick_btn_text_main)();
    CO_HANDLER(OnClick_btn_skip)();
    HANDLER(OnToggle_tgb_auto)(bool b_checked);
    void GoOn() const;
    Routine CoAutoProgress();

    Ref<StoryStage> NODE(m_stage, "wdgt_center_center");
    Ref<StandingFigures> NODE(m_figures, "grp_dummy");
    Ref<SpeechBox> NODE(m_speech, "wdgt_center_bottom");
    Ref<Node> NODE(m_main_text, "grp_text_main");
    Ref<AlphaTween> NODE(m_main_fade, "lbl_main");
    Ref<Node> NODE(m_arrow, "spr_arrow");
    Ref<Node> NODE(m_sub_text, "grp_text_sub");
    Ref<AlphaTween> NODE(m_sub_fade, "lbl_sub");
    Ref<ClipPlayer> NODE(m_title, "grp_stage");
    Ref<Label> NODE(m_stage_name, "lbl_stage");
    Ref<Label> NODE(m_stage_title, "lbl_stage_title");
    Ref<Toggle> NODE(m_tgl_auto, "tgb_auto");
    Ref<Node> NODE(m_skip, "btn_skip");

    RoutineHandle m_co_auto_prog;
    int m_n_current_speeker_id = -1;
    // The main text has been answered.
    bool m_b_wait_input_main_text = false;
    bool m_b_hide_skip = false;
};
