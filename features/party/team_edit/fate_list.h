// A character's fates. Its node has six of the style :fate_entry below it, named grp_fate_0 to grp_fate_5.
#pragma once

#include "features/party/team_edit/tab_pane.h"
#include "platform/math/color.h"

// What each fate is called, asks for and brings; those that are fulfilled shine.
class FateList : public AssistantWidget {
public:
    COMPONENT(FateList, AssistantWidget);

    void UpdateView(const CharInfo& character);

private:
    void UpdateFate(const CharInfo& character, int index) const;

    Color FIELD(m_fulfilled_color);

    std::vector<Ref<Label>> NODE(m_titles, "grp_fate_*/lbl_title");
    std::vector<Ref<Label>> NODE(m_conditions, "grp_fate_*/lbl_condition");
    std::vector<Ref<Label>> NODE(m_stats, "grp_fate_*/lbl_option_name");
    std::vector<Ref<Label>> NODE(m_values, "grp_fate_*/lbl_option");
    std::vector<Ref<Node>> NODE(m_lights, "grp_fate_*/spr_slot/spr_light");
};

// The tab of the details that shows them.
class FatePane : public TabPane {
public:
    COMPONENT(FatePane, TabPane);

    void UpdateView(CharRef character, TeamEditTab) override { m_list->UpdateView(*character); }

private:
    Ref<FateList> NODE(m_list, "grp_fates");
};
