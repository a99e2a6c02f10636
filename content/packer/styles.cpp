#include "content/packer/styles.h"

#include <algorithm>

#include "base/text.h"

namespace {

using Part = DraftNode::Part;

// Only a style that uses itself gets deeper.
constexpr int MAX_NESTING = 48;
constexpr int MAX_REPEATS = 1000;

// A node shows one of these, so a later one takes the place of an earlier.
constexpr std::string_view WIDGETS[] = {"Widget", "Sprite", "Label", "TextureWidget"};

bool IsBare(const Word& word) {
    return word.form == Word::Form::Plain && word.key.empty();
}

bool IsClassName(std::string_view text) {
    return !text.empty() && text[0] >= 'A' && text[0] <= 'Z';
}

bool IsWidget(std::string_view component) {
    return std::ranges::count(WIDGETS, component) > 0;
}

void MoveToLine(std::vector<Word>& words, int number) {
    for (Word& word : words) {
        word.line = number;
        MoveToLine(word.items, number);
    }
}

void MoveToLine(OutlineLine& line, int number) {
    MoveToLine(line.words, number);
    for (OutlineLine& child : line.children) MoveToLine(child, number);
}

// The new nodes that a name stands for: "slot" one, "slot_0..4" five, and "row_08..10" three with two digits each.
std::vector<DraftNode> NodesNamed(const Word& name) {
    const size_t dots = name.text.find("..");
    if (dots == std::string::npos || !IsBare(name)) return {{name}};
    const std::string head = name.text.substr(0, dots);
    const size_t digits = head.find_last_not_of("0123456789") + 1;
    const std::optional<int> first = Text::Parse<int>(head.substr(digits));
    const std::optional<int> last = Text::Parse<int>(name.text.substr(dots + 2));
    if (!first || !last || *last < *first || *last - *first >= MAX_REPEATS) name.Fail("is no repeat such as slot_0..4");

    std::vector<DraftNode> nodes;
    for (int count = 0; count <= *last - *first; ++count) {
        DraftNode& node = nodes.emplace_back(name);
        node.name.text = head.substr(0, digits) + Text::Format(*first + count, Text::Fill("D{0}", dots - digits));
        node.turn = {*first + count, static_cast<size_t>(count)};
    }
    return nodes;
}

DraftNode* FirstWithLabel(DraftNode& node) {
    if (node.Find("Label")) return &node;
    for (DraftNode& child : node.children) {
        if (DraftNode* found = FirstWithLabel(child)) return found;
    }
    return nullptr;
}

}  // namespace

// Lays one line, with its children, over what a node has so far.
class Styles::Line {
public:
    Line(const Styles& styles, DraftNode& node, int nesting, std::string current = "")
        : m_styles(styles), m_node(node), m_nesting(nesting) {
        if (current.empty() && !node.parts.empty()) current = node.parts[0].name.text;
        if (const Part* part = node.Find(current)) m_current = part - node.parts.data();
    }

    void Apply(const OutlineLine& line) {
        for (const Word& word : std::span(line.words).subspan(1)) Take(word);
        m_inherited = m_node.children.size();
        for (const OutlineLine& child : line.children) TakeChild(child);
    }

private:
    void Take(const Word& word) {
        const std::string_view text = IsBare(word) ? std::string_view(word.text) : "";
        if (text.starts_with(':')) return TakeStyle(word);
        if (IsClassName(text)) return TakeComponent(word);
        if (text.starts_with('-') && IsClassName(text.substr(1))) return DropComponent(text.substr(1));
        if (text == "shown") return Erase(m_node.words, "hidden");
        if (text == "enabled") return Erase(CurrentWords(), "disabled");
        if (text.starts_with('@') || text == "hidden") return m_node.words.push_back(word);

        // A text after a style is for its first label, wherever that stands.
        const bool is_text = word.form == Word::Form::Quoted && word.key.empty();
        DraftNode* labelled = is_text ? FirstWithLabel(m_node) : nullptr;
        (labelled ? labelled->Find("Label")->words : CurrentWords()).push_back(word);
    }

    // The words after a style go to its first component.
    void TakeStyle(const Word& word) {
        const auto found = m_styles.m_definitions.find(word.text);
        if (found == m_styles.m_definitions.end()) word.Fail("is no style");
        if (m_nesting > MAX_NESTING) word.Fail("uses itself");
        OutlineLine definition = found->second;
        MoveToLine(definition, word.line);

        Line inner(m_styles, m_node, m_nesting + 1, m_current ? m_node.parts[*m_current].name.text : "");
        inner.Apply(definition);
        const Part* first = m_node.Find(inner.m_first);
        m_current = inner.m_current;
        if (first) Select(*first);
    }

