/*
 * Looks for listed words in a sentence with a tree of their UTF-16 units. InsertRange builds the
 * tree and then links each node to the one for the longest ending of its path that also starts a
 * word. Walk follows these links when a unit doesn't fit, so they must be set before a search. The
 * sentence is split at white space and each piece is walked alone, so a match never spans two
 * pieces.
 */
#include "base/slang_data.h"

#include <algorithm>
#include <queue>
#include <utility>

#include "base/text.h"

namespace Kiln {

// The tree is as deep as its longest word, which is too deep for each node to destroy the next.
PatternNode::~PatternNode() {
    while (!m_l_next.empty()) {
        // The last child is taken off the list and its own children move up into it. It then dies
        // childless at the end of the round, so destructors never nest more than one level.
        const std::unique_ptr<PatternNode> last = std::move(m_l_next.back());
        m_l_next.pop_back();
        for (auto& next : std::exchange(last->m_l_next, {})) m_l_next.push_back(std::move(next));
    }
}

void PatternNode::InsertRange(const std::vector<std::string>& items) {
    for (const std::string& word : items) Insert(word);
    LinkFailures();
}

std::string PatternNode::FindFirstMatchPattern(std::string_view sentence) const {
    const std::u16string text = Text::ToUtf16(Text::Trim(sentence));
    // A sentence of a single unit gives no match, even if that unit is listed.
    if (text.size() <= 1) return {};
    for (auto start = text.begin(); start != text.end();) {
        const auto end = std::find_if(start, text.end(), Text::IsSpace);
        if (std::string found = Walk({start, end}); !found.empty()) return found;
        start = std::find_if_not(end, text.end(), Text::IsSpace);
    }
    return {};
}

void PatternNode::Insert(const std::string& word) {
    PatternNode* node = this;
    for (const char16_t value : Text::ToUtf16(word)) {
        PatternNode* next = node->FindNextNode(value);
        node = next ? next : node->m_l_next.emplace_back(std::make_unique<PatternNode>(value)).get();
    }
    // An empty word ends at the root and leaves its word empty, so it matches nothing.
    node->m_word = word;
}

void PatternNode::LinkFailures() {
    m_fail = this;
    std::queue<PatternNode*> waiting;
    // The children of the root are linked apart from the rest: the search below would find each of
    // them as its own link.
    for (const auto& child : m_l_next) {
        child->m_fail = this;
        waiting.push(child.get());
    }
    // Goes level by level, because a link leads to a shorter path and has to be there before
    // deeper nodes use it. With "abc" and "bd", the node for "ab" links to "b".
    for (; !waiting.empty(); waiting.pop()) {
        for (const auto& child : waiting.front()->m_l_next) {
            const PatternNode* link = waiting.front()->m_fail;
            while (link != this && !link->FindNextNode(child->m_value)) link = link->m_fail;
            const PatternNode* next = link->FindNextNode(child->m_value);
            child->m_fail = next ? next : this;
            waiting.push(child.get());
        }
    }
}

PatternNode* PatternNode::FindNextNode(char16_t value) const {
    for (const auto& child : m_l_next) {
        if (child->m_value == value) return child.get();
    }
    return nullptr;
}

// It walks 16-bit units, the measure of every rule on what a player types.
std::string PatternNode::Walk(std::u16string_view word) const {
    const PatternNode* node = this;
    for (size_t at = 0; at < word.size();) {
        if (const PatternNode* next = node->FindNextNode(word[at])) {
            node = next;
            ++at;
        } else if (node == this) {
            ++at;
        } else {
            // The same unit is tried again from a shorter path, so at stays. With "abc" and "bd",
            // the text "abd" fails at "ab", goes on from "b" and finds "bd". Links lead ever
            // closer to the root, so this ends.
            node = node->m_fail;
        }
        if (!node->m_word.empty()) return node->m_word;
    }
    return {};
}

}  // namespace Kiln
