// The details of one entry in the raid's ranking.
#pragma once

#include "state/modes/solo_raid.h"
#include "ui/assistant_panel.h"

class PartyThumbs;
class PlayerPlate;
class RankMedal;
class ThumbBasicWdgt;
class WornRunes;

// Shows a ranked player, the boss's level that they have reached, and their party with its runes. The entry has it all.
class RaidRankingInfoPanel : public AssistantPanel {
public:
    COMPONENT(RaidRankingInfoPanel, AssistantPanel);

    void UpdateView(const SoloRaid::Rank& entry);

private:
    void ShowBoss(int level);
    void ShowParty(const std::vector<protos::SoloRaidLeaderboardResponse::Party>& party);

    HANDLER(OnClick_btn_confirm)() { Close(); }

    Ref<RankMedal> NODE(m_medal, "grp_rank");
    Ref<PlayerPlate> NODE(m_player, "grp_info");
    Ref<ThumbBasicWdgt> NODE(m_boss, "dummy_boss");
    Ref<Label> NODE(m_boss_name, "lbl_boss_name");
    Ref<Label> NODE(m_boss_level, "lbl_boss_level");
    Ref<PartyThumbs> NODE(m_party, "grp_party");
    Ref<WornRunes> NODE(m_runes, "grp_rune_info");
};
