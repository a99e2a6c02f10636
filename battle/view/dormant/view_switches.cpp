/*
 * Switches parts of the battle's view through its managers, which must exist by then, as must the
 * map's camera and its post process. The interface switch also stores its state in the battle
 * manager. The shimmer hands the post process a function that draws the picture as a grid with
 * bent texture coordinates, and the camera's return borrows the manager's own reset to learn where
 * to glide.
 */
#include "battle/view/dormant/view_switches.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "battle/view/battle_mgr.h"
#include "battle/view/camera/cam_work_prf_data.h"
#include "battle/view/fight/stage_battle_panel.h"
#include "battle/view/m_skill_mgr.h"
#include "battle/view/map/m_map_mgr.h"
#include "battle/view/on_show.h"
#include "platform/draw/camera.h"
#include "platform/draw/post_process.h"
#include "platform/tween/tweens.h"
#include "platform/widgets/panel.h"
#include "ui/panel_type.h"

namespace {

constexpr float GLIDE_SECONDS = 0.2f;

// The grid on which the picture is bent, and how its waves run: their reach as a share of the height, their number from
// top to bottom, and how many pass in a second.
constexpr int COLUMNS = 32;
constexpr int ROWS = 36;
constexpr float REACH = 0.003f;
constexpr float WAVES = 9;
constexpr float SPEED = 1.2f;

// The edges stay where they are.
Vec2 Bent(Vec2 share) {
    // The phase turns fully 9 times from top to bottom and 1.2 times in a second of game time.
    const float phase =
        2 * std::numbers::pi_v<float> * (WAVES * share.y + SPEED * static_cast<float>(Clock::GameTime()));
    const float room = std::min({share.x, 1 - share.x, share.y, 1 - share.y});
    // A point 0.001 from an edge is moved by 0.001 at most instead of 0.003, so no point is read
    // from outside the picture.
    const float reach = std::min(REACH, room);
    return share + Vec2(std::sin(phase), std::cos(phase * 0.7f)) * reach;
}

// The corners stay on a regular grid of 32 by 36 quads, and only the places they read from are
// bent. So the area stays fully covered while its content moves.
void PlaceBent(const CanvasTexture& picture, PixelRect area) {
    const auto corner = [&](int column, int row) {
        const Vec2 share(static_cast<float>(column) / COLUMNS, static_cast<float>(row) / ROWS);
        return Vertex{
            {area.x + share.x * area.width, area.y + share.y * area.height}, {255, 255, 255, 255}, Bent(share)};
    };
    std::vector<Vertex> quads;
    for (int row = 0; row < ROWS; ++row) {
        for (int column = 0; column < COLUMNS; ++column) {
            quads.insert(quads.end(), {corner(column, row), corner(column + 1, row), corner(column + 1, row + 1),
                                       corner(column, row + 1)});
        }
    }
    Canvas::Draw(quads, &picture, Blend::Replace);
}

PostProcess& FinishingTouches() {
    return *MMapMgr::inst()->m_map_camera->GetNode().Get<PostProcess>();
}

}  // namespace

void ToggleBattleUi(bool b_active) {
    BattleMgr& battle = *BattleMgr::inst();
    battle.battleUiActive = b_active;
    // Before loading is complete only the flag is kept, and the panel is left alone.
    if (!battle.m_b_is_load_complete) return;
    ShowBattlePanel(GAME_PANEL_TYPE::STAGE_BATTLE, b_active);
    // Hidden, its groups went back to where they slide in from.
    if (b_active && Caster().m_be_phase() == BE_PHASE::ING) Fight().StartBattle();
    if (battle.hpBarPanel) battle.hpBarPanel->SetAlpha(b_active ? 1 : 0);
}

// Only the jump knows where the rest is.
void OnRewindResetCameraDefault() {
    Camera& camera = *MMapMgr::inst()->m_map_camera;
    Node& node = camera.GetNode();
    const Vec3 position = node.LocalPosition();
    const Rotation rotation = node.LocalRotation();
    const float size = camera.size;
    // This jumps to the rest at once, which is why the present place, rotation and size were
    // copied first.
    MMapMgr::inst()->ResetCameraSetting();
    // The camera stands at its rest here, so its own values are the targets of the glide. What the
    // jump didn't change gets no tween.
    if (node.LocalPosition() != position) Tweens::MoveLocal(&node, node.LocalPosition(), GLIDE_SECONDS);
    if (node.LocalRotation() != rotation) Tweens::RotateLocal(&node, node.LocalRotation().Angles(), GLIDE_SECONDS);
    if (camera.size != size) Tweens::Size(&camera, camera.size, GLIDE_SECONDS);
    // Goes back to where the camera was, so that the glide starts from there and the jump is not
    // seen.
    node.SetLocalPosition(position);
    node.SetLocalRotation(rotation);
    camera.size = size;
}

void ToggleBloom(bool on) {
    FinishingTouches().bloom = on;
}

void ToggleDistortion(bool on) {
    FinishingTouches().place_picture = on ? PlaceBent : nullptr;
}

float ResumeCameraWork() {
    const Ref<CamWorkPrfData> work = MSkillMgr::inst()->currentCamWork;
    if (!work) return 0;
    work->Resume();
    return work->SecondsLeft();
}
