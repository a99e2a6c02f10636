/*
 * Null-tolerant helpers that switch nodes and fill labels. The component forms act on the whole
 * node, and the others build on them, so callers needn't check for optional parts.
 */
#include "ui/nodes.h"

#include "platform/widgets/label.h"

void SetShown(Node* node, bool shown) {
    if (node) node->SetActive(shown);
}

void SetShown(const Component* component, bool shown) {
    if (component) component->GetNode().SetActive(shown);
}

void ShowAnew(Node* node) {
    SetShown(node, false);
    SetShown(node, true);
}

void SetText(Label* label, Text::Argument value) {
    if (label) label->SetText(Text::Format(value));
}

void SetText(Label* label, TextKey key) {
    if (label) label->SetText(std::string(key));
}

void ShowText(Label* label, std::string_view text) {
    SetText(label, text);
    SetShown(label, !text.empty());
}
