// The directors of a story as they are stored: each is one action of a scene, filled from one row of the story sheet.
// Playing them is the story player's business.
#pragma once

#include <string>

#include "base/poly.h"
#include "base/record.h"

namespace GameData {
class Cells;
}

namespace Story {

// A face of a standing figure or of a portrait.
ENUM(Emotion, NORMAL, NML_BLACK, SML, SML_BLACK, ANG, ANG_BLACK, SAD, SAD_BLACK, LAH, ETC, ETC1, ETC1_BLACK, MAX);

// What a shake or a blink works on.
ENUM(UiTarget, ALL, BACKGROUND, STAND_CHAR, THUMBNAIL, BACKGROUND_LONG);

// The base of the game's directors. The converter makes one for a row, has it check the row and then read it.
struct AssistantStoryDirector {
    RECORD(AssistantStoryDirector);
    virtual ~AssistantStoryDirector() = default;

    // Logs each cell that the director needs and the row lacks. The row stays in the story all the same.
    virtual void CheckVariables(const GameData::Cells&) const {}
    // Fills the fields from the row. A cell that can't be read raises an ExportError.
    virtual void SetVariables(const GameData::Cells& row);

    // Neighbours with the same step number play together.
    int FIELD(m_n_step);
};

// Shows or hides a background.
struct BackgroundDirector : AssistantStoryDirector {
    RECORD(BackgroundDirector, AssistantStoryDirector);
    explicit BackgroundDirector(bool isOn = false) : m_b_is_on(isOn) {}

    void CheckVariables(const GameData::Cells& row) const override;
    void SetVariables(const GameData::Cells& row) override;

    bool FIELD(m_b_is_on);
    int FIELD(m_bg_id);
};
REGISTER_RECORD(AssistantStoryDirector, BackgroundDirector);

// Shakes a standing figure hard.
struct CharAngryDirector : AssistantStoryDirector {
    RECORD(CharAngryDirector, AssistantStoryDirector);

    void CheckVariables(const GameData::Cells& row) const override;
    void SetVariables(const GameData::Cells& row) override;

    int FIELD(m_n_char_id);
};
REGISTER_RECORD(AssistantStoryDirector, CharAngryDirector);

// Shakes a standing figure and lets it blink red.
struct CharDamageDirector : AssistantStoryDirector {
    RECORD(CharDamageDirector, AssistantStoryDirector);

    void CheckVariables(const GameData::Cells& row) const override;
    void SetVariables(const GameData::Cells& row) override;

    int FIELD(m_n_char_id);
};
REGISTER_RECORD(AssistantStoryDirector, CharDamageDirector);

// Lets a standing figure enter or leave.
struct CharStandDirector : AssistantStoryDirector {
    NESTED_ENUM(StandMotion, NONE, QUICK_LEFT, QUICK_RIGHT, NORMAL_LEFT, NORMAL_RIGHT, FADE, QUICK_FADE);

    RECORD(CharStandDirector, AssistantStoryDirector);
    explicit CharStandDirector(bool isOn = false) : m_b_is_on(isOn) {}

    void CheckVariables(const GameData::Cells& row) const override;
    void SetVariables(const GameData::Cells& row) override;

    bool FIELD(m_b_is_on);
    float FIELD(m_f_position);
    bool FIELD(m_b_is_flip);
    StandMotion FIELD(m_motion);
    Emotion FIELD(char_emtoion);
    int FIELD(m_char_id);
};
REGISTER_RECORD(AssistantStoryDirector, CharStandDirector);

// Starts or ends an effect.
struct EffectDirector : AssistantStoryDirector {
    RECORD(EffectDirector, AssistantStoryDirector);
    explicit EffectDirector(bool isOn = false, bool b_auto_end = false) : m_b_is_on(isOn), m_b_auto_end(b_auto_end) {}

    void CheckVariables(const GameData::Cells& row) const override;
    void SetVariables(const GameData::Cells& row) override;

    bool FIELD(m_b_is_on);
    std::string FIELD(m_eff_prefab_name);
    bool FIELD(m_b_auto_end);
    float FIELD_DEFAULT(m_f_position_x, 1);
    float FIELD_DEFAULT(m_f_position_y, 1);
    float FIELD(m_f_duration);
};
REGISTER_RECORD(AssistantStoryDirector, EffectDirector);

// Dims the scene, or ends the dimming.
struct ModalDirector : AssistantStoryDirector {
    RECORD(ModalDirector, AssistantStoryDirector);
    explicit ModalDirector(bool isOn = false) : m_b_is_on(isOn) {}

