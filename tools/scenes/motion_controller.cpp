// The scene in which the timings of the two skill motions are tuned.
#include "base/log.h"
#include "base/text.h"
#include "battle/view/camera/cam_work_prf_data.h"
#include "battle/view/figure/char_prf_data.h"
#include "battle/view/map/m_map_mgr.h"
#include "battle/view/map/stage_prf_data.h"
#include "core/assets/pool_mgr.h"
#include "platform/draw/camera.h"
#include "platform/loop/clock.h"
#include "platform/scene/scene.h"
#include "platform/tween/tweens.h"
#include "tools/scenes/camera_work_player.h"
#include "tools/scenes/props.h"
#include "tools/scenes/test_scene.h"

// Plays the pattern of an active skill and that of a normal attack on two figures, without a battle. A motion that
// lacks its clip or a hold point is logged and ends there.
class MotionController : public TestScene {
public:
    COMPONENT(MotionController, TestScene);

private:
    // ZoomOut compares the camera with this size and returns to it, so it has to be taken before
    // the first zoom.
    void OnStart() override { m_f_org_ortho_size = MainCamera()->size; }
    void DrawControls() override;

    Routine CoPlay(Routine motion);
    Routine CoActiveMotion();
    Routine CoNormalMotion();
    Routine CoWaitForHold();
    Routine CoApproach();
    Routine CoPlayDashMotion();
    Routine ReverseDashMotion();

    Routine CoCommonCameraZoom(bool b_use_end_delay);
    void ZoomOut();
    void ShowBlackBoard();
    Ref<Node> PlayEffect(const std::string& name, Vec3 position, float destroyTime, Node* parent) const;

    static Ref<Camera> MainCamera() { return MMapMgr::inst()->m_map_camera; }
    CharPrfData& Actor() const { return *PropAt<CharPrfData>(m_src_char); }
    bool CanPlay(const Node* camera_work) const;
    void PlayCameraWork(const Node* camera_work, std::vector<Ref<Node>> in_sight = {});
    float DashSeconds(Vec3 end) const;
    // Starts one of the actor's animations and gives its length; none, and a log entry, without its clip.
    std::optional<float> Animate(ANIM_TYPE motion) const;

    Ref<Node> FIELD(m_src_char);
    Ref<Node> FIELD(m_dst_char);
    bool FIELD(m_b_is_melee_char);
    std::vector<float> FIELD_DEFAULT(m_l_speed, std::vector<float>({0.5f, 1, 2, 2.5f}));

    float FIELD_DEFAULT(m_f_cam_zoom_start_delay, 1.5f);
    float FIELD_DEFAULT(m_f_cam_zoom_duration, 0.6f);
    float FIELD_DEFAULT(m_f_cam_zoom_amount, 3);
    float FIELD_DEFAULT(m_f_cam_zoom_end_delay, 0.2f);
    float FIELD_DEFAULT(m_f_cam_zoom_reset_duration, 0.2f);
    // Between the zoom and the next step.
    float FIELD_DEFAULT(m_f_duplicate_alteredstatus_delay, 0.7f);

    Ref<Node> FIELD(m_active_camera_work);
    std::string FIELD(m_active_start_effect);
    float FIELD_DEFAULT(m_f_before_active_delay, 0.5f);
    float FIELD(m_f_active_end_delay);

    Ref<Node> FIELD(m_normal_camera_work);
    std::string FIELD(m_normal_start_effect);
    float FIELD_DEFAULT(m_f_before_normal_delay, 0.5f);
    // How far into a ranged attack the camera work is released.
    float FIELD(m_normal_first_attack_delay_for_range);
    float FIELD(m_f_normal_end_delay);
    float FIELD(m_f_skill_end_delay);

    std::string FIELD(m_dash_start_effect);
    std::string FIELD(m_dash_dust_effect);
    // For ten units. A ranged actor pauses as long.
    float FIELD_DEFAULT(m_f_dash_duration, 0.3f);
    float FIELD_DEFAULT(m_f_dash_delay, 0.1f);
    Ease FIELD_DEFAULT(m_dash_ease, Ease::CircIn);
    Vec3 FIELD_DEFAULT(m_dash_motion_offset_for_enemy, Vec3(-1, 0, -0.25f));

