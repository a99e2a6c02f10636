// Making and registering panels and widgets.
#include "ui/manager/panel_ruler.h"

#include "base/log.h"
#include "core/assets/pool_mgr.h"
#include "platform/scene/layers.h"
#include "ui/assistant_panel.h"
#include "ui/panel_type.h"

namespace Kiln {
namespace {

// Ends a job with a panel once that has its assets, or at once with none.
void FinishWhenLoaded(const Job<Ref<AssistantPanel>>& job, Ref<AssistantPanel> panel) {
    if (!panel) return job.Finish();
    panel->LoadAssets().Then([job, panel] { job.Finish(panel); });
}

}  // namespace

// Must come before panels or widgets are made, since the creating methods use both nodes as
// parents.
void PanelRuler::Open(Node& panels, Node& idle_widgets) {
    m_tf_panels = panels;
    m_tf_gui_object_pool = idle_widgets;
    PoolMgr::inst()->m_on_after_despawn_gui_objs.Add(this, &PanelRuler::OnDespawnGuiObject);
}

// Doesn't wait for the assets, as CreatePanel only starts their loading. A RegistPanelAsync still
// running for the same kind then throws its own node away and ends with this panel.
Ref<AssistantPanel> PanelRuler::RegistPanel(GAME_PANEL_TYPE kind) {
    if (GetPanel(kind)) return GetPanel(kind);
    const Ref<AssistantPanel> panel = CreatePanel(TemplateOf(kind), m_tf_panels);
    if (!panel) return nullptr;
    RegistPanel(*panel);
    return panel;
}

Job<Ref<AssistantPanel>> PanelRuler::RegistPanelAsync(GAME_PANEL_TYPE kind) {
    // Callers who ask while the kind is being made share one job, so the template is requested
    // once.
    if (m_coming.contains(kind)) return m_coming[kind];
    const Job<Ref<AssistantPanel>> job;
    if (GetPanel(kind)) {
        FinishWhenLoaded(job, GetPanel(kind));
        return job;
    }

    // Entered before the request starts. Were that to end at once, its callback would otherwise
    // erase first, and the kind would stay marked as coming.
    m_coming[kind] = job;
    const std::string name = TemplateOf(kind);
    PoolMgr::inst()->CreateAsync(name, {.parent = m_tf_panels, .active = false}).Then(this, [=, this](Ref<Node> node) {
        // Erased before the job ends, so that a listener who asks again gets the registered panel
        // or a new attempt.
        m_coming.erase(kind);
        if (GetPanel(kind)) {
            // It was registered at once meanwhile.
            if (node) node->Destroy();
        } else if (AssistantPanel* panel = AsPanel(node, name)) {
            RegistPanel(*panel);
        }
        // Looked up anew, as it may be the panel just entered or one registered meanwhile. After a
        // failure there is none, and the job ends empty.
        FinishWhenLoaded(job, GetPanel(kind));
    });
    return job;
}

bool PanelRuler::RegistPanel(AssistantPanel& panel) {
    // A panel that came through AsPanel has been set up once already, so SetUp must bear a second
    // call.
    panel.SetUp();
    if (GetPanel(panel.Kind())) return false;
    m_d_panels[panel.Kind()] = panel;
    return true;
}

Ref<AssistantPanel> PanelRuler::GetPanel(GAME_PANEL_TYPE kind) const {
    const auto found = m_d_panels.find(kind);
    return found == m_d_panels.end() ? nullptr : found->second;
}

void PanelRuler::UnRegistPanel(GAME_PANEL_TYPE kind) {
    if (const Ref<AssistantPanel> panel = GetPanel(kind)) {
        PutAway(kind, GAME_PANEL_TYPE::None);
        panel->GetNode().Destroy();
    }
    m_d_panels.erase(kind);
}

void PanelRuler::UnRegistAllPanel(const std::set<GAME_PANEL_TYPE>& exclude_panels) {
    // Walks a copy, because UnRegistPanel erases from m_d_panels and would invalidate the loop's
    // iterator.
    for (const auto& [kind, panel] : std::map(m_d_panels)) {
        if (!exclude_panels.contains(kind)) UnRegistPanel(kind);
    }
}

Ref<AssistantPanel> PanelRuler::CreatePanel(std::string_view template_name, Node* parent) {
    const Ref<Node> node = PoolMgr::inst()->Create(template_name, {.parent = parent, .active = false});
    const Ref<AssistantPanel> panel = AsPanel(node, template_name);
    if (panel) panel->LoadAssets();
    return panel;
}

Ref<UiBase> PanelRuler::CreateWidget(std::string_view template_name, Node* parent) {
    const Ref<Node> node = PoolMgr::inst()->Spawn(
        template_name, {.parent = parent ? parent : m_tf_gui_object_pool.Get(), .active = false});
    const Ref<UiBase> widget = AfterCreateUIObject(node, template_name);
    if (widget) widget->LoadAssets();
    return widget;
}

// A template that names no class gets the one of its own name.
Ref<UiBase> PanelRuler::AfterCreateUIObject(Node* node, std::string_view template_name) const {
    if (!node) return nullptr;
    // Only objects on these two layers take over the parent's; a template on another layer keeps
    // its own. OnDespawnGuiObject puts widgets back on UI, so a reused one follows its new parent.
    if (node->Layer() == Layers::DEFAULT || node->Layer() == Layers::UI)
        node->SetLayerOfSubtree(node->Parent()->Layer());
    const std::string script = node->Get<UiBase>() ? "" : GetScriptName(template_name);
    if (!script.empty()) node->Add(script);
    // A panel template without a class still gets a plain AssistantPanel, while other templates
    // fall back to UiBase below.
    if (!node->Get<UiBase>() && template_name.starts_with("pnl_")) {
        Log::Error("해당 Panel에 맞는 스크립트가 없습니다 Name : {0}", template_name);
        node->Add<AssistantPanel>();
    }
    const Ref<UiBase> object = node->GetOrAdd<UiBase>();
    object->SetUp();
    return object;
}

Ref<AssistantPanel> PanelRuler::AsPanel(Node* node, std::string_view template_name) const {
    return AfterCreateUIObject(node, template_name).As<AssistantPanel>();
}

void PanelRuler::OnDespawnGuiObject(Node& node) const {
    node.SetLayerOfSubtree(Layers::UI);
    node.SetParent(m_tf_gui_object_pool);
}

}  // namespace Kiln
