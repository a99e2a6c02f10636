/*
 * Cuts quads into convex pieces that the canvas can draw as they are, and adds them to the mesh.
 * Add takes a quad to the world, AddRepeated cuts it where the texture starts anew, and AddClipped
 * goes through the clips one by one and lowers the alpha near their edges. A dissolving look then
 * loses its holes, and AddProjected turns what is left into pixels. The finish and the sidedness
 * are read on the way, so they must be set before Add.
 */
#include "platform/draw/mesh_builder.h"

#include <algorithm>
#include <cmath>

#include "base/numbers.h"
#include "platform/draw/image_filters.h"
#include "platform/draw/texture.h"

namespace {

// Holds for rows and for columns, so that a quad with a huge range of uv has bounded work. Tiles
// past the limit are not drawn.
constexpr int MAX_REPEATS = 64;
// What dissolves is eaten by holes about as wide as so many of its texture's pixels.
constexpr float HOLE_SIZE = 16;
constexpr Rect WHOLE_TEXTURE{0, 0, 1, 1};

bool Covers(Rect outer, Rect inner) {
    return outer.Contains(inner.Min()) && outer.Contains(inner.Max());
}

// 0 at the ends of a range, rising to 1 at `softness` inside them.
float Fade(float place, float from, float to, float softness) {
    // With a range from 0 to 100 and a softness of 30, a place at 10 gives 1/3, one at 50 gives 1,
    // and one at 100 gives 0. Without softness there is nothing to divide by, and the cut alone
    // makes the edge.
    return softness > 0 ? std::clamp(std::min(place - from, to - place) / softness, 0.0f, 1.0f) : 1;
}

// The lines along which a range is cut. Where two fades cross, their product is not straight, and only narrow strips
// can be told by their corners alone.
using FadeLines = std::array<float, 8>;
FadeLines LinesOf(float from, float to, float softness) {
    // Each fade is cut in three, with one strip between them: 0 to 100 with a softness of 30 gives
    // 0, 10, 20, 30, 70, 80, 90 and 100.
    const float strip = softness / 3;
    return {from, from + strip, from + 2 * strip, from + softness, to - softness, to - 2 * strip, to - strip, to};
}

// A fixed number from 0 to below 1 for each point of a grid.
float Scatter(uint32_t x, uint32_t y) {
    // Unsigned numbers wrap around, so the product may overflow. Cells that share a point get the
    // same number for it, which makes the rims of their holes meet.
    uint32_t hash = x * 374761393u + y * 668265263u;
    hash = (hash ^ (hash >> 13)) * 1274126177u;
    return (hash >> 16) / 65536.f;
}

// Adds what is left of a polygon when a share of it has dissolved. Over its texture lies a grid whose points last
// longer or less long, and between them the rims of the holes run straight. So the holes only grow with the share.
void AddRemains(const auto& polygon, Vec2 texture_size, float share, auto add) {
    const auto place = [&](const Corner& corner) { return corner.uv * texture_size / HOLE_SIZE; };
    const Rect used = polygon.Bounds(place);
    for (int y = Truncate(used.y); y < used.Top(); ++y) {
        for (int x = Truncate(used.x); x < used.Right(); ++x) {
            const float lasts[2][2]{{Scatter(x, y), Scatter(x + 1, y)}, {Scatter(x, y + 1), Scatter(x + 1, y + 1)}};
            // Between the points the values are blended, so none exceeds the largest of the four,
            // and a cell where that is below the share is wholly gone. At a share of 1 nothing is
            // left.
            if (std::max({lasts[0][0], lasts[0][1], lasts[1][0], lasts[1][1]}) < share) continue;
            const auto cell = polygon.Inside(Rect(x, y, 1, 1), place);
            // The cell is split along a diagonal into two triangles, because three points fix a
            // linear measure, as Where needs, and four do not. Half 0 belongs to the point at x, y
            // and half 1 to the one opposite, from which `away` counts backwards.
            for (const int half : {0, 1}) {
                // How far a corner lies from the half's own point of the grid, against the other two.
                const auto away = [&](const Corner& corner) {
                    const Vec2 from = place(corner) - Vec2(x, y);
                    return half == 0 ? from : Vec2(1, 1) - from;
                };
                const float own = lasts[half][half], beside = lasts[half][1 - half], above = lasts[1 - half][half];
                // The first cut leaves the triangle, the second the part that outlasts the share.
                // With own 0.2, beside 0.8 and a share of 0.5, the rim crosses that side at way.x
                // = 0.5.
                add(cell.Where([&](const Corner& corner) { return 1 - away(corner).x - away(corner).y; })
                        .Where([&](const Corner& corner) {
                            const Vec2 way = away(corner);
                            return own + (beside - own) * way.x + (above - own) * way.y - share;
                        }));
            }
        }
    }
}

}  // namespace

// What is left of a quad, in the world. It is always convex.
class MeshBuilder::Polygon {
public:
    std::span<Corner> Corners() { return {m_corners.data(), m_count}; }
    std::span<const Corner> Corners() const { return {m_corners.data(), m_count}; }
    bool IsEmpty() const { return m_count < 3; }

