/*
 * Starts and ends camera works on the map's camera rig, one at a time. Play hands the work its
 * targets and the rig's brain and remembers it, and the other calls act on that one or do nothing.
 */
#include "tools/scenes/camera_work_player.h"

#include "battle/view/camera/cam_work_prf_data.h"
#include "battle/view/figure/char_prf_data.h"
#include "battle/view/map/m_map_mgr.h"
#include "platform/draw/camera.h"

void CameraWorkPlayer::Play(CamWorkPrfData& work, CharPrfData& main_target, CharPrfData& dst_target,
                            std::vector<Ref<Node>> in_sight) {
    // Comes first because it switches the brain off, which would undo the next line.
    Stop();
    MMapMgr::inst()->ToggleCamrigBrain(true);
    work.m_param = {.m_camrig_brain = MMapMgr::inst()->camrigBrain(),
                    .m_b_use_auto_settarget = true,
                    .m_main_target = &main_target,
                    .m_dst_target = &dst_target,
                    .m_l_disactive_objects = {},
                    .m_l_changelayer_objects = std::move(in_sight)};
    // Without an interface camera the list stays empty and nothing is switched off.
    if (const Camera* camera = Camera::InterfaceMain()) work.m_param.m_l_disactive_objects = {&camera->GetNode()};
    m_current_camwork = &work;
    work.Play();
}

void CameraWorkPlayer::Stop() {
    if (!IsCurrent()) return;
    // Forgotten before it is stopped, so anything that asks during its Stop finds no current work.
    std::exchange(m_current_camwork, nullptr)->Stop();
    MMapMgr::inst()->ToggleCamrigBrain(false);
}

float CameraWorkPlayer::UnHold() const {
    if (!IsCurrent()) return 0;
    m_current_camwork->UnHold();
    return m_current_camwork->SecondsLeft();
}

float CameraWorkPlayer::Resume() const {
    if (!IsCurrent()) return 0;
    m_current_camwork->Resume();
    return m_current_camwork->SecondsLeft();
}

bool CameraWorkPlayer::IsHeld() const {
    return IsCurrent() && m_current_camwork->m_b_holded;
}

bool CameraWorkPlayer::IsRunning() const {
    return IsCurrent() && m_current_camwork->state() == PlayState::Playing;
}
