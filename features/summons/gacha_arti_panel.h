// The screen on which weapons or armour are summoned.
#pragma once

#include "features/summons/summon_panel.h"

class BannerPane;
namespace GameData {
enum class GachaType : int32_t;
}

// Shows the banners of one kind of artifact. Each belongs to a character, whose figure stands beside it.
class GachaArtiPanel : public SummonPanel {
public:
    COMPONENT(GachaArtiPanel, SummonPanel);

    void UpdateView(GameData::GachaType type);

    std::string GetPanelTitle() const override;
    // A guide quest leads only to the weapons.
    bool ShowContentsInPlace(GameData::ContentsType) override { return ShowsWeapons(); }

private:
    bool ShowsWeapons() const;

    Ref<BannerPane> NODE(m_banners, "grp_banners");
};
