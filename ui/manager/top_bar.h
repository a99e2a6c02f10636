// What the panel manager and the dialogs know of the top bar.
#pragma once

#include <functional>

#include "ui/assistant_panel.h"

// The base of the COMMON_TOP_BAR panel. It never enters the history: GuiMgr shows and hides it with the panel on top.
class TopBar : public AssistantPanel {
public:
    COMPONENT(TopBar, AssistantPanel);

    // Shows the parts and the title that go with a kind of panel.
    virtual void UpdateGroup(GAME_PANEL_TYPE kind, bool b_disable_tween) = 0;
    // Reads the wallet, the stamina and the guide quest anew.
    virtual void Refresh() = 0;
    // Shows the summon stones, or the character stones.
    virtual void UpdateGachaStone(bool b_summon_stone) = 0;
    virtual bool isSummonStone() const = 0;
    virtual void TogglePlusBtn(bool on) = 0;

    // Sets its tweens to the start of a direction, and plays them in one.
    virtual void ResetTween(bool b_forward) = 0;
    virtual void PlayTween(bool b_forward, std::function<void()> act_on_after, bool b_immediately) = 0;
};

// A dialog over a shop keeps the wallet in sight, but not its plus buttons. The first answers whether the panel on top
// is such a dialog, and if so takes them away; that dialog calls the second when it goes.
bool KeepWalletOverShop();
void ReturnPlusButtons();
