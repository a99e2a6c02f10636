// The part of the door that opens the roster.
#include "features/party/door.h"
#include "features/party/team_edit_gate/team_edit_gate_panel.h"
#include "ui/panels.h"

void Party::OpenTeamEditGate(GameData::ContentsType content) {
    ShowScreen<TeamEditGatePanel>(content);
}

bool Party::HasTeamEditGateHostAppeared() {
    const Ref<TeamEditGatePanel> roster = FindPanel<TeamEditGatePanel>();
    return roster && roster->m_b_tutorial;
}
