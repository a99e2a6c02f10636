// How the builders of this folder set a motion going.
#pragma once

#include "platform/tween/motion.h"
#include "platform/tween/tween.h"

inline ObjectId IdOf(const Object* target) {
    return target ? target->Id() : ObjectId();
}

// A motion never runs without its target, so it may keep a plain pointer to it.
template <class Kind, class... Arguments>
Tween Launch(const Object* target, Arguments... arguments) {
    auto motion = std::make_unique<Kind>(std::move(arguments)...);
    motion->target = IdOf(target);
    return Tween(Motion::Launch(std::move(motion)));
}
