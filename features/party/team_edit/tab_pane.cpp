/*
 * Finds a pane's basic tweens below its own node, and the panel around it, which must exist
 * because Screen dereferences it.
 */
#include "features/party/team_edit/tab_pane.h"

#include "features/party/team_edit/team_edit_panel.h"
#include "platform/tween/node_tween.h"
#include "ui/panels.h"

REGISTER_COMPONENT(TabPane);

std::vector<Ref<NodeTween>> TabPane::Tweens() const {
    return NodeTween::InGroupBelow(GetNode(), AssistantPanel::BASIC_TWEEN_GROUP);
}

TeamEditPanel& TabPane::Screen() {
    return *FindPanel<TeamEditPanel>();
}
