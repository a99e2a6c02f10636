/*
 * Keeps one stage card selected and turns each tap into either a move or an entry. Centering
 * selects the card in the middle, and coming to rest makes it ready, so Tap enters only a card
 * that is both selected and ready. For other taps input is held until the row rests, is drawn
 * again or is disabled.
 */
#include "features/stage/stage_list_pane.h"

#include <algorithm>

#include "data/tables/chapter_tables.h"
#include "platform/controls/row_centering.h"

REGISTER_COMPONENT(StageListPane);

void StageListPane::UpdateView(const GameData::JoChapterMasterRow& chapter, const ChapterInfo& progress, int selected) {
    const int count = static_cast<int>(std::min(chapter.m_l_stage_ids.size(), m_cards.size()));
    ShowFirst(m_places, count);
    for (int i = 0; i < count; ++i) m_cards[i]->UpdateView(chapter, progress, i);
    m_tap_hold.reset();
    // With 5 cards, 7 becomes 4 and -1 becomes 0.
    ReadyStage(std::max(std::min(selected, count - 1), 0));
    m_centering->JumpTo(*m_places[Selected()]);
}

void StageListPane::ReadyStage(int index) {
    Select(index);
    m_b_done_move_to_stage = true;
}

void StageListPane::Init() {
    for (int i = 0; i < std::ssize(m_cards); ++i) m_cards[i]->on_tap = [this, i] { Tap(i); };
    m_centering->on_centering.Add(this, [this](Node& place) { Select(place.SiblingIndex()); });
    m_centering->on_rest.Add(this, &StageListPane::Rest);
}

void StageListPane::Tap(int index) {
    if (index == Selected() && m_b_done_move_to_stage) return on_enter();
    m_tap_hold.emplace();
    m_centering->CenterOn(*m_places[index]);
}

void StageListPane::Select(int index) {
    // Selecting the same card again keeps it ready.
    if (index != m_n_cur_stage_idx) m_b_done_move_to_stage = false;
    m_n_cur_stage_idx = index;
    for (int i = 0; i < std::ssize(m_cards); ++i) m_cards[i]->ChooseActiveSelect(i == index);
}

void StageListPane::Rest() {
    m_tap_hold.reset();
    m_b_done_move_to_stage = true;
    on_rest();
}
