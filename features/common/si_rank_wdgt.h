// A row of the arena's ranking, or of the raid's.
#pragma once

#include "data/tables/mode_tables.h"
#include "state/modes/arena.h"
#include "ui/assistant_widget.h"
#include "ui/tap_action.h"

class PlayerPlate;
class RankMedal;

// One ranked player. Whoever owns the list knows what the tier goes by, and what the row's button opens.
struct RankEntry {
    Arena::ArenaUser user;
    int64_t score = 0;
    GameData::TierType tier{};
    TapAction<> on_info{};
};

// The template wdgt_si_rank. The first three rows have medals, whatever their ranks.
class SiRankWdgt : public AssistantWidget {
public:
    COMPONENT(SiRankWdgt, AssistantWidget);

    void UpdateView(RankEntry entry, int index);

private:
    HANDLER(OnClick_btn_rank_info)() { m_on_info(); }

    Ref<RankMedal> NODE(m_medal, "grp_rank");
    Ref<PlayerPlate> NODE(m_player, "grp_player");
    Ref<Label> NODE(m_score, "lbl_points");

    TapAction<> m_on_info;
};
