/*
 * Plays a figure's motions as frames from picture sheets and turns flat nodes with a camera. The
 * asset finds the sheet for a motion, Show puts its texture and measures on the material, and
 * OnFrame then moves the texture offset from frame to frame. Open must have fetched the material
 * before Show is called.
 */
#include "battle/view/figure/imposter.h"

#include <algorithm>

#include "platform/draw/camera.h"
#include "platform/draw/renderer.h"
#include "platform/loop/clock.h"
#include "platform/scene/node.h"

REGISTER_ASSET(SoImposterData);
REGISTER_COMPONENT(CharSpriteAnimation);
REGISTER_COMPONENT(CameraFacingBillboard);

namespace {

constexpr float SHEET_SIDE = 2048;
// A longer frame counts as this many seconds.
constexpr float LONGEST_STEP = 1;

}  // namespace

const SoImposterData::AnimationTextureData* SoImposterData::Find(ANIM_TYPE atype) const {
    const auto found = std::ranges::find(m_l_anim_tex_datas, atype, &AnimationTextureData::atype);
    return found == m_l_anim_tex_datas.end() ? nullptr : &*found;
}

void SoImposterData::Read(std::string bytes, const Links& links) {
    // The text must hold one line of this kind; its first word is skipped and the rest are read as
    // fields.
    const std::vector<OutlineLine> lines = ParseOutline(bytes);
    ReadFields(std::span(OnlyLine(lines, KIND).words).subspan(1), FieldsOf(*this), links);
}

void CharSpriteAnimation::Open() {
    m_material = GetNode().Get<Renderer>()->OwnMaterial();
}

void CharSpriteAnimation::Show(const SoImposterData::AnimationTextureData& sheet) {
    m_material->texture = sheet.texture;
    ResetVariables(sheet.row, sheet.column, sheet.frameHeight, sheet.frameWidth, sheet.scale);
    // Comes after the new measures, since it draws frame 0 with them at once.
    ResetToBeginning();
}

void CharSpriteAnimation::ResetVariables(int row, int column, int frame_height, int frame_width, Vec2 scale) {
    m_rows = row;
    m_columns = column;
    m_frame_height = frame_height;
    m_frame_width = frame_width;
    if (m_material) m_material->texture_scale = scale;
}

void CharSpriteAnimation::ResetToBeginning() {
    frameIndex = 0;
    mActive = true;
    ShowFrame();
}

void CharSpriteAnimation::OnFrame() {
    // A rate of zero or less stops here, before the division.
    if (!mActive || frames() <= 1 || mFPS <= 0) return;
    const float period = 1.0f / mFPS;
    // Time left over is kept: at 30 frames a second, a step of 0.05 s moves one frame and carries
    // about 0.017 s on.
    for (mDelta += std::min(Clock::RealDelta(), LONGEST_STEP); mDelta > period; mDelta -= period) {
        if (++frameIndex >= frames()) {
            frameIndex = 0;
            // Without looping this turns false and the frame isn't drawn, so the last picture
            // stays.
            mActive = mLoop;
        }
        if (mActive) ShowFrame();
    }
}

void CharSpriteAnimation::ShowFrame() const {
    if (!m_material || frames() <= 0) return;
    // Offsets count from the bottom, rows from the top. With 8 columns and frames of 256, frame 10
    // is at column 2, row 1: (512, 1536), or (0.25, 0.75) of the sheet.
    const Vec2 corner(frameIndex % m_columns * m_frame_width,
                      SHEET_SIDE - (frameIndex / m_columns + 1) * m_frame_height);
    m_material->texture_offset = corner / SHEET_SIDE;
}

Vec3 CameraFacingBillboard::GetAxis(Axis refAxis) {
    switch (refAxis) {
        case Axis::down: return {0, -1, 0};
        case Axis::left: return {-1, 0, 0};
        case Axis::right: return {1, 0, 0};
        case Axis::forward: return {0, 0, 1};
        case Axis::back: return {0, 0, -1};
        default: return {0, 1, 0};
    }
}

void CameraFacingBillboard::UpdateTargetCamera(Camera* target_cam) {
    referenceCamera = target_cam;
}

void CameraFacingBillboard::OnWake() {
    // A camera given before waking is kept.
    if (!referenceCamera) referenceCamera = Camera::OfLayer(GetNode().Layer());
}

void CameraFacingBillboard::OnLateFrame() {
    if (!referenceCamera) return;
    const Rotation view = referenceCamera->GetNode().WorldRotation();
    // With the default axes the node takes on the camera's own rotation.
    GetNode().SetWorldRotation(Rotation::Looking(view * GetAxis(forward_axis), view * GetAxis(axis)));
}
