// What cameras draw, and in which order.
#pragma once

#include <compare>
#include <cstdint>
#include <vector>

#include "platform/draw/layer_mask.h"

class Node;
struct View;

// A place in one camera's order. What is greater is drawn later, and so lies in front.
struct DrawOrder {
    // What all else stands on, as there is no depth buffer to tell.
    static constexpr int GROUND_QUEUE = 1000;
    static constexpr int SOLID_QUEUE = 2000;
    static constexpr int CLEAR_QUEUE = 3000;

    int queue = CLEAR_QUEUE;
    int sorting_order = 0;
    // At equal sorting order an effect lies over the widgets.
    bool is_renderer = false;
    // A panel's depth; for a renderer, how near it is.
    float depth = 0;
    // The renderers of a sorting group agree in all that stands above, and are told apart by their own orders.
    int64_t group = 0;
    int order_in_group = 0;
    int64_t tie = 0;

    auto operator<=>(const DrawOrder&) const = default;
};

// The side of a component that cameras see: a drawing panel or a renderer. It is drawn between Offer and Withdraw, by
// every camera whose mask holds its node's layer.
class Drawable {
public:
    // Those that a camera with this mask shows, from back to front.
    static void Gather(LayerMask layers, const View& view, std::vector<Drawable*>& found);
    // Whether a disabled drawing panel stands on the node or above it.
    static bool IsVeiled(const Node& node);

    virtual DrawOrder Order(const View& view) const = 0;
    // Draws onto the canvas, which is aimed at the view's viewport.
    virtual void Draw(const View& view) = 0;

protected:
    Drawable();
    virtual ~Drawable();

    void Offer(const Node& node);
    void Withdraw();
    // Counts up in order of creation.
    int64_t Serial() const { return m_serial; }
    // Whether all below its node goes unseen while its component is disabled.
    virtual bool VeilsWhenDisabled() const { return false; }

private:
    const int64_t m_serial;
    const Node* m_listed_node = nullptr;
    size_t m_place = 0;
};
