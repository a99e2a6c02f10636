/*
 * Shows one cell of a face sheet by scaling and shifting the texture of the renderer's material.
 * Open takes the material, reads the sheet's width and sets the scale; ChangeFace then turns
 * m_n_index into an offset, again in each late frame. OnStart calls Open only when there is no
 * material yet.
 */
#include "battle/view/figure/set_char_face_by_index.h"

#include "base/log.h"
#include "platform/draw/renderer.h"
#include "platform/scene/node.h"

REGISTER_COMPONENT(SetCharFaceByIndex);

namespace {

constexpr int ATL_SIZE1 = 512;
constexpr int ATL_SIZE2 = 1024;
constexpr int ATL_SIZE3 = 2048;
constexpr int DIVIDE_COUNT = 4;

// The bottom left cell of a block of four faces.
Vec2 CornerOfBlock(int block, int sheet_width) {
    if (block < 0 || block >= DIVIDE_COUNT) return {};
    // Offsets count from the bottom, so blocks 0 and 1 need the upper half: block 1 gives (1, 1) *
    // 2 = (2, 2).
    if (sheet_width == ATL_SIZE3) return Vec2(block % 2, 1 - block / 2) * 2;
    return sheet_width == ATL_SIZE2 ? Vec2(block % 2, block / 2) * 2 : Vec2();
}

}  // namespace

void SetCharFaceByIndex::Open() {
    const Ref<Renderer> renderer = GetNode().Get<Renderer>();
    m_mat = renderer ? renderer->OwnMaterial() : nullptr;
    if (!m_mat || !m_mat->texture) {
        SetEnabled(false);
        return Log::Error("GetComponent Failed, Can't find SkinnedMeshRenderer-Material Or Texture : {0}",
                          GetNode().Name());
    }
    m_n_index = 0;
    m_n_size = m_mat->texture->Width();
    const float share = m_n_size == ATL_SIZE1 ? 1 : m_n_size == ATL_SIZE2 ? 0.5f : 0.25f;
    m_mat->texture_scale = {share, share};
    ChangeFace();
}

void SetCharFaceByIndex::ChangeFace() const {
    if (!m_mat || m_n_size == 0) return;
    const int place = m_n_index % DIVIDE_COUNT;
    // Places 0 and 1 are the upper row of a block. Index 6 in a sheet of 2048 is place 2 of block
    // 1: (2, 2) + (0, 0), and the offset is (2, 2) * 512 / 2048 = (0.5, 0.5).
    const Vec2 cell = CornerOfBlock(m_n_index / DIVIDE_COUNT, m_n_size) + Vec2(place % 2, place < 2);
    m_mat->texture_offset = cell * ATL_SIZE1 / m_n_size;
}

void SetCharFaceByIndex::OnStart() {
    if (!m_mat) Open();
}

// Late, so that the face changes in the frame in which a clip says so.
void SetCharFaceByIndex::OnLateFrame() {
    ChangeFace();
}
