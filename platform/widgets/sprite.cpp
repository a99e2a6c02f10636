/*
 * Turns a sprite into textured quads. Build looks up the picture and its part of the texture,
 * turns both uv and border over for a flip, and then takes one of three ways: a fan for a radial
 * fill, a single quad for a picture without a border, or nine pieces for one with a border. All
 * three add their quads through a Brush, which carries the builder, texture and colour.
 */
#include "platform/widgets/sprite.h"

#include <algorithm>
#include <array>
#include <cmath>

REGISTER_COMPONENT(Sprite);

namespace {

// What all quads of one sprite share.
struct Brush {
    void Add(Rect area, Rect uv) const {
        // A border side of 0 or a fill share of 0 gives pieces without area, which are left out.
        if (!area.IsEmpty()) builder.Add(QuadOf(area, uv, color), texture);
    }

    MeshBuilder& builder;
    Texture* texture;
    Color color;
};

// The four lines that cut a length into its two ends and the middle.
std::array<float, 4> Cuts(float from, float length, float first_end, float last_end) {
    return {from, from + first_end, from + length - last_end, from + length};
}

// A border that doesn't fit shrinks alike on all sides, so that round corners stay round.
float BorderScale(Rect area, Edges border) {
    // Ends of 20 and 20 in a length of 30 give 0.75. The smaller scale of the two axes then serves
    // for all four sides.
    const auto fit = [](float length, float ends) { return ends > length ? length / ends : 1; };
    return std::min(fit(area.width, border.left + border.right), fit(area.height, border.bottom + border.top));
}

void AddSliced(const Brush& brush, Rect area, Rect uv, Edges border, Vec2 picture_size) {
    // On a flipped sprite the uv height is negative, and so is this y, which makes the cuts in v
    // run downward as well.
    const Vec2 per_pixel(uv.width / picture_size.x, uv.height / picture_size.y);
    const float scale = BorderScale(area, border);
    const auto x = Cuts(area.x, area.width, border.left * scale, border.right * scale);
    const auto y = Cuts(area.y, area.height, border.bottom * scale, border.top * scale);
    // The texture is cut at the full border even when the area's border has shrunk, so the ends
    // still show their whole picture, only smaller.
    const auto u = Cuts(uv.x, uv.width, border.left * per_pixel.x, border.right * per_pixel.x);
    const auto v = Cuts(uv.y, uv.height, border.bottom * per_pixel.y, border.top * per_pixel.y);
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            brush.Add(Rect::FromCorners({x[column], y[row]}, {x[column + 1], y[row + 1]}),
                      Rect::FromCorners({u[column], v[row]}, {u[column + 1], v[row + 1]}));
        }
    }
}

// A fan of up to eight triangles, which end at the corners and the middles of the edges.
void AddRadial(const Brush& brush, Rect area, Rect uv, float share, bool reversed) {
    // Takes a point from -1 to 1 on both axes, with 0 in the middle, and gives the matching places
    // in area and texture.
    const auto corner_at = [&](Vec2 reach) {
        const Vec2 place = Vec2(0.5f, 0.5f) + reach * 0.5f;
        return Corner{Vec3(area.Min() + area.Size() * place), uv.Min() + uv.Size() * place, brush.color};
    };
    const auto on_edge = [&](float eighths) {
        const float angle = eighths * (reversed ? -45 : 45) * RADIANS_PER_DEGREE;
        const Vec2 direction(std::sin(angle), std::cos(angle));
        // Dividing by the longer component moves the point from the circle out to the square's
        // edge: at 45 degrees, about (0.71, 0.71) becomes (1, 1), a corner.
        return corner_at(direction / std::max(std::abs(direction.x), std::abs(direction.y)));
    };
    const float eighths = share * 8;
    // Each quad covers two eighths. A share of 0.3 makes 2.4 eighths: the second quad starts at 2,
    // and its last two corners both stop at 2.4, so one of its triangles has no area.
    for (float from = 0; from < eighths; from += 2) {
        brush.builder.Add(
            {corner_at({}), on_edge(from), on_edge(std::min(from + 1, eighths)), on_edge(std::min(from + 2, eighths))},
            brush.texture);
    }
}

}  // namespace

const AtlasSprite* Sprite::Picture() const {
    return m_atlas ? m_atlas->Find(m_sprite) : nullptr;
}

void Sprite::TakePictureSize() {
    if (const AtlasSprite* picture = Picture()) SetSize(picture->area.width, picture->area.height);
}

void Sprite::SetFillShare(float share) {
    Change(m_fill_share, std::clamp(share, 0.0f, 1.0f));
}

void Sprite::OnCreate() {
    if (Size() == Vec2()) TakePictureSize();
    // Passes the stored share through its setter, so that an authored value outside 0 to 1 is
    // clamped.
    SetFillShare(m_fill_share);
    Widget::OnCreate();
}

void Sprite::Build(MeshBuilder& builder, Color color) {
    const AtlasSprite* picture = Picture();
    if (!picture || !m_atlas->GetTexture()) return;
    Rect uv = m_atlas->UvOf(*picture);
    Edges border = picture->border;
    if (m_flip) {
        uv = {uv.x, uv.Top(), uv.width, -uv.height};
        std::swap(border.bottom, border.top);
    }

    const Brush brush{builder, m_atlas->GetTexture(), color};
    if (m_fill == Fill::Radial) return AddRadial(brush, LocalRect(), uv, m_fill_share, m_fill_reversed);
    // Area and uv are cut by the same share, so the picture is cropped rather than squeezed. With
    // a border only the area is cut, and the nine pieces are fitted into what remains.
    if (border == Edges()) return brush.Add(FilledPart(LocalRect()), FilledPart(uv));
    AddSliced(brush, FilledPart(LocalRect()), uv, border, Vec2(picture->area.width, picture->area.height));
}

Rect Sprite::FilledPart(Rect whole) const {
    const Vec2 size = whole.Size() * (m_fill == Fill::Vertical ? Vec2(1, m_fill_share) : Vec2(m_fill_share, 1));
    // Reversed, the part is measured back from the far corner: a quarter of a width of 200 then
    // starts at 150.
    const Vec2 corner = m_fill_reversed ? whole.Max() - size : whole.Min();
    return {corner.x, corner.y, size.x, size.y};
}
