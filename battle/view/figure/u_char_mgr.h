// The character viewer, through which screens show a figure:
//
//     viewer.ShowOn(*m_picture, *m_spin);
//     co_await viewer.UpdateMChar({.name = "char_wren"});
//     viewer.CharAppearMotion();
//
// The screen hands taps on to OnClickMChar, and calls Release when it closes.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "battle/view/figure/anim_type.h"
#include "core/single_ton.h"
#include "data/enums.h"
#include "platform/draw/camera.h"
#include "platform/routine/job.h"
#include "platform/tween/ease.h"

class DragSpin;
class MChar;
class TextureWidget;

// Which figure the viewer is to show, and how.
struct FigureRequest {
    // The name of its template.
    std::string name;
    Vec3 scale = Vec3::All(1);
    // Whether it gets its voices.
    bool needs_click_sound = true;
    // Whether a loading screen shows until it is there.
    bool is_modal = true;
    // The content whose host it is. A host has the voices of that content, any other figure those of its motions.
    std::optional<GameData::ContentsType> npc_of{};
};

// Draws one figure into a square texture on a clear ground. A figure of 2 units fills two thirds of its height.
class UCharMgr : public Kiln::SingleTon<UCharMgr> {
public:
    COMPONENT(UCharMgr, SingleTon);

    void Open();
    // Switches the camera on. Every screen calls this or ShowOn before it shows a figure.
    void Init();
    // The same, with its picture on the screen's widget and the figures turned by the screen's spin control.
    void ShowOn(TextureWidget& picture, DragSpin& spin);
    // Gives back all figures and the texture, and switches the camera off. What is still on its way is dropped.
    void Release();
    // Gives back the figure on show.
    void ReleaseChar();
    // Gives back one that a screen has made itself, and unloads it unless it is needed elsewhere.
    void GiveBack(MChar* figure) const;

    // It is made when it is first asked for.
    AssetRef<RenderTexture> renderTexture();
    // The parent of all figures, for a screen's spin control to turn.
    Ref<Node> charDummy() const { return m_tf_dummy; }
    void RotateCharToIdentity() const { m_tf_dummy->SetLocalRotation({}); }
    void ToggleCamera(bool on) const { m_cam->SetEnabled(on); }
    void TogglePostProcess(bool on) const;

    // Loads a figure in place of the one on show, with the input locked. The one that was asked for last is not loaded
    // again. The job always ends: also when no figure comes, or a later request takes its place.
    Job<> UpdateMChar(FigureRequest request);
    Job<> UpdateBoss(std::string name, Vec3 scale);
    Job<> UpdateNPC(std::string name, GameData::ContentsType content_type, bool is_modal = true);
    // Loads a figure that stays hidden until ChangeCurrentMChar shows it.
    Job<> PreloadMChar(std::string name, bool needs_click_sound = true);
    // A name that was not preloaded is logged, and changes nothing.
    void ChangeCurrentMChar(const std::string& name);
    // Treats a figure that a screen keeps below `charDummy` as the one on show, until it is handed back.
    void Borrow(MChar& figure);
    void HandBack();

    // The figure on show makes its entrance, with its voice.
    void CharAppearMotion();
    // The same for any figure, without a voice.
    void CharAppearMotion(MChar& figure) const;
    // The camera's part of an entrance.
    void AppearMotion(float duration) const;
    // The figure reacts, unless it is still busy. Every fourth reaction is its second one.
    void OnClickMChar();

    // The first reaction has the feedback voice, every other motion the appear voice.
    void PlayCharSound(ANIM_TYPE motion);
    bool CheckSoundPlaying(ANIM_TYPE motion) const;
    void StopCharSound() const;

    // The figure on show, or none.
    Ref<MChar> currentMChar;
    // Called when a request is answered, and when a preload is. Screens set and clear them.
    std::function<void()> m_on_after_update_char;
    std::function<void()> m_on_after_preload_char;
    int FIELD_DEFAULT(m_n_rendertexture_width, 1024);
    int FIELD_DEFAULT(m_n_rendertexture_height, 1024);
    // Off, there are neither voices nor reactions.
    bool FIELD_DEFAULT(m_b_enable_touch_sound, true);

private:
    // Empty for one that it doesn't have.
    struct Voices {
        const std::string& Of(ANIM_TYPE motion) const { return motion == ANIM_TYPE::feedback_1 ? feedback : appear; }

        std::string appear;
        std::string feedback;
    };

    struct Preloaded {
        Ref<MChar> figure;
        Voices voices;
    };

    void Create(const FigureRequest& request, std::function<void(Ref<MChar>)> on_arrival) const;
    void Show(MChar* figure, const FigureRequest& request);
    bool IsWanted(const std::string& name) const;
    Voices VoicesOf(const FigureRequest& request) const;

    Ref<Camera> FIELD(m_cam);
    Ref<Node> FIELD(m_tf_dummy);
    float FIELD_DEFAULT(m_f_animation_fade_time, 0.2f);
    // Where the camera sets out from in an entrance.
    Vec3 FIELD_DEFAULT(m_appear_cam_rot, Vec3(15, 0, 0));
    Vec3 FIELD_DEFAULT(m_appear_cam_pos, Vec3(3000, 3.6f, -9.2f));
    Ease FIELD_DEFAULT(m_appear_cam_ease, Ease::QuartIn);
    Vec3 m_org_cam_pos;
    Rotation m_org_cam_rot;

    std::string m_last_request_char_name;
    // Both count up, so that an arrival can tell whether it is still wanted.
    int m_last_request = 0;
    int m_releases = 0;
    std::vector<Preloaded> m_l_preload_char;

    Voices m_voices;
    // What was on show before a figure was borrowed.
    std::optional<Preloaded> m_set_aside;
    std::string m_last_play_sound_name;
    int m_n_char_click_count = 0;
    // The real time until which taps are ignored.
    double m_f_last_play_anim_time = 0;
};
