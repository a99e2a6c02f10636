// The details of another player.
#pragma once

#include <map>
#include <vector>

#include "protocol/arena.h"
#include "ui/assistant_panel.h"

class PartyThumbs;
class PlayerPlate;
class RankMedal;
class WornRunes;

// Shows a player's standing in the arena, guild and party; from the arena's ranking, also the party's runes.
class UserRankingInfoPanel : public AssistantPanel {
public:
    COMPONENT(UserRankingInfoPanel, AssistantPanel);

    void UpdateView(const protos::ArenaUser& user, bool shows_runes);

    // What has been fetched of ranked players, by user id. It is never refreshed.
    std::map<int64_t, protos::ArenaOtherUserInfoResponse> m_cached_players;

private:
    void ShowParty(const protos::ArenaParty& party, bool shows_runes);

    HANDLER(OnClick_btn_confirm)() { Close(); }

    Ref<RankMedal> NODE(m_medal, "grp_rank");
    Ref<PlayerPlate> NODE(m_player, "grp_info");
    Ref<PartyThumbs> NODE(m_party, "grp_party");
    Ref<WornRunes> NODE(m_runes, "grp_rune_info");
};
