// The fixture for tests of the stage on which battles are shown.
#pragma once

#include "battle/view/figure/m_char.h"
#include "battle/view/figure/m_char_mgr.h"
#include "battle/view/figure/u_char_mgr.h"
#include "battle/view/map/grid_mgr.h"
#include "battle/view/map/m_map_mgr.h"
#include "core/assets/pool_mgr.h"
#include "tests/ui/ui_test.h"

// The open interface with the stage's managers beside it. No battle is on show.
class StageTest : public UiTest {
protected:
    StageTest() {
        map->Open();
        viewer->Open();
        GridMgr::inst()->Open();
    }

    template <class Answer>
    static auto Await(Job<Answer> job) {
        StepUntil([&] { return job.IsDone(); });
        return job.Result();
    }

    // A figure on its tile, looking at the other side.
    Ref<MChar> Stand(std::string_view name, NPoint point) {
        const Ref<Tile> tile = GridMgr::inst()->GetTile(point);
        const Ref<MChar> view = figures->CreateCharacter(++last_id, name, tile->GetNode().WorldPosition());
        view->SetLastTile(tile);
        using enum BattleEngine::CHAR_DIR;
        view->RotationMCharByDirection(point.X < GRID_COLUMNS / 2 ? EAST : WEST, true);
        return view;
    }

    Ref<MMapMgr> map = MMapMgr::inst();
    Ref<MCharMgr> figures = MCharMgr::inst();
    Ref<UCharMgr> viewer = UCharMgr::inst();
    Ref<Kiln::PoolMgr> pools = Kiln::PoolMgr::inst();
    int last_id = 0;
};
