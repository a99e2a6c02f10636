// A player's hands, for tests of screens. Each action takes frames, so its handlers have run when it returns.
#pragma once

#include <string>

#include "platform/content/template.h"
#include "platform/draw/camera.h"
#include "platform/input/input.h"
#include "platform/input/input_feed.h"
#include "platform/loop/loop.h"

// An instance of a template that is written in place, on a panel of a new interface in which a unit is one pixel.
inline Ref<Node> BuildOnScreen(std::string text) {
    const Ref<Node> root = Template::FromText(R"(
root  Root 1280x720 layer=UI
  camera  Camera interface layers=UI
  panel   Panel
)")
                               ->Instantiate();
    const Ref<Node> built = Template::FromText(std::move(text))->Instantiate(root->Find("panel"));
    built->SetLayerOfSubtree(Layers::UI);
    return built;
}

namespace Touches {

// A point of the screen: given in pixels, or as a place in a node's space.
struct Spot {
    Spot(float x, float y) : pixels(x, y) {}
    Spot(Vec2 point) : pixels(point) {}
    Spot(Ref<Node> node, Vec2 place = {})
        : pixels(Camera::OfLayer(node->Layer())->WorldToScreen(node->ToWorld().Point(Vec3(place))).XY()) {}

    Vec2 pixels;
};

inline void NextFrame() {
    Loop::Step(0.02);
}

inline void Press(Spot spot, int id = 0) {
    InputFeed::Press(id, spot.pixels);
    NextFrame();
}

inline void Move(Spot spot, int id = 0) {
    InputFeed::Move(id, spot.pixels);
    NextFrame();
}

inline void Lift(Spot spot, int id = 0) {
    InputFeed::Lift(id, spot.pixels);
    NextFrame();
}

inline void Tap(Spot spot, int id = 0) {
    Press(spot, id);
    Lift(spot, id);
}

// Presses and moves by so many pixels in even steps. It leaves the finger down, at the point that it gives.
inline Vec2 Pull(Spot from, Vec2 pixels, int frames = 5) {
    Press(from);
    for (int frame = 1; frame <= frames; ++frame) Move(from.pixels + pixels * frame / frames);
    return from.pixels + pixels;
}

// The same, and lifts the finger in full swing.
inline void Drag(Spot from, Vec2 pixels, int frames = 5) {
    Lift(Pull(from, pixels, frames));
}

inline void Type(std::string text) {
    InputFeed::Type(std::move(text));
    NextFrame();
}

// Presses a key and lets it go.
inline void Strike(Key key) {
    InputFeed::PressKey(key);
    InputFeed::ReleaseKey(key);
    NextFrame();
}

}  // namespace Touches
