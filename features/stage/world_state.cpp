// The state of the story's chapter map.
#include "battle/view/map/m_map_mgr.h"
#include "data/local_game_data.h"
#include "features/common/states/passage.h"
#include "features/stage/chapter_map_panel.h"
#include "features/stage/dungeon_state.h"
#include "state/local_save_data.h"
#include "state/progress/chapters.h"
#include "state/remote_save_data.h"
#include "ui/input_lock.h"
#include "ui/panels.h"
#include "ui/room_checks.h"

// Decides on which stage the map opens: one that a short-cut has reserved, the one entered last or the one after it,
// or, on a new device, the next to be cleared.
class WorldState : public DungeonStateBase {
public:
    COMPONENT(WorldState, DungeonStateBase);

    // Returns at once, while the routine opens the map after the frame has ended.
    void OnEnter(GAME_STATE_TYPE prevState) override { Start(*this, CoOpen(prevState)); }
    void OnLeave(GAME_STATE_TYPE nextState) override;
    BattleOpenParam MakeBattle() override;
    bool VerifyEnterDungeon(const Stage::OnClosed&) override;

private:
    Routine CoOpen(GAME_STATE_TYPE prevState);
};

REGISTER_COMPONENT(WorldState);

using Chapters::STAGES_PER_CHAPTER;

namespace {

constexpr int NO_STAGE = -1;
constexpr int LAST_INDEX = STAGES_PER_CHAPTER - 1;

GameStates::World& World() {
    return GameStates::Get().world;
}

int LastClearedStage() {
    return Player().m_dungeons.m_n_last_dungeon_stage_id;
}

void MoveTo(int chapter_id, int stage_index) {
    World().m_n_current_chapter_id = chapter_id;
    World().m_n_current_stage_index = stage_index;
    World().m_b_goto_current_stage = true;
}

// A chapter that has just been finished is still the one shown.
void CalculateLastChapterId() {
    GameStates::World& world = World();
    const int cleared = LastClearedStage();
    world.m_n_current_chapter_id = Chapters::ChapterOfStage(cleared);
    // Stage ids count from 1 and indexes from 0, so the remainder is already the index of the next
    // stage. If a chapter had 10 stages, 13 cleared would give index 3, which is stage 14.
    if (cleared % STAGES_PER_CHAPTER != 0) {
        world.m_n_current_stage_index = cleared % STAGES_PER_CHAPTER;
    } else if (Chapters::IsLastOfDifficulty(cleared)) {
        world.m_n_current_stage_index = LAST_INDEX;
    }
}

void AdvanceStage() {
    GameStates::World& world = World();
    const bool goes_on = Chapters::HasNextStage(world.m_n_current_stage_id);
    // The index rises only when there is a next stage, because the && stops before the increment
    // otherwise. With 10 stages to a chapter, index 9 would become 10, and the map would move to
    // index 0 of the next chapter.
    if (goes_on && ++world.m_n_current_stage_index > LAST_INDEX) MoveTo(world.m_n_current_chapter_id + 1, 0);
    // The saved entrance follows the move, since the next opening starts from it and would
    // otherwise go back to the stage already cleared.
    LocalData().m_n_recent_entrance_chapter_id = world.m_n_current_chapter_id;
    LocalData().m_n_recent_entrance_stage_index = world.m_n_current_stage_index;
}

void ChooseStage() {
    GameStates::World& world = World();
    // Taking the reservation also removes it, so it directs a single opening. It goes before the
    // saved entrance.
    const int reserved = std::exchange(world.m_n_goto_quest_stage, NO_STAGE);
    if (reserved != NO_STAGE) return MoveTo(Chapters::ChapterOfStage(reserved), Chapters::IndexOfStage(reserved));
    // A new device knows none, and newer tables may have dropped it.
    if (!Tables().GetChapterMasterData(LocalData().m_n_recent_entrance_chapter_id)) return CalculateLastChapterId();

    MoveTo(LocalData().m_n_recent_entrance_chapter_id, LocalData().m_n_recent_entrance_stage_index);
    // Comes after MoveTo, as it counts on from the index that was set there.
    if (world.m_b_first_clear) AdvanceStage();
}

}  // namespace

Routine WorldState::CoOpen(GAME_STATE_TYPE prevState) {
    // Lives as long as the routine, so each way out of it gives the input back.
    const InputHold hold;
    co_await Wait::EndOfFrame();
    // A tutorial opens the screens itself.
    if (std::exchange(World().m_b_tutorial, false)) co_return;
    ChooseStage();
    // Cleared only now, because ChooseStage still needs it to decide whether to move on.
    World().m_b_first_clear = false;

    if (prevState != GAME_STATE_TYPE::StageState)
        co_return void(ShowScreen<ChapterMapPanel>(World().m_n_current_chapter_id));
    PlayLobbyMusic();
    GotoChapterMap();
}

void WorldState::OnLeave(GAME_STATE_TYPE nextState) {
    // On other ways out, such as into a battle, the maps stay loaded.
    if (nextState == GAME_STATE_TYPE::LobbyState) MMapMgr::inst()->UnLoadAll();
}

WorldState::BattleOpenParam WorldState::MakeBattle() {
    BattleOpenParam battle = DungeonStateBase::MakeBattle();
    battle.b_disable_enemy_active = GameStates::Get().playing_tutorial == GameData::TutorialType::STORY_1_2;
    return battle;
}

bool WorldState::VerifyEnterDungeon(const Stage::OnClosed&) {
    // Room is checked only when the stamina suffices. The story has no closing times, so the
    // callback goes unused.
    return VerifyStamina() && CheckMaxCharCountPopup(1) == InventoryUsage::ENOUGH;
}
