/*
 * Moves between the lobby, the chapter maps, the party editor and battles, and checks which
 * chapter and stage each step lands on. The tests prepare the global dungeon records first, then
 * enter a state that reads them and writes its choice back. A stage id is made from its chapter
 * and index as (chapter - 1) * 10 + index + 1, so 11 is the first stage of chapter 2. Later tests
 * cover the entry check of a rune dungeon and the event chapter that is opened.
 */
#include "battle/view/battle_mode.h"
#include "features/common/states/passage.h"
#include "features/stage/chapter_map_panel.h"
#include "features/stage/door.h"
#include "state/local_save_data.h"
#include "state/progress/chapters.h"
#include "tests/features/states_test.h"
#include "ui/panel_type.h"
#include "ui/panels.h"

using BattleEngine::BATTLE_TYPE;
using DungeonStatesTest = StatesTest;

TEST_F(DungeonStatesTest, TheWorldChoosesItsStage) {
    GameStates::World& world = GameStates::Get().world;
    // The limit itself is excluded. The harder difficulty repeats the chapters with 100 added, and
    // a first clear at the end of either one stays where it is.
    const int last_chapter = Tables().ConstData().dungeon_enter_limit - 1;
    const struct {
        const char* name;
        int chapter, index;
        bool first_clear;
        int reserved;
        std::pair<int, int> chosen;
    } cases[] = {
        {"the last one entered", 1, 4, false, -1, {1, 4}},
        {"the one after a first clear", 1, 4, true, -1, {1, 5}},
        {"into the next chapter", 1, 9, true, -1, {2, 0}},
        {"the end of a difficulty", last_chapter, 9, true, -1, {last_chapter, 9}},
        {"the end of a harder one", 100 + last_chapter, 9, true, -1, {100 + last_chapter, 9}},
        {"a reserved one", 1, 4, false, 11, {2, 0}},
        {"one that the tables have dropped", 77, 4, false, -1, {1, 0}},
    };
    for (const auto& each : cases) {
        // Clears what the previous case chose, so the wait below can't end on an old chapter.
        world = {};
        world.m_n_current_stage_id = (each.chapter - 1) * 10 + each.index + 1;
        world.m_b_first_clear = each.first_clear;
        // A reserved stage wins over the last one entered; -1 stands for none.
        world.m_n_goto_quest_stage = each.reserved;
        LocalData().m_n_recent_entrance_chapter_id = each.chapter;
        LocalData().m_n_recent_entrance_stage_index = each.index;
        ForwardState(State::WorldState);
        player.RunUntil([&] { return world.m_n_current_chapter_id != 0; }, 1);
        EXPECT_EQ(std::pair(world.m_n_current_chapter_id, world.m_n_current_stage_index), each.chosen) << each.name;
        // The flag is used up by the choice; left standing, it would move the player on again at
        // the next visit.
        EXPECT_FALSE(world.m_b_first_clear) << each.name;
        player.Settle();
        Forward(State::LobbyState);
    }
}

TEST_F(DungeonStatesTest, EachBattleHasItsStageAndReturnsToItsMapOrEditor) {
    // The rune chapter and the event schedule are chosen before the loop, since the states entered
    // there show what is already set.
    GameStates::Get().rune.m_n_current_chapter_id = 2001;
    Chapters::ChooseSchedule(1);
    const struct {
        State state;
        PartyType party;
        BATTLE_TYPE type;
        int chapter;
    } modes[] = {
        {State::WorldState, PartyType::NORMAL_DUNGEON, BATTLE_TYPE::NORMAL_DUNGEON, 1},
        {State::RuneState, PartyType::RUNE_DUNGEON, BATTLE_TYPE::RUNE_DUNGEON, 2001},
        {State::EventState, PartyType::EVENT_DUNGEON, BATTLE_TYPE::EVENT_DUNGEON, 3001},
    };
    for (const auto& mode : modes) {
        SCOPED_TRACE(mode.chapter);
        SeatOwnParty(mode.party);
        Forward(mode.state);
        EXPECT_EQ(FindPanel<ChapterMapPanel>()->ShownChapter(), mode.chapter);
        EXPECT_TRUE(Stage::VerifyEnterDungeon(mode.state));
        GameStates::Dungeon& record = GameStates::Get().DungeonOf(mode.state);
        // The first stage of the chapter: 1, 20001 and 30001 for the three modes.
        record.m_n_current_stage_id = (mode.chapter - 1) * 10 + 1;
        // A different seed for each mode, 41, 2041 and 3041, so one taken from another mode's
        // record would be noticed.
        record.m_n_random_seed = 40 + mode.chapter;

        const BattleOpenParam battle = OpenBattle();
        EXPECT_EQ(
            std::tuple(battle.battle_type, battle.stage_db_id, battle.randomSeed, battle.firstTurn),
            std::tuple(mode.type, record.m_n_current_stage_id, 40 + mode.chapter, BattleEngine::FirstTurn::ENEMY));
        EXPECT_FALSE(battle.l_enemies_param->empty());
        // A battle that closes normally leads back to the chapter map of its mode. The second
        // battle is left by Retry, which leads to the party editor instead.
        CloseBattle();
        EXPECT_EQ(GameStates::Get().CurState, mode.state);
        EXPECT_EQ(CurrentPanelType(), GAME_PANEL_TYPE::CHAPTER_MAP);

        OpenBattle();
        // Retry must drop the flag, because the player wants the same stage again and not the one
        // after it.
        record.m_b_first_clear = true;
        ModeOf(mode.state).Retry();
        player.Play("expect node pnl_party_edit");
        EXPECT_FALSE(record.m_b_first_clear);
        Forward(State::LobbyState);
    }
}

TEST_F(DungeonStatesTest, ARuneDungeonClosesWithItsDay) {
    GameStates::Get().rune.m_n_current_chapter_id = 2001;
    SkipTo({2024, 3, 6, 20, 1});
    bool was_told = false;
    EXPECT_FALSE(Stage::VerifyEnterDungeon(State::RuneState, [&](bool) { was_told = true; }));
    Confirm("not open today");
    // The callback is checked after the notice has been confirmed.
    EXPECT_TRUE(was_told);
}

TEST_F(DungeonStatesTest, AnEventOpensOnItsHardestChapterThatMayBePlayed) {
    // The clears add up: with 3001 done 3002 opens, and with 3002 done as well it remains the
    // hardest one to play.
    for (const auto& [cleared, playable] : {std::pair(3001, 3002), std::pair(3002, 3002)}) {
        Player().m_dungeons.CreateChapterInfo(cleared)->m_b_is_stage_all_clear = true;
        // Chosen again after each clear, because this call is what works out the chapter to open.
        Chapters::ChooseSchedule(1);
        EXPECT_EQ(GameStates::Get().event.m_n_last_event_dungeon_chapter_id, playable);
    }
}
