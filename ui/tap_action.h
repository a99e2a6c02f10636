// What a tap on a row or a cell does.
#pragma once

#include <functional>
#include <utility>

// A function that may have its own row drawn anew, which replaces it while it runs. An empty one does nothing.
template <class... Arguments>
class TapAction {
public:
    TapAction() = default;
    template <std::invocable<Arguments...> Action>
    TapAction(Action action) : m_action(std::move(action)) {}

    explicit operator bool() const { return static_cast<bool>(m_action); }
    void operator()(Arguments... arguments) const {
        if (const std::function running = m_action) running(std::move(arguments)...);
    }

private:
    std::function<void(Arguments...)> m_action;
};
