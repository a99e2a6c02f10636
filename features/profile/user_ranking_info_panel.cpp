/*
 * Shows another player in a pop-up, either straight from the data given or, for the ranking, after
 * fetching the party. Fetched details are kept in the panel by user id, so a second look at the
 * same player needs no request. Runes are shown on the ranking's path only, when a member of the
 * party is tapped.
 */
#include "features/profile/user_ranking_info_panel.h"

#include "features/common/inspected_party.h"
#include "features/common/player_plate.h"
#include "features/profile/door.h"
#include "net/modes/arena_requests.h"
#include "state/party/arena_party.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(UserRankingInfoPanel);

namespace {

// The entry is taken by value because the routine can outlive the caller's reference while it
// waits.
Routine FetchAndShow(protos::ArenaLeaderboardResponse::Rank entry) {
    const Ref<UserRankingInfoPanel> panel = FindPanel<UserRankingInfoPanel>();
    protos::ArenaOtherUserInfoResponse details;
    // The cache belongs to the panel, so until a panel exists the details have to be fetched.
    if (panel && panel->m_cached_players.contains(entry.user_id)) {
        details = panel->m_cached_players.at(entry.user_id);
    } else {
        const auto fetched = co_await Busy(ReqArenaUserDefenceParty(entry.user_id, entry.rank));
        // A failed request opens nothing and caches nothing.
        if (!fetched) co_return;
        details = *fetched;
    }

    protos::ArenaUser user = UserOf(entry);
    user.party = details.defense_party;
    user.joined_guild = details.joined_guild;
    OpenPanel<UserRankingInfoPanel>(As::POP_UP, [user, details](UserRankingInfoPanel& opened) {
        opened.m_cached_players[user.user_id] = details;
        opened.UpdateView(user, true);
    });
}

}  // namespace

void Profile::ShowPlayer(const protos::ArenaUser& user) {
    ShowPopUp<UserRankingInfoPanel>(user, false);
}

void Profile::ShowRankedPlayer(const protos::ArenaLeaderboardResponse::Rank& entry) {
    StartFlow(FetchAndShow(entry));
}

void UserRankingInfoPanel::UpdateView(const protos::ArenaUser& user, bool shows_runes) {
    m_medal->UpdateView(user.rank);
    m_player->UpdateView(Arena::ArenaUser::From(user));
    SetShown(m_runes, shows_runes);
    ShowParty(OrEmpty(user.party), shows_runes);
}

void UserRankingInfoPanel::ShowParty(const protos::ArenaParty& party, bool shows_runes) {
    std::vector<CharLook> looks;
    std::vector<std::vector<protos::Rune>> runes;
    for (const protos::ArenaParty::Character& told : party.characters) {
        const std::optional<ArenaMember> member = ReadArenaMember(told.stats);
        // A member that cannot be read is left out of both lists, which keeps their indices alike.
        // If the second of three fails, index 1 is the third one in looks and in runes.
        if (!member) continue;
        looks.push_back(CharLook::Of(*member->character));
        runes.push_back(told.runes);
    }
    // Clears the runes of whoever was shown before.
    m_runes->UpdateView({});
    if (!shows_runes) return m_party->UpdateView(looks);
    // The runes are captured by copy, as the local list is gone by the time of a tap.
    m_party->UpdateView(looks, [this, runes](int index) { m_runes->UpdateView(runes[index]); });
}
