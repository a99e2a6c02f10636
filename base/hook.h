// How a folder asks for what only a higher one can answer or do.
//
//     inline constinit Hook<void()> refresh_lobby;              // in the hooks.h of the folder that asks
//     FILL_HOOK(UiHooks::refresh_lobby, Lobby::Refresh);        // in any source of the room that answers
//
// An empty hook does nothing, and answers false or nothing. What is a plain value needs no hook: it stands in state/.
#pragma once

#include <utility>

template <class Signature>
class Hook;

// A place for one plain function.
template <class Result, class... Arguments>
class Hook<Result(Arguments...)> {
public:
    using Function = Result (*)(Arguments...);

    // Puts a function in, and gives the one that was there.
    Function Fill(Function function) { return std::exchange(m_function, function); }
    Result operator()(Arguments... arguments) const { return m_function ? m_function(arguments...) : Result(); }

private:
    Function m_function = nullptr;
};

#define FILL_HOOK(hook, ...) FILL_HOOK_IN(__LINE__, hook, __VA_ARGS__)
#define FILL_HOOK_IN(line, hook, ...) FILL_HOOK_IN_LINE(line, hook, __VA_ARGS__)
#define FILL_HOOK_IN_LINE(line, hook, ...) \
    [[maybe_unused]] static const auto HOOK_OF_LINE_##line = (hook).Fill(__VA_ARGS__)
