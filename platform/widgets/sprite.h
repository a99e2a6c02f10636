// Widgets that show a picture of an atlas.
#pragma once

#include <string>
#include <string_view>

#include "platform/draw/atlas.h"
#include "platform/widgets/widget.h"

// How a sprite shows a share of itself: from the left, from the bottom, or clockwise from the top.
ENUM(Fill, Horizontal, Vertical, Radial);

// Shows a named picture of an atlas, or nothing when either is missing. The picture's border keeps its size while the
// middle stretches. One that is authored without a size takes its picture's.
class Sprite : public Widget {
public:
    COMPONENT(Sprite, Widget);

    AssetRef<Atlas> GetAtlas() const { return m_atlas; }
    void SetAtlas(AssetRef<Atlas> atlas) { Change(m_atlas, atlas); }
    const std::string& SpriteName() const { return m_sprite; }
    void SetSpriteName(std::string_view name) { Change(m_sprite, std::string(name)); }
    // The picture that it shows, or null.
    const AtlasSprite* Picture() const;
    // Takes as many units as its picture has pixels.
    void TakePictureSize();

    void SetFlippedVertically(bool flip) { Change(m_flip, flip); }

    Fill GetFill() const { return m_fill; }
    float FillShare() const { return m_fill_share; }
    // From 0 to 1. A picture with a border gets shorter and keeps its ends; any other is cut off.
    void SetFillShare(float share);

private:
    void OnCreate() override;
    void Build(MeshBuilder& builder, Color color) override;
    Rect FilledPart(Rect whole) const;

    AssetRef<Atlas> FIELD(m_atlas);
    std::string FIELD(m_sprite);
    bool FIELD(m_flip);
    Fill FIELD(m_fill);
    // From the right, from the top, or counter-clockwise.
    bool FIELD(m_fill_reversed);
    float FIELD_DEFAULT(m_fill_share, 1);
};
