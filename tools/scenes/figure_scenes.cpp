// The scenes that show what one figure can do.
#include "base/log.h"
#include "battle/view/camera/cam_work_prf_data.h"
#include "battle/view/figure/m_char.h"
#include "battle/view/figure/m_char_mgr.h"
#include "battle/view/figure/material_mgr.h"
#include "battle/view/m_skill_mgr.h"
#include "battle/view/map/m_map_mgr.h"
#include "platform/draw/camera.h"
#include "platform/input/input.h"
#include "platform/tween/tweens.h"
#include "tools/scenes/camera_work_player.h"
#include "tools/scenes/mesh_trailer.h"
#include "tools/scenes/props.h"
#include "tools/scenes/test_scene.h"
#include "ui/panels.h"

// Plays a list of states, one after the other, on the figure of its own node.
class AnimSimulator : public TestScene {
public:
    COMPONENT(AnimSimulator, TestScene);

private:
    void OnStart() override {
        // The animator stays null if there is no figure or the figure has none, and DrawControls
        // then draws nothing.
        if (const Ref<CharPrfData> figure = PropAt<CharPrfData>(&GetNode())) m_ator = figure->m_ator;
        if (!m_ator) Log::Error("There is no CharPrfData Component");
    }

    void DrawControls() override {
        if (!m_ator || !Button("PlayAnimations")) return;
        // Without this, a second click would leave two routines fading the same animator in turns.
        m_crtn.Stop();
        m_crtn = Start(*this, CoPlayAnimations());
    }

    Routine CoPlayAnimations() {
        if (m_animations.empty()) Log::Error("There are no animations to play.");
        for (size_t i = 0; i < m_animations.size(); ++i) {
            // Before every state but the first. With 0.1 seconds, three states begin at about 0,
            // 0.1 and 0.2, so a state that lasts longer is cut short by the next fade.
            if (i > 0) co_await Wait::Seconds(m_f_weak_hit_time);
            m_ator->CrossFade(NameOf(m_animations[i]), m_f_transition_time);
        }
    }

    std::vector<ANIM_TYPE> FIELD(m_animations);
    // A share of each state's length.
    float FIELD(m_f_transition_time);
    // The seconds between two states.
    float FIELD_DEFAULT(m_f_weak_hit_time, 0.1f);
    Ref<Animator> m_ator;
    RoutineHandle m_crtn;
};

TEST_SCENE(AnimSimulator);

// Plays and stops the camera work of an active skill.
class ActiveController : public TestScene {
public:
    COMPONENT(ActiveController, TestScene);

private:
    void DrawControls() override {
        if (Button("Play")) PlayCameraWork();
        // The button stands first so that it is drawn even without a current work. The other way
        // round it would come and go.
        if (Button("Stop") && m_camera_work.IsCurrent()) {
            m_camera_work.Stop();
            MMapMgr::inst()->ResetCameraSetting();
            // The actor is used without a test, since PlayCameraWork starts nothing unless it has
            // found one.
            PropAt<CharPrfData>(m_src_char)->m_ator->Play(NameOf(ANIM_TYPE::idle));
        }
    }

    void PlayCameraWork() {
        const Ref<CamWorkPrfData> work = PropAt<CamWorkPrfData>(m_active_camera_work);
        const Ref<CharPrfData> actor = PropAt<CharPrfData>(m_src_char), target = PropAt<CharPrfData>(m_dst_char);
        // Play takes references, so all three must be there before the call.
        if (!work || !actor || !target) return Log::Error("The scene lacks its camera work or a figure.");
        m_camera_work.Play(*work, *actor, *target);
    }

    Ref<Node> FIELD(m_src_char);
    Ref<Node> FIELD(m_dst_char);
    Ref<Node> FIELD(m_active_camera_work);
    CameraWorkPlayer m_camera_work;
};

TEST_SCENE(ActiveController);

// Every clip of one figure.
class TestMChar : public TestScene {
public:
    COMPONENT(TestMChar, TestScene);

private:
    static constexpr float FADE = 0.2f;

    void DrawControls() override {
        // Looked up at every draw, so the buttons appear once the view has its data and follow
        // when that changes.
        const Ref<MChar> view = PropAt<MChar>(mchar);
        if (!view || !view->prfData) return;
        for (const AnimationClipData& data : view->prfData->l_animation_clip_datas) {
            if (Button(NameOf(data.atype))) view->AnimateCrossFade(data.atype, FADE);
        }
    }

    Ref<Node> FIELD(mchar);
};

TEST_SCENE(TestMChar);

// A row of figures, of which the last can be hidden, and turned by the arrow keys.
class TestMaterialMgr : public TestScene {
public:
    COMPONENT(TestMaterialMgr, TestScene);

private:
    static constexpr int LEFTMOST = -5, RIGHTMOST = 4;
    static constexpr float NARROWEST_VIEW = 14, WIDEST_VIEW = 50;

    void DrawControls() override {
        if (Button("Load")) Load();
        if (!m_target_char) return;
        if (Button("Change To Hide")) MaterialMgr::inst()->ChangeTo(*m_target_char, MaterialMgr::MatType::Hide);
        if (Button("Reverse")) MaterialMgr::inst()->Reset(*m_target_char);
    }