    void Add(const Corner& corner) {
        if (m_count < m_corners.size()) m_corners[m_count++] = corner;
    }

    // The part in which a measure, which must be linear, is not below zero.
    Polygon Where(auto measure) const {
        Polygon part;
        for (size_t i = 0; i < m_count; ++i) {
            const Corner& from = m_corners[i];
            const Corner& to = m_corners[(i + 1) % m_count];
            const float start = measure(from);
            const float end = measure(to);
            if (start >= 0) part.Add(from);
            // The signs are compared strictly, so a corner that lies on the line is kept once and
            // gets no twin. A measure of 3 at one end and -1 at the other puts the new corner at 3
            // / 4 of the way.
            if ((start < 0 && end > 0) || (start > 0 && end < 0)) part.Add(Between(from, to, start / (start - end)));
        }
        return part;
    }

    // The part whose points, as `place` gives them, lie in a rectangle.
    Polygon Inside(Rect area, auto place) const {
        // Each cut measures the corners that the one before has left, new ones included, so
        // `place` must be linear too.
        return Where([&](const Corner& corner) { return place(corner).x - area.Left(); })
            .Where([&](const Corner& corner) { return area.Right() - place(corner).x; })
            .Where([&](const Corner& corner) { return place(corner).y - area.Bottom(); })
            .Where([&](const Corner& corner) { return area.Top() - place(corner).y; });
    }

    Rect Bounds(auto place) const {
        // Needs at least one corner, so callers check for an empty polygon first.
        Vec2 min = place(m_corners[0]);
        Vec2 max = min;
        for (const Corner& corner : Corners().subspan(1)) {
            const Vec2 point = place(corner);
            min = {std::min(min.x, point.x), std::min(min.y, point.y)};
            max = {std::max(max.x, point.x), std::max(max.y, point.y)};
        }
        return Rect::FromCorners(min, max);
    }

private:
    static Corner Between(const Corner& from, const Corner& to, float share) {
        return {Lerp(from.position, to.position, share), Lerp(from.uv, to.uv, share),
                Lerp(from.color, to.color, share)};
    }

    // A cut adds at most one corner to a convex polygon, so a quad cut along four sides has at
    // most eight.
    std::array<Corner, 12> m_corners;
    size_t m_count = 0;
};

Quad QuadOf(Rect area, Rect uv, Color color) {
    // The corners run counterclockwise from the bottom left, which is the order that counts as
    // seen from the front.
    return {{{{area.Left(), area.Bottom()}, {uv.Left(), uv.Bottom()}, color},
             {{area.Right(), area.Bottom()}, {uv.Right(), uv.Bottom()}, color},
             {{area.Right(), area.Top()}, {uv.Right(), uv.Top()}, color},
             {{area.Left(), area.Top()}, {uv.Left(), uv.Top()}, color}}};
}

void MeshBuilder::Add(const Quad& quad, Texture* texture) {
    m_texture = texture;
    Polygon polygon;
    for (const Corner& corner : quad) polygon.Add({m_to_world.Point(corner.position), corner.uv, corner.color});
    AddRepeated(polygon);
}

float MeshBuilder::PixelsPerUnit() const {
    const Vec2 origin = ToPixels({});
    // Where the node is stretched, the axis with more pixels counts: steps of 2 and 3 pixels give
    // 3.
    return std::max((ToPixels({1, 0}) - origin).Length(), (ToPixels({0, 1}) - origin).Length());
}

std::optional<PixelGrid> MeshBuilder::Grid() const {
    if (m_view.has_perspective) return std::nullopt;
    const Vec2 across = m_view.to_camera.Direction(m_to_world.x_axis).XY() * m_view.pixels_per_unit;
    const Vec2 up = m_view.to_camera.Direction(m_to_world.y_axis).XY() * m_view.pixels_per_unit;
    constexpr float SLANT = 1e-4f;
    // Lets rounding pass but no real slant: an axis of 100 pixels may stray by less than 0.01. As
    // equality also fails, an axis with no length gives no grid.
    if (std::abs(across.y) >= std::abs(across.x) * SLANT || std::abs(up.x) >= std::abs(up.y) * SLANT) {
        return std::nullopt;
    }
    return PixelGrid{ToPixels({}), {across.x, up.y}};
}

void MeshBuilder::AddRepeated(const Polygon& polygon) {
    const auto place = [](const Corner& corner) { return corner.uv; };
    const Rect used = polygon.Bounds(place);
    if (Covers(WHOLE_TEXTURE, used)) return AddClipped(polygon, m_clips);

    // Rounds down, so that a uv from -0.5 to 1.5 begins with tile -1 and takes the tiles -1, 0 and
    // 1.
    const Vec2 first(std::floor(used.Left()), std::floor(used.Bottom()));
    for (int row = 0; row < MAX_REPEATS && first.y + row < used.Top(); ++row) {
        for (int column = 0; column < MAX_REPEATS && first.x + column < used.Right(); ++column) {
            const Vec2 tile = first + Vec2(column, row);
            Polygon piece = polygon.Inside(WHOLE_TEXTURE.Moved(tile), place);
            // Brings the piece back to 0 to 1, which Project would otherwise clamp to.
            for (Corner& corner : piece.Corners()) corner.uv -= tile;
            AddClipped(piece, m_clips);
        }
    }
}

