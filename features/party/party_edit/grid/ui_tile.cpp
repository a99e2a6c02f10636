/*
 * Paints one cell by its state, and passes on drags that enter or leave its touch area. A repeated
 * state returns early, so a running blink isn't started over.
 */
#include "features/party/party_edit/grid/ui_tile.h"

#include "platform/controls/event_trigger.h"
#include "platform/tween/node_tween.h"
#include "ui/screen.h"

REGISTER_COMPONENT(UiTile);

void UiTile::Init() {
    EventTrigger& finger = *m_touch_area->Get<EventTrigger>();
    finger.on_drag_over.Add(this, [this] { on_drag_over.Run(); });
    finger.on_drag_out.Add(this, [this] { on_drag_out.Run(); });
}

// A blocked cell still takes drops, so that the player can be told why not.
void UiTile::UpdateState(State state) {
    if (state == std::exchange(m_state, state)) return;
    const bool is_blocked = state == State::NON_BATCHABLE;
    SetShown(m_blocked, is_blocked);
    SetShown(m_outline, !is_blocked);
    SetShown(m_mark, !is_blocked && state != State::NONE);
    // The blink sits on the same node as the mark, so it stops before the new colour is set.
    m_blink->Stop();
    m_mark->SetColor(ColorOf(state));
    if (state == State::BATCHABLE || state == State::BATCHING) m_blink->Replay();
}

Color UiTile::ColorOf(State state) const {
    switch (state) {
        case State::FOCUS_ALLY: return m_focus_ally_color;
        case State::FOCUS_ENEMY: return m_focus_enemy_color;
        case State::BATCHED: return m_batched_color;
        case State::RAID_BOSS: return m_raid_boss_color;
        // Free, selected and about-to-be-dropped-on cells share this colour. The two states that
        // hide the mark also end up here.
        default: return m_selected_color;
    }
}