    // One that the node has already is meant again, unless this very line has named it before.
    void TakeComponent(const Word& word) {
        const bool is_second = std::ranges::count(m_named, word.text) > 0 && !IsWidget(word.text);
        Part* part = is_second ? nullptr : m_node.Find(word.text);
        if (!part && IsWidget(word.text)) part = WidgetFor(word);
        Select(part ? *part : m_node.parts.emplace_back(word));
        m_named.push_back(word.text);
    }

    // A plain Widget is content with any, and with a panel that another line has brought.
    Part* WidgetFor(const Word& word) {
        const auto found = std::ranges::find_if(m_node.parts, [](const Part& one) { return IsWidget(one.name.text); });
        if (found == m_node.parts.end()) {
            return word.text == "Widget" && std::ranges::count(m_named, "Panel") == 0 ? m_node.Find("Panel") : nullptr;
        }
        if (word.text == "Widget") return &*found;
        if (found->name.text != "Widget") found->words.clear();
        found->name = word;
        return &*found;
    }

    void DropComponent(std::string_view component) {
        std::erase_if(m_node.parts, [&](const Part& part) { return part.name.text == component; });
        m_current = m_node.parts.empty() ? std::nullopt : std::optional<size_t>(0);
    }

    // A name that a style or a repeat has brought means that node. "a/b" reaches deeper, and "-a" drops it.
    void TakeChild(const OutlineLine& line) {
        std::vector<DraftNode>& children = m_node.children;
        const Word& name = line.words[0];
        if (IsBare(name) && name.text.starts_with(':')) name.Fail("is no name for a node");
        const bool is_path = IsBare(name) && name.text.find('/') != std::string::npos;
        if (is_path) return Lay(line, Reach(name, name.text));
        if (IsBare(name) && name.text.starts_with('-')) return Drop(name);

        for (DraftNode& fresh : NodesNamed(name)) {
            const auto same = std::ranges::find_if(children, [&](const DraftNode& child) {
                return child.name.text == fresh.name.text && (child.turn || &child < children.data() + m_inherited);
            });
            Lay(line, same == children.end() ? children.emplace_back(std::move(fresh)) : *same);
        }
    }

    void Lay(const OutlineLine& line, DraftNode& child) const {
        child.name.line = line.words[0].line;
        Line(m_styles, child, m_nesting + 1).Apply(line);
    }

    void Drop(const Word& name) {
        const size_t place = &Reach(name, std::string_view(name.text).substr(1)) - m_node.children.data();
        m_node.children.erase(m_node.children.begin() + place);
        if (place < m_inherited) --m_inherited;
    }

    DraftNode& Reach(const Word& word, std::string_view path) {
        DraftNode* node = &m_node;
        for (const std::string_view step : Text::Split(path, '/')) {
            const auto found =
                std::ranges::find_if(node->children, [&](const DraftNode& child) { return child.name.text == step; });
            if (found == node->children.end()) word.Fail("names no child that a style has brought");
            node = &*found;
        }
        return *node;
    }

    void Select(const Part& part) {
        m_current = &part - m_node.parts.data();
        if (m_first.empty()) m_first = part.name.text;
    }

    std::vector<Word>& CurrentWords() { return m_current ? m_node.parts[*m_current].words : m_node.words; }

    static void Erase(std::vector<Word>& words, std::string_view text) {
        std::erase_if(words, [&](const Word& word) { return IsBare(word) && word.text == text; });
    }

    const Styles& m_styles;
    DraftNode& m_node;
    int m_nesting;
    // The place of the component that takes the next words.
    std::optional<size_t> m_current;
    // The class of the first component that the line has come to, and those that it has named itself.
    std::string m_first;
    std::vector<std::string> m_named;
    // How many of the node's children were there before the line's own.
    size_t m_inherited = 0;
};

Part* DraftNode::Find(std::string_view component) {
    const auto found = std::ranges::find_if(parts, [&](const Part& part) { return part.name.text == component; });
    return found == parts.end() ? nullptr : &*found;
}

bool Styles::IsDefinition(const OutlineLine& line) {
    return IsBare(line.words[0]) && line.words[0].text.starts_with(':');
}

bool Styles::Define(const OutlineLine& definition) {
    if (!IsDefinition(definition)) definition.words[0].Fail("is no name for a style, which opens with a colon");
    return m_definitions.insert_or_assign(definition.words[0].text, definition).second;
}

DraftNode Styles::Apply(const OutlineLine& root) const {
    DraftNode node{root.words[0]};
    Line(*this, node, 0).Apply(root);
    return node;
}
