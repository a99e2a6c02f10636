// The tiles on which figures stand.
#pragma once

#include <vector>

#include "core/single_ton.h"
#include "data/npoint.h"

// One cell of the field. Its node stands where the feet of its figure do.
class Tile : public Component {
public:
    COMPONENT(Tile, Component);

    void Open(NPoint point) { m_point = point; }
    void Close() { ToggleActiveReserveEffect(false); }
    // Plays or removes the marker of an active skill that is reserved. One that is there already is left alone.
    void ToggleActiveReserveEffect(bool on);
    // Hides or shows that marker, if there is one.
    void EnableActiveReserveEffect(bool on) const;

    NPoint FIELD(m_point);

private:
    Ref<Node> Marker() const;

    Ref<Node> m_active_reserve_effect;
};

// Lays the field's 10 x 3 tiles out as field_layout.h says, and finds them.
class GridMgr : public Kiln::SingleTon<GridMgr> {
public:
    COMPONENT(GridMgr, SingleTon);

    // Makes the tiles, and widens the field for a wide screen.
    void Open();
    // None for a point outside the field.
    Ref<Tile> GetTile(NPoint point) const;

    // The tile of a point has the index X x 3 + Y.
    std::vector<Ref<Tile>> m_l_tile;

private:
    void MakeTiles();
};
