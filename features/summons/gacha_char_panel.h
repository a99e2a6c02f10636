// The screen on which characters are summoned.
#pragma once

#include "features/summons/door.h"
#include "features/summons/summon_panel.h"

// Shows one of its three panes: the banners, the previews or the pacts.
class GachaCharPanel : public SummonPanel {
public:
    COMPONENT(GachaCharPanel, SummonPanel);

    using EnterType = Summoning::EnterType;

    void UpdateView(EnterType type);

    std::string GetPanelTitle() const override;
    bool HidesAssets() const override { return m_enter_type == EnterType::PREVIEW; }
    bool ShowContentsInPlace(GameData::ContentsType) override { return m_enter_type == EnterType::PACT; }

private:
    Ref<SummonPane> NODE(m_banners, "grp_banners");
    Ref<SummonPane> NODE(m_previews, "grp_previews");
    Ref<SummonPane> NODE(m_pacts, "grp_pacts");

    EnterType m_enter_type = EnterType::CHAR;
};
