/*
 * Runs a camera work from Play to Stop. Play binds the timeline's tracks by name, aims the virtual
 * cameras, moves the target to its spot and only then starts the timeline, whose clips call back
 * into Pause and ToggleObjects. The target's placement and the camera's layers are kept in two
 * optionals, and a filled one means that there is something to put back. Stop restores both while
 * m_param still names the figures and nodes, and empties m_param afterwards.
 */
#include "battle/view/camera/cam_work_prf_data.h"

#include "battle/view/figure/char_prf_data.h"
#include "core/game_layers.h"
#include "platform/draw/camera.h"
#include "platform/scene/node.h"

REGISTER_COMPONENT(CamWorkPrfData);

namespace {

constexpr std::string_view CAMRIG_TRACK_NAME = "Camrig Track";
constexpr std::string_view CAMRIG_CAM_BINDER_NAME = "CamrigCamera";
constexpr std::string_view SRC_CHAR_BINDER_NAME = "SrcCharAnimatorController";
constexpr std::string_view DST_CHAR_BINDER_NAME = "DstCharAnimatorController";

}  // namespace

Ref<CharPrfData> CamWorkPrfData::CamWorkOpenParam::FigureOf(CameraTarget target) const {
    if (target == CameraTarget::SRC_CHAR) return m_main_target;
    return target == CameraTarget::DST_CHAR ? m_dst_target : nullptr;
}

float CamWorkPrfData::SecondsLeft() const {
    return m_director ? static_cast<float>(m_director->Duration() - m_director->Time()) : 0;
}

void CamWorkPrfData::FitCamSizeToMapCamera(float org_size, float new_size) {
    for (const VirtualCameraSetting& setting : m_l_cam_settings) {
        const float authored = setting.m_f_org_lens_ortho_size;
        // The base is the size kept at creation, so repeated calls do not add up. With org_size 5
        // and new_size 6, a camera authored at 4.5 gets 5.4, and one authored at 5 gets exactly 6
        // without rounding.
        setting.m_camera->size = authored == org_size ? new_size : authored * new_size / org_size;
    }
}

void CamWorkPrfData::ToggleCameras(bool on) const {
    for (const Camera* camera : m_l_cameras) {
        if (camera) camera->GetNode().SetActive(on);
    }
}

void CamWorkPrfData::Play() {
    if (!m_director) return;
    BindTracks();
    for (const VirtualCameraSetting& setting : m_l_cam_settings) {
        setting.m_camera->GetNode().SetActive(true);
        // Comes after the switch-on, since Aim may switch the camera off again when its figure is
        // missing.
        if (m_param.m_b_use_auto_settarget) Aim(setting);
    }
    MoveTargetToSpot();
    m_director->Play();
}

void CamWorkPrfData::Stop() {
    if (!m_director) return;
    m_director->Stop();
    ToggleObjects(true);
    MoveTargetBack();
    m_b_skip_pause_clip = m_b_holded = false;

    const bool was_aimed = m_param.m_b_use_auto_settarget;
    m_param = {};
    if (!was_aimed) return;
    // With m_param empty no figure is found, so this pass clears the follow and look-at targets of
    // the finished play and switches off the cameras that followed one.
    for (const VirtualCameraSetting& setting : m_l_cam_settings) Aim(setting);
}

void CamWorkPrfData::Close() {
    Stop();
    for (const VirtualCameraSetting& setting : m_l_cam_settings) setting.m_camera->GetNode().SetActive(false);
}

void CamWorkPrfData::Pause() {
    if (!m_director || m_b_skip_pause_clip) return;
    m_director->Pause();
    m_b_is_paused = true;
}

void CamWorkPrfData::Resume() {
    if (!m_director) return;
    // With no pause to end, Resume has come before the pause clip. The flag then makes Pause
    // return early until Stop clears it.
    if (!std::exchange(m_b_is_paused, false)) m_b_skip_pause_clip = true;
    m_director->Resume();
}

