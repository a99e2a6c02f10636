/*
 * Keeps one unsorted list of drawables and makes a camera's sorted selection from it. Offer enters
 * a drawable under its node and Withdraw takes it out again. Gather drops entries by layer and
 * veil, then sorts the rest by the Order they give for the view.
 */
#include "platform/draw/drawable.h"

#include <algorithm>
#include <utility>

#include "platform/scene/node.h"

namespace {

int64_t next_serial = 0;
std::vector<Drawable*> listed;

}  // namespace

Drawable::Drawable() : m_serial(++next_serial) {}

Drawable::~Drawable() {
    Withdraw();
}

void Drawable::Gather(LayerMask layers, const View& view, std::vector<Drawable*>& found) {
    // Static so that its memory is reused; an Order that called Gather would clear it midway.
    static std::vector<std::pair<DrawOrder, Drawable*>> ordered;
    ordered.clear();
    for (Drawable* drawable : listed) {
        const Node& node = *drawable->m_listed_node;
        if (layers.Has(node.Layer()) && !IsVeiled(node)) {
            ordered.emplace_back(drawable->Order(view), drawable);
        }
    }
    std::sort(ordered.begin(), ordered.end(), [](const auto& a, const auto& b) { return a.first < b.first; });
    found.clear();
    for (const auto& [order, drawable] : ordered) found.push_back(drawable);
}

bool Drawable::IsVeiled(const Node& node) {
    for (const Node* step = &node; step; step = step->Parent()) {
        for (const Component* component : step->Components()) {
            if (component->IsEnabled()) continue;
            const auto* drawable = dynamic_cast<const Drawable*>(component);
            if (drawable && drawable->VeilsWhenDisabled()) return true;
        }
    }
    return false;
}

void Drawable::Offer(const Node& node) {
    // A second Offer merely swaps the node, so the list holds no duplicates.
    if (std::exchange(m_listed_node, &node)) return;
    m_place = listed.size();
    listed.push_back(this);
}

void Drawable::Withdraw() {
    if (!std::exchange(m_listed_node, nullptr)) return;
    // The last entry fills the gap: withdrawing A from A, B, C leaves C, B, with C's m_place now
    // 0.
    listed[m_place] = listed.back();
    listed[m_place]->m_place = m_place;
    listed.pop_back();
}
