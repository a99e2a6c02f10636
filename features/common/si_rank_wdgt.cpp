/*
 * Fills one ranking row from its entry.
 */
#include "features/common/si_rank_wdgt.h"

#include "features/common/player_plate.h"
#include "ui/game_texts.h"
#include "ui/screen.h"

REGISTER_COMPONENT(SiRankWdgt);

void SiRankWdgt::UpdateView(RankEntry entry, int index) {
    // The index counts from 0 and the medal's place from 1, so the first row passes 1.
    m_medal->UpdateView(entry.user.m_n_rank, index + 1);
    m_player->UpdateView(entry.user);
    m_player->ShowTier(entry.tier, 0);
    SetText(m_score, SetNumberAddComma(entry.score));
    m_on_info = std::move(entry.on_info);
}
