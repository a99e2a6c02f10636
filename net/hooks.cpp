/*
 * Keeps the one NetHooks and resets it at the Close phase.
 */
#include "net/hooks.h"

#include "platform/loop/loop.h"

namespace {

const PhaseHook CLOSE(Phase::Close, [] { NetHooks::Get() = {}; });

}  // namespace

NetHooks& NetHooks::Get() {
    static NetHooks hooks;
    return hooks;
}
