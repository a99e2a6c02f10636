// The state in which one battle is shown.
#include "base/text.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/battle_mode.h"
#include "battle/view/content_state.h"
#include "features/common/states/game_state_mgr.h"
#include "features/common/states/passage.h"
#include "platform/content/bundle.h"

// Opens the battle that the state before it has prepared. All the rest is the battle view's, which at the end forwards
// to the state that the battle's record names.
class StageState : public AssistantGameState {
public:
    COMPONENT(StageState, AssistantGameState);

    void OnEnter(GAME_STATE_TYPE prevState) override;
    void OnLeave(GAME_STATE_TYPE) override { Start(*this, CoClose()); }

    // What the party editor hands over.
    const BattleMode* next_mode = nullptr;

private:
    static Routine CoClose();
};

REGISTER_COMPONENT(StageState);

void StageState::OnEnter(GAME_STATE_TYPE prevState) {
    Bundle::ReleaseUnused();
    const BattleMode* mode = std::exchange(next_mode, nullptr);
    std::optional<BattleEngine::BattleOpenParam> battle = mode ? mode->MakeBattle() : std::nullopt;
    if (!battle) {
        const Ref<ContentState> origin = GameStateMgr::inst()->GetStateBase(prevState).As<ContentState>();
        if (!origin) throw std::logic_error(Text::Fill("No battle begins in {0}", prevState));
        battle = origin->MakeBattle();
    }
    BattleMgr::inst()->OpenBattle(*std::move(battle), mode);
}

void EnterBattle(const BattleMode& mode) {
    TheState<StageState>().next_mode = &mode;
    ForwardState(GAME_STATE_TYPE::StageState);
}

Routine StageState::CoClose() {
    co_await Wait::EndOfFrame();
    Bundle::ReleaseUnused();
}
