/*
 * Times the notice with a coroutine that releases its input hold before it closes the panel.
 */
#include "features/party/awakening/toast_skill_panel.h"

#include "ui/screen.h"

REGISTER_COMPONENT(ToastSkillPanel);

namespace {

constexpr float NOTICE_REMAIN_TIME = 2;

}  // namespace

Routine ToastSkillPanel::Stay() {
    InputHold hold;
    co_await Wait::Seconds(NOTICE_REMAIN_TIME);
    hold.Release();
    Close();
}
