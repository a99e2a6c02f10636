#include "features/arena/door.h"

#include "base/utility_time.h"
#include "battle/engine/battle_open_param.h"
#include "features/arena/arena_panel.h"
#include "features/arena/most_char_panel.h"
#include "features/arena/pvp_matching_panel.h"
#include "features/common/player_plate.h"
#include "features/common/prepare_panel.h"
#include "flow/door.h"
#include "net/modes/arena_requests.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"

namespace Arenas {
namespace {

Routine CoShowMostUsed() {
    const int64_t fetched = Player().m_arena.m_n_most_data_received_time;
    const bool is_fresh = fetched != 0 && UtilityTime::CheckInWeek(fetched);
    if (is_fresh || co_await Busy(ReqArenaMostUsedChar())) co_await ShowPopUp<MostCharPanel>();
}

}  // namespace

Job<int> PresentMatch() {
    const Arena& arena = Player().m_arena;
    const BattleEngine::BattleOpenParam battle = Flow::ArenaPlayback();
    Arena::Replay sides{PlayerAt(arena.m_n_current_rank, arena.m_n_current_score), arena.m_match.m_enemy_user};
    sides.mine.m_l_bchar_params = *battle.l_allies_param;
    sides.enemy.m_l_bchar_params = *battle.l_enemies_param;

    return ShowPanel<PvpMatchingPanel>(As::OVERLAY, std::move(sides));
}

Job<bool> Prepare() {
    return PreparePanel<ArenaPanel>();
}

void RefreshTickets() {
    if (const Ref<ArenaPanel> panel = FindPanel<ArenaPanel>()) panel->UpdateArenaTicket();
}

RoutineHandle ShowMostUsed() {
    return StartFlow(CoShowMostUsed());
}

}  // namespace Arenas
