// The map's camera.
#include "base/numbers.h"
#include "battle/view/map/m_map_mgr.h"
#include "core/game_layers.h"
#include "core/screen_fitting.h"
#include "platform/draw/post_process.h"
#include "platform/sound/sound_listener.h"
#include "platform/timeline/camera_rig.h"
#include "platform/tween/tweens.h"
#include "platform/widgets/root.h"
#include "state/global_app.h"
#include "ui/interface.h"
#include "ui/panels.h"

using namespace GameLayers;

namespace {

void SetLayers(Camera& camera, std::initializer_list<int> layers, bool on) {
    for (const int layer : layers) camera.layers.Set(layer, on);
}

template <class T>
void Enable(const Camera* camera, bool on) {
    // A missing camera, or one without such a component, is passed over.
    if (Component* component = camera ? camera->GetNode().Get<T>().Get() : nullptr) component->SetEnabled(on);
}

}  // namespace

// The map keeps to the interface's part of the screen. While its camera is hidden, nobody else sees to that.
void MMapMgr::FitToScreen() {
    const Ref<Kiln::CameraFitter> fitter = m_map_camera->GetNode().Get<Kiln::CameraFitter>();
    // Has to come before the pixel area is read, since the ratio below depends on it.
    if (fitter && fitter->IsEnabled()) fitter->Refit();
    const Vec2 content = InterfaceSize();
    const float content_ratio = content.y / content.x;
    const Rect area = m_map_camera->PixelArea();
    const float screen_ratio = area.height / area.width;
    // An interface of 1920 x 1080 has the ratio 0.5625. On a screen of 1600 x 1200, with 0.75, an
    // authored size of 5 grows to about 6.67; on a wider screen it stays 5. It starts from
    // m_org_size each time, so repeated fitting does not add up.
    const float size = screen_ratio > content_ratio ? screen_ratio * m_org_size / content_ratio : m_org_size;
    // The size is kept as well as applied, because ResetCameraSetting returns to it after
    // something else has changed the camera's.
    m_map_camera->size = m_f_base_orthographic_size = size;
    // With an interface of 1920 x 1080, a size of 5 makes the root 384 x 216 units.
    m_map_parent->Get<Root>()->SetManualSize(Truncate(content.x / size), Truncate(content.y / size));
}

Ref<CameraRig> MMapMgr::camrigBrain() const {
    return m_map_camera->GetNode().Get<CameraRig>();
}

// Needs OpenCamera and FitToScreen to have run, or it would write a size of 0.
void MMapMgr::ResetCameraSetting() const {
    m_map_camera->GetNode().SetLocalPosition(m_origin_position);
    m_map_camera->GetNode().SetLocalRotation(m_origin_rotation);
    m_map_camera->size = m_f_base_orthographic_size;
}

// The mount always sets out from its rest, also when the last shake was killed half way.
void MMapMgr::CommonCameraShake(float power, float duration) {
    // During a shake the mount is away from its rest, and the position read below would be taken
    // for the rest and restored as such.
    if (tw_shake) return;
    const Ref<Node> mount = m_map_camera->GetNode().Parent();
    const Vec3 rest = mount->LocalPosition();
    tw_shake = Tweens::Shake(mount, Vec3::All(power), duration).OnKilled(this, [=] { mount->SetLocalPosition(rest); });
}

void MMapMgr::CommonCameraShake(Vec3 power, float duration) const {
    Tweens::Shake(&m_map_camera->GetNode(), power, duration);
}

// The interface's listener is switched opposite to the map camera, so that sound is heard from one
// place at a time. The light is that of m_current_stage_light, which ActiveMap therefore sets
// before it calls this.
void MMapMgr::ToggleMapCamera(bool on) const {
    TogglePostProcess(on);
    m_map_camera->GetNode().SetActive(on);
    Enable<SoundListener>(&InterfaceCamera(), !on);
    ShowGround(!on);
    ToggleMapLight(on);
}

void MMapMgr::ToggleCamrigBrain(bool on) const {
    Enable<CameraRig>(m_map_camera, on);
}

void MMapMgr::ToggleMapLight(bool on) const {
    if (m_current_stage_light) m_current_stage_light->SetActive(on);
}

void MMapMgr::ChangeCameraCullingForBattle(bool on) const {
    SetLayers(*m_map_camera, {CHAR, EFFECT, Layers::DEFAULT}, on);
}

// The light's layer goes on as figures and effects go off, and the other way round. Switching a
// story off thus also brings figures and effects back, whatever ChangeCameraCullingForBattle had
// set.
void MMapMgr::ChangeCameraCulllingForStory(bool on) const {
    SetLayers(*m_map_camera, {MAP_DIR_LIGHT}, on);
    SetLayers(*m_map_camera, {CHAR, EFFECT}, !on);
}

void MMapMgr::TogglePostProcess(bool on) const {
    // Switching off works at any time; switching on needs the permission too.
    Enable<PostProcess>(m_map_camera, on && m_b_enable_postprocess);
}

void MMapMgr::BlurMotion(float seconds) const {
    if (PostProcess* post = m_map_camera->GetNode().Get<PostProcess>()) post->BlurMotion(seconds);
}

// Must run while the camera is still as authored. After FitToScreen it would take the fitted size
// for the authored one.
void MMapMgr::OpenCamera() {
    m_origin_position = m_map_camera->GetNode().LocalPosition();
    m_origin_rotation = m_map_camera->GetNode().LocalRotation();
    m_org_size = m_map_camera->size;
    SetMapCameraCullingMask();

    // The quality level gives the first answer; from then on the handler takes over the flag of
    // each quality that is applied.
    m_b_enable_postprocess = GlobalApp::inst()->m_rqs.qualityLv() != Kiln::QUALITY_LV::BROKEN;
    GlobalApp::inst()->on_quality_applied.Add(this, [this](const QualityFlags& quality) {
        m_b_enable_postprocess = quality.post_process;
        // Applied at once, so that a change shows on a running map, while a camera that is off
        // keeps its post-processing off.
        TogglePostProcess(m_map_camera->IsLive());
    });
}

void MMapMgr::SetMapCameraCullingMask() const {
    // Takes these layers away and leaves the camera's others as they were authored.
    SetLayers(*m_map_camera, {Layers::UI, UI_LOBBY, UI_3D, UI_TOUCH_EFF, MAP_DIR_LIGHT}, false);
}
