/*
 * Works out the depths of nested panels and effects in one walk down the node tree. Place and
 * PlaceBelow call each other and hand down two numbers: the base depth, from which authored depths
 * count, and the depth of the nearest panel above. Effects take the latter as their sorting order.
 */
#include "ui/base/layering.h"

#include <algorithm>

#include "core/effects/eff_prf_data.h"
#include "platform/scene/node.h"
#include "platform/widgets/panel.h"
#include "ui/base/ui_base.h"
#include "ui/widgets/ku_effect.h"

namespace Kiln {

REGISTER_COMPONENT(KURelSortOrder);

}  // namespace Kiln

namespace Layering {
namespace {

using namespace Kiln;

// The authored depth is noted before it is first written over.
int RelativeDepthOf(Panel& panel) {
    Node& node = panel.GetNode();
    // Done once only, as later the panel has its placed depth. An authored 3 placed at 23 would
    // otherwise be read as 23 and end at 43 over a base of 20.
    if (!node.Get<KURelSortOrder>()) node.Add<KURelSortOrder>()->m_n_rel_sort_order = panel.Depth();
    return node.Get<KURelSortOrder>()->m_n_rel_sort_order;
}

// Authored depths count from the root of their template, which has the base depth.
void Place(Node& node, int base_depth, int outer_depth);

void PlaceBelow(const Node& node, int base_depth, int depth) {
    if (EffPrfDataOn2D* effect = node.Get<EffPrfDataOn2D>()) effect->SetSortOrder(depth);
    // The walk ends at such an effect; the nodes below it are not placed from here.
    if (KUEffect* effect = node.Get<KUEffect>()) return effect->SetSortOrder(depth);
    for (Node* child : node.Children()) Place(*child, base_depth, depth);
}

void Place(Node& node, int base_depth, int outer_depth) {
    // A widget that isn't a pane comes from its own template, so its authored depths count from
    // the panel around it.
    if (const UiBase* object = node.Get<UiBase>(); object && !object->IsPane()) base_depth = outer_depth;
    Panel* panel = node.Get<Panel>();
    // With base 20 and outer depth 20, a relative 3 gives 23. Inside that panel a relative 1 would
    // give 21, so it is raised to 24 to stay above.
    if (panel) SetDepth(*panel, std::max(base_depth + RelativeDepthOf(*panel), outer_depth + 1));
    PlaceBelow(node, base_depth, panel ? panel->Depth() : outer_depth);
}

}  // namespace

void SetDepth(Panel& panel, int depth) {
    panel.SetDepth(depth);
    panel.SetSortingOrder(depth);
    panel.SetUsesSortingOrder(true);
}

void PlaceContents(const Panel& panel) {
    PlaceBelow(panel.GetNode(), panel.Depth(), panel.Depth());
}

void PlaceWithinOuterPanel(Node& node) {
    if (const Panel* outer = Panel::Of(*node.Parent())) Place(node, outer->Depth(), outer->Depth());
}

}  // namespace Layering
