// The log's front: Log::Error("No bundle named {0}", name). Places are filled as by Text::Fill; a message without
// arguments is taken as it stands. Passwords, tokens and the device id never go here.
#pragma once

#include <exception>
#include <functional>
#include <string>
#include <string_view>

#include "base/enum.h"
#include "base/text.h"

namespace Log {

ENUM(Kind, Error, Assertion, Warning, Information, Exception);

// Whether entries of this kind tell of something that went wrong.
constexpr bool IsFailure(Kind kind) {
    return kind != Kind::Warning && kind != Kind::Information;
}

struct Entry {
    Kind kind;
    std::string message;
    // Where it came from, one call a line. Only failures have one.
    std::string stack;
};

// The calls that have led here, one a line.
std::string StackText();

// Writes an entry to the error stream and announces it to the listeners. Any thread may call this.
void Write(Kind kind, std::string message);
// Switches the writing to the error stream on or off and answers how it was. Listeners hear either way.
bool SetEcho(bool on);

template <class... Arguments>
void Report(Kind kind, std::string_view pattern, const Arguments&... arguments) {
    Write(kind, sizeof...(arguments) == 0 ? std::string(pattern) : Text::Fill(pattern, arguments...));
}

void Info(std::string_view pattern, const auto&... arguments) {
    Report(Kind::Information, pattern, arguments...);
}

void Warning(std::string_view pattern, const auto&... arguments) {
    Report(Kind::Warning, pattern, arguments...);
}

void Error(std::string_view pattern, const auto&... arguments) {
    Report(Kind::Error, pattern, arguments...);
}

// Logs an error that was caught so that the program can go on.
void Exception(const std::exception& error);

// Hears, for as long as it lives, every entry made on the thread that created it. An entry made inside a listener is
// written but not announced.
class Listener {
public:
    explicit Listener(std::function<void(const Entry&)> hear);
    Listener(const Listener&) = delete;
    Listener& operator=(const Listener&) = delete;
    ~Listener();

private:
    friend void Write(Kind kind, std::string message);

    static void Announce(const Entry& entry);

    std::function<void(const Entry&)> m_hear;
    Listener* m_next = nullptr;
};

}  // namespace Log
