#include "battle/view/battle_mode.h"

#include <algorithm>

#include "battle/view/battle_mgr.h"
#include "platform/tween/node_tween.h"
#include "ui/loading.h"

namespace {

using enum GAME_STATE_TYPE;

constexpr UiText TO_RUNE_DUNGEON{3234};
constexpr UiText TO_EVENT{2820};
constexpr UiText TO_RAID{2233};
constexpr UiText TO_ARENA{1052};
constexpr UiText FIGHT_AGAIN{3477};

// The last stands for all others.
constexpr BattleMode MODES[] = {
    {.state = WorldState, .is_stage = true, .counts_stars = true},
    {.state = RuneState, .is_stage = true, .leave_label = TO_RUNE_DUNGEON},
    {.state = EventState, .is_stage = true, .counts_stars = true, .leave_label = TO_EVENT},
    {.state = SoloRaidState,
     .leave_label = TO_RAID,
     .contents_delay = 0.8f,
     .buttons_delay = 1,
     .motion_seconds = 1.5f},
    {.state = ArenaState, .is_pvp = true, .leave_label = TO_ARENA, .buttons_delay = 0.8f},
    {.state = CrusadeState, .is_pvp = true, .leave_label = FIGHT_AGAIN},
    {.state = None},
};

}  // namespace

const BattleMode& Mode() {
    return *std::ranges::find(std::begin(MODES), std::end(MODES) - 1, StateAfterBattle(), &BattleMode::state);
}

bool IsChainActive() {
    return BattleMgr::inst()->chainBattle.active;
}

void SlideIn(const Node& node, float delay) {
    for (NodeTween* tween : node.GetAll<NodeTween>()) {
        tween->delay = delay;
        tween->Replay();
    }
}

void CloseBattleBehindLoading(std::function<void()> last_step) {
    ShowLoading(LoadingImgType::loading).Then([last_step] {
        if (last_step) last_step();
        BattleMgr::inst()->CloseBattle();
    });
}
