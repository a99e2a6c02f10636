// The panels that exist, and the history of those that are open.
#pragma once

#include <functional>
#include <map>
#include <memory>
#include <set>
#include <string_view>
#include <vector>

#include "platform/content/asset.h"
#include "ui/panel_type.h"
#include "ui/panels.h"

class RenderTexture;
struct DialogParam;

namespace Kiln {

// One entry of the history. A kind may stand there more than once; its entries then share the panel.
struct PanelStackParam {
    // Gives the blurred picture back, if it has one.
    void DropBlur();

    GAME_PANEL_TYPE panel_type{};
    Showing showing;
    // Whether showing it activates the panel. Below the top: whether the panel was hidden.
    bool b_set_active = true;
    int n_prev_max_depth = 0;
    std::shared_ptr<const DialogParam> dialog;
    // What the modal layer shows behind it.
    AssetRef<RenderTexture> modal_blur_texture;
    // It has been closed, and only waits for the lobby's reply.
    bool is_leaving = false;
    int outcome = 0;
    WhenClosed closed;
};

// Makes panels and widgets from their templates, keeps one panel of each kind, and decides the order of every step of
// showing and hiding one. GuiMgr owns it; screens go through that.
class PanelRuler : public Object {
public:
    using Entry = std::shared_ptr<PanelStackParam>;

    // Panels stand below one node, and idle widgets below the other.
    void Open(Node& panels, Node& idle_widgets);

    // The panel of a kind, made now or over frames if there is none. What can't be loaded is logged and gives none.
    Ref<AssistantPanel> RegistPanel(GAME_PANEL_TYPE kind);
    Job<Ref<AssistantPanel>> RegistPanelAsync(GAME_PANEL_TYPE kind);
    // Sets up a panel that exists and enters it under its kind. False when that is taken.
    bool RegistPanel(AssistantPanel& panel);
    Ref<AssistantPanel> GetPanel(GAME_PANEL_TYPE kind) const;
    // Destroys a panel, or all but some. The history stays as it is.
    void UnRegistPanel(GAME_PANEL_TYPE kind);
    void UnRegistAllPanel(const std::set<GAME_PANEL_TYPE>& exclude_panels);

    // A hidden panel that is not registered, and a hidden widget from the pool.
    Ref<AssistantPanel> CreatePanel(std::string_view template_name, Node* parent);
    Ref<UiBase> CreateWidget(std::string_view template_name, Node* parent);

    // Each of these three ends in one call of the after-show step.
    Entry PushPanel(GAME_PANEL_TYPE kind, Showing showing, std::shared_ptr<const DialogParam> dialog = nullptr);
    // Takes an entry out, wherever it stands. The only one stays: false, and no step.
    bool PopPanel(Entry entry);
    void GotoPanel(GAME_PANEL_TYPE kind);
    // Leaves one entry, without showing it.
    void GotoPanelOnlyHistory(GAME_PANEL_TYPE kind, const AssistantPanel* stays_shown = nullptr);
    void HideAllPanels(const AssistantPanel* kept = nullptr);

    // From the bottom up.
    const std::vector<Entry>& History() const { return m_history; }
    // The entry so far below the top, or null.
    Entry Peek(size_t down = 0) const;

    // Runs when a show has ended, with the panel, and whether that was active before. Without a panel nothing came up.
    std::function<void(PanelStackParam* entry, AssistantPanel* panel, bool was_active)> m_on_after_show_panel;

private:
    Ref<UiBase> AfterCreateUIObject(Node* node, std::string_view template_name) const;
    Ref<AssistantPanel> AsPanel(Node* node, std::string_view template_name) const;
    void OnDespawnGuiObject(Node& node) const;

    void ShowLastPanel();
    void ShowPanel(const Entry& entry, AssistantPanel* panel);
    void PutAway(GAME_PANEL_TYPE kind, GAME_PANEL_TYPE next) const;
    void TakeFromMiddle(size_t index);
    void StartAnew(const Entry& first, const AssistantPanel* kept, bool shows);

    Ref<Node> m_tf_panels;
    Ref<Node> m_tf_gui_object_pool;
    std::map<GAME_PANEL_TYPE, Ref<AssistantPanel>> m_d_panels;
    // The panels that are being made.
    std::map<GAME_PANEL_TYPE, Job<Ref<AssistantPanel>>> m_coming;
    std::vector<Entry> m_history;
};

}  // namespace Kiln
