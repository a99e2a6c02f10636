/*
 * Fills the pop-up for one ranked player. Nearly all of it comes from the entry, but the boss is
 * the one in the player's own standing, since the entry holds only the level.
 */
#include "features/raid/raid_ranking_info_panel.h"

#include "features/common/inspected_party.h"
#include "features/common/player_plate.h"
#include "features/raid/raid_rules.h"
#include "state/remote_save_data.h"
#include "ui/game_texts.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(RaidRankingInfoPanel);

void RaidRankingInfoPanel::UpdateView(const SoloRaid::Rank& entry) {
    m_medal->UpdateView(entry.rank);
    m_player->UpdateView(RaiderOf(entry));
    m_player->ShowTier(TierOf(entry), 0);
    // The entry's tier is a boss level here; TierOf needs it together with the rank to find the
    // tier that is shown.
    ShowBoss(entry.tier);
    ShowParty(entry.party);
}

void RaidRankingInfoPanel::ShowBoss(int level) {
    const int boss_id = Player().m_solo_raid.m_n_season_boss_id;
    m_boss->UpdateViewForRaidBoss(boss_id, 0);
    SetText(m_boss_name, TextKey{LocaleSheet::CHAR_ALLY_NAME, boss_id});
    SetText(m_boss_level, LevelText(level));
}

void RaidRankingInfoPanel::ShowParty(const std::vector<protos::SoloRaidLeaderboardResponse::Party>& party) {
    std::vector<CharLook> looks;
    for (const auto& member : party) {
        looks.push_back({.char_id = member.char_no,
                         .star = member.star,
                         .level = member.level,
                         .awaken = member.awaken,
                         .weapon_match = member.arti1enc,
                         .armor_match = member.arti2enc});
    }
    // Cleared first, so that runes of an earlier entry are gone until a member is picked.
    m_runes->UpdateView({});
    // The callback keeps its own copy of the party, as the parameter is only a reference. The
    // index fits because looks has the same order and length.
    m_party->UpdateView(looks, [this, party](int index) { m_runes->UpdateView(party[index].runes); });
}
