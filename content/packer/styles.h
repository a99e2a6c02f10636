// The first half of expanding a template: styles, overrides and repeats. content/README.md tells the notation.
#pragma once

#include <map>
#include <optional>
#include <string>
#include <vector>

#include "platform/content/outline.h"

// One node with all that its own line and its styles have said about it. Of two words for one field the later holds.
struct DraftNode {
    struct Part {
        // The component's class.
        Word name;
        std::vector<Word> words = {};
    };

    // Its number, and how many came before it, if it is one of a repeat.
    struct Turn {
        int number = 0;
        size_t count = 0;
    };

    // Its first component of a class, or null.
    Part* Find(std::string_view component);

    Word name;
    // What belongs to the node and to no component.
    std::vector<Word> words = {};
    std::vector<Part> parts = {};
    std::vector<DraftNode> children = {};
    std::optional<Turn> turn = {};
};

// A set of styles. Every mistake raises a ContentError; what a style brings counts as written on the line that uses it.
class Styles {
public:
    // Whether an outermost line defines a style: ":name words", with children.
    static bool IsDefinition(const OutlineLine& line);

    // False, when it has replaced one of that name.
    bool Define(const OutlineLine& definition);
    // The tree that a template's root line stands for.
    DraftNode Apply(const OutlineLine& root) const;

private:
    class Line;

    std::map<std::string, OutlineLine> m_definitions;
};
