/*
 * Switches the character screen between banners, previews and pacts. The chosen tab is kept in
 * m_enter_type, from which the title and the panel's other answers follow. The banner pane defined
 * here gives the shared banner code the words, the balance, the check for room and the free pulls
 * of characters.
 */
#include "features/summons/gacha_char_panel.h"

#include "data/local_game_data.h"
#include "features/shop/door.h"
#include "features/summons/banner_pane.h"
#include "state/remote_save_data.h"
#include "ui/room_checks.h"
#include "ui/screen.h"

namespace {

constexpr UiText TITLE_OF_BANNERS{3382};
constexpr UiText TITLE_OF_PREVIEWS{3243};
constexpr UiText TITLE_OF_PACTS{3183};
constexpr UiText STANDARD_BANNER{5100};
constexpr UiText FEATURED{3255};
constexpr UiText REALLY_PULL{3253};
constexpr UiText SHORT_OF_STONES{2439};
constexpr UiText GO_TO_SHOP{2453};

}  // namespace

// The banners of characters. They cost summon stones, which the shop sells, and may have a free pull each day.
class CharBannerPane : public BannerPane {
public:
    COMPONENT(CharBannerPane, BannerPane);

private:
    Wording Words() const override { return {STANDARD_BANNER, FEATURED, FEATURED, REALLY_PULL}; }
    int64_t GetGachaCurrency() const override { return Player().wallet().gcharTotal(); }
    bool CheckRoom(int count) const override { return CheckMaxCharCountPopup(count) == InventoryUsage::ENOUGH; }

    bool CheckFree() const override {
        // Free pulls are counted for the type and the id of the single row. With one allowed and
        // none used the pull is free; after that it isn't. Without a row or a record there is no
        // free pull.
        const auto* info = m_single_row ? Player().m_summons.GetGachaInfo(m_type, m_single_row->m_n_id) : nullptr;
        return info && info->m_n_used_free < info->m_n_max_free;
    }

    WhenClosed AskToGetStones() const override {
        return Dialog::Show(
            {.icon = NOTICE_TYPE::PURCHASE, .buttons = BTN_TYPE::YES_NO, .title = SHORT_OF_STONES, .msg = GO_TO_SHOP});
    }

    void GoForStones() override {
        Screen().LeaveFor([] { Shop::Open(GameData::ShopType::SHOP_DIAMOND); });
    }
};

REGISTER_COMPONENT(CharBannerPane);
REGISTER_COMPONENT(GachaCharPanel);

void GachaCharPanel::UpdateView(EnterType type) {
    m_enter_type = type;
    // The value of EnterType is the index here, so the order must match the enum: PREVIEW is 1 and
    // picks m_previews. A tab added to the enum needs its pane at the same place, or at() throws.
    const std::vector panes{m_banners, m_previews, m_pacts};
    ShowOnly(panes, static_cast<int>(type));
    SetPane(*panes.at(static_cast<int>(type)));
}

std::string GachaCharPanel::GetPanelTitle() const {
    if (m_enter_type == EnterType::CHAR) return TITLE_OF_BANNERS;
    return m_enter_type == EnterType::PREVIEW ? TITLE_OF_PREVIEWS : TITLE_OF_PACTS;
}