    bool FIELD(m_b_is_on);
};
REGISTER_RECORD(AssistantStoryDirector, ModalDirector);

// Plays an animated scene.
struct SceneDirector : AssistantStoryDirector {
    RECORD(SceneDirector, AssistantStoryDirector);

    void CheckVariables(const GameData::Cells& row) const override;
    void SetVariables(const GameData::Cells& row) override;

    std::string FIELD(m_scene_name);
    float FIELD(m_f_duration);
};
REGISTER_RECORD(AssistantStoryDirector, SceneDirector);

// Leads into the picture (on) or out of it.
struct ScreenTransDirector : AssistantStoryDirector {
    NESTED_ENUM(TransType, WINDOW, FADE);

    RECORD(ScreenTransDirector, AssistantStoryDirector);
    explicit ScreenTransDirector(bool isOn = false, TransType type = TransType::WINDOW)
        : m_b_is_on(isOn), m_type(type) {}

    bool FIELD(m_b_is_on);
    TransType FIELD(m_type);
};
REGISTER_RECORD(AssistantStoryDirector, ScreenTransDirector);

// Shakes the screen, the background or a standing figure.
struct ShakeDirector : AssistantStoryDirector {
    RECORD(ShakeDirector, AssistantStoryDirector);
    explicit ShakeDirector(UiTarget target = UiTarget::ALL, bool b_is_on = false)
        : m_target(target), m_b_is_on(b_is_on) {}

    void CheckVariables(const GameData::Cells& row) const override;
    void SetVariables(const GameData::Cells& row) override;

    UiTarget FIELD(m_target);
    int FIELD(m_n_char_id);
    bool FIELD(m_b_is_on);
};
REGISTER_RECORD(AssistantStoryDirector, ShakeDirector);

// Starts or stops music or a sound.
struct SoundDirector : AssistantStoryDirector {
    RECORD(SoundDirector, AssistantStoryDirector);
    explicit SoundDirector(bool isOn = false) : m_b_is_on(isOn) {}

    void CheckVariables(const GameData::Cells& row) const override;
    void SetVariables(const GameData::Cells& row) override;

    bool FIELD(m_b_is_on);
    std::string FIELD(m_sound_name);
    bool FIELD(m_b_is_bgm);
};
REGISTER_RECORD(AssistantStoryDirector, SoundDirector);

// Lets a character speak, or closes the speech box.
struct SpeechDirector : AssistantStoryDirector {
    RECORD(SpeechDirector, AssistantStoryDirector);
    explicit SpeechDirector(bool isOn = false) : m_b_is_on(isOn) {}

    void CheckVariables(const GameData::Cells& row) const override;
    void SetVariables(const GameData::Cells& row) override;

    bool FIELD(m_b_is_on);
    int FIELD(m_n_talker_locale_id);  // of CHAR_ALLY_NAME; 0 for no name
    int FIELD(m_n_msg_locale_id);     // of STORY_INFO
    bool FIELD(m_b_is_shouting_mode);
    float FIELD_DEFAULT(m_f_talk_speed, 1);
    int FIELD(m_n_speeker_id);  // -1 for nobody
    Emotion FIELD(m_char_emtoion);
    float FIELD(m_f_duration);  // stored as 0: it depends on the language
    bool FIELD(m_b_none_portrait);
    std::string FIELD(m_thumb_emotion);  // the end of the portrait's sprite name
};
REGISTER_RECORD(AssistantStoryDirector, SpeechDirector);

// Shows a line of narration, large or small.
struct TextDirector : AssistantStoryDirector {
    RECORD(TextDirector, AssistantStoryDirector);
    explicit TextDirector(bool b_main_text = false) : m_b_main_text(b_main_text) {}

    void CheckVariables(const GameData::Cells& row) const override;
    void SetVariables(const GameData::Cells& row) override;

    bool FIELD(m_b_main_text);
    int FIELD(m_n_talk_id);  // of STORY_INFO
};
REGISTER_RECORD(AssistantStoryDirector, TextDirector);

// Shows the number and the title of the story's stage.
struct TitleDirector : AssistantStoryDirector {
    RECORD(TitleDirector, AssistantStoryDirector);

    void CheckVariables(const GameData::Cells& row) const override;
    void SetVariables(const GameData::Cells& row) override;

    std::string FIELD(m_stage_name);
    int FIELD(m_n_locale_id);  // of STORY_INFO
    float FIELD(m_f_duration);
};
REGISTER_RECORD(AssistantStoryDirector, TitleDirector);

}  // namespace Story
