// The few things that screens do to their nodes all the time. Each takes a node or any component on it.
#pragma once

#include <string_view>
#include <vector>

#include "base/texts.h"
#include "platform/scene/node.h"

class Label;

// Switches a node on or off. With none it does nothing, as for an optional node that a template lacks.
void SetShown(Node* node, bool shown);
void SetShown(const Component* component, bool shown);

// Shows a node anew, so that its tweens, clips and particles begin again.
void ShowAnew(Node* node);

// Shows the member of a family at an index and hides the others; -1 hides all.
template <class T>
void ShowOnly(const std::vector<Ref<T>>& family, int index) {
    for (int i = 0; i < std::ssize(family); ++i) SetShown(family[i], i == index);
}

// Shows so many members of a family and hides the rest.
template <class T>
void ShowFirst(const std::vector<Ref<T>>& family, int count) {
    for (int i = 0; i < std::ssize(family); ++i) SetShown(family[i], i < count);
}

// Puts a text, a number or the text of a key on a label.
void SetText(Label* label, Text::Argument value);
void SetText(Label* label, TextKey key);
// Shows a label with a text, or hides it when the text is empty.
void ShowText(Label* label, std::string_view text);
