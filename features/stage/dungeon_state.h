// What the three states that show a chapter map have in common.
#pragma once

#include "battle/view/content_state.h"
#include "features/stage/door.h"
#include "state/game_states.h"

// The story, a rune dungeon or an event. The map writes the chosen stage into the state's record in GameStates, and the
// server's answer its seed.
class DungeonStateBase : public ContentState {
public:
    COMPONENT(DungeonStateBase, ContentState);

    BattleOpenParam MakeBattle() override;
    // Whether the chosen stage may be entered. If not, the player is told why or offered what is missing.
    virtual bool VerifyEnterDungeon(const Stage::OnClosed& /*on_closed*/) { return VerifyStamina(); }

protected:
    // What sets the three apart.
    struct Kind {
        GAME_STATE_TYPE state = GAME_STATE_TYPE::WorldState;
        BattleEngine::BATTLE_TYPE battle = BattleEngine::BATTLE_TYPE::NORMAL_DUNGEON;
    };

    virtual Kind GetKind() const { return {}; }
    GameStates::Dungeon& Choice() const { return GameStates::Get().DungeonOf(GetKind().state); }

    void GotoChapterMap() const;
    // Stamina counts only in the party editor, which knows the cost.
    static bool VerifyStamina();
};
