// The skins of the character whose details are open.
#pragma once

#include "data/tables/character_tables.h"
#include "state/characters/char_info.h"
#include "ui/assistant_widget.h"

class SiSkinWdgt;
class TeamEditPanel;
class UICustomWrap;

// Lets the player try each on, claim one that is earned, and wear one that is owned.
class SkinPane : public AssistantWidget {
public:
    COMPONENT(SkinPane, AssistantWidget);

    // The panel shows the figure and the stats.
    void UpdateView(CharRef character, TeamEditPanel& details);
    // Lists the skins anew, as after one was bought.
    void RefreshSkinWdgt(bool to_first_row = true);

private:
    void Init() override;

    void UpdateSkinWidget(SiSkinWdgt& row, int index);
    bool IsInEffect(int index) const;
    void Preview(int skin_id);
    Routine CoApply(int skin_id);
    Routine CoClaim();

    Ref<UICustomWrap> NODE(m_wrap_skin, "scv_skin/grid");

    Ref<TeamEditPanel> m_details;
    CharRef m_char_info;
    std::vector<GameData::CharSkin> m_skins;
    // The one that the figure wears now; 0 is none.
    int m_shown_skin_id = 0;
};