    Color FIELD_DEFAULT(m_blackboard_end_color, Color::Black());
    float FIELD_DEFAULT(m_f_blackboard_duration, 0.1f);
    Ease FIELD_DEFAULT(m_blackboard_ease, Ease::QuartOut);

    RoutineHandle m_motion;
    CameraWorkPlayer m_camera_work;
    Tween m_camera_zoom;
    Sequence m_seq_blackboard;
    float m_f_org_ortho_size = 0;
    // Where the actor has stood, while it is away.
    std::optional<Vec3> m_src_mchar_origin_pos;
};

TEST_SCENE(MotionController);

void MotionController::DrawControls() {
    {
        const Gui::Row row;
        for (const float speed : m_l_speed) {
            if (Gui::Button(Text::Fill("SPEED : {0}", speed))) Clock::SetTimeScale(speed);
        }
    }
    // Asked before the check below, so that a held camera work can be resumed by hand while a
    // motion still waits.
    if (m_camera_work.IsCurrent() && Button("ResumeCameraWork")) m_camera_work.Resume();
    // What follows is drawn only between motions. So two of them never move the same figures, and
    // the melee choice can't change halfway through a normal attack, which reads it several times.
    if (m_motion.IsRunning()) return;
    Gui::Toggle("Melee", m_b_is_melee_char);
    if (CanPlay(m_active_camera_work) && Button("ActiveMotion")) m_motion = Start(*this, CoPlay(CoActiveMotion()));
    if (CanPlay(m_normal_camera_work) && Button("NormalMotion")) m_motion = Start(*this, CoPlay(CoNormalMotion()));
    // CoPlay undoes the dash and the tint but leaves the zoom as it is, so taking it back is a
    // step of its own.
    if (m_camera_zoom && Button("Zoom Out")) ZoomOut();
}

// PlayCameraWork and Actor dereference these three lookups unchecked, so no motion may start
// before they have all succeeded. A field that the scene left empty only hides the button.
bool MotionController::CanPlay(const Node* camera_work) const {
    return PropAt<CamWorkPrfData>(camera_work) && PropAt<CharPrfData>(m_src_char) && PropAt<CharPrfData>(m_dst_char);
}

// The motions.

// One that has ended early leaves nothing behind either.
Routine MotionController::CoPlay(Routine motion) {
    // An early co_return ends just the inner routine, so control comes back here either way. After
    // a full motion the steps below find their work done: the origin has been taken, for one, and
    // ReverseDashMotion returns at once.
    co_await std::move(motion);
    m_camera_work.Stop();
    m_seq_blackboard.PlayBackward();
    co_await ReverseDashMotion();
}

// The hold points of the camera work set the pace: at the first the actor approaches and strikes,
// at the second it goes back. Without the first the motion ends; a missing second one is logged
// and the way back follows all the same.
Routine MotionController::CoActiveMotion() {
    co_await CoCommonCameraZoom(false);
    ShowBlackBoard();
    co_await Wait::Seconds(m_f_duplicate_alteredstatus_delay);

    // A time of 0 sets no timer, so this routine has to destroy the effect itself. The handle is
    // empty when no effect is named.
    const Ref<Node> effect = PlayEffect(m_active_start_effect, m_src_char->WorldPosition(), 0, nullptr);
    PlayCameraWork(m_active_camera_work, {m_src_char, effect});
    Actor().m_ator->Play(NameOf(ANIM_TYPE::idle));
    co_await Wait::Seconds(m_f_before_active_delay);
    co_await CoWaitForHold();
    // Comes before the check of the hold, or an early end would leave the effect standing in the
    // scene.
    if (effect) effect->Destroy();
    if (!m_camera_work.IsHeld()) co_return;
    m_camera_work.UnHold();
    co_await CoApproach();

    const std::optional<float> length = Animate(ANIM_TYPE::active);
    if (!length) co_return;
    co_await Wait::EndOfFrame();
    co_await Wait::Seconds(*length);
    m_seq_blackboard.PlayBackward();
    co_await CoWaitForHold();
    // The rest is kept across the way back and added to the last wait: an end delay of 0.5 and a
    // rest of 1.2 give 1.7 seconds.
    const float rest = m_camera_work.UnHold();
    co_await ReverseDashMotion();
    co_await Wait::Seconds(m_f_active_end_delay + rest);
}

