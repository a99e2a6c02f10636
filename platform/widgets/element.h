// What widgets and drawing panels have in common: an alpha that multiplies down the tree, and anchors.
#pragma once

#include <cstdint>

#include "platform/draw/camera.h"
#include "platform/draw/edges.h"
#include "platform/scene/component.h"

// When anchors are followed. In every mode UpdateAnchors does it at once.
ENUM(AnchorUpdate, OnEnable, EveryFrame, OnStart);

// A rectangle of the interface. Its edges can be tied to another node: to that node's widget or panel, to all that the
// camera shows if it is a root or a camera, or else to its position.
class Element : public Component {
public:
    COMPONENT(Element, Component);

    // Its rectangle in its node's space.
    virtual Rect LocalRect() const = 0;
    // The camera that draws it, or none.
    Ref<Camera> GetCamera() const;

    float Alpha() const { return m_alpha; }
    void SetAlpha(float alpha);
    // Its alpha times those of all widgets and panels above it.
    float FinalAlpha() const;

    // Ties each edge to the same edge of a target and moves there at once. Offsets count rightward and upward; with
    // none it fills the target. No target unties it.
    void SetAnchor(Node* target, Edges offsets = {});
    // The same, but each edge is tied to a share of the target's width or height, counted from its bottom left.
    void SetAnchor(Node* target, Edges offsets, Edges shares);
    void UpdateAnchors();

    // For the loop: follows the anchors that are updated in every frame.
    static void UpdateAllAnchors();

protected:
    // Takes on a rectangle that is given in its node's present space.
    virtual void Occupy(Rect area) = 0;
    // What it shows must be placed anew.
    virtual void Redraw() {}
    // The same for all elements on and below a node.
    static void RedrawBelow(const Node& node);

    void OnEnable() override;
    void OnDisable() override { TakeBackAlpha(); }
    void OnDestroy() override { TakeBackAlpha(); }
    void OnStart() override;
    void OnParentChanged() override;

private:
    void TakeBackAlpha();
    void Watch();
    void Settle(uint64_t pass);
    void FollowAnchor();

    float FIELD_DEFAULT(m_alpha, 1);
    Ref<Node> FIELD(m_anchor);
    Edges FIELD(m_anchor_offsets);
    Edges FIELD_DEFAULT(m_anchor_shares, Edges(0, 0, 1, 1));
    AnchorUpdate FIELD_DEFAULT(m_anchor_update, AnchorUpdate::EveryFrame);
    // Its anchor is to be followed at the next layout, whatever the mode.
    bool m_anchor_due = false;
    bool m_listed = false;
    uint64_t m_settled_pass = 0;
};
