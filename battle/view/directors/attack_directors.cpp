// The directors of normal attacks and of active skills. Only the skill motion manager knows them, by their names.

#include <algorithm>
#include <stdexcept>

#include "battle/view/directors/me_skill_base.h"
#include "battle/view/figure/m_char.h"
#include "battle/view/m_skill_mgr.h"
#include "core/effects/effect_mgr.h"
#include "platform/loop/clock.h"
#include "state/global_app.h"

namespace {

using CameraWork = MSkillMgr::CameraWork;

// The time that a camera work gets to close in.
constexpr float CLOSING_IN_SECONDS = 0.5f;

// Only a raid's boss has further kinds of attack.
ANIM_TYPE BossAnimationOf(BE_SKILL_TYPE type, ANIM_TYPE first) {
    switch (type) {
        case BE_SKILL_TYPE::NORMAL_2: return ANIM_TYPE::normalattack2;
        case BE_SKILL_TYPE::NORMAL_3: return ANIM_TYPE::normalattack3;
        case BE_SKILL_TYPE::ACTIVE_2: return ANIM_TYPE::active2;
        case BE_SKILL_TYPE::ACTIVE_3: return ANIM_TYPE::active3;
        case BE_SKILL_TYPE::ACTIVE_4: return ANIM_TYPE::active4;
        default: return first;
    }
}

// The effect ends by itself, and may serve another by now; but no other cast begins meanwhile.
void RemoveStartEffect(Node* effect) {
    Kiln::EffectMgr::inst()->DestroyEffect(effect);
}

}  // namespace

// A normal attack, or the skill of a common enemy: the camera closes in, a fighter dashes to its victim, strikes, and
// returns.
class Me_Normal : public MeSkillBase {
public:
    COMPONENT(Me_Normal, MeSkillBase);

private:
    // No clip is as long.
    static constexpr int LAST_FRAME = 1000;

    Routine CoPerform() override;
    Routine CoApproach(const BeChar& victim);
    Routine CoReturn() const;
    ANIM_TYPE Animation() const;
};

REGISTER_COMPONENT(Me_Normal);

Routine Me_Normal::CoPerform() {
    MSkillMgr& skills = *MSkillMgr::inst();
    if (!skills.m_b_enable_skill_motion) co_return co_await CoAttack(Animation(), LAST_FRAME);
    co_await CoBeforeAttack();
    const BeChar* victim = GetMainVictimBChar();
    if (!victim) co_return;

    const CameraWork camera_work = IsMelee() ? CameraWork::NORMAL_MELEE : CameraWork::NORMAL_RANGE;
    skills.PlayCameraWork(camera_work, *m_src_mchar, ViewOf(victim));
    ChangeOtherMchars();
    co_await Wait::Seconds(CLOSING_IN_SECONDS);
    if (skills.m_b_enable_char_dash_motion) co_await CoApproach(*victim);
    co_await CoAttack(Animation(), LAST_FRAME);
    ResetOtherMChars();
    co_await CoReturn();
    skills.StopCameraWork(camera_work);
    co_await CoTellOutcome();
}

Routine Me_Normal::CoApproach(const BeChar& victim) {
    if (IsMelee() && &victim != &Source()) co_return co_await CoPlayDashMotion();
    co_await Wait::Seconds(MSkillMgr::inst()->m_f_dash_motion_duration);
}

Routine Me_Normal::CoReturn() const {
    if (!HasDashed()) co_await CoCameraYields();
    const float camera_seconds = MSkillMgr::inst()->UnHoldCameraWork();
    if (HasDashed()) co_await ReverseDashMotion();
    co_await Wait::Seconds(camera_seconds);
}

ANIM_TYPE Me_Normal::Animation() const {
    if (IsRaidBoss(Source())) return OrNormalAttack(BossAnimationOf(Cast().m_skill_type, ANIM_TYPE::normalattack));
    const bool is_skill = IsActiveFamily(Cast().m_skill_type) || MSkillMgr::inst()->m_b_use_active_anim_in_normal;
    return is_skill ? OrNormalAttack(ANIM_TYPE::active) : ANIM_TYPE::normalattack;
}

// An active skill on the map: darkness, the cut-in and a close-up of the caster come before the attack.
class Me_Lane_Common : public MeSkillBase {
public:
    COMPONENT(Me_Lane_Common, MeSkillBase);

private:
    static constexpr int LAST_FRAME = 300;

    Routine CoPerform() override;
    Routine CoCloseUp(CameraWork camera_work, Ref<Node> start_effect);
    Routine CoApproach();
    Routine CoReturn() const;
    ANIM_TYPE Animation() const;
};

REGISTER_COMPONENT(Me_Lane_Common);

