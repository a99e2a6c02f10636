// Setting an interface object up, showing and hiding it.
#include "ui/base/ui_base.h"

#include <algorithm>

#include "base/log.h"
#include "core/effects/eff_prf_data.h"
#include "core/screen_fitting.h"
#include "platform/draw/particle_system.h"
#include "platform/tween/node_tween.h"
#include "platform/widgets/panel.h"
#include "ui/base/control_binder.h"
#include "ui/base/embed.h"
#include "ui/base/layering.h"
#include "ui/base/node_path.h"
#include "ui/widgets/ku_effect.h"

namespace Kiln {

REGISTER_COMPONENT(UiBase);

namespace {

enum class Reach { Own, All };

// The nodes on and below one, as far as the panes.
void Gather(Node& node, std::vector<Node*>& nodes, std::vector<UiBase*>* panes = nullptr) {
    // The first node is taken even if it has an object itself. Below it, a pane is neither taken
    // nor entered, only listed if the caller wants the panes.
    nodes.push_back(&node);
    for (Node* child : node.Children()) {
        if (UiBase* pane = child->Get<UiBase>()) {
            if (panes) panes->push_back(pane);
        } else {
            Gather(*child, nodes, panes);
        }
    }
}

// Unlike Gather this leaves out the first node and takes the panes' own nodes, since a path may
// mean a pane. With Reach::Own it doesn't go into them.
void GatherAll(Node& node, std::vector<Node*>& nodes, Reach reach) {
    for (Node* child : node.Children()) {
        nodes.push_back(child);
        if (reach == Reach::All || !child->Get<UiBase>()) GatherAll(*child, nodes, reach);
    }
}

// The node itself, its component of a kind, or that of the widget which is embedded in it.
const Object* OfKind(const Node& node, TypeTag kind) {
    // A node isn't a component of itself, so Get couldn't find it.
    if (kind == TagOf<Node>()) return &node;
    if (const Component* own = node.Get(kind)) return own;
    const Embed* embed = node.Get<Embed>();
    return embed && embed->Embedded() ? embed->Embedded()->GetNode().Get(kind) : nullptr;
}

std::vector<const Object*> Fitting(const Bindings::NodeEntry& entry, const Node& root, std::span<Node* const> nodes) {
    std::vector<const Object*> found;
    // Without a slash rfind gives npos, and adding 1 wraps to 0, so the whole path is the last
    // step.
    const std::string_view last_step = entry.path.substr(entry.path.rfind('/') + 1);
    for (const Node* node : nodes) {
        // Most nodes are ruled out by their own name.
        if (node != &root && !NodePath::FitsName(last_step, node->Name())) continue;
        const Object* object = NodePath::Fits(entry.path, *node, root) ? OfKind(*node, entry.kind) : nullptr;
        if (object) found.push_back(object);
    }
    return found;
}

}  // namespace

// The order matters. Panes and embedded widgets must be there before paths are looked up. Prepare
// gives a panel its drawing panel before Init may use it, and the default handlers wait until Init
// has added its own. The flag comes last, so OnEnable and OnDisable do nothing until then.
void UiBase::SetUp() {
    if (m_b_is_initialized) return;
    SetUpPanes();
    FindNodes();
    TakeStock();
    FitToWideScreen();
    ControlBinder binder(*this);
    binder.BindHandlers();
    Prepare();
    Guarded([this] { Init(); });
    binder.BindDefaults();
    m_b_is_initialized = true;
}

float UiBase::GetMaxTweenDuration() const {
    float longest = 0;
    for (const NodeTween* tween : m_l_tweener) {
        // The delay counts too: 0.2 + 0.5 is longer than a tween of 0.6 without delay. With no
        // tweens the result is 0.
        if (tween) longest = std::max(longest, tween->delay + tween->duration);
    }
    return longest;
}

void UiBase::PlayTween(NodeTween* tween, bool forward) {
    if (tween && tween->GetNode().IsActive()) tween->Replay(forward);
}

std::vector<std::string> UiBase::IdleHandlers() const {
    std::vector<std::string> names;
    for (const Bindings::HandlerEntry& handler : m_bindings.handlers) {
        // Compared by name, because a derived class's handler hides its base's. The hidden one is
        // never marked, but isn't idle if its namesake is used.
        const auto serves = [&](const auto& other) { return other.is_used && other.name == handler.name; };
        if (std::ranges::none_of(m_bindings.handlers, serves)) names.emplace_back(handler.name);
    }
    return names;
}

std::vector<Node*> UiBase::OwnNodes() const {
    std::vector<Node*> nodes;
    Gather(GetNode(), nodes);
    return nodes;
}

void UiBase::OnEnable() {
    if (!m_b_is_initialized) return;
    // Pictures and depths are put right before Appear runs.
    RestorePictures();
    if (m_has_layers) Layering::PlaceWithinOuterPanel(GetNode());
    Appear();
}

void UiBase::OnDisable() {
    if (!m_b_is_initialized) return;
    Guarded([this] { Disappear(); });
    if (!m_b_need_reset_tweens_ondisable) return;
    // Goes backwards, so the first tween in the list is replayed last and has the final word where
    // several change the same thing.
    for (auto tween = m_l_tweener.rbegin(); tween != m_l_tweener.rend(); ++tween) {
        if (*tween) (*tween)->Replay();
    }
}

void UiBase::SetUpPanes() {
    std::vector<Node*> nodes;
    std::vector<UiBase*> panes;
    Gather(GetNode(), nodes, &panes);
    for (UiBase* pane : panes) {
        // Set before the pane's SetUp, in which its controls look for handlers in the objects
        // around it.
        pane->m_outer = this;
        pane->SetUp();
    }
    // The nodes were gathered beforehand, so the children that Create adds don't disturb the walk.
    for (const Node* node : nodes) {
        if (Embed* embed = node->Get<Embed>()) embed->Create();
    }
}

// The nodes within panes are looked at only for a path that fits none of its own.
void UiBase::FindNodes() {
    std::vector<Node*> own{&GetNode()}, all;
    GatherAll(GetNode(), own, Reach::Own);
    GatherAll(GetNode(), all, Reach::All);
    // The list is emptied as it is taken, since each entry is needed once.
    for (const Bindings::NodeEntry& entry : std::exchange(m_bindings.nodes, {})) {
        std::vector<const Object*> found = Fitting(entry, GetNode(), own);
        if (found.empty()) found = Fitting(entry, GetNode(), all);
        // An optional node may be absent, but even then two fits are an error unless the member is
        // a list. After an error the member stays empty.
        if (found.empty() ? !entry.is_optional : found.size() > 1 && !entry.is_family) {
            Log::Error("{0} in {1}: the path \"{2}\" fits {3} nodes with the wanted component.", GetClass().name,
                       GetNode().Name(), entry.path, found.size());
            continue;
        }
        for (const Object* object : found) entry.put(entry.member, object->Id());
    }
}

void UiBase::TakeStock() {
    for (Node* node : OwnNodes()) {
        for (const Ref<NodeTween> tween : node->GetAll<NodeTween>()) {
            // A tween that is disabled at set-up is left out, so it isn't reset on hiding and
            // doesn't count for the duration.
            if (tween->IsEnabled()) m_l_tweener.push_back(tween);
        }
        // Layering gives sorting orders to this component and not to particle systems, so one that
        // has none above it gets its own.
        if (node->Get<ParticleSystem>() && !node->GetAbove<EffPrfDataOn2D>()) node->Add<EffPrfDataOn2D>();
        m_has_layers |= node->Get<Panel>() || node->Get<EffPrfDataOn2D>() || node->Get<KUEffect>();
    }
    // A panel is placed by the history, and a pane with the class around it.
    m_has_layers &= !m_outer && !GetNode().Name().starts_with("pnl_");
    NotePictures();
}

// Between bars the interface keeps its shape, whatever the screen's.
void UiBase::FitToWideScreen() const {
    // Only the outermost object scales; a pane that did so too could be scaled twice.
    const float scale = applySafeArea && !m_outer ? SafeAreaWidthScale() : 1;
    if (scale == 1) return;
    for (Node* child : GetNode().Children()) {
        const Vec3 now = child->LocalScale();
        // Multiplies the present scale, so it must run once: 0.8 applied twice would give 0.64.
        // SetUp's flag sees to that.
        if (child->Name().starts_with("wdgt_center")) child->SetLocalScale({now.x * scale, now.y * scale, 1});
    }
}

}  // namespace Kiln
