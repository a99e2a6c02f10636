/*
 * Turns a renderer's node, materials and sprite into meshes, one for each material. Draw goes
 * through the materials, SurfaceOf settles which picture, which part of it and what tint the quads
 * show, and a derived class adds the quads in Build. Clipping travels inside the material: ClipTo
 * writes an area there and DrawWith reads it back.
 */
#include "platform/draw/renderer.h"

#include "platform/draw/light.h"
#include "platform/draw/sorting_group.h"
#include "platform/scene/node.h"

REGISTER_COMPONENT(Renderer);
REGISTER_COMPONENT(QuadRenderer);

void Renderer::ClipTo(const Node& effect, Rect area) {
    const Edges edges{area.Left(), area.Bottom(), area.Right(), area.Top()};
    for (const Ref<Renderer> renderer : effect.GetAllBelow<Renderer>()) {
        // Works on a material of the renderer's own, so that others that use the shared one stay
        // unclipped.
        renderer->OwnMaterial()->SetVector(Material::AREA, edges);
    }
}

AssetRef<Material> Renderer::OwnMaterial() {
    const AssetRef<Material> first = materials.empty() ? nullptr : materials.front();
    // If another material has been put into the first slot since, the two differ, and a fresh copy
    // is made of the new one.
    if (first && first == m_own_material) return first;
    const AssetRef<Material> own = MakeAsset<Material>();
    if (first) own->CopyFrom(*first);
    SetOwnMaterial(own);
    return own;
}

void Renderer::SetOwnMaterial(AssetRef<Material> material) {
    if (materials.empty()) materials.emplace_back();
    materials.front() = m_own_material = material;
}

DrawOrder Renderer::Order(const View& view) const {
    const Material* first = materials.empty() ? nullptr : materials.front().Get();
    const SortingGroup* group = GetNode().GetAbove<SortingGroup>();
    // Renderers of a group share its place, sorting order and serial; order_in_group and tie tell
    // them apart. The queue still comes from each one's own first material.
    const Node& place = group ? group->GetNode() : GetNode();
    return {.queue = first ? first->queue : DrawOrder::CLEAR_QUEUE,
            .sorting_order = group ? group->sorting_order : sorting_order,
            .is_renderer = true,
            .depth = -view.to_camera.Point(place.WorldPosition()).z,
            .group = group ? group->Serial() : 0,
            .order_in_group = sorting_order,
            .tie = Serial()};
}

void Renderer::Draw(const View& view) {
    if (materials.empty()) DrawWith(nullptr, view);
    for (const Material* material : materials) {
        if (material) DrawWith(material, view);
    }
}

void Renderer::OnEnable() {
    Offer(GetNode());
}

void Renderer::OnDisable() {
    Withdraw();
}

// None when the picture that it should show is missing or gone.
std::optional<Renderer::Surface> Renderer::SurfaceOf(const Material* material) const {
    Surface surface;
    if (material) {
        surface.texture = material->texture;
        surface.uv = Rect::FromCorners(material->texture_offset, material->texture_offset + material->texture_scale);
        surface.tint = material->color * material->GetColor(Material::TINT);
        if (material->lit) surface.tint = surface.tint * Light::On(GetNode().Layer());
    }
    // A sprite replaces the material's texture and the part of it that is shown, but keeps the
    // tint.
    if (!sprite.empty()) {
        const AtlasSprite* picture = atlas ? atlas->Find(sprite) : nullptr;
        if (!picture) return std::nullopt;
        surface.texture = atlas->GetTexture();
        surface.uv = atlas->UvOf(*picture);
    }
    // An id without a texture means that one was set and is gone, so nothing is drawn. No id means
    // that none was wanted, which leaves plain colour.
    const bool wants_texture = !sprite.empty() || (material && material->texture.Id() != ObjectId());
    if (wants_texture && !surface.texture) return std::nullopt;
    return surface;
}

void Renderer::DrawWith(const Material* material, const View& view) const {
    const std::optional<Surface> surface = SurfaceOf(material);
    if (!surface) return;
    const Edges area = material ? material->GetVector(Material::AREA) : Edges();
    const ClipRegion clip{{}, Rect::FromCorners({area.left, area.bottom}, {area.right, area.top}), {}};

    // One mesh serves all renderers in turn, so Build must not draw another renderer.
    static Mesh mesh;
    mesh.Clear();
    MeshBuilder builder(mesh, view, GetNode().ToWorld(), std::span(&clip, area == Edges() ? 0 : 1));
    if (material) {
        builder.SetFinish(material->GetFinish());
        builder.SetOneSided(material->one_sided);
    }
    Build(builder, view, *surface);
    mesh.Draw();
}

void QuadRenderer::Build(MeshBuilder& builder, const View&, const Surface& surface) const {
    // A size of (2, 3) with a pivot of (0.5, 0) reaches from (-1, 0) to (1, 3).
    const Vec2 corner = -pivot * size;
    builder.Add(QuadOf(Rect::FromCorners(corner, corner + size), surface.uv, color * surface.tint), surface.texture);
}
