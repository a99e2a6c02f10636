// A hook that a test answers.
#pragma once

#include <functional>

#include "base/hook.h"

// Fills a hook with any callable for as long as it lives:
//
//     const HookLoan<UiHooks::open_shop> loan([&](auto type) { opened = type; });
template <auto& HOOK>
class HookLoan {
public:
    template <class Answer>
    explicit HookLoan(Answer answer) : m_usual(HOOK.Fill(Caller(HOOK, std::move(answer)))) {}
    HookLoan(const HookLoan&) = delete;
    HookLoan& operator=(const HookLoan&) = delete;
    ~HookLoan() { HOOK.Fill(m_usual); }

private:
    template <class Result, class... Arguments, class Answer>
    static auto Caller(Hook<Result(Arguments...)>&, Answer answer) {
        static std::function<Result(Arguments...)> present;
        present = std::move(answer);
        return +[](Arguments... arguments) -> Result { return present(std::move(arguments)...); };
    }

    decltype(HOOK.Fill(nullptr)) m_usual;
};
