/*
 * Fills the buttons of the dock, folds its groups and keeps the clock of the limited shop. A
 * button that unfolds a group shows the combined condition of several contents, so a mark inside
 * can be noticed while the group is closed. Destinations reached through GoTo fold the groups
 * before the lobby is left.
 */
#include "features/lobby/lobby_dock_pane.h"

#include "data/local_game_data.h"
#include "features/events/door.h"
#include "features/lobby/door.h"
#include "features/lobby/routing.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"

REGISTER_COMPONENT(LobbyDockPane);

using Lobby::ConditionOfGroup;

// The buttons that are not named here are always open, and have no marks.
void LobbyDockPane::UpdateView() {
    m_combine->Show(INVENTORY_COMBINE);
    m_char_summons->Show(GACHA_CHAR);
    m_limit_shop->Show(LIMIT_SHOP);
    m_guild->Show(GUILD);
    m_bag->Show(ConditionOfGroup(std::array{INVENTORY, INVENTORY_ARTI, INVENTORY_RUNE, INVENTORY_COMBINE}));
    m_summons->Show(ConditionOfGroup(std::array{GACHA_CHAR, GACHA_ARTI_WPN, GACHA_ARTI_ARM}));
    m_shops->Show(ConditionOfGroup(std::array{SHOP, DIA_SHOP, LIMIT_SHOP}));
    m_quests->Show(ConditionOfGroup(std::array{QUEST_DAILY, QUEST_WEEK, QUEST_MAIN}));
}

void LobbyDockPane::FoldGroups() const {
    // A null group is passed over, which matters because this also runs whenever the pane is
    // disabled.
    for (const SubGroup* group : {m_bag_group, m_summon_group, m_shop_group}) {
        if (group) group->Fold();
    }
}

void LobbyDockPane::GoTo(GameData::ContentsType content) const {
    FoldGroups();
    Lobby::GoToContents(content);
}

void LobbyDockPane::UpdateLimitShopTime() {
    const DateTime now = UtilityTime::Now();
    if (now >= m_next_offers) {
        // On the first run m_next_offers still has its default value, so the time is worked out
        // but no red dot is raised. Later, reaching the time means that new offers have come, and
        // the dot is set before the next time is computed.
        if (m_next_offers != DateTime()) Player().m_shop.m_b_limit_shop_reddot = true;
        m_next_offers = Lobby::NextLimitShopReset(now, Tables().ConstData().limit_shop_time);
    }
    for (Label* clock : {m_folded_shop_time, m_unfolded_shop_time}) SetText(clock, (m_next_offers - now).ToString());
}

void LobbyDockPane::OnClick_btn_quest() {
    Events::OpenQuests();
}

void LobbyDockPane::OnClick_btn_guild() {
    Lobby::Open(GUILD);
}
