// The panel manager. Only ui/ knows it: panels.h has what screens need, and interface.h what stands beside them.
#pragma once

#include <functional>
#include <set>
#include <string>

#include "core/single_ton.h"
#include "ui/manager/panel_ruler.h"
#include "ui/panel_type.h"

class Camera;
class CommonModalPanel;
class CommonTopBarPanel;
class Outcome;
class Root;

// Opens and closes every kind of panel, follows the one on top with the top bar and the modal layer, and routes the
// back key. Each push, pop and goto holds the input lock until its panel is up. The lobby is the root of the history:
// it is never popped, and every way back to it refreshes it first.
class GuiMgr : public Kiln::SingleTon<GuiMgr> {
public:
    COMPONENT(GuiMgr, SingleTon);

    using PanelStackParam = Kiln::PanelStackParam;

    // Registers the panels of the boot scene.
    void Open();
    // Makes what needs the bundles: the top bar, the push banner, the loading widgets and the click sound.
    void RegistExportedPanels();
    // Makes a panel at once, if there is none.
    Ref<AssistantPanel> RegisterSinglePanel(GAME_PANEL_TYPE kind) { return m_panel_ruler.RegistPanel(kind); }
    // Destroys all panels that can be made again.
    void UnRegistAllPanel() { m_panel_ruler.UnRegistAllPanel(m_kept_kinds); }
    Kiln::PanelRuler& Ruler() { return m_panel_ruler; }

    Ref<AssistantPanel> GetPanel(GAME_PANEL_TYPE kind) const { return m_panel_ruler.GetPanel(kind); }
    Ref<AssistantPanel> GetCurrentPanel() const { return GetPanel(GetCurrentPanelType()); }
    const PanelStackParam* GetCurrentPanelParam() const { return m_panel_ruler.Peek().get(); }
    GAME_PANEL_TYPE GetCurrentPanelType() const { return KindAt(0); }
    GAME_PANEL_TYPE PeekPrevPanel() const { return KindAt(1); }

    // Gives a panel with its assets, or none; behind a loading screen if it has to be made.
    Job<Ref<AssistantPanel>> PreRegistPanel(GAME_PANEL_TYPE kind, bool b_need_check_asset = false);
    // Whether having a panel ready would take a while.
    bool NeedsLoading(GAME_PANEL_TYPE kind) const;
    WhenClosed PushPanel(GAME_PANEL_TYPE kind, Showing showing);
    // Pushes a pop-up that gets a dialog's record each time that it comes to the top.
    WhenClosed PushPanel(GAME_PANEL_TYPE kind, DialogParam dialog);

    // Closes the topmost panel of a kind, without its closing motion. Below the last lies the lobby.
    void ClosePanel(GAME_PANEL_TYPE kind, int outcome = 0);
    // Makes a kind the only entry, and shows it or not.
    void GotoPanel(GAME_PANEL_TYPE kind);
    void GotoPanelOnlyHistory(GAME_PANEL_TYPE kind, GAME_PANEL_TYPE stays_shown = {});
    // Whether the next screen is pushed onto the lobby alone.
    void LeaveWithNextScreen(bool on) { m_leaves_with_next_screen = on; }
    void HideAllPanels() { m_panel_ruler.HideAllPanels(); }

    // What the back key and the top bar's button do.
    void OnBtnBack();

    // The top bar, or none. Hides are counted, and a show takes one back.
    Ref<CommonTopBarPanel> topBar() const;
    void ShowTopBar(TopBarShowing showing = {});
    Job<> HideTopBar();

    Ref<CommonModalPanel> modalPanel() const { return m_modal_panel; }
    bool isModalActive() const;
    void HideModalPanel() const;
    bool ToggleBlurInModalPanel(bool on) const;
    // Puts the modal layer, while it is shown, at a depth.
    void SetModalDepthMandatory(int depth) const;
    // The punch with which a pop-up appears.
    static void ModalPanelOnMotion(Node& node);
    // Keeps the backdrop of the panel on top on the screen until the next panel is up.
    void BgDetachProcess();

    Ref<Root> uiRoot() const;
    Ref<Camera> uiCamera() const { return m_ui_camera; }
    // The size of the interface in units.
    int GetScaledFullWidth() const { return m_n_content_width; }
    int GetScaledFullHeight() const { return m_n_content_height; }
    // The plain ground behind all panels.
    void ShowBaseBg(bool on) const { m_go_base_bg->SetActive(on); }

    // Whether an effect plays where a touch ends.
    bool m_b_is_active_touch_effect = false;

private:
    using Entry = Kiln::PanelRuler::Entry;

    void RegistImportedPanels();
    Ref<AssistantPanel> RegistAboveHistory(GAME_PANEL_TYPE kind, int depth);
    GAME_PANEL_TYPE KindAt(size_t down) const;

    void OnAfterShowPanel(PanelStackParam* entry, AssistantPanel* panel, bool was_active);
    void Surround(PanelStackParam& entry, AssistantPanel& panel, bool was_active);
    void FollowWithTopBar(const PanelStackParam& entry, const AssistantPanel& panel);
    void ShowModalPanel(PanelStackParam& entry, const AssistantPanel& panel) const;
    void ReturnBackground();

    void RefreshLobby(std::function<void(const Outcome&)> then);

    void OnFrame() override;
    bool TakeBackKey();
    void PlayTouchEffect() const;
    void WatchScreenSize();

    Ref<Camera> FIELD(m_ui_camera);
    Ref<Node> FIELD(m_tf_panels);
    Ref<Node> FIELD(m_tf_gui_object_pool);
    Ref<Node> FIELD(m_go_base_bg);
    Ref<Node> FIELD(m_detach_bg_parent);

    Kiln::PanelRuler m_panel_ruler;
    Ref<CommonModalPanel> m_modal_panel;
    // The kinds that outlast a change of language.
    std::set<GAME_PANEL_TYPE> m_kept_kinds;
    // The backdrop that is kept on the screen, and where it belongs.
    Ref<Node> m_panel_bg_object;
    Ref<Node> m_panel_bg_parent;
    int m_panel_bg_index = 0;
    int m_n_topbar_hide_count = 0;
    bool m_leaves_with_next_screen = false;
    // For whoever waits until the bar has slid out. Showing it again ends the wait too.
    Job<> m_top_bar_gone;
    int m_n_content_width = 0;
    int m_n_content_height = 0;
    Vec2 m_origin_resolution;
};
