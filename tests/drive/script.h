// The text of a journey: one step a line, a verb and its words.
//
//     tap btn_mail                 # a word names a node
//     expect text "5,000"          # a quoted word is a text that is shown
#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

// A step that is wrongly written, or that the game doesn't allow.
class StepFailure : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

struct StepWord {
    // As it would be written.
    std::string Written() const;

    std::string text;
    bool is_quoted = false;
};

// One line of a journey. Its verb takes the words from the front, and a word that is left over is a failure.
class Step {
public:
    // The steps of a script, without its comments and empty lines.
    static std::vector<Step> ParseAll(std::string_view script);
    explicit Step(std::string_view written, int line = 0);

    int Line() const { return m_line; }
    const std::string& Written() const { return m_written; }

    bool HasMore() const { return m_next < m_words.size(); }
    // Each takes the next word, and raises a StepFailure when there is none of its kind.
    StepWord TakeWord();
    std::string TakeText() { return TakeWord().text; }
    double TakeNumber();
    // Takes the next word only if it is this one.
    bool TakeIf(std::string_view word);
    // Takes "NAME NUMBER" off the end, if it stands there.
    double TakeClosingNumber(std::string_view name, double otherwise);

    // The script goes on at once, without waiting for the client to be ready.
    bool is_hasty = false;

private:
    int m_line;
    std::string m_written;
    std::vector<StepWord> m_words;
    size_t m_next = 0;
};
