// The word filter: the lists of the asset "dat_slang", and the automaton that looks for their words.
#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "base/record.h"

namespace Kiln {

// The forbidden words, in lower case: one list for names, one for sentences.
struct SlangData {
    RECORD(SlangData);

    std::vector<std::string> FIELD(m_l_slang_name);
    std::vector<std::string> FIELD(m_l_slang_chat);
};

// One node of a tree of words with failure links. Make a root, give it a list with InsertRange, and ask it.
// The walk is lenient on purpose: letter case counts, and a listed word that ends in the middle of a longer listed
// word is only seen when the text leaves the longer one right there.
class PatternNode {
public:
    explicit PatternNode(char16_t value = u'^') : m_value(value) {}
    // The failure links point into the tree, so it stays where it was built.
    PatternNode(const PatternNode&) = delete;
    PatternNode& operator=(const PatternNode&) = delete;
    ~PatternNode();

    // Adds all words and links the tree.
    void InsertRange(const std::vector<std::string>& items);

    // The first forbidden word in a text of words, or the empty text. A single character is never refused.
    std::string FindFirstMatchPattern(std::string_view sentence) const;

    // Whether any word was added below this node.
    bool ExistNextNode() const { return !m_l_next.empty(); }

private:
    void Insert(const std::string& word);
    void LinkFailures();
    PatternNode* FindNextNode(char16_t value) const;
    std::string Walk(std::u16string_view word) const;

    char16_t m_value;
    // The forbidden word that ends here, if one does.
    std::string m_word;
    const PatternNode* m_fail = nullptr;
    std::vector<std::unique_ptr<PatternNode>> m_l_next;
};

}  // namespace Kiln
