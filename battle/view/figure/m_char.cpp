// A view's life, its turns and its tints.
#include "battle/view/figure/m_char.h"

#include "battle/view/figure/imposter.h"
#include "battle/view/figure/m_char_mgr.h"
#include "battle/view/map/grid_mgr.h"
#include "core/assets/pool_mgr.h"
#include "platform/draw/renderer.h"
#include "platform/tween/tweens.h"

REGISTER_COMPONENT(MChar);

using BattleEngine::CHAR_DIR;

namespace {

// While the map's camera is at rest.
constexpr float UNITS_PER_WORLD = 108;

// WEST looks east too, and is mirrored.
Vec3 AnglesOf(CHAR_DIR direction) {
    // EAST and WEST share a yaw of 90 degrees and SOUTH takes 180; what is left, NORTH included,
    // gets 0.
    if (direction == CHAR_DIR::EAST || direction == CHAR_DIR::WEST) return {0, 90, 0};
    return {0, direction == CHAR_DIR::SOUTH ? 180.0f : 0, 0};
}

float HeightOf(const Node& dummy, const Node& figure) {
    // The world distance is divided by the figure's own scale, so the result holds at whatever
    // size the figure is shown. A head 1.3 above the feet at a scale of 0.65 gives 2. The scale's
    // y must not be 0.
    return (dummy.WorldPosition().y - figure.WorldPosition().y) / figure.LocalScale().y;
}

}  // namespace

// The node must have its final scale before this call, because that scale is remembered here as
// the base for mirroring. Without a template the view keeps these plain fields and skips the rest.
void MChar::Open(int bchar_inst_id, Node* go_shadow, AssetRef<SoImposterData> imposter_data) {
    prfData = GetNode().Get<CharPrfData>();
    m_n_bchar_inst_id = bchar_inst_id;
    m_go_shadow = go_shadow;
    m_imposter_data = imposter_data;
    m_prev_rotate = GetNode().WorldRotation();
    m_orgin_scale = GetNode().LocalScale();
    if (!prfData) return;

    // Only a figure that has never moved stands as it is drawn.
    if (m_head_height == 0) m_head_height = HeightOf(GetDummyTf(GameData::CharDummyType::HEAD), GetNode());
    for (const Ref<Node> dummy : {prfData->m_tf_dummy_eff_weapon_right, prfData->m_tf_dummy_eff_weapon_left}) {
        if (dummy) dummy->SetLocalScale(Vec3::All(1));
    }
    m_look.Open(*prfData);
    // This picks the state machine by the sign of the instance id, so the id has to be set by now.
    OpenAnimation();
    OpenImposter();
}

void MChar::Close() {
    lastMovedTile = nullptr;
    ReturnShadow();
    m_d_altered_status_effects.clear();
    m_b_disappeared = useFull3D = false;
    // The name is noted while the data is still held. The manager unloads the noted imposters in
    // its own Close, after it has put the views away.
    if (m_imposter_data) MCharMgr::inst()->NoteUsedImposter(m_imposter_data->Name());
    m_imposter_data = nullptr;
    // A queued idle motion must not start on a figure that lies in the pool.
    StopRoutines(*this);
    Tweens::KillOn(&GetNode());
    // The dissolving tween belongs to the view and not to its node, so it is killed on its own,
    // before the look that it writes to is closed.
    m_dissolving.Kill();
    m_look.Close();
    if (!prfData) return;

    if (prfData->m_skinned_mesh) prfData->m_skinned_mesh->SetEnabled(true);
    prfData->ToggleInnerParticles(true);
    // The next user of this pooled figure expects the animator's node to be active, and Open
    // doesn't see to that.
    ShowImposter(false);
}

Node& MChar::GetDummyTf(GameData::CharDummyType dummyType) const {
    return prfData ? prfData->GetDummyTf(dummyType) : GetNode();
}

float MChar::HeadHeightInUnits() const {
    // This undoes the division in HeightOf: a height of 2 at a scale of 0.65 is 1.3 in the world,
    // and 1.3 * 108 gives 140.4 units.
    return m_head_height * GetNode().LocalScale().y * UNITS_PER_WORLD;
}

void MChar::SetLastTile(Tile* tile) {
    lastMovedTile = tile;
}

void MChar::RotationMCharByDirection(CHAR_DIR direction, bool b_immediately) {
    Node& node = GetNode();
    const bool is_west = direction == CHAR_DIR::WEST;
    // It starts from the remembered scale and not from the present one, so a second turn to WEST
    // doesn't flip the figure back. At a yaw of 90 degrees the local z axis lies along the world's
    // x, which makes z the axis to mirror.
    if (is_west) node.SetLocalScale(m_orgin_scale * Vec3(1, 1, -1));
    if (b_immediately) {
        node.SetLocalRotation(Rotation::FromAngles(AnglesOf(direction)));
    } else {
        Tweens::Rotate(&node, AnglesOf(direction), m_f_rotation_duration).OnCompleted(this, [this] {
            m_prev_rotate = GetNode().WorldRotation();
        });
    }

    if (!prfData || !prfData->m_sprite_anim) return;
    using Axis = CameraFacingBillboard::Axis;
    if (const auto billboard = prfData->m_sprite_anim->GetNode().Get<CameraFacingBillboard>()) {
        // The axis is set at each turn, so a turn away from WEST gives forward back.
        billboard->forward_axis = is_west ? Axis::back : Axis::forward;
    }
}

void MChar::ChangeColor(Color want_color) {
    const MCharMgr& manager = *MCharMgr::inst();
    m_look.TweenColor(want_color, manager.m_f_color_change_duration, manager.m_color_change_ease);
}

void MChar::ResetColor() {
    // A running tint stops even on a figure that has disappeared, but no new one starts there, as
    // it would tint the material of the dissolving.
    m_look.StopTweens();
    if (!m_b_disappeared) ChangeColor(m_look.OwnColor());
}

void MChar::ReturnShadow() {
    // DisappearMotion and Close both come here. The exchange forgets the shadow at the first call,
    // so it isn't handed back twice.
    Kiln::PoolMgr::inst()->Despawn(std::exchange(m_go_shadow, nullptr));
}
