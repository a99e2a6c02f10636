// The plain values of the game states. The states, the requests and the screens all use these, and keep no copy.
#pragma once

#include <cstdint>
#include <optional>

#include "data/enums.h"
#include "data/tables/chapter_tables.h"
#include "state/game_state_type.h"

// The event points that a battle has earned; both are 0 when there were none.
struct DungeonPointInfo {
    int m_n_schedule_id = 0;
    int m_n_point_delta = 0;
};

// Where the game stands. It outlives a login.
struct GameStates {
    struct Lobby {
        // The content that is being routed to, and that a battle returns to.
        GameData::ContentsType m_goto_content_type = GameData::ContentsType::NONE;
        // The character on which its details are to open, by instance id; 0 for the first of the roster.
        int64_t m_selected_char = 0;
        // The lobby has been shown since the title, so that a return to it sends the quick request; unless what the
        // server has just sent is fresh.
        bool m_b_request_quick = false;
        bool m_b_enable_lobby_quick = false;
        // The player has lost the guild without asking; the lobby's entry then looks for news.
        bool m_b_need_guild_ban_popup = false;
        // A tutorial is to be played on the next entry.
        bool m_b_tutorial = false;
    };

    // What the three states that show a chapter map share.
    struct Dungeon {
        int m_n_current_chapter_id = 0;
        int m_n_current_stage_index = 0;
        // The stage that is being entered, and the seed that the server gave for it.
        int m_n_current_stage_id = 0;
        int m_n_random_seed = 0;
        // The battle just won cleared its stage for the first time. The rune dungeon never says so.
        bool m_b_first_clear = false;
    };

    struct World : Dungeon {
        // The map is to move to the current stage.
        bool m_b_goto_current_stage = false;
        // A tutorial has led here.
        bool m_b_tutorial = false;
        // The stage that a short-cut has reserved for the next entry, or -1.
        int m_n_goto_quest_stage = -1;
    };

    struct Event : Dungeon {
        int m_n_select_schedule_id = 0;
        // The chosen schedule's easiest chapter, the hardest that may be played, and its hardest difficulty.
        int m_n_schedule_normal_chapter_id = 0;
        int m_n_last_event_dungeon_chapter_id = 0;
        GameData::DataDungeonType m_max_difficult_type = GameData::DataDungeonType::NONE;
    };

    // They last until the platform layer closes.
    static GameStates& Get();

    // The record of RuneState or EventState; for any other state, the world's.
    Dungeon& DungeonOf(GAME_STATE_TYPE state);
    // The record of the present state, if that shows a chapter map.
    const Dungeon* CurrentDungeon();
    bool IsTutorialPlaying() const { return playing_tutorial.has_value(); }
    bool IsLoginTutorialPlaying() const { return playing_tutorial == GameData::TutorialType::LOGIN; }

    GAME_STATE_TYPE CurState = GAME_STATE_TYPE::None;
    GAME_STATE_TYPE m_state_after_battle = GAME_STATE_TYPE::None;
    std::optional<GameData::TutorialType> playing_tutorial;
    // That tutorial lets the player order active skills.
    bool m_b_enable_active_skill = false;
    // What the battle has told since a tutorial's wait cleared it: the fallen have left; the first battle is reported.
    bool m_b_disappear_complete = false;
    bool m_b_first_battle_reported = false;
    Lobby lobby;
    World world;
    Dungeon rune;
    Event event;
};