void MeshBuilder::AddClipped(const Polygon& polygon, std::span<const ClipRegion> clips) {
    if (polygon.IsEmpty()) return;
    // Comes after the last clip. The grid of holes hangs on the uv, so the pieces of one quad
    // still show one pattern. Its size comes from the texture, so a quad without one stays whole.
    if (clips.empty() && m_texture && m_finish.look == Look::Dissolving && m_finish.strength > 0) {
        const Vec2 size(m_texture->Width(), m_texture->Height());
        return AddRemains(polygon, size, m_finish.strength, [this](const Polygon& part) { AddProjected(part); });
    }
    if (clips.empty()) return AddProjected(polygon);

    const ClipRegion& clip = clips.front();
    const Rect& outer = clip.area;
    const auto place = [&](const Corner& corner) { return clip.to_local.Point(corner.position).XY(); };
    // Fades take at most half of each side, so the two never overlap. The inner max keeps the
    // upper bound from falling below 0, which std::clamp does not allow.
    const Vec2 soft(std::clamp(clip.softness.x, 0.0f, std::max(outer.width / 2, 0.0f)),
                    std::clamp(clip.softness.y, 0.0f, std::max(outer.height / 2, 0.0f)));
    const Rect inner = Rect::FromCorners(outer.Min() + soft, outer.Max() - soft);
    const Rect bounds = polygon.Bounds(place);
    // Nothing fades within the inner rectangle, so a piece that lies there goes on uncut.
    if (Covers(inner, bounds)) return AddClipped(polygon, clips.subspan(1));

    const FadeLines columns = LinesOf(outer.Left(), outer.Right(), soft.x);
    const FadeLines rows = LinesOf(outer.Bottom(), outer.Top(), soft.y);
    for (size_t y = 0; y + 1 < rows.size(); ++y) {
        for (size_t x = 0; x + 1 < columns.size(); ++x) {
            const Rect cell = Rect::FromCorners({columns[x], rows[y]}, {columns[x + 1], rows[y + 1]});
            if (cell.Overlap(bounds).IsEmpty()) continue;
            Polygon piece = polygon.Inside(cell, place);
            for (Corner& corner : piece.Corners()) {
                const Vec2 point = place(corner);
                // Multiplies, so fades of both directions and of nested clips add to each other:
                // 1/3 across and 2/3 up leave 2/9 of the alpha.
                corner.color.a *= Fade(point.x, outer.Left(), outer.Right(), soft.x) *
                                  Fade(point.y, outer.Bottom(), outer.Top(), soft.y);
            }
            AddClipped(piece, clips.subspan(1));
        }
    }
}

void MeshBuilder::AddProjected(Polygon polygon) {
    if (m_view.has_perspective) {
        // Must come before Project, since in perspective a point behind the camera has no proper
        // place on the target.
        polygon = polygon.Where(
            [&](const Corner& corner) { return m_view.to_camera.Point(corner.position).z - View::NEAREST_DEPTH; });
    }
    const std::span<const Corner> corners = polygon.Corners();
    // Fans out from the first corner, two triangles to a quad. Five corners give 0, 1, 2, 3 and
    // then 0, 3, 4, 4, where the last is doubled to fill up the quad.
    for (size_t i = 1; i + 1 < corners.size(); i += 2) {
        const std::array quad{Project(corners[0]), Project(corners[i]), Project(corners[i + 1]),
                              Project(corners[std::min(i + 2, corners.size() - 1)])};
        if (m_one_sided) {
            const Vec2 a = quad[1].position - quad[0].position;
            const Vec2 b = quad[2].position - quad[0].position;
            // On the target y runs downward, so a positive cross product means clockwise. Three
            // corners are enough, as the piece is flat and convex.
            const bool runs_clockwise = a.x * b.y > a.y * b.x;
            if (runs_clockwise != m_view.inverts_faces) continue;
        }
        m_mesh.Add(quad, m_texture, m_finish);
    }
}

Vertex MeshBuilder::Project(const Corner& corner) const {
    const Vec3 pixels = m_view.ToPixels(corner.position);
    Pixel color = ToPixel(corner.color);
    if (m_finish.look == Look::Grey) color = ImageFilters::Grey(color);
    // Undoes what the clips took from the alpha, so a solid quad is cut at soft edges but does not
    // fade.
    if (m_finish.look == Look::Solid) color.a = 255;
    // Both y and the texture's v are turned over, as they count from the bottom until here. The
    // clamp takes off what rounding in the cuts has added.
    return {{pixels.x, m_view.target_height - pixels.y},
            color,
            {std::clamp(corner.uv.x, 0.0f, 1.0f), std::clamp(1 - corner.uv.y, 0.0f, 1.0f)}};
}
