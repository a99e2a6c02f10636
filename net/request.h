// How every request to a server answers: with its value, or with a result code.
//
//     if (const auto seed = co_await ReqDungeonEnterRequest(stage, party)) OpenBattle(*seed);
//
//     const auto match = co_await ReqArenaMatch();
//     if (match.Take(ResultCode::ARENA_NO_OPPONENT_FOUND)) TellNobodyIsThere();
//
//     ReqAvatar(char_no, skin).Then(this, [this](const Answer<>& answer) { ... });
//
// A refusal that nobody takes is logged and gets the common notice, once the last copy of its answer is gone. So keep
// neither an answer nor a request that has ended.
#pragma once

#include <memory>
#include <optional>
#include <variant>

#include "platform/routine/job.h"
#include "protocol/result_code.h"

using protos::ResultCode;

// What all answers tell, whatever their value.
class Outcome {
public:
    // A success.
    Outcome() = default;
    // A refusal. `what` names the request in the log.
    static Outcome Refused(ResultCode code, std::string_view what);
    // A refusal of which the player knows; or, with TEMPORARY_ERROR, need not know, since the server was only busy.
    static Outcome Told(ResultCode code);
    // The player knows, and the game goes elsewhere by itself. Its code is UNKNOWN_ERROR, and it needs no taking.
    static Outcome GivenUp();

    explicit operator bool() const { return !m_refusal; }
    // Only looks: the refusal is not taken by it.
    ResultCode Code() const;
    bool IsGivenUp() const;
    // Whether the player knows already. Whoever would tell what a refusal means asks this first.
    bool IsTold() const;

    // Whether it was refused with this code. If so, telling the player is now up to the caller.
    bool Take(ResultCode code) const;
    // The code, whichever it is. Telling the player is now up to the caller.
    ResultCode TakeCode() const;

private:
    struct Refusal;

    std::shared_ptr<Refusal> m_refusal;
};

// An outcome with the value of a success. Asking a refusal for its value raises an error.
template <class Value = std::monostate>
class Answer : public Outcome {
public:
    Answer(Value value = {}) : m_value(std::move(value)) {}
    // Passes on a failure, also that of another request.
    static Answer Failed(const Outcome& failure) { return Answer(failure, std::nullopt); }

    const Value& operator*() const { return m_value.value(); }
    const Value* operator->() const { return &m_value.value(); }

private:
    Answer(const Outcome& failure, std::nullopt_t) : Outcome(failure) {}

    std::optional<Value> m_value;
};

// A request under way; all copies are the same request. It always ends, and only once. The player's state is changed
// whether or not anybody still listens. A handler left with Then runs at the very moment of the answer; a routine that
// awaits it goes on later in that frame.
template <class Value = std::monostate>
class Request : public Job<Answer<Value>> {
public:
    // Requests that have ended without anything being sent: a short-cut, and one that makes no sense.
    static Request Done(Value value = {}) { return Request().Succeed(std::move(value)); }
    static Request Refused(ResultCode code, std::string_view what) {
        return Request().Fail(Outcome::Refused(code, what));
    }

    // For whoever carries it out.
    const Request& Succeed(Value value = {}) const {
        this->Finish(Answer<Value>(std::move(value)));
        return *this;
    }
    const Request& Fail(const Outcome& failure) const {
        this->Finish(Answer<Value>::Failed(failure));
        return *this;
    }

    // Takes any refusal beforehand: the player hears nothing of it.
    Request Quietly() const {
        this->Then([](const Outcome& outcome) { outcome.TakeCode(); });
        return *this;
    }

    // Done when the exchange first fails on its way. Success may still follow, after a retry.
    Job<> trouble;
};