void CamWorkPrfData::ToggleObjects(bool active) {
    const bool is_hidden = m_prev_cullingmask.has_value();
    // Hiding twice or showing twice ends here. A second hide would otherwise save the narrowed
    // mask as the one to restore.
    if (!m_director || active != is_hidden) return;

    const Ref<Camera> camera = m_param.m_camrig_brain ? m_param.m_camrig_brain->OutputCamera() : nullptr;
    const LayerMask wanted = m_prev_cullingmask.value_or(LayerMask{Layers::Mask(GameLayers::CAMWORK_TARGET)});
    const LayerMask before = camera ? std::exchange(camera->layers, wanted) : LayerMask();
    // Even without a camera a hide stores a mask, because the filled optional is what lets the
    // later show bring the nodes back.
    m_prev_cullingmask = active ? std::nullopt : std::optional(before);

    for (Node* node : m_param.m_l_changelayer_objects) {
        // The former layer is not remembered: showing puts the whole subtree on CHAR, whatever
        // layer it had before.
        if (node) node->SetLayerOfSubtree(active ? GameLayers::CHAR : GameLayers::CAMWORK_TARGET);
    }
    for (Node* node : m_param.m_l_disactive_objects) {
        if (node) node->SetActive(active);
    }
}

void CamWorkPrfData::OnCreate() {
    for (VirtualCameraSetting& setting : m_l_cam_settings) setting.m_f_org_lens_ortho_size = setting.m_camera->size;
}

void CamWorkPrfData::BindTracks() const {
    for (int track = 0; track < m_director->TrackCount(); ++track) {
        const std::string& name = m_director->TrackName(track);
        // The rig track is bound anew on each play, while a CamrigCamera track that already has a
        // binding keeps it.
        if (name == CAMRIG_TRACK_NAME || (name == CAMRIG_CAM_BINDER_NAME && !m_director->Binding(track))) {
            m_director->SetBinding(track, m_param.m_camrig_brain);
        } else if (name == SRC_CHAR_BINDER_NAME) {
            m_director->SetBinding(track, m_param.m_main_target);
        } else if (name == DST_CHAR_BINDER_NAME && useDstChar()) {
            m_director->SetBinding(track, m_param.m_dst_target);
        }
    }
}

// A camera that lacks the figure to follow is switched off, and so leaves its share of the picture to the rest pose.
void CamWorkPrfData::Aim(const VirtualCameraSetting& setting) const {
    const auto dummy_of = [this](CameraTarget target, GameData::CharDummyType part) {
        const Ref<CharPrfData> figure = m_param.FigureOf(target);
        return figure ? &figure->GetDummyTf(part) : nullptr;
    };
    VirtualCamera& camera = *setting.m_camera;
    if (setting.m_b_use_follow && setting.m_follow_target_type != CameraTarget::NONE) {
        camera.follow = dummy_of(setting.m_follow_target_type, setting.m_follow_target_part);
        camera.GetNode().SetActive(static_cast<bool>(camera.follow));
    }
    if (setting.m_b_use_lookat && setting.m_lookat_target_type != CameraTarget::NONE) {
        camera.look_at = dummy_of(setting.m_lookat_target_type, setting.m_lookat_target_part);
    }
}

void CamWorkPrfData::MoveTargetToSpot() {
    // A target that already stands on the spot is left alone. Otherwise a second Play without a
    // Stop would record the spot as the place to return to.
    if (!m_param.m_dst_target || !useDstChar() || m_dst_char_org) return;
    Node& target = m_param.m_dst_target->GetNode();
    m_dst_char_org = {target.LocalPosition(), target.LocalRotation(), target.LocalScale()};
    target.SetWorldPosition(m_go_dst_char_dummy->WorldPosition());
    target.SetWorldRotation(m_go_dst_char_dummy->WorldRotation());
    target.SetLocalScale(m_go_dst_char_dummy->LocalScale());
}

void CamWorkPrfData::MoveTargetBack() {
    // Emptied even when the target is gone, so that the next play can move its own target.
    const std::optional<Placement> before = std::exchange(m_dst_char_org, std::nullopt);
    if (!before || !m_param.m_dst_target) return;
    Node& target = m_param.m_dst_target->GetNode();
    target.SetLocalPosition(before->position);
    target.SetLocalRotation(before->rotation);
    target.SetLocalScale(before->scale);
}
