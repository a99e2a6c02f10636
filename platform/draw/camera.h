// Cameras: what puts nodes on the screen.
#pragma once

#include <vector>

#include "platform/draw/layer_mask.h"
#include "platform/draw/render_texture.h"
#include "platform/draw/view.h"
#include "platform/scene/component.h"
#include "platform/scene/handler_list.h"

// Draws the panels and renderers of its layers into its part of the screen, or into a texture. It looks along its
// node's z axis and ignores that node's scale. Screen points are in pixels and viewport points in shares, both from
// the bottom left, and their z is the depth in front of the camera. Every field may be written at any time.
class Camera : public Component {
public:
    COMPONENT(Camera, Component);

    // The enabled cameras on active nodes, in the order in which they draw.
    static std::vector<Ref<Camera>> All();
    // The first of them that is marked as main and is no interface camera.
    static Ref<Camera> Main();
    // The interface camera that is marked as main, or else the first one.
    static Ref<Camera> InterfaceMain();
    // The first camera that draws a layer; interface cameras come before others.
    static Ref<Camera> OfLayer(int layer);
    // For the display: gives all cameras their turn. Without pixels only their hooks run.
    static void DrawAll(bool with_pixels);

    // How it sees the world now.
    View GetView() const { return ViewOnto(target); }
    // Its viewport in pixels of the screen, or of its texture.
    Rect PixelArea() const { return GetView().viewport; }
    Vec3 WorldToScreen(Vec3 point) const { return GetView().ToPixels(point); }
    Vec3 ScreenToWorld(Vec3 point) const { return GetView().FromPixels(point); }
    Vec3 ScreenToViewport(Vec3 point) const;
    Vec3 ViewportToScreen(Vec3 point) const;
    Vec3 WorldToViewport(Vec3 point) const { return ScreenToViewport(WorldToScreen(point)); }
    Vec3 ViewportToWorld(Vec3 point) const { return ScreenToWorld(ViewportToScreen(point)); }

    // Draws into a texture at once, with its hooks, whether it is enabled or not.
    void DrawInto(RenderTexture& texture);
    // For its hooks: overwrites all that it is drawing into, also outside its viewport.
    void ClearWholeTarget(Color color);

    // Cameras of a lower order draw first. Those with a target texture draw before all others.
    int FIELD(order);
    LayerMask FIELD(layers);
    // Half the height that it shows, in world units.
    float FIELD_DEFAULT(size, 1);
    // With perspective, the angle from the bottom edge to the top one counts instead of the size.
    bool FIELD(perspective);
    float FIELD_DEFAULT(field_of_view, 60);
    // Stretches the picture about its middle; -1 mirrors it.
    Vec2 FIELD_DEFAULT(projection_scale, Vec2(1, 1));
    // Shows one-sided materials from behind instead.
    bool FIELD(inverts_faces);
    // In shares of the screen.
    Rect FIELD_DEFAULT(viewport, Rect(0, 0, 1, 1));
    AssetRef<RenderTexture> FIELD(target);
    // Whether it fills its viewport with the background before it draws.
    bool FIELD(clears);
    Color FIELD_DEFAULT(background, Color::Black());
    bool FIELD(main);
    bool FIELD(interface);
    bool FIELD_DEFAULT(takes_touches, true);

    // Each turn runs these three in this order.
    HandlerList<> before_culling;
    HandlerList<> before_drawing;
    HandlerList<> after_drawing;

private:
    // The turn that is under way.
    struct Turn {
        bool with_pixels = false;
        // None for the screen.
        AssetRef<RenderTexture> texture;
    };

    void OnEnable() override;
    void OnDisable() override;

    View ViewOnto(const RenderTexture* texture) const;
    void TakeTurn(Turn turn);
    void DrawPixels();
    void DrawLayers(const View& view) const;
    bool Aim(PixelRect area);

    Turn m_turn;
};
