// What a player sees on the screen, and where a finger would reach it.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "platform/scene/scene.h"
#include "tests/drive/script.h"

class Label;

namespace Eyes {

// A node that a touch at a point of the screen reaches.
struct Target {
    Ref<Node> node;
    Vec2 point;
};

// The enabled components of a kind on active nodes.
template <class T>
std::vector<Ref<T>> AllLive() {
    std::vector<Ref<T>> found;
    for (const Node* top : Scene::Current().TopNodes()) {
        for (const Ref<T> component : top->GetAllBelow<T>(Among::Active)) {
            if (component->IsLive()) found.push_back(component);
        }
    }
    return found;
}

// Whether it is active, drawn, not faded out and not clipped away. It may lie under something else.
bool IsShown(const Node& node);
std::vector<Ref<Label>> ShownLabels();
// A label's text as it reads, without its marks.
std::string TextOf(const Label& label);

// The shown nodes that a word names, from top left to bottom right: a plain word is the end of a path, in which "*"
// stands for any steps between; a quoted one is a part of a label's text.
std::vector<Ref<Node>> Find(const StepWord& name);
// Where touches reach those nodes, or the controls that they belong to. Labels that show just the quoted text come
// first.
std::vector<Target> Reach(const StepWord& name);
// What a finger touches that aims at a node; none for nothing.
Ref<Node> Cover(const Node& node);
// All that a touch can reach, from top left to bottom right.
std::vector<Target> Targets();
// The words with which a script names a target.
std::string NameOf(const Target& target);

// Whether something of the interface is on its way somewhere. What moves for ever doesn't count.
bool IsAnythingMoving();

}  // namespace Eyes
