/*
 * Gives a figure materials of its own and changes colour, look and queue on all of them at once.
 * Open collects them with a copy of their first state, and Close puts colour, look, tint and queue
 * back from those copies. Before Open, or for a figure without a skinned mesh, the list is empty
 * and the changes do nothing.
 */
#include "battle/view/figure/figure_look.h"

#include "battle/view/figure/char_prf_data.h"
#include "battle/view/figure/set_char_face_by_index.h"
#include "platform/draw/renderer.h"
#include "platform/scene/node.h"
#include "platform/tween/tweens.h"

void FigureLook::Open(const CharPrfData& figure) {
    // Close keeps the skins, so opening again reuses them and takes no new copies; only the face
    // sheet is opened each time.
    if (m_skins.empty() && figure.m_skinned_mesh) {
        const AssetRef<Material> body = figure.m_skinned_mesh->OwnMaterial();
        const Node& model = figure.m_ator ? figure.m_ator->GetNode() : figure.m_skinned_mesh->GetNode();
        for (const Ref<QuadRenderer> piece : model.GetAllBelow<QuadRenderer>()) {
            if (piece != figure.m_face_mesh_renderer) piece->SetOwnMaterial(body);
        }
        // The body goes in first, because Add takes the queue, and OwnColor the colour, from the
        // front entry.
        Add(body);
        if (figure.m_face_mesh_renderer) Add(figure.m_face_mesh_renderer->OwnMaterial());
    }
    if (!figure.m_face_mesh_renderer) return;
    if (const auto faces = figure.m_face_mesh_renderer->GetNode().Get<SetCharFaceByIndex>()) faces->Open();
}

void FigureLook::Close() {
    // Tweens must end first, or one still running would tint over the restored colour.
    StopTweens();
    Wear(nullptr);
    for (const auto& [material, own] : m_skins) {
        material->color = own->color;
        material->queue = own->queue;
    }
}

void FigureLook::Wear(const Material* lender) const {
    for (const auto& [material, own] : m_skins) {
        const Material& worn = lender ? *lender : *own;
        material->look = worn.look;
        // Colour, queue and texture are left alone here.
        material->SetColor(Material::TINT, worn.GetColor(Material::TINT));
    }
}

void FigureLook::SetDissolved(float share) const {
    for (const Skin& skin : m_skins) skin.material->SetReal(Material::DISSOLVED_SHARE, share);
}

void FigureLook::SetQueue(int queue) const {
    for (const Skin& skin : m_skins) skin.material->queue = queue;
}

void FigureLook::SetColor(Color color) const {
    for (const Skin& skin : m_skins) skin.material->color = color;
}

void FigureLook::TweenColor(Color to, float seconds, Ease ease) const {
    for (const Skin& skin : m_skins) Tweens::Tint(skin.material.Get(), to, seconds).SetEase(ease);
}

void FigureLook::StopTweens() const {
    for (const Skin& skin : m_skins) Tweens::KillOn(skin.material);
}

Color FigureLook::OwnColor() const {
    return m_skins.empty() ? Color() : m_skins.front().own->color;
}

// The face is drawn among the other pieces, so it must share their queue.
void FigureLook::Add(AssetRef<Material> material) {
    if (!m_skins.empty()) material->queue = m_skins.front().material->queue;
    // Copied after the queue is set, so Close restores the shared one: with a body at 3000 and a
    // face at 3010, the face's copy holds 3000.
    const AssetRef<Material> own = MakeAsset<Material>();
    own->CopyFrom(*material);
    m_skins.push_back({material, own});
}
