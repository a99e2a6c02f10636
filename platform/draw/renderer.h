// Renderers: what is drawn outside the widgets, on the map or as an effect over the interface.
#pragma once

#include <string>
#include <vector>

#include "platform/draw/atlas.h"
#include "platform/draw/drawable.h"
#include "platform/draw/material.h"
#include "platform/draw/mesh_builder.h"
#include "platform/scene/component.h"

// Draws its quads once with each of its materials, or plainly when it has none. They show a sprite of an atlas if one
// is named, else the material's texture, else plain colour. It is placed anew in every frame, so every field may be
// written at any time.
class Renderer : public Component, public Drawable {
public:
    COMPONENT(Renderer, Component);

    // Keeps all renderers on and below a node inside a rectangle of the world. A rectangle of four zeros frees them.
    static void ClipTo(const Node& effect, Rect area);

    // The first material as one that is this renderer's to change. The first call makes it, as a copy of the shared
    // one.
    AssetRef<Material> OwnMaterial();
    // Makes an instance its own material. Other renderers that are given the same one share its changes.
    void SetOwnMaterial(AssetRef<Material> material);

    DrawOrder Order(const View& view) const override;
    void Draw(const View& view) override;

    // The shared materials. An empty slot draws nothing.
    std::vector<AssetRef<Material>> FIELD(materials);
    AssetRef<Atlas> FIELD(atlas);
    std::string FIELD(sprite);
    int FIELD(sorting_order);

protected:
    // What the quads are to show.
    struct Surface {
        Texture* texture = nullptr;
        Rect uv{0, 0, 1, 1};
        Color tint;
    };

    // Adds its quads, in the node's space.
    virtual void Build(MeshBuilder& builder, const View& view, const Surface& surface) const = 0;

    void OnEnable() override;
    void OnDisable() override;

private:
    std::optional<Surface> SurfaceOf(const Material* material) const;
    void DrawWith(const Material* material, const View& view) const;

    AssetRef<Material> m_own_material;
};

// One flat rectangle: a piece of a paper figure, a tile mark, a backdrop.
class QuadRenderer : public Renderer {
public:
    COMPONENT(QuadRenderer, Renderer);

    Vec2 FIELD_DEFAULT(size, Vec2(1, 1));
    // The point of it that lies on the node, in shares from the bottom left.
    Vec2 FIELD_DEFAULT(pivot, Vec2(0.5f, 0.5f));
    Color FIELD(color);

private:
    void Build(MeshBuilder& builder, const View& view, const Surface& surface) const override;
};