Routine MotionController::CoNormalMotion() {
    co_await CoCommonCameraZoom(true);
    PlayEffect(m_normal_start_effect, {}, 1, m_src_char);
    co_await Wait::Seconds(m_f_duplicate_alteredstatus_delay);
    PlayCameraWork(m_normal_camera_work);
    co_await Wait::Seconds(m_f_before_normal_delay);
    co_await CoApproach();

    const std::optional<float> length = Animate(ANIM_TYPE::normalattack);
    if (!length) co_return;
    co_await Wait::EndOfFrame();
    // A melee actor stays for its whole clip. For a ranged one with a delay of 0.4 and a clip of
    // 1.2 seconds, the camera work is released after 0.4, and the wait after ReverseDashMotion
    // covers the other 0.8.
    const float until_release = m_b_is_melee_char ? *length : m_normal_first_attack_delay_for_range;
    co_await Wait::Seconds(until_release);
    const float rest = m_camera_work.UnHold();
    co_await ReverseDashMotion();
    // For a ranged actor ReverseDashMotion returns at once, so its two waits add up to the length
    // of the clip. Only the melee branch uses the rest.
    co_await Wait::Seconds(m_b_is_melee_char ? m_f_normal_end_delay + rest : *length - until_release);
    m_camera_work.Stop();
    co_await Wait::Seconds(m_f_skill_end_delay);
}

void MotionController::PlayCameraWork(const Node* camera_work, std::vector<Ref<Node>> in_sight) {
    m_camera_work.Play(*PropAt<CamWorkPrfData>(camera_work), Actor(), *PropAt<CharPrfData>(m_dst_char),
                       std::move(in_sight));
}

Routine MotionController::CoWaitForHold() {
    // A camera work that ends without a hold must end the wait too. Otherwise the motion would
    // never finish, and DrawControls would offer no other.
    co_await Wait::Until([this] { return m_camera_work.IsHeld() || !m_camera_work.IsRunning(); });
    if (!m_camera_work.IsHeld()) Log::Error("The camera work of the active motion needs two hold points.");
}

std::optional<float> MotionController::Animate(ANIM_TYPE motion) const {
    // Nothing is played without the clip. The caller then ends its motion, and CoPlay brings the
    // actor back if it has dashed.
    if (!Actor().HasAnimationClip(motion)) {
        Log::Error("{0} has no clip {1}.", Actor().GetNode().Name(), motion);
        return std::nullopt;
    }
    Actor().m_ator->Play(NameOf(motion));
    return Actor().GetAnimationClipLength(motion);
}

// The dash.

Routine MotionController::CoApproach() {
    if (m_b_is_melee_char) co_return co_await CoPlayDashMotion();
    co_await Wait::Seconds(m_f_dash_duration);
}

float MotionController::DashSeconds(Vec3 end) const {
    // The time grows with the distance, so the average speed stays the same: at 0.3 seconds for
    // ten units, 5 units take 0.3 * 5 * 0.1 = 0.15 seconds and 20 take 0.6. It measures from where
    // the actor stands now, so it has to be called before the move starts.
    return m_f_dash_duration * (end - m_src_char->WorldPosition()).Length() * 0.1f;
}

