/*
 * Keeps the enabled listeners in the order of enabling, so when the last one goes, the one before
 * it hears again.
 */
#include "platform/sound/sound_listener.h"

#include <vector>

REGISTER_COMPONENT(SoundListener);

namespace {

std::vector<SoundListener*> live_listeners;

}  // namespace

Ref<SoundListener> SoundListener::Current() {
    return live_listeners.empty() ? nullptr : live_listeners.back();
}

void SoundListener::OnEnable() {
    live_listeners.push_back(this);
}

void SoundListener::OnDisable() {
    std::erase(live_listeners, this);
}
