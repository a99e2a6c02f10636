// The base of the game's panels. ui/README.md tells how to write one.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "base/enum.h"
#include "data/enums.h"
#include "data/sprite_type.h"
#include "platform/math/rect.h"
#include "ui/base/ui_base.h"
#include "ui/panel_kind.h"

class Panel;
class Widget;
struct DialogParam;

namespace Kiln {
class PanelRuler;
}

// How the top bar goes with a panel: not at all, as long as that is shown, or in and out with its basic tweens.
ENUM(TopBarUse, None, Steady, Sliding);

// How a panel's basic tweens are played.
struct BasicMotion {
    bool forward = true;
    // The top bar comes and goes with them.
    bool with_top_bar = false;
    // The bar shows summon stones, not character stones.
    bool summon_stone = true;
    bool immediately = false;
};

// An interface object with a place in the order of drawing. The history gives it its depth each time that it is shown;
// its inner panels and effects follow. Every screen also has the top bar or none, a fade, a way in and a way out, and
// the way back.
class AssistantPanel : public UiBase {
public:
    COMPONENT(AssistantPanel, UiBase);

    // The kind that its template is named after.
    GAME_PANEL_TYPE Kind() const { return m_kind; }
    Ref<Panel> uiPanel() const { return m_ui_panel; }
    int Depth() const;

    // Places it 10 above a depth.
    void SetDepthRecursive(int prev_max_depth);
    // The highest depth among it and its inner panels.
    int GetMaxDepth() const;
    // Places an inner panel 1 above a depth.
    static void SetPanelDepth(Panel& panel, int depth);

    // Loads an atlas over frames and holds it until its assets are released. It doesn't close meanwhile.
    Job<AssetRef<Atlas>> LoadAtlasAsync(std::string name);
    bool IsLoadingAtlases() const { return m_pending_atlases > 0; }

    // A backdrop that is to stay on the screen between this panel and the next.
    virtual Ref<Node> GetPanelBackground() const { return nullptr; }

    // The template says what lies above the panel, and what that goes without.
    TopBarUse FIELD(top_bar);
    bool FIELD(without_back);
    bool FIELD(without_assets);

    // The tweens of this group are its basic ones: `PositionTween from=0,200 group=1`.
    static constexpr int BASIC_TWEEN_GROUP = 1;

    // Goes its way out and takes it out of the history. Whoever waits for it gets the outcome.
    void Close(int outcome = 0);
    // Goes its way out for another screen, to which the action leads. If that leads nowhere, the panel comes in again.
    void LeaveFor(std::function<void()> action);
    // What the back key and the top bar's back button do.
    virtual void OnClickBack() { Close(); }

    // What the top bar asks of the panel on top.
    bool enableTopbar() const { return m_b_enable_topbar; }
    virtual std::string GetPanelTitle() const { return {}; }
    virtual bool HidesBackButton() const { return without_back; }
    virtual bool HidesAssets() const { return without_assets; }
    // A guide quest leads to a content that this kind of panel shows. True when it shows it now, in place; false when
    // the usual way there is to be taken.
    virtual bool ShowContentsInPlace(GameData::ContentsType) { return true; }
    // A guide quest leads elsewhere. The panel does what it must before it is left, and then takes the usual way
    // there, or one of its own.
    virtual void LeaveForContents(GameData::ContentsType, std::function<void()> usual_way) { usual_way(); }
    // It has stayed open below a pop-up or the shop, and is on top again. The player may own other things now: it shows
    // them, and keeps its place.
    virtual void OnUncovered() {}
    // It was pushed with a dialog's record, and has just been shown.
    virtual void ShowDialog(const DialogParam&) {}

    // The rectangle that a panel clips to, in the world.
    static Rect CalcClipArea(const Panel& panel);

protected:
    friend class Kiln::PanelRuler;

    void Appear() override;

    // The way in, after OnEnableProcess, and the way out, with the input locked. Where the top bar slides they move the
    // basic tweens with it, and the way out ends under a cover; elsewhere they do nothing.
    virtual Routine CoEnter();
    virtual Routine CoLeave();
    // The steps of the two. The cover stays until what comes next is up.
    virtual Routine CoSlideIn();
    virtual Routine CoSlideOut();
    Job<> CoverWayOut();
    // What follows the way out: the panel leaves the history. A screen with a game state of its own leaves that.
    virtual void Pop(int outcome);

    // Plays the basic tweens of the nodes that are switched on. The job ends with the longest.
    Job<> PlayBasicTween(BasicMotion motion);
    // Puts the basic tweens back to their start, and stops them there.
    void ResetBasicTween();

    // Has all atlases of a kind loaded with the panel.
    void AddPreLoadAtlasList(GameData::SpriteType type);

    // On devices that can't draw a figure into a texture it stands among the widgets, in a panel of its own.
    void SetUi3DCharForBrokenAndroid(const Widget& texture, Node& parent, Node* spin) const;

    // It stays when all panels are hidden.
    bool m_b_dont_use_in_hideallpanels = false;
    bool m_b_use_fade_motion = true;
    // Whether the top bar is there now.
    bool m_b_enable_topbar = false;
    std::vector<Ref<NodeTween>> m_l_basic_tween;

private:
    void Prepare() final;
    void Disappear() final;
    bool HasDefaultHandlers() const final { return true; }
    void OnUnhandledClick() final;

    void FadeIn();
    void MoveTopBar(BasicMotion motion);
    void Enter();
    static Routine CoClose(Ref<AssistantPanel> panel, int outcome);
    static Routine CoLeaveFor(Ref<AssistantPanel> panel, std::function<void()> action);
    static Routine CoGoOut(Ref<AssistantPanel> panel);
    static void LiftCover(AssistantPanel* panel);

    GAME_PANEL_TYPE m_kind{};
    Ref<Panel> m_ui_panel;
    int m_pending_atlases = 0;
    RoutineHandle m_way_in;
    bool m_covers_way_out = false;
};
