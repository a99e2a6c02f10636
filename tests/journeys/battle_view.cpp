// Moments of a battle that a script can't name.
#include "battle/view/m_skill_mgr.h"
#include "platform/draw/camera.h"
#include "tests/drive/driver.h"
#include "tests/drive/script.h"
#include "ui/input_lock.h"
#include "ui/interface.h"

// The camera work has to be running with the interface's camera off and events let through. If
// that moment never comes, the journey stops here.
SET_UP(close_up) {
    const auto is_close_up = [] {
        return MSkillMgr::inst()->currentCamWork && !InterfaceCamera().GetNode().IsActive() &&
               !KUCamera::ignoreAllEvents();
    };
    if (!driver.RunUntil(is_close_up, 300)) throw StepFailure("no close-up has come");
}
