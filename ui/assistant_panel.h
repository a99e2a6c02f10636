// The base of the game's panels. ui/README.md tells how to write one.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "data/enums.h"
#include "data/sprite_type.h"
#include "platform/math/rect.h"
#include "ui/base/panel_base.h"

class Widget;
struct DialogParam;

// How a panel's basic tweens are played.
struct BasicMotion {
    bool forward = true;
    // The top bar comes and goes with them.
    bool with_top_bar = false;
    // The bar shows summon stones, not character stones.
    bool summon_stone = true;
    bool immediately = false;
};

// What every screen shares: the top bar or none, a fade, an opening and a closing motion, and the way back.
class AssistantPanel : public PanelBase {
public:
    COMPONENT(AssistantPanel, PanelBase);

    // The tweens of this group are its basic ones: `PositionTween from=0,200 group=1`.
    static constexpr int BASIC_TWEEN_GROUP = 1;

    // Plays its closing motion and takes it out of the history. Whoever waits for it gets the outcome.
    void Close(int outcome = 0);
    // Plays that motion alone, for whoever replaces the panel afterwards.
    void PlayClosing(std::function<void()> action) { StartEndDirect(std::move(action)); }
    // What the back key and the top bar's back button do.
    virtual void OnClickBack() { Close(); }
    // Before that, for the button alone, whose click waits for the action.
    virtual void OnPreClickBack(std::function<void()> action) { action(); }

    // What the top bar asks of the panel on top.
    bool enableTopbar() const { return m_b_enable_topbar; }
    virtual std::string GetPanelTitle() const { return {}; }
    virtual bool HidesBackButton() const { return false; }
    virtual bool HidesAssets() const { return false; }
    // A guide quest leads to a content that this kind of panel shows. True when it shows it now, in place; false when
    // the usual way there is to be taken.
    virtual bool ShowContentsInPlace(GameData::ContentsType) { return true; }
    // A guide quest leads elsewhere. The panel does what it must before it is left, and then takes the usual way
    // there, or one of its own.
    virtual void LeaveForContents(GameData::ContentsType, std::function<void()> usual_way) { usual_way(); }
    // Something was bought in the shop above it.
    virtual void RefreshAfterPurchase() {}
    // It was pushed with a dialog's record, and has just been shown.
    virtual void ShowDialog(const DialogParam&) {}

    // The rectangle that a panel clips to, in the world.
    static Rect CalcClipArea(const Panel& panel);

protected:
    // Its opening motion, after OnEnableProcess.
    virtual void StartBeginDirect() {}
    // Its closing motion, at whose end it calls the action. The input is locked meanwhile.
    virtual void StartEndDirect(std::function<void()> action) { action(); }

    // Plays the basic tweens of the nodes that are switched on; the action and the job follow the longest.
    virtual Job<> PlayBasicTween(BasicMotion motion, std::function<void()> act_on_after = {});
    // Puts the basic tweens back to their start, and stops them there.
    void ResetBasicTween();

    // Has all atlases of a kind loaded with the panel.
    void AddPreLoadAtlasList(GameData::SpriteType type);

    // On devices that can't draw a figure into a texture it stands among the widgets, in a panel of its own.
    void SetUi3DCharForBrokenAndroid(const Widget& texture, Node& parent, Node* spin) const;

    bool m_b_use_fade_motion = true;
    // It starts as the kind has it.
    bool m_b_enable_topbar = true;
    std::vector<Ref<NodeTween>> m_l_basic_tween;

private:
    void Prepare() final;
    void Appear() final;
    void Disappear() final;
    bool HasDefaultHandlers() const final { return true; }
    void OnUnhandledClick() final;

    void FadeIn();
    Routine CoWaitAsyncLoad(std::function<void()> pop);
    void MoveTopBar(BasicMotion motion);
};
