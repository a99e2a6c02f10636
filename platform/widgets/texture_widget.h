// Widgets that show a whole texture.
#pragma once

#include "platform/draw/texture.h"
#include "platform/widgets/widget.h"

// Shows a texture or a render texture. It shows nothing without one, or when that one has been released or given back.
class TextureWidget : public Widget {
public:
    COMPONENT(TextureWidget, Widget);

    AssetRef<Texture> GetTexture() const { return m_texture; }
    void SetTexture(AssetRef<Texture> texture) { Change(m_texture, texture); }
    // The part that it shows, in shares from the bottom left. Outside 0 to 1 the texture repeats.
    void SetUv(Rect uv) { Change(m_uv, uv); }

private:
    void Build(MeshBuilder& builder, Color color) override;

    AssetRef<Texture> FIELD(m_texture);
    Rect FIELD_DEFAULT(m_uv, Rect(0, 0, 1, 1));
};
