#include "features/party/details_pane.h"

#include "features/party/team_edit_panel.h"
#include "platform/tween/node_tween.h"
#include "ui/panels.h"

REGISTER_COMPONENT(DetailsPane);

std::vector<Ref<NodeTween>> DetailsPane::Tweens() const {
    std::vector<Ref<NodeTween>> tweens = GetNode().GetAllBelow<NodeTween>();
    std::erase_if(tweens, [](const NodeTween* tween) { return tween->group != AssistantPanel::BASIC_TWEEN_GROUP; });
    return tweens;
}

TeamEditPanel& DetailsPane::Details() {
    return *FindPanel<TeamEditPanel>();
}
