/*
 * Strips logins from a message, echoes it to the error stream and hands it to the listeners of the
 * calling thread, in that order. Listeners link themselves into a list per thread, which therefore
 * needs no lock; the echo switch is shared by all threads and is atomic.
 */
#include "base/log.h"

#include <atomic>
#include <cstdio>
#include <cstdlib>
#include <memory>
#include <utility>

#include <execinfo.h>

namespace Log {
namespace {

std::atomic<bool> echoes = true;

// The listeners of this thread, oldest first, and the one whose turn comes next while an entry is announced.
thread_local Listener* first_listener = nullptr;
thread_local Listener* next_to_hear = nullptr;
thread_local bool is_announcing = false;

// Whoever runs a server may have put a name and a password before its host.
std::string WithoutLogins(std::string_view message) {
    constexpr std::string_view SCHEME_END = "://";
    std::string kept;
    for (size_t at = 0; (at = message.find(SCHEME_END)) != message.npos;) {
        const size_t start = at + SCHEME_END.size();
        kept += message.substr(0, start);
        message.remove_prefix(start);
        // The last '@' counts, so a password that contains one goes whole; an '@' after the host,
        // in a path or query, stays.
        const size_t login_end = message.substr(0, message.find_first_of("/?#\n")).rfind('@');
        if (login_end != message.npos) message.remove_prefix(login_end + 1);
    }
    return kept += message;
}

void Echo(const Entry& entry) {
    if (!echoes) return;
    const std::string line = Text::Fill("[{0}] {1}\n", Text::Lower(NameOf(entry.kind)), entry.message);
    std::fwrite(line.data(), 1, line.size(), stderr);
}

}  // namespace

std::string StackText() {
    void* calls[24];
    const int count = backtrace(calls, std::size(calls));
    const std::unique_ptr<char*, decltype(&std::free)> lines(backtrace_symbols(calls, count), &std::free);
    return lines ? Text::Join(std::span(lines.get(), count), "\n") : std::string();
}

void Write(Kind kind, std::string message) {
    // The echo shows no stack, so one is collected only when this thread has a listener.
    const Entry entry{kind, WithoutLogins(message), IsFailure(kind) && first_listener ? StackText() : std::string()};
    Echo(entry);
    // Announcing an entry made inside a listener could recurse without end.
    if (!is_announcing) Listener::Announce(entry);
}

bool SetEcho(bool on) {
    return echoes.exchange(on);
}

void Exception(const std::exception& error) {
    Write(Kind::Exception, error.what());
}

Listener::Listener(std::function<void(const Entry&)> hear) : m_hear(std::move(hear)) {
    Listener** link = &first_listener;
    while (*link) link = &(*link)->m_next;
    *link = this;
}

Listener::~Listener() {
    // Destroyed by a listener that is being called: the walk in Announce must skip this one.
    if (next_to_hear == this) next_to_hear = m_next;
    // Must run on the constructing thread, since the walk relies on finding this listener in the
    // thread's own list.
    Listener** link = &first_listener;
    while (*link != this) link = &(*link)->m_next;
    *link = m_next;
}

void Listener::Announce(const Entry& entry) {
    is_announcing = true;
    for (Listener* listener = first_listener; listener; listener = next_to_hear) {
        // Read before the call, after which this listener may be gone.
        next_to_hear = listener->m_next;
        try {
            listener->m_hear(entry);
        } catch (const std::exception& error) {
            // Is only echoed, as is_announcing is still set; the next listener then gets its turn.
            Exception(error);
        }
    }
    is_announcing = false;
}

}  // namespace Log
