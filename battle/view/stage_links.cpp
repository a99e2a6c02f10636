/*
 * Makes the links on first use; the Close hook assigns a fresh set over them.
 */
#include "battle/view/stage_links.h"

#include "platform/loop/loop.h"

namespace {

const PhaseHook FORGET(Phase::Close, [] { StageLinks::Get() = {}; });

}  // namespace

StageLinks& StageLinks::Get() {
    static StageLinks links;
    return links;
}
