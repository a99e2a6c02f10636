/*
 * Splits a line into a verb, arguments and options, and converts them when they are asked for. The
 * constructor does all the splitting, so a word that should be a number but isn't raises only once
 * a verb reads it. Each option stays listed as unused until Option or TextOption asks for it.
 */
#include "standin/game/words.h"

#include <stdexcept>

#include "base/text.h"

namespace StandIn {
namespace {

int NumberIn(const std::string& word) {
    const std::optional<int> number = Text::Parse<int>(word);
    if (!number) throw std::runtime_error(word + " is no number");
    return *number;
}

// Takes one word off the line. Between quotes, a space and an equals sign are letters like any other.
std::pair<std::string, std::string> TakeNameAndWord(std::string_view& line) {
    std::string name;
    std::string word;
    for (bool is_quoted = false; !line.empty() && (is_quoted || line.front() != ' '); line.remove_prefix(1)) {
        if (line.front() == '"') {
            // The quotes themselves are dropped. One that is never closed runs to the end of the
            // line.
            is_quoted = !is_quoted;
        } else if (line.front() == '=' && !is_quoted && name.empty()) {
            // What was gathered so far becomes the name, and the word starts again empty. Later
            // equals signs are plain letters: a=b=c gives the name a and the word b=c.
            name.swap(word);
        } else {
            word += line.front();
        }
    }
    return {name, word};
}

}  // namespace

Words::Words(std::string_view line) {
    // Two slashes end the line only where a word would begin; inside a word they belong to it.
    for (line = Text::Trim(line); !line.empty() && !line.starts_with("//"); line = Text::Trim(line)) {
        auto [name, word] = TakeNameAndWord(line);
        if (!name.empty()) {
            m_unused.insert(name);
            // If an option is given twice, the last one counts.
            m_options[name] = std::move(word);
        } else if (m_verb.empty()) {
            m_verb = std::move(word);
        } else {
            m_arguments.push_back(std::move(word));
        }
    }
}

const std::string& Words::Text(size_t position) const {
    if (position >= Count()) throw std::runtime_error("an argument is missing");
    return m_arguments[position];
}

int Words::Number(size_t position, std::optional<int> if_missing) const {
    // The default stands in for a missing argument only. One that is there but is no number still
    // raises.
    return position >= Count() && if_missing ? *if_missing : NumberIn(Text(position));
}

int Words::Option(const std::string& name, int if_missing) const {
    // Asking is what marks an option as known, whether or not the line has it.
    m_unused.erase(name);
    return m_options.contains(name) ? NumberIn(m_options.at(name)) : if_missing;
}

std::string Words::TextOption(const std::string& name, std::string if_missing) const {
    m_unused.erase(name);
    return m_options.contains(name) ? m_options.at(name) : if_missing;
}

}  // namespace StandIn
