// One line of an account's text:
//
//     character 19 level=12 star=3      // a verb, its arguments by position, and options by name
//     nickname "Old Rowan"
#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace StandIn {

// Asking for what is missing and has no default, or for a number that is none, raises std::runtime_error.
class Words {
public:
    explicit Words(std::string_view line);

    // Empty for a line that says nothing.
    const std::string& Verb() const { return m_verb; }
    size_t Count() const { return m_arguments.size(); }
    // The arguments count from 0.
    const std::string& Text(size_t position) const;
    int Number(size_t position, std::optional<int> if_missing = {}) const;
    int Option(const std::string& name, int if_missing) const;
    std::string TextOption(const std::string& name, std::string if_missing = {}) const;
    // The options that nobody has asked for: they are misspelt, or the verb has none of that name.
    const std::set<std::string>& UnusedOptions() const { return m_unused; }

private:
    std::string m_verb;
    std::vector<std::string> m_arguments;
    std::map<std::string, std::string> m_options;
    mutable std::set<std::string> m_unused;
};

}  // namespace StandIn
