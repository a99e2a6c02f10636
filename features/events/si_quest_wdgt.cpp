/*
 * Fills one row of a quest list from an entry it copies, then works out from the entry's state
 * which marks, buttons and progress show. The copy has to be kept: the button handlers pass it to
 * the callbacks later, and the other rows read it when they blink together.
 */
#include "features/events/si_quest_wdgt.h"

#include "platform/controls/slider.h"
#include "platform/tween/node_tween.h"
#include "ui/color_preset.h"
#include "ui/pictures.h"
#include "ui/rewards.h"
#include "ui/screen.h"
#include "ui/widgets/thumb_basic_wdgt.h"

REGISTER_COMPONENT(SiQuestWdgt);

using State = QuestEntry::State;

void SiQuestWdgt::UpdateView(const QuestEntry& quest, Action on_collect, Action on_move) {
    m_quest = quest;
    m_on_collect = std::move(on_collect);
    m_on_move = std::move(on_move);
    SetAtlasToSpriteForQuest(*m_icon, quest.icon);
    SetText(m_name, quest.name);
    ShowText(m_description, quest.description);
    ShowItems(m_arr_reward_items, RewardItems(quest.rewards).items);
    DrawState();
    if (quest.IsCollectable()) BlinkInStep();
}

void SiQuestWdgt::DrawState() {
    const State state = m_quest.state;
    const bool is_reached = state == State::COLLECTABLE || state == State::DONE;
    m_name->SetColor(is_reached ? ColorPreset::quest_complete : ColorPreset::white);
    m_line->SetColor(is_reached ? ColorPreset::quest_complete : ColorPreset::white);
    SetShown(m_collect, state == State::COLLECTABLE);
    SetShown(m_done, state == State::DONE);
    SetShown(m_lock, state == State::LOCKED);
    SetShown(m_progress, m_quest.shows_progress && (state == State::UNDER_WAY || state == State::LOCKED));
    SetShown(m_move, m_quest.can_move && state == State::UNDER_WAY);
    SetShown(m_count, state != State::LOCKED);

    // The count is capped at the goal, so 7 of 5 reads "5 / 5" and the bar stops at full. A goal
    // of 0 skips the division and fills the bar.
    const int64_t have = std::min(m_quest.count, m_quest.goal);
    SetText(m_count, Text::Fill("{0} / {1}", have, m_quest.goal));
    m_bar->SetValue(m_quest.goal > 0 ? static_cast<float>(have) / m_quest.goal : 1);
}

void SiQuestWdgt::BlinkInStep() const {
    // A tween started alone would be out of phase with those already running, so the active
    // collectable rows under the same parent all start again.
    for (const Ref<SiQuestWdgt> row : GetNode().Parent()->GetAllBelow<SiQuestWdgt>(Among::Active)) {
        if (row->m_quest.IsCollectable()) row->m_twn_complete->Replay();
    }
}
