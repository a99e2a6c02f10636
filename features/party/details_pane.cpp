/*
 * Gathers the pane's own tweens of the basic group, and reaches the details panel, which must
 * exist by then.
 */
#include "features/party/details_pane.h"

#include "features/party/team_edit_panel.h"
#include "platform/tween/node_tween.h"
#include "ui/panels.h"

REGISTER_COMPONENT(DetailsPane);

std::vector<Ref<NodeTween>> DetailsPane::Tweens() const {
    return NodeTween::InGroupBelow(GetNode(), AssistantPanel::BASIC_TWEEN_GROUP);
}

TeamEditPanel& DetailsPane::Details() {
    return *FindPanel<TeamEditPanel>();
}