Routine MotionController::CoPlayDashMotion() {
    constexpr float PAUSE = 0.3f;
    // A stored position is also the sign that there is a way back, so it is set only here, before
    // the actor moves.
    m_src_mchar_origin_pos = m_src_char->WorldPosition();
    // The offset is added along the world's axes, whichever way the figures face: with the
    // default, a target at (3, 0, 1) gives (2, 0, 0.75).
    const Vec3 end = m_dst_char->WorldPosition() + m_dash_motion_offset_for_enemy;
    co_await Wait::EndOfFrame();
    PlayEffect(m_dash_start_effect, {}, 1, m_src_char);
    PlayEffect(m_dash_dust_effect, {}, 2, m_src_char);
    const float seconds = DashSeconds(end);
    Tweens::Move(m_src_char, end, seconds).SetEase(m_dash_ease).SetDelay(m_f_dash_delay);
    co_await Wait::Seconds(seconds);
    co_await Wait::EndOfFrame();
    // The tween starts late by m_f_dash_delay, which the wait above leaves out. This pause makes
    // up for it as long as the delay stays below 0.3; beyond that the attack would begin before
    // the actor arrives.
    co_await Wait::Seconds(PAUSE);
}

// Does nothing for an actor who hasn't dashed.
Routine MotionController::ReverseDashMotion() {
    // Taking the origin out makes a second call harmless: CoPlay makes one even after a motion
    // that has already led the actor back.
    const std::optional<Vec3> end = std::exchange(m_src_mchar_origin_pos, std::nullopt);
    if (!end) co_return;
    co_await Wait::EndOfFrame();
    const float seconds = DashSeconds(*end);
    Tweens::Move(m_src_char, *end, seconds);
    co_await Wait::Seconds(seconds);
    co_await Wait::EndOfFrame();
}

// Camera, map and effects.

Routine MotionController::CoCommonCameraZoom(bool b_use_end_delay) {
    co_await Wait::Seconds(m_f_cam_zoom_start_delay);
    m_camera_zoom.Kill();
    // Kept beyond its end, since ZoomOut plays it backward later. Nobody waits for the tween
    // itself: the active motion goes on as soon as it has begun, the normal one after the end
    // delay.
    m_camera_zoom = Tweens::Size(MainCamera(), m_f_cam_zoom_amount, m_f_cam_zoom_duration).Keep();
    if (b_use_end_delay) co_await Wait::Seconds(m_f_cam_zoom_end_delay);
}

// The last zoom may have begun where an earlier one ended.
void MotionController::ZoomOut() {
    // Take an original size of 5 and two motions in a row that zoom to 3. The second zoom starts
    // at 3 and rewinds to 3, so another tween has to lead from there to 5. After a single zoom the
    // rewind is enough.
    m_camera_zoom.OnRewound(this, [this] {
        m_camera_zoom.Kill();
        if (MainCamera()->size == m_f_org_ortho_size) return;
        Tweens::Size(MainCamera(), m_f_org_ortho_size, m_f_cam_zoom_reset_duration);
    });
    m_camera_zoom.SmoothRewind();
}

void MotionController::ShowBlackBoard() {
    const Ref<StagePrfData> stage = Scene::Get<StagePrfData>();
    if (!stage) return;
    // A kept sequence doesn't go away by itself, so the old one is killed before its handle is
    // replaced.
    m_seq_blackboard.Kill();
    m_seq_blackboard = Sequence::Create();
    // Has to outlive its end, because playing it backward is what gives the sprites their colours
    // back.
    m_seq_blackboard.SetEase(m_blackboard_ease).Keep();
    for (Sprite* sprite : stage->m_l_sprites) {
        // Joined tweens run side by side, so the tint takes m_f_blackboard_duration however many
        // sprites the stage has.
        m_seq_blackboard.Join(Tweens::Tint(sprite, m_blackboard_end_color, m_f_blackboard_duration));
    }
}

// It goes past the pools.
Ref<Node> MotionController::PlayEffect(const std::string& name, Vec3 position, float destroyTime, Node* parent) const {
    // An effect that the scene doesn't name is simply left out, so callers have to expect an empty
    // handle.
    if (name.empty()) return nullptr;
    const Ref<Node> effect = Kiln::PoolMgr::inst()->Create(name, {.position = position, .parent = parent});
    if (effect && destroyTime > 0) CallAfter(*effect, destroyTime, [effect] { effect->Destroy(); });
    return effect;
}
