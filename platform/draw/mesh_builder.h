// Takes quads from a node's own space to the pixels of a target.
#pragma once

#include <array>
#include <optional>
#include <span>

#include "platform/draw/mesh.h"
#include "platform/draw/view.h"
#include "platform/math/color.h"

// A rectangle outside which nothing is drawn. Within `softness` of its edges things fade out.
struct ClipRegion {
    // From the world into the rectangle's space.
    Matrix to_local;
    Rect area;
    Vec2 softness;

    bool operator==(const ClipRegion&) const = default;
};

// A corner of a quad. Its place in the texture counts in shares from the bottom left; outside 0 to 1 the texture
// repeats.
struct Corner {
    Vec3 position;
    Vec2 uv;
    Color color;
};

// A flat piece with four corners, in order around its edge.
using Quad = std::array<Corner, 4>;

// An upright quad that shows a part of a texture.
Quad QuadOf(Rect area, Rect uv, Color color);

// Where the origin of a node's space lies on the target, and how many pixels a step of one along x and along y covers.
struct PixelGrid {
    Vec2 origin;
    Vec2 step;
};

// Adds quads to a mesh. The renderer can neither fade at an edge nor repeat a texture, so quads are cut to pieces here.
class MeshBuilder {
public:
    // The mesh, the view and the clips must outlive the builder.
    MeshBuilder(Mesh& mesh, const View& view, const Matrix& to_world, std::span<const ClipRegion> clips = {})
        : m_mesh(mesh), m_view(view), m_to_world(to_world), m_clips(clips) {}

    void SetFinish(Finish finish) { m_finish = finish; }
    // Leaves out quads that are seen from behind: those whose corners run clockwise on the target.
    void SetOneSided(bool one_sided) { m_one_sided = one_sided; }
    void Add(const Quad& quad, Texture* texture);

    // How many pixels one of the node's units covers.
    float PixelsPerUnit() const;
    // None unless the node's axes lie along the rows and columns of the target.
    std::optional<PixelGrid> Grid() const;

private:
    class Polygon;

    Vec2 ToPixels(Vec3 local) const { return m_view.ToPixels(m_to_world.Point(local)).XY(); }
    void AddRepeated(const Polygon& polygon);
    void AddClipped(const Polygon& polygon, std::span<const ClipRegion> clips);
    void AddProjected(Polygon polygon);
    Vertex Project(const Corner& corner) const;

    Mesh& m_mesh;
    const View& m_view;
    Matrix m_to_world;
    std::span<const ClipRegion> m_clips;
    Finish m_finish;
    bool m_one_sided = false;
    Texture* m_texture = nullptr;
};
