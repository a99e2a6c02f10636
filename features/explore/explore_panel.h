// The screen of the expeditions.
#pragma once

#include <string>
#include <vector>

#include "battle/view/figure/hosted_panel.h"
#include "core/view_timer.h"
#include "data/tables/mode_tables.h"

class Label;
class UICustomWrap;

// Lists the expeditions of five areas, with the time left of those under way. While it is on top, one that has run out
// is collected at once.
class ExplorePanel : public HostedPanel {
public:
    COMPONENT(ExplorePanel, HostedPanel);

private:
    void Init() override;
    void OnEnableProcess() override;
    void OnDisableProcess() override;
    std::string GetPanelTitle() const override;
    Routine CoEnter() override;

    void UpdateSearchingPartyCount() const;
    void UpdateSearchingTime() const;
    // Every second while a party is away.
    void UpdateExploreTime();
    // After a party has left or come home.
    void UpdateParties();

    HANDLER(OnToggle_rdb_tab_)(int number, bool on);

    std::vector<Ref<Toggle>> NODE(m_tabs, "rdb_tab_*");
    std::vector<Ref<Label>> NODE(m_tab_names, "rdb_tab_*/lbl_text");
    Ref<UICustomWrap> NODE(m_wrap_explore, "scv_area_list/grid");
    Ref<Label> NODE(m_parties_away, "lbl_qtt/lbl_own");
    Ref<Label> NODE(m_party_limit, "lbl_qtt/lbl_max");

    // Those of the area shown.
    std::vector<GameData::ExploreInfo> m_l_explore_info;
    ViewTimer m_explore_timer{1, this, &ExplorePanel::UpdateExploreTime};
    bool m_is_collecting = false;
};
