// The border at which an error of our own program stops.
#pragma once

// Logs the exception that is being handled.
void LogCurrentException();

// Runs a handler, a frame call or the like. An error ends only this call: it is logged, and the result is false.
template <class Call>
bool Guarded(Call&& call) {
    try {
        call();
        return true;
    } catch (...) {
        LogCurrentException();
        return false;
    }
}
