#include "tests/drive/script.h"

#include <algorithm>
#include <cstdlib>

namespace {

// Takes one word off the front of a line. An unclosed quote runs to the line's end.
StepWord CutWord(std::string_view& rest) {
    StepWord word{.text = {}, .is_quoted = rest.starts_with('"')};
    size_t at = word.is_quoted;
    for (; at < rest.size() && rest[at] != (word.is_quoted ? '"' : ' '); ++at) {
        const bool is_escape = word.is_quoted && rest[at] == '\\' && at + 1 < rest.size();
        word.text += is_escape && rest[at + 1] == 'n' ? '\n' : rest[at + is_escape];
        at += is_escape;
    }
    rest.remove_prefix(std::min(at + 1, rest.size()));
    return word;
}

double NumberIn(const StepWord& word) {
    char* end = nullptr;
    const double number = std::strtod(word.text.c_str(), &end);
    if (word.text.empty() || *end) throw StepFailure(word.Written() + " is no number");
    return number;
}

}  // namespace

std::string StepWord::Written() const {
    if (!is_quoted) return text;
    std::string written = "\"";
    for (const char letter : text) {
        if (letter == '"' || letter == '\\' || letter == '\n') written += '\\';
        written += letter == '\n' ? 'n' : letter;
    }
    return written + '"';
}

std::vector<Step> Step::ParseAll(std::string_view script) {
    std::vector<Step> steps;
    for (int line = 1; !script.empty(); ++line) {
        const size_t end = std::min(script.find('\n'), script.size());
        if (Step step(script.substr(0, end), line); step.HasMore()) steps.push_back(std::move(step));
        script.remove_prefix(std::min(end + 1, script.size()));
    }
    return steps;
}

Step::Step(std::string_view written, int line) : m_line(line), m_written(written) {
    while (!written.empty() && !written.starts_with('#')) {
        if (written.starts_with(' ')) {
            written.remove_prefix(1);
        } else {
            m_words.push_back(CutWord(written));
        }
    }
}

StepWord Step::TakeWord() {
    if (!HasMore()) throw StepFailure("a word is missing");
    return m_words[m_next++];
}

double Step::TakeNumber() {
    return NumberIn(TakeWord());
}

bool Step::TakeIf(std::string_view word) {
    if (!HasMore() || m_words[m_next].Written() != word) return false;
    ++m_next;
    return true;
}

double Step::TakeClosingNumber(std::string_view name, double otherwise) {
    if (m_words.size() < m_next + 2 || m_words[m_words.size() - 2].Written() != name) return otherwise;
    const double number = NumberIn(m_words.back());
    m_words.resize(m_words.size() - 2);
    return number;
}
