/*
 * Builds the field's tiles once, in index order, and gives each its point, by which GetTile finds
 * it again. A tile also owns the marker of a reserved skill, which it borrows from the effect
 * manager and must be ready to lose.
 */
#include "battle/view/map/grid_mgr.h"

#include "base/text.h"
#include "battle/view/map/field_layout.h"
#include "core/effects/effect_mgr.h"
#include "core/screen_fitting.h"

REGISTER_COMPONENT(Tile);
REGISTER_COMPONENT(GridMgr);

namespace {

constexpr std::string_view RESERVE_EFFECT = "eff_sys_act_reserve";
// The marker is larger in front, and smaller at the back.
constexpr float MARKER_SHRINKING = 0.1f;

}  // namespace

void Tile::ToggleActiveReserveEffect(bool on) {
    // Goes by Marker and not by the bare reference, so a marker that was taken back counts as gone
    // and can be played anew. The early return also keeps the scale below from being applied twice
    // to one marker.
    if (on == static_cast<bool>(Marker())) return;
    if (!on) return Kiln::EffectMgr::inst()->DestroyEffect(std::exchange(m_active_reserve_effect, nullptr));
    m_active_reserve_effect = Kiln::EffectMgr::inst()->PlayEffect(RESERVE_EFFECT, {}, 0, false, &GetNode());
    // Row 0 gets 1.1 times the size, row 1 keeps it, and row 2 gets 0.9 times.
    if (Node* marker = Marker()) marker->SetLocalScale(marker->LocalScale() * (1 + MARKER_SHRINKING * (1 - m_point.Y)));
}

void Tile::EnableActiveReserveEffect(bool on) const {
    if (Node* marker = Marker()) marker->SetActive(on);
}

// When a battle closes, the effect manager takes the marker back without a word.
Ref<Node> Tile::Marker() const {
    // The reference may outlive the loan, so the marker counts only while it still hangs under
    // this tile.
    return m_active_reserve_effect && m_active_reserve_effect->IsWithin(&GetNode()) ? m_active_reserve_effect : nullptr;
}

void GridMgr::Open() {
    if (m_l_tile.empty()) MakeTiles();
    // Set and not multiplied, so opening again does not widen the field further.
    if (applySafeArea) GetNode().SetLocalScale({SafeAreaWidthScale(), 1, SafeAreaWidthScale()});
}

Ref<Tile> GridMgr::GetTile(NPoint point) const {
    for (const Ref<Tile> tile : m_l_tile) {
        if (tile && tile->m_point == point) return tile;
    }
    return nullptr;
}

void GridMgr::MakeTiles() {
    const Ref<Node> parent = Node::Create("TileParent", &GetNode());
    // The order of creation makes the place in m_l_tile equal to the cell's index: 7 becomes the
    // point (2, 1), named tile_2_1, at (-4.25, -1.3, 1).
    for (int index = 0; index < FieldLayout::CELL_COUNT; ++index) {
        const NPoint point = FieldLayout::PointOf(index);
        const Ref<Node> node = Node::Create(Text::Fill("tile_{0}_{1}", point.X, point.Y), parent);
        node->SetLocalPosition(FieldLayout::PlaceOf(point));
        m_l_tile.emplace_back(node->Add<Tile>())->Open(point);
    }
}
