#include "platform/widgets/sprite.h"

#include <algorithm>
#include <array>

REGISTER_COMPONENT(Sprite);

namespace {

// What all quads of one sprite share.
struct Brush {
    void Add(Rect area, Rect uv) const {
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
    const auto fit = [](float length, float ends) { return ends > length ? length / ends : 1; };
    return std::min(fit(area.width, border.left + border.right), fit(area.height, border.bottom + border.top));
}

void AddSliced(const Brush& brush, Rect area, Rect uv, Edges border, Vec2 picture_size) {
    const Vec2 per_pixel(uv.width / picture_size.x, uv.height / picture_size.y);
    const float scale = BorderScale(area, border);
    const auto x = Cuts(area.x, area.width, border.left * scale, border.right * scale);
    const auto y = Cuts(area.y, area.height, border.bottom * scale, border.top * scale);
    const auto u = Cuts(uv.x, uv.width, border.left * per_pixel.x, border.right * per_pixel.x);
    const auto v = Cuts(uv.y, uv.height, border.bottom * per_pixel.y, border.top * per_pixel.y);
    for (int row = 0; row < 3; ++row) {
        for (int column = 0; column < 3; ++column) {
            brush.Add(Rect::FromCorners({x[column], y[row]}, {x[column + 1], y[row + 1]}),
                      Rect::FromCorners({u[column], v[row]}, {u[column + 1], v[row + 1]}));
        }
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
    Rect area = LocalRect();
    area.width *= m_fill_share;
    if (border != Edges()) {
        return AddSliced(brush, area, uv, border, Vec2(picture->area.width, picture->area.height));
    }
    uv.width *= m_fill_share;
    brush.Add(area, uv);
}