Routine Me_Lane_Common::CoPerform() {
    MSkillMgr& skills = *MSkillMgr::inst();
    if (!skills.m_b_enable_skill_motion) co_return co_await CoAttack(Animation(), LAST_FRAME);
    const Ref<Node> start_effect = OpenActive();
    co_await CoBeforeAttack();
    co_await CoActiveCutinMotion();

    const CameraWork camera_work = IsMelee() ? CameraWork::ACTIVE_MELEE : CameraWork::ACTIVE_RANGE;
    co_await CoCloseUp(camera_work, start_effect);
    if (skills.m_b_enable_char_dash_motion) co_await CoApproach();
    co_await CoAttack(Animation(), LAST_FRAME);
    ResetOtherMChars();
    MMapMgr::inst()->HideBlackBoard();
    co_await CoReturn();
    skills.StopCameraWork(camera_work);
    co_await CoTellOutcome();
}

Routine Me_Lane_Common::CoCloseUp(CameraWork camera_work, Ref<Node> start_effect) {
    MSkillMgr& skills = *MSkillMgr::inst();
    skills.PlayCameraWork(camera_work, *m_src_mchar, ViewOf(GetMainVictimBChar()),
                          {&m_src_mchar->GetNode(), start_effect});
    m_src_mchar->AnimatePlayWithSwitch(ANIM_TYPE::idle, true);
    ChangeOtherMchars();
    co_await Wait::Seconds(CLOSING_IN_SECONDS);
    co_await CoCameraYields();
    skills.UnHoldCameraWork();
    RemoveStartEffect(start_effect);
}

Routine Me_Lane_Common::CoApproach() {
    const MSkillMgr& skills = *MSkillMgr::inst();
    if (IsMelee()) {
        co_await CoPlayDashMotion();
    } else if (!IsRaidBoss(Source()) && skills.m_b_enable_active_zoom_cam_motion) {
        co_await Wait::Seconds(skills.m_f_dash_motion_duration);
    }
}

Routine Me_Lane_Common::CoReturn() const {
    if (!HasDashed()) co_return co_await CoCameraStops();
    co_await CoCameraYields();
    const float camera_seconds = MSkillMgr::inst()->UnHoldCameraWork();
    co_await ReverseDashMotion();
    if (camera_seconds > 0) co_await Wait::Seconds(camera_seconds);
}

ANIM_TYPE Me_Lane_Common::Animation() const {
    return OrNormalAttack(IsRaidBoss(Source()) ? BossAnimationOf(Cast().m_skill_type, ANIM_TYPE::active)
                                               : ANIM_TYPE::active);
}

// An active skill as a film of its own: the caster is taken to a stage far from the map, where its camera work plays at
// normal speed. The damage shows afterwards, all at once.
class Me_Active : public MeSkillBase {
public:
    COMPONENT(Me_Active, MeSkillBase);

    void Close() override;

private:
    // How things were before the film.
    struct Before {
        float time_scale = 1;
        Vec3 position;
        Rotation rotation;
        Vec3 scale;
    };

    Routine CoPerform() override;
    void BeginFilm();
    void EndFilm();

    std::optional<Before> m_before;
};

REGISTER_COMPONENT(Me_Active);

Routine Me_Active::CoPerform() {
    const bool has_motion = MSkillMgr::inst()->m_b_enable_skill_motion;
    if (has_motion) {
        const Ref<Node> start_effect = OpenActive();
        co_await CoBeforeAttack();
        co_await CoActiveCutinMotion();
        BeginFilm();
        RemoveStartEffect(start_effect);
        co_await CoCameraStops();
        EndFilm();
    }
    std::ranges::for_each(Cast().m_dmg_order.m_l_dmgs, CommonDamageDescMotion);
    if (!has_motion) co_return;
    MMapMgr::inst()->HideBlackBoard();
    co_await CoTellOutcome();
}

void Me_Active::BeginFilm() {
    MSkillMgr& skills = *MSkillMgr::inst();
    const std::string film = skills.FilmOf(Source().m_n_db_id);
    if (film.empty()) {
        throw std::logic_error("코드 버그!, active_camwork_prf_name에 값이 없는데 Me_Active를 실행 할 수 없다.");
    }
    // This comes first, since it fails for a film that could not be prepared.
    skills.PlaySpecialCameraWork(film, *m_src_mchar, ViewOf(GetMainVictimBChar()));

    Node& figure = m_src_mchar->GetNode();
    m_before = {Clock::TimeScale(), figure.LocalPosition(), figure.LocalRotation(), figure.LocalScale()};
    GlobalApp::inst()->ChangeTimeScale(1);
    ShowInterface(false);
    MMapMgr::inst()->ToggleMapCamera(false);
    figure.SetLocalPosition(skills.m_special_camwork_position);
    figure.SetLocalRotation({});
    figure.SetLocalScale(Vec3::All(1));
}

void Me_Active::EndFilm() {
    const std::optional<Before> before = std::exchange(m_before, std::nullopt);
    if (!before) return;
    Node& figure = m_src_mchar->GetNode();
    figure.SetLocalPosition(before->position);
    figure.SetLocalRotation(before->rotation);
    figure.SetLocalScale(before->scale);
    MSkillMgr::inst()->StopSpecialCameraWork();
    MMapMgr::inst()->ToggleMapCamera(true);
    ShowInterface(true);
    GlobalApp::inst()->ChangeTimeScale(before->time_scale);
}

void Me_Active::Close() {
    EndFilm();
    MeSkillBase::Close();
}
