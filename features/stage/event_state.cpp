// The state of the event dungeons.
#include "features/common/shared_texts.h"
#include "features/common/states/passage.h"
#include "features/stage/door.h"
#include "features/stage/dungeon_state.h"
#include "state/progress/chapters.h"
#include "state/progress/dungeon_progress.h"
#include "ui/dialog.h"

// Shows the schedule that was chosen with Chapters::ChooseSchedule, at first on its hardest chapter that may be played.
class EventState : public DungeonStateBase {
public:
    COMPONENT(EventState, DungeonStateBase);

    void OnEnter(GAME_STATE_TYPE prevState) override;
    bool VerifyEnterDungeon(const Stage::OnClosed& on_closed) override;

private:
    Kind GetKind() const override { return {GAME_STATE_TYPE::EventState, BattleEngine::BATTLE_TYPE::EVENT_DUNGEON}; }
};

REGISTER_COMPONENT(EventState);

void EventState::OnEnter(GAME_STATE_TYPE prevState) {
    // The event state keeps the player's choice between visits, so the steps below alter it in
    // place.
    GameStates::Event& event = GameStates::Get().event;
    // Reading the flag also clears it, so one first clear moves the choice on only once.
    const bool is_first_clear = std::exchange(event.m_b_first_clear, false);
    // An index of -1 means that no stage is chosen yet. This test must come before the increment
    // below, which would turn -1 into 0 and hide the case.
    if (event.m_n_current_stage_index == -1) event.m_n_current_chapter_id = event.m_n_last_event_dungeon_chapter_id;
    if (prevState == GAME_STATE_TYPE::StageState) {
        PlayLobbyMusic();
        if (is_first_clear) ++event.m_n_current_stage_index;
    }
    GotoChapterMap();
}

bool EventState::VerifyEnterDungeon(const Stage::OnClosed& on_closed) {
    if (Chapters::CheckEventEntrance(false)) return VerifyStamina();
    DialogParam notice{.title = NOTICE_TITLE, .msg = DUNGEON_IS_CLOSED};
    // The argument is bound now, when the notice is made, and not when its button is tapped.
    // EventMode::Retry takes true to mean that another event is left.
    if (on_closed) notice.act_yes = std::bind_front(on_closed, !CheckEventDungeonEmpty());
    Dialog::Show(std::move(notice));
    return false;
}
