/*
 * Words the pop-up for either of two cases: a new content, when the difficulty is NONE, or a
 * harder difficulty. UpdateView picks the texts and the emblem for the case, and CoEnter keeps the
 * input locked while the opening plays.
 */
#include "ui/announcements/open_contents_panel.h"

#include "data/local_game_data.h"
#include "platform/animation/clip_player.h"
#include "state/game_states.h"
#include "ui/screen.h"

REGISTER_COMPONENT(OpenContentsPanel);

using GameData::DataDungeonType;

namespace {

constexpr UiText DIFFICULTY_OPENED{3457};
constexpr UiText DIFFICULTY_NOTE{3458};
constexpr UiText CONTENT_OPENED{3505};
constexpr UiText CONTENT_NOTE{3506};
// By the id of the row that opens them, from 1; and for any other.
constexpr int CONTENT_NAMES[] = {2243, 3174, 1365, 3183, 3312, 1396, 1160, 1240};
constexpr UiText OTHER_CONTENT{1408};

struct Emblem {
    UiText name;
    std::string_view sprite;
};

Emblem EmblemOf(DataDungeonType difficulty) {
    switch (difficulty) {
        using enum DataDungeonType;
        case NORMAL_HARD:
        case EVENT_HARD: return {UiText{3470}, "difficult_obj_2"};
        case HELL:
        case EVENT_HELL: return {UiText{3471}, "difficult_obj_3"};
        case HELL_HARD:
        case EVENT_HELL_HARD: return {UiText{3472}, "difficult_obj_4"};
        // NONE comes here for its sprite; UpdateView shows CONTENT_OPENED in place of this name.
        default: return {UiText{0}, "open_contents_obj_1"};
    }
}

// Finds the row for the current stage and turns its id into a text. Id 1 takes the first entry,
// 2243, and id 8 the last, 1240; id 0, id 9 or a missing row gives OTHER_CONTENT. A new content
// therefore needs its name at the place of its id less one.
UiText GetOpenContentsName() {
    const auto* row = Tables().GetContentOpenInfo(GameStates::Get().world.m_n_current_stage_id);
    const bool is_named = row && row->m_n_id >= 1 && row->m_n_id <= std::ssize(CONTENT_NAMES);
    return is_named ? UiText{CONTENT_NAMES[row->m_n_id - 1]} : OTHER_CONTENT;
}

}  // namespace

void OpenContentsPanel::UpdateView(DataDungeonType difficulty) {
    const bool is_content = difficulty == DataDungeonType::NONE;
    const Emblem emblem = EmblemOf(difficulty);
    SetText(m_title, is_content ? CONTENT_OPENED : emblem.name);
    SetText(m_opened, is_content ? GetOpenContentsName() : DIFFICULTY_OPENED);
    SetText(m_note, is_content ? CONTENT_NOTE : DIFFICULTY_NOTE);
    for (const Ref<Sprite> icon : m_icons) icon->SetSpriteName(emblem.sprite);
}

// Replaces the base's way in, so no basic tweens are slid in from here. The hold ends with the
// routine, whether the wait runs out or is cut off.
Routine OpenContentsPanel::CoEnter() {
    const InputHold hold;
    co_await Wait::Seconds(m_opening->Length());
}
