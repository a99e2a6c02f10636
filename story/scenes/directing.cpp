// The table of the directors: for each kind an Execute, and a Duration and a Preload where it has one.
#include "story/scenes/directing.h"

#include <algorithm>
#include <optional>

#include "core/effects/effect_mgr.h"
#include "core/sound_mgr.h"
#include "data/local_game_data.h"
#include "state/present.h"
#include "story/scenes/story_panel.h"
#include "ui/loading/loading_img_mgr.h"
#include "ui/panels.h"

using namespace Story;

namespace {

using StandMotion = CharStandDirector::StandMotion;
using TransType = ScreenTransDirector::TransType;

// The figure that stands in for every character without one of its own.
constexpr int STRANGER = 0;
// Marks a speech that has no character as its speaker. It cannot be 0, since that is the stranger.
constexpr int NOBODY = -1;
constexpr float DIMMING = 0.5f;
constexpr float SHAKE_SECONDS = 0.5f;

std::string StoryText(int key) {
    return LocaleText(LocaleSheet::STORY_INFO, key);
}

// This and the Duration below serve the kinds that have none of their own: an overload for the
// exact kind is the better match, and the base reference takes the rest. Execute has no such
// fallback, so a kind without one does not compile.
void Preload(const AssistantStoryDirector&, StoryPanel&) {}

float Duration(const AssistantStoryDirector&) {
    return 0;
}

// Backgrounds and dimming

void Preload(const BackgroundDirector& director, StoryPanel& panel) {
    // A director that switches the background off needs no picture.
    if (director.m_b_is_on) panel.Stage().PreloadBackground(director.m_bg_id);
}

void Execute(const BackgroundDirector& director, StoryPanel& panel) {
    if (!director.m_b_is_on) return panel.Stage().BackgroundOffMotion();
    panel.ActiveButtonSkip(true);
    panel.Stage().BackgroundOnMotion(director.m_bg_id);
}

void Execute(const ModalDirector& director, StoryPanel& panel) {
    panel.Stage().ModalMotion(director.m_b_is_on, DIMMING);
}

// Figures

int FigureOf(const CharStandDirector& director) {
    // Preload and Execute both choose through this function, so the figure that is moved is the
    // one that was made. A character missing from the table becomes figure 0.
    return std::ranges::count(Tables().m_l_story_wdgt_id, director.m_char_id) ? director.m_char_id : STRANGER;
}

void Preload(const CharStandDirector& director, StoryPanel& panel) {
    panel.Figures().Preload(FigureOf(director));
}

void Execute(const CharStandDirector& director, StoryPanel& panel) {
    if (!director.m_b_is_on) return panel.CharStandOffMotion(FigureOf(director), director.m_motion);
    panel.CharStandOnMotion(FigureOf(director), director.m_f_position, director.m_b_is_flip, director.m_motion,
                            director.char_emtoion);
}

float Duration(const CharStandDirector& director) {
    switch (director.m_motion) {
        case StandMotion::NONE: return 0;
        case StandMotion::QUICK_LEFT:
        case StandMotion::QUICK_RIGHT:
        case StandMotion::QUICK_FADE: return 0.3f;
        // Takes in every motion not named above, so a newly added one lasts a second unless it
        // gets a case here.
        default: return 1;
    }
}

void Execute(const CharAngryDirector& director, StoryPanel& panel) {
    panel.ShakeFigure(director.m_n_char_id, true);
}

float Duration(const CharAngryDirector&) {
    return SHAKE_SECONDS;
}

void Execute(const CharDamageDirector& director, StoryPanel& panel) {
    // Asks for the figures that were really made, not for the table. If the character has none,
    // the stranger takes the blow; if there is no stranger either, nothing happens.
    const int char_id = panel.Figures().Find(director.m_n_char_id) ? director.m_n_char_id : STRANGER;
    const Ref<CharStoryWdgt> figure = panel.Figures().Find(char_id);
    if (!figure) return;
    panel.ShakeFigure(char_id, false);
    figure->UpdateRedBlink();
}

float Duration(const CharDamageDirector&) {
    return SHAKE_SECONDS;
}

// Shakes

void Execute(const ShakeDirector& director, StoryPanel& panel) {
    switch (director.m_target) {
        case UiTarget::ALL: return panel.ShakeAll();
        case UiTarget::BACKGROUND: return panel.Stage().ShakeBackground();
        case UiTarget::STAND_CHAR: return panel.ShakeFigure(director.m_n_char_id, false);
        case UiTarget::BACKGROUND_LONG: return panel.Stage().Sway(director.m_b_is_on);
        case UiTarget::THUMBNAIL: return;
    }
}

float Duration(const ShakeDirector& director) {
    // The long sway is switched on by one director and off by another, so neither takes up time of
    // its own.
    if (director.m_target == UiTarget::BACKGROUND_LONG) return 0;
    return director.m_target == UiTarget::ALL ? StoryPanel::SHAKE_ALL_SECONDS : SHAKE_SECONDS;
}

// Effects and animated scenes

void Execute(const EffectDirector& director, StoryPanel& panel) {
    const std::string& name = director.m_eff_prefab_name;
    // An effect is found again by its prefab name alone, so the director that ends it must carry
    // the same name as the one that began it.
    if (!director.m_b_is_on) return Kiln::EffectMgr::inst()->DestroyEffect(name);
    panel.Stage().EffectCreate(name, {director.m_f_position_x, director.m_f_position_y}, director.m_f_duration,
                               director.m_b_auto_end);
}

float Duration(const EffectDirector& director) {
    return director.m_f_duration;
}

void Preload(const SceneDirector& director, StoryPanel& panel) {
    panel.Stage().PreloadScene(director.m_scene_name);
}

void Execute(const SceneDirector& director, StoryPanel& panel) {
    panel.SceneOnMotion(director.m_scene_name);
}

float Duration(const SceneDirector& director) {
    return director.m_f_duration;
}

// Transitions

// The shutter switches itself off, but its show still counts and holds the input.
Routine CoCloseShutter() {
    co_await ShowLoading(LoadingImgType::TransitionShutter);
    HideLoading();
}

void Execute(const ScreenTransDirector& director, StoryPanel& panel) {
    // For a fade, on uncovers the story and off covers it. A shutter hides itself again in both
    // cases.
    if (director.m_type == TransType::WINDOW && director.m_b_is_on) {
        StartFlow(CoCloseShutter());
    } else if (director.m_type == TransType::WINDOW) {
        ShowLoading(LoadingImgType::TransitionShutter).Then([] { HideLoading(); });
    } else if (director.m_b_is_on) {
        // The panel gets ready while it is still covered. The cover may be the one that StoryMgr
        // lays over the panel before the first step.
        panel.BeforeFadeIn();
        HideLoading();
    } else {
        // Stays up until something hides it: a later fade that is on, or the end of the story.
        ShowLoading(LoadingImgType::TransitionFade);
    }
}

float Duration(const ScreenTransDirector& director) {
    return director.m_type == TransType::WINDOW ? 0.5f : LoadingImgMgr::FADE_SECONDS;
}

// Sounds

void Execute(const SoundDirector& director, StoryPanel&) {
    Kiln::SoundMgr& sounds = *Kiln::SoundMgr::inst();
    const std::string& name = director.m_sound_name;
    // Switching music off stops whatever is playing, and the name is not looked at. A sound effect
    // is unloaded by its name.
    if (director.m_b_is_bgm) return director.m_b_is_on ? sounds.PlayBgm(name) : sounds.StopBgm();
    director.m_b_is_on ? sounds.PlayEfx(name) : sounds.UnloadEfx(name);
}

// Words

std::optional<std::string> PortraitOf(const SpeechDirector& director) {
    // Speaker 12 without an emotion gives story_thumb_12; an emotion is appended as it stands,
    // with nothing put between.
    if (director.m_n_speeker_id != NOBODY)
        return Text::Fill("story_thumb_{0}{1}", director.m_n_speeker_id, director.m_thumb_emotion);
    if (director.m_b_none_portrait) return std::nullopt;
    // Without a speaker the emotion is not part of the name. It only chooses between the two
    // pictures.
    return director.m_thumb_emotion.empty() ? "story_thumb_black" : "story_thumb_none";
}

void Execute(const SpeechDirector& director, StoryPanel& panel) {
    if (!director.m_b_is_on) return panel.SpeechOffMotion();
    // The locale id 0 means that the box shows no name, so it is not looked up.
    const int name = director.m_n_talker_locale_id;
    const Speech speech{.text = StoryText(director.m_n_msg_locale_id),
                        .portrait = PortraitOf(director),
                        .name = name == 0 ? "" : LocaleText(LocaleSheet::CHAR_ALLY_NAME, name),
                        .shouts = director.m_b_is_shouting_mode,
                        .speed = director.m_f_talk_speed};
    panel.SpeechOnMotion(speech, director.m_n_speeker_id, director.m_char_emtoion);
}

// As long as its text takes to appear. Closing the box takes the time of the text 0.
float Duration(const SpeechDirector& director) {
    // Counts UTF-16 units, so a character outside the basic plane counts twice. At a rate of 20
    // units a second, a text of 50 units takes 2.5 seconds.
    const size_t length = Text::Utf16Length(StoryText(director.m_n_msg_locale_id));
    return static_cast<float>(length) / SpeechBox::RateAt(director.m_f_talk_speed);
}

void Execute(const TextDirector& director, StoryPanel& panel) {
    panel.TextOnMotion(director.m_b_main_text, StoryText(director.m_n_talk_id));
}

float Duration(const TextDirector& director) {
    return director.m_b_main_text ? 3 : 2;
}

void Execute(const TitleDirector& director, StoryPanel& panel) {
    panel.TitleOnMotion(director.m_stage_name, StoryText(director.m_n_locale_id));
}

float Duration(const TitleDirector& director) {
    return director.m_f_duration;
}

// Tries the kinds in turn.
template <class Kind, class... Others>
Kiln::StoryRuler::Director DirectAs(const AssistantStoryDirector& stored, Ref<StoryPanel> panel) {
    // The cast also succeeds for a class derived from Kind, so a kind that derives from another
    // must be listed before it.
    if (const Kind* director = dynamic_cast<const Kind*>(&stored)) {
        // Runs while the script is being read, before the ruler starts to play. An overload of
        // Preload, Duration or Execute has to be declared above this template; one of the first
        // two placed below it would be passed over for the fallback.
        Preload(*director, *panel);
        // Both closures own a copy of the director, because the row that holds the stored one is
        // gone once LoadStoryData returns. The duration is worked out when the ruler asks for it.
        return {stored.m_n_step, [copy = *director] { return Duration(copy); },
                [copy = *director, panel] { Execute(copy, *panel); }};
    }
    if constexpr (sizeof...(Others) > 0) return DirectAs<Others...>(stored, panel);
    // Reached only when the last kind in the list has failed to match too.
    throw std::logic_error("A kind of story director is missing from the table");
}

}  // namespace

Kiln::StoryRuler::Director Direct(const AssistantStoryDirector& stored, StoryPanel& panel) {
    // A new kind has to be added here as well. Without it the code still compiles, but reading a
    // script that uses the kind throws.
    return DirectAs<BackgroundDirector, CharAngryDirector, CharDamageDirector, CharStandDirector, EffectDirector,
                    ModalDirector, SceneDirector, ScreenTransDirector, ShakeDirector, SoundDirector, SpeechDirector,
                    TextDirector, TitleDirector>(stored, &panel);
}