    void Load() {
        LoadSceneMap(m_stage_name);
        HideAllPanels();
        MaterialMgr::inst()->Open();
        // Both ends count, which makes ten figures from x -5 to 4. Each one replaces the target,
        // so the one at x 4 is what the buttons and keys act on. If that last one can't be made,
        // the target is null and they do nothing.
        for (int x = LEFTMOST; x <= RIGHTMOST; ++x) {
            m_target_char = MCharMgr::inst()->CreateCharacter(0, m_prf_name, Vec3(x, 0, 0));
            if (m_target_char) m_target_char->RotationMCharByDirection(BattleEngine::CHAR_DIR::EAST, true);
        }
    }

    void OnFrame() override {
        if (!m_target_char) return;
        // The first held key in this order wins, so a figure is never turned and zoomed in the
        // same frame.
        if (Input::IsKeyHeld(Key::Left)) return Turn(-m_const_rotation);
        if (Input::IsKeyHeld(Key::Right)) return Turn(m_const_rotation);
        if (Input::IsKeyHeld(Key::Up)) return Zoom(-m_const_zoom);
        if (Input::IsKeyHeld(Key::Down)) return Zoom(m_const_zoom);
    }

    void Turn(float degrees) const {
        Node& figure = m_target_char->GetNode();
        // The new turn is multiplied from the left, so it goes about the world's upright axis,
        // however the figure itself is tilted.
        figure.SetWorldRotation(Rotation::About({0, 1, 0}, degrees) * figure.WorldRotation());
    }

    // The map's camera has no perspective, so its size follows the angle.
    static void Zoom(float degrees) {
        const MMapMgr& map = *MMapMgr::inst();
        Camera& camera = *map.m_map_camera;
        camera.field_of_view = std::clamp(camera.field_of_view + degrees, NARROWEST_VIEW, WIDEST_VIEW);
        // Taken from the clamped angle, so both stop at the same limits. The base size belongs to
        // the widest view of 50: an angle of 25 gives half of it, and the narrowest, 14, gives
        // 0.28 of it.
        camera.size = map.baseCameraOrthoSize() * camera.field_of_view / WIDEST_VIEW;
    }

    std::string FIELD_DEFAULT(m_stage_name, "stage_1");
    std::string FIELD_DEFAULT(m_prf_name, "cha_sample_c");
    // Degrees a frame.
    float FIELD_DEFAULT(m_const_rotation, 3);
    float FIELD_DEFAULT(m_const_zoom, 1);
    Ref<MChar> m_target_char;
};

TEST_SCENE(TestMaterialMgr);

// The dash and the way back, which is blurred or leaves a trail.
class TestMotionBlur : public TestScene {
public:
    COMPONENT(TestMotionBlur, TestScene);

private:
    // Remembered here as well, so that the way back has a goal even before the first dash.
    void OnStart() override { m_src_mchar_origin_pos = m_go_char->LocalPosition(); }

    void DrawControls() override {
        if (Button("Dash")) Start(*this, CoPlayDashMotion());
        if (Button("ReverseDash")) Start(*this, CoPlayReverseDashMotion());
        Gui::Toggle("Motion blur", m_b_use_motionblur);
    }

    Routine CoPlayDashMotion() {
        constexpr float PAUSE = 0.3f;
        // Each dash starts from where the figure now stands, so after two dashes in a row the way
        // back leads only to the place of the second start.
        m_src_mchar_origin_pos = m_go_char->LocalPosition();
        co_await CoMove(m_go_enemy_char->WorldPosition() + MSkillMgr::inst()->m_dash_motion_offset_for_enemy, false);
        co_await Wait::Seconds(PAUSE);
    }

    Routine CoPlayReverseDashMotion() { return CoMove(m_src_mchar_origin_pos, true); }

    Routine CoMove(Vec3 destination, bool is_blurred) {
        // The blur, the move and the wait share this one duration, so they end together.
        const float seconds = MSkillMgr::inst()->m_f_dash_motion_duration;
        // The figure needs a MeshTrailer even if it only dashes or is blurred, since the trail is
        // stopped at the end of every move.
        const Ref<MeshTrailer> trail = m_go_char->Get<MeshTrailer>();
        co_await Wait::EndOfFrame();
        // Only the way back asks for an effect, and the toggle picks which.
        if (is_blurred) m_b_use_motionblur ? MMapMgr::inst()->BlurMotion(seconds) : trail->Play();
        Tweens::Move(m_go_char, destination, seconds);
        co_await Wait::Seconds(seconds);
        // Takes away the copies that are still alive. For a move that left no trail the list is
        // empty, and this changes nothing.
        trail->Stop();
        co_await Wait::EndOfFrame();
    }

    Ref<Node> FIELD(m_go_char);
    Ref<Node> FIELD(m_go_enemy_char);
    // Off, the figure leaves a trail.
    bool FIELD(m_b_use_motionblur);
    Vec3 m_src_mchar_origin_pos;
};

TEST_SCENE(TestMotionBlur);
