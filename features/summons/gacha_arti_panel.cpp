/*
 * Runs the screen for weapons or armour with a single banner pane. The panel gives the pane its
 * type, and the title, the words, the pictures and the check for room follow from that type. The
 * shared banner code asks the pane defined here for what is particular to artifacts: the balance,
 * the wording and the way to more stones.
 */
#include "features/summons/gacha_arti_panel.h"

#include <algorithm>

#include "features/lobby/door.h"
#include "features/summons/banner_pane.h"
#include "state/remote_save_data.h"
#include "ui/pictures.h"
#include "ui/room_checks.h"
#include "ui/screen.h"

using GameData::ContentsType;
using GameData::GachaType;
using GameData::ItemCategory;
using GameData::SpriteType;

namespace {

constexpr UiText TITLE_OF_WEAPONS{3265};
constexpr UiText TITLE_OF_ARMOUR{3260};
constexpr UiText STANDARD_WEAPONS{3310};
constexpr UiText STANDARD_ARMOUR{2264};
constexpr UiText WEAPON_TAB{3315};
constexpr UiText ARMOUR_TAB{3263};
constexpr UiText WEAPON_CAPTION{3259};
constexpr UiText ARMOUR_CAPTION{3255};
constexpr UiText REALLY_PULL{3261};
constexpr UiText GO_TO_RECYCLING{3348};
constexpr UiText NO_ROOM{1868};
constexpr UiText MIGHT_NOT_FIT{2879};

}  // namespace

// The banners of artifacts. They cost character stones, which recycling brings, and are never free.
class ArtiBannerPane : public BannerPane {
public:
    COMPONENT(ArtiBannerPane, BannerPane);

    // A banner with a daily free pull is taken to run for good.
    bool CheckTimeExpired() const override {
        // The row is optional, so it is tested before it is read. Without one the answer of the
        // base stands.
        return BannerPane::CheckTimeExpired() && !(m_single_row && m_single_row->m_n_daily_free > 0);
    }
    std::optional<GameData::TutorialType> Manual() const override { return GameData::TutorialType::GACHA_ARTI; }

private:
    Wording Words() const override;
    int64_t GetGachaCurrency() const override { return Player().wallet().charStone(); }
    bool CheckRoom(int count) const override;
    WhenClosed AskToGetStones() const override { return Dialog::Ask(NOTICE_TITLE, GO_TO_RECYCLING); }
    void GoForStones() override;
    void ShowFeatured(int char_id) override;

    bool ShowsWeapons() const { return m_type == GachaType::ARTI_WPN; }

    Ref<Sprite> NODE(m_artifact, "spr_arti_0");
};

REGISTER_COMPONENT(ArtiBannerPane);
REGISTER_COMPONENT(GachaArtiPanel);

BannerPane::Wording ArtiBannerPane::Words() const {
    // The values follow the order of the fields in Wording: standard banner, pickup tab, pickup
    // caption, confirmation. Both kinds share the last.
    if (ShowsWeapons()) return {STANDARD_WEAPONS, WEAPON_TAB, WEAPON_CAPTION, REALLY_PULL};
    return {STANDARD_ARMOUR, ARMOUR_TAB, ARMOUR_CAPTION, REALLY_PULL};
}

// All results might be one and the same artifact.
bool ArtiBannerPane::CheckRoom(int count) const {
    const ItemCategory category = ShowsWeapons() ? ItemCategory::ARTI_WPN : ItemCategory::ARTI_ARM;
    // Tests each item of the category as if it came count times. For ten pulls, one artifact that
    // can't take ten more is enough to refuse, even if the real results would have fitted.
    const bool might_overflow = std::ranges::any_of(Tables().m_item_info.m_d_rows, [&](const auto& item) {
        return item.item_category == category && CheckItemCount(item.rcode, count) == HaveType::MAX_EXCEED;
    });
    if (might_overflow) Dialog::Warn(NO_ROOM, MIGHT_NOT_FIT);
    return !might_overflow;
}

void ArtiBannerPane::GoForStones() {
    constexpr ContentsType RECYCLING = ContentsType::CHAR_RECYCLE;
    // If the check fails the player stays on this screen. The constant needs no capture, as it is
    // constexpr.
    if (Lobby::CheckContents(RECYCLING)) Screen().LeaveFor([] { Lobby::Route(RECYCLING); });
}

void ArtiBannerPane::ShowFeatured(int char_id) {
    // The character's id picks the picture, and the type decides whether it is that character's
    // weapon or armour.
    SetAtlasToSpriteForChar(*m_artifact, ShowsWeapons() ? SpriteType::ARTIFACT_WEAPON : SpriteType::ARTIFACT_ARMOR,
                            char_id);
}

void GachaArtiPanel::UpdateView(GachaType type) {
    // The type goes in before the pane is set, because what the pane shows depends on it.
    m_banners->m_type = type;
    SetPane(*m_banners);
}

std::string GachaArtiPanel::GetPanelTitle() const {
    return ShowsWeapons() ? TITLE_OF_WEAPONS : TITLE_OF_ARMOUR;
}

bool GachaArtiPanel::ShowsWeapons() const {
    // The type is kept in the pane alone. The panel holds no copy, so the title can't disagree
    // with the banners.
    return m_banners->m_type == GachaType::ARTI_WPN;
}
