/*
 * Keeps a refusal in one shared record, to which all copies of an outcome point; a success has no
 * record. Taking the code through one copy therefore counts for all, and the record's destructor
 * reports what nobody took.
 */
#include "net/request.h"

#include "base/log.h"
#include "net/hooks.h"
#include "platform/loop/loop.h"
#include "protocol/result_codes.h"

// Shared by all copies of an outcome, so that its end is the moment at which nobody can take it any more.
struct Outcome::Refusal {
    ~Refusal() {
        if (is_taken) return;
        // Posted, so that the hooks don't run inside whatever drops the last copy. The fields are
        // copied because the record is gone by then.
        Loop::Post([code = code, what = what, is_told = is_told] {
            if (is_told) return NetHooks::uncover();
            Log::Error("{0} was refused: {1}", what, code);
            NetHooks::tell_of_refusal(code);
        });
    }

    ResultCode code = ResultCode::UNKNOWN_ERROR;
    std::string what;
    bool is_given_up = false;
    bool is_told = false;
    bool is_taken = false;
};

Outcome Outcome::Refused(ResultCode code, std::string_view what) {
    Outcome outcome;
    outcome.m_refusal = std::make_shared<Refusal>();
    outcome.m_refusal->code = code;
    outcome.m_refusal->what = what;
    return outcome;
}

Outcome Outcome::Told(ResultCode code) {
    const Outcome outcome = Refused(code, {});
    outcome.m_refusal->is_told = true;
    return outcome;
}

Outcome Outcome::GivenUp() {
    const Outcome outcome = Told(ResultCode::UNKNOWN_ERROR);
    outcome.m_refusal->is_given_up = true;
    // Taken at once, so its end neither logs nor calls a hook.
    outcome.TakeCode();
    return outcome;
}

ResultCode Outcome::Code() const {
    return m_refusal ? m_refusal->code : ResultCode::OK;
}

bool Outcome::IsGivenUp() const {
    return m_refusal && m_refusal->is_given_up;
}

bool Outcome::IsTold() const {
    return m_refusal && m_refusal->is_told;
}

bool Outcome::Take(ResultCode code) const {
    // The code is compared first, so a refusal with another code stays untaken. A success gives
    // false even when asked for OK.
    return Code() == code && TakeCode() != ResultCode::OK;
}

ResultCode Outcome::TakeCode() const {
    if (m_refusal) m_refusal->is_taken = true;
    return Code();
}
