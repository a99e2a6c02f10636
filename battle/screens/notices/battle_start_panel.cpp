/*
 * Loads the starting banner, plays it once and unloads it. ShowBanner lays it over the current
 * panel and waits, while the panel's own CoEnter flies the words in, flashes, fades and at last
 * sets m_has_faded, which ends the wait.
 */
#include "battle/screens/notices/battle_start_panel.h"

#include "battle/screens/door.h"
#include "platform/tween/node_tween.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

REGISTER_COMPONENT(BattleStartPanel);

namespace {

Routine ShowBanner() {
    const auto banner = (co_await LoadPanel(GAME_PANEL_TYPE::BATTLE_START, true)).As<BattleStartPanel>();
    if (banner) {
        const Ref<AssistantPanel> below = FindPanel(CurrentPanelType());
        banner->SetDepthRecursive(below ? below->GetMaxDepth() : 0);
        ShowAnew(&banner->GetNode());
        // The wait also ends when the banner is destroyed or hidden early; otherwise the flow that
        // awaits it would hang.
        co_await Wait::Until([banner] { return !banner || !banner->IsShown() || banner->isTweenFinish(); });
    }
    SetShown(banner, false);
    if (banner) banner->UnloadAssets();
}

}  // namespace

RoutineHandle BattleScreens::PlayStartBanner() {
    return StartFlow(ShowBanner());
}

void BattleStartPanel::Init() {
    m_b_use_fade_motion = false;
    m_b_dont_use_in_hideallpanels = true;
    m_b_need_reset_tweens_ondisable = false;
}

void BattleStartPanel::OnDisableProcess() {
    ResetBasicTween();
    m_fade->StopAtStart();
    SetShown(m_flash, false);
}

Routine BattleStartPanel::CoEnter() {
    // Cleared first, or the flag of an earlier showing would end the wait at once.
    m_has_faded = false;
    co_await PlayBasicTween({});
    SetShown(m_flash, true);
    co_await Wait::Seconds(m_f_start_tween_extra_time);
    m_fade->Replay();
    co_await Wait::Until([this] { return !m_fade->IsEnabled(); });
    m_has_faded = true;
}
