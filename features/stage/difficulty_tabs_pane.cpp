/*
 * Shows which difficulties of a content can be chosen and reports the player's choice through
 * on_pick. UpdateView stores the kind that the other methods start from, so it comes first. It
 * keeps a newly opened tab locked; AnnounceOpened then plays the lock's fall and removes the saved
 * notice, so that it happens once.
 */
#include "features/stage/difficulty_tabs_pane.h"

#include <algorithm>

#include "platform/animation/clip_player.h"
#include "state/game_states.h"
#include "state/local_save_data.h"
#include "state/progress/chapters.h"
#include "ui/color_preset.h"
#include "ui/screen.h"

REGISTER_COMPONENT(DifficultyTabsPane);

using namespace Chapters;

namespace {

constexpr UiText LOCKED_TITLE{3457};
// From the second difficulty on.
constexpr UiText WHY_LOCKED[] = {UiText(3269), UiText(3362), UiText(3363)};

}  // namespace

void DifficultyTabsPane::UpdateView(DataDungeonType type) {
    m_type = type;
    ShowFirst(m_tabs, DifficultyCount(type));
    bool is_locked = false;
    for (int i = 0; i < DifficultyCount(type); ++i) {
        const DataDungeonType kind = AtDifficulty(type, i);
        // The lock carries over to the tabs that follow: if the third is barred, the fourth is
        // too, whatever its own check says. The first is never locked.
        is_locked |= i > 0 && (!CheckGoWantChapter(kind) || kind == GetDifficultyOpen(type));
        SetShown(m_locks[i], is_locked);
        m_locks[i]->Play();
        m_locks[i]->Stop();
        SetShown(m_sparks[i], false);
    }
    // The toggle is set without its handler, so the names have to be painted here.
    m_tabs[DifficultyOf(type)]->SetSilently(true);
    Paint();
}

void DifficultyTabsPane::AnnounceOpened() {
    const DataDungeonType opened = GetDifficultyOpen(m_type);
    if (opened == DataDungeonType::NONE) return;
    Start(*this, CoOpen(DifficultyOf(opened)));

    // The story's notice is filed under schedule 0, an event's under the selected schedule.
    if (ContentOf(opened) == GameData::ContentsType::CHAPTER) return LocalData().RemoveDifficultyOpen(opened, 0);
    GameStates::Event& event = GameStates::Get().event;
    LocalData().RemoveDifficultyOpen(opened, event.m_n_select_schedule_id);
    int& last = event.m_n_last_event_dungeon_chapter_id;
    // The maximum keeps a lower chapter from overwriting a higher one already noted.
    last = std::max(last, GetDungeonTypeLastChapterId(opened));
}

// It falls off. The first frame puts it back in its place, for another content's tab.
Routine DifficultyTabsPane::CoOpen(int difficulty) const {
    const Ref<ClipPlayer> lock = m_locks[difficulty];
    SetShown(m_sparks[difficulty], true);
    lock->Play();
    co_await Wait::Seconds(lock->Length());
    SetShown(lock, false);
}

void DifficultyTabsPane::Paint() const {
    for (size_t i = 0; i < m_tabs.size(); ++i) {
        m_names[i]->SetColor(m_tabs[i]->IsOn() ? ColorPreset::font_orange : ColorPreset::font_white);
    }
}

void DifficultyTabsPane::OnToggle_rdb_tab_(int difficulty, bool on) {
    Paint();
    // Going from the first tab to the third reports one off and one on; only the latter picks. The
    // tab already on show is left out, so it is not laid out again.
    if (on && difficulty != DifficultyOf(m_type)) on_pick(AtDifficulty(m_type, difficulty));
}

// A lock that is still falling off bars nothing.
void DifficultyTabsPane::OnClick_btn_lock(int difficulty) {
    if (CheckGoWantChapter(AtDifficulty(m_type, difficulty))) return m_tabs[difficulty]->Set(true);
    // The texts begin with the second difficulty, so difficulty 1 reads entry 0, and the first has
    // none.
    if (difficulty > 0) Dialog::Tell(LOCKED_TITLE, WHY_LOCKED[difficulty - 1]);
}
