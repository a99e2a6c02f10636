/*
 * Reaches through the GlobalApp singleton to an object it owns, checking on each call that both
 * exist and throwing std::logic_error otherwise.
 */
#include "state/present.h"

#include <stdexcept>

#include "state/global_app.h"

namespace {

// The pointer to member lets one check serve all three.
template <class T>
T& Held(std::unique_ptr<T> GlobalApp::* member, const char* complaint) {
    const Ref<GlobalApp> app = GlobalApp::inst();
    if (!app || !((*app).*member)) throw std::logic_error(complaint);
    return *((*app).*member);
}

}  // namespace

RemoteSaveData& Player() {
    return Held(&GlobalApp::m_rsd, "GlobalApp is not open");
}

LocalSaveData& LocalData() {
    return Held(&GlobalApp::m_lsd, "GlobalApp is not open");
}

GameData::LocalGameData& Tables() {
    return Held(&GlobalApp::m_lgd, "The game tables are not loaded");
}
