// Maps, their grid and their camera, and the projectiles that fly over them.
#include "battle/view/battle_mgr.h"
#include "battle/view/map/field_layout.h"
#include "battle/view/map/grid_panel.h"
#include "battle/view/map/stage_prf_data.h"
#include "battle/view/projectile_mgr.h"
#include "battle/view/projectile_paths.h"
#include "core/effects/effect_mgr.h"
#include "data/local_game_data.h"
#include "state/present.h"
#include "state/remote_save_data.h"
#include "tests/battle/support/test_battle.h"
#include "tests/battle/view/stage_test.h"
#include "ui/panel_type.h"

namespace {

using TileState = MMapMgr::StageTileEffectState;
using Kind = GameData::ProjectTileMotionType;

// Checks the loading of maps, the marks and touches on their cells, the camera's shakes and the
// projectiles. The fixture waits for a stage and switches the grid on before each test, and two
// helpers turn a cell into its mark on the panel or into a point on the screen. The managers are
// shared objects that outlive a battle, so many of these tests close one of them in the middle and
// then use it again or look for traces. The last test needs no stage and checks the flight paths
// and times as plain calculations.
class MapTest : public StageTest {
protected:
    MapTest() {
        EXPECT_TRUE(Await(map->LoadMap("stage_10")));
        map->ToggleGridGroup(true);
    }

    static Sprite& Mark(NPoint point) {
        return *FindPanel<GridPanel>()->m_arr_grid_sprites[FieldLayout::IndexOf(point)];
    }
    // The height is in world units above the cell, so that a touch can land on the body of a
    // figure and not on the ground.
    Vec2 OnScreen(NPoint point, float height) const {
        return map->m_map_camera->WorldToScreen(FieldLayout::PlaceOf(point) + Vec3(0, height)).XY();
    }
};

TEST_F(MapTest, AnotherMapTakesThePlaceOfTheFirstAndOneThatIsMissingDoesNot) {
    EXPECT_TRUE(map->LoadMap("stage_10").IsDone());
    for (const char* name : {"stage_none", "prj_arrow"}) {
        EXPECT_FALSE(Await(map->LoadMap(name)));
        EXPECT_THAT(TakeErrors(), testing::Contains(std::string("Must Load StagePrfData : ") + name));
    }
    // A failed load leaves the first map in place and usable.
    EXPECT_TRUE(map->IsLoadComplete());

    map->LoadMap("stage_20");
    // The same map is requested twice without waiting for the first request. Only one stage may
    // end up under the parent.
    EXPECT_TRUE(Await(map->LoadMap("stage_20")));
    EXPECT_FALSE(map->CheckLoadedStage("stage_10"));
    EXPECT_EQ(map->m_map_parent->GetAllBelow<StagePrfData>().size(), 1u);

    // The exception is the map in use, so its camera stays on.
    map->UnLoadWithException({"stage_20"});
    EXPECT_TRUE(map->m_map_camera->IsLive());
    map->UnLoadAll();
    EXPECT_FALSE(map->m_map_camera->IsLive());
    EXPECT_TRUE(map->IsGridLoadComplete());
}

TEST_F(MapTest, OnEveryScreenTheMapLiesUnderTheInterfaceAndTheMarksOnTheTiles) {
    for (const auto& [width, height] : {std::pair(2048, 1536), {2400, 1080}, {1280, 720}}) {
        Device::SetResolution(width, height);
        Step(2);
        EXPECT_NEAR(map->m_map_camera->size, 5, 1e-3);
        EXPECT_EQ(map->m_map_camera->PixelArea().Min(), Camera::InterfaceMain()->PixelArea().Min());
        for (const Tile* tile : GridMgr::inst()->m_l_tile) {
            EXPECT_LT((Mark(tile->m_point).GetNode().WorldPosition() - tile->GetNode().WorldPosition()).Length(),
                      0.05f);
        }
    }
}

TEST_F(MapTest, InARaidTheCellsOfTheBossStayMarked) {
    const GameData::JoSoloRaidSeasonRow& season = *Tables().GetSoloRaidSeasonData(5001);
    // The marked cells come from the season's row, so the player has to be on the boss of that
    // same season.
    Player().m_solo_raid.m_n_season_boss_id = season.m_n_boss_id;
    const NPoint cell = season.m_l_hit_aoe.at(0);
    BattleEngine::TestBattle battle(Caster());
    battle.tables.AddRaidBoss(900, {{6, 1}});
    battle.param.rule = BattleEngine::BattleRule::RAID;
    battle.Open({{.at = {4, 1}}}, {{.at = {7, 1}, .id = 900, .is_raid_boss = true}});
    // The same two calls run with the battle closed and then opened. Clearing the cell switches
    // its mark off the first time and leaves it on the second.
    for (const bool is_raid : {false, true}) {
        BattleMgr::inst()->m_b_is_opened = is_raid;
        map->UpdateTileState(TileState::ENEMY, cell);
        map->UpdateTileState(TileState::NONE, cell);
        EXPECT_EQ(Mark(cell).GetNode().IsActive(), is_raid);
    }
    map->Close();
    EXPECT_FALSE(Mark(cell).GetNode().IsActiveSelf());
    // CELL_COUNT is one past the last index. The call must report an error and touch no mark.
    map->UpdateTileState(TileState::ALLY, FieldLayout::CELL_COUNT);
    EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(MapTest, TheFrontFigureTakesATouchAndNoCellAnswersAfterTheClose) {
    BattleEngine::TestBattle battle(Caster());
    battle.Open({{.at = {4, 0}}, {.at = {4, 1}}}, {{.at = {5, 1}}});
    std::string heard;
    map->on_tile_pressed.Add(
        [&](int index, BattleEngine::BE_CHAR_SIDE side) { heard += Text::Fill("press {0} {1}, ", side, index); });
    map->on_dragged_off_tile.Add([&](int index) { heard += Text::Fill("fire {0}, ", index); });
    for (const int id : {1, 2, 101}) map->RegisterTileController(battle.Char(id));
    Touches::Tap(OnScreen({4, 0}, 0.5f));
    EXPECT_EQ(heard, "") << "The battle has not started.";

    map->ToggleAllTileController(true);
    Touches::Tap(OnScreen({4, 0}, 1.4f));
    // Dragging an ally off its cell fires, while the same gesture on the enemy below gives only a
    // press.
    Touches::Drag(OnScreen({4, 1}, 1), {-200, 0});
    Touches::Drag(OnScreen({5, 1}, 1), {200, 0});
    // This touch is cancelled before it is released, so it adds a press to the record but no fire.
    Touches::Pull(OnScreen({4, 1}, 1), {-200, 0});
    InputFeed::Cancel();
    Step();
    map->Close();
    map->ToggleGridGroup(true);
    map->ToggleAllTileController(true);
    // The close has dropped the registered characters. Switching the grid and the controllers on
    // again does not bring them back, so nothing more is heard.
    Touches::Tap(OnScreen({4, 0}, 0.5f));
    EXPECT_EQ(heard, "press ALLY 0, press ALLY 1, fire 1, press ENEMY 0, press ALLY 1, ");
}

TEST_F(MapTest, DarknessAndShakesLeaveNoTrace) {
    const Sprite& ground = *map->stagePrfData()->m_l_sprites.front();
    const Vec3 rest = map->m_map_camera->GetNode().WorldPosition();
    // Hiding a darkness that was never shown must do no harm.
    map->HideBlackBoard();
    // Hiding comes again after the close to show that darkness and shakes still work then.
    for (const auto& undo : {&MMapMgr::HideBlackBoard, &MMapMgr::Close, &MMapMgr::HideBlackBoard}) {
        map->ShowBlackBoard();
        map->CommonCameraShake(0.5f, 0.4f);
        StepSeconds(0.2);
        EXPECT_LT(ground.GetColor().r, 0.5f);
        // The second shake starts during the first. If it took the shaken position for the resting
        // one, the camera would end up displaced.
        map->CommonCameraShake(0.5f, 0.4f);
        map->ResetCameraSetting();
        ((*map).*undo)();
        StepSeconds(0.3);
        EXPECT_EQ(ground.GetColor(), Color::White());
        EXPECT_EQ(map->m_map_camera->GetNode().WorldPosition(), rest);
    }
}

TEST_F(MapTest, ATileGetsANewMarkerWhenTheLastBattleHasTakenItsOwn) {
    Tile& tile = *GridMgr::inst()->GetTile({3, 0});
    for (int battle = 0; battle < 2; ++battle) {
        tile.ToggleActiveReserveEffect(true);
        // A repeated call must neither add a second marker nor enlarge the first, hence one child
        // at a scale of 1.1.
        tile.ToggleActiveReserveEffect(true);
        ASSERT_EQ(tile.GetNode().ChildCount(), 1);
        EXPECT_FLOAT_EQ(tile.GetNode().Child(0)->LocalScale().x, 1.1f);
        // Closing the effects takes the marker away from the tile. In the next round the tile has
        // to notice this and get a new one.
        Kiln::EffectMgr::inst()->Close();
    }
    EXPECT_FALSE(GridMgr::inst()->GetTile({10, 0}));
}

TEST_F(MapTest, EveryKindOfFlightArrivesAndACloseEndsThoseUnderWay) {
    ProjectileMgr& projectiles = *ProjectileMgr::inst();
    const Vec3 source(-4, 1), destination(4, 0, 1);
    for (const Kind kind : ValuesOf<Kind>()) {
        // Declared before the launch because the landing callback captures it by reference and
        // reads it once the flight is over.
        Ref<Node> arrow;
        std::optional<Vec3> landed;
        arrow = projectiles.LaunchProjectile(
            "prj_arrow", {source, destination, 0.3f, kind, 0, [&] { landed = arrow->WorldPosition(); }});
        StepSeconds(1);
        // The boomerang is the one kind that ends where it started.
        EXPECT_EQ(landed, kind == Kind::Boomerang ? source : destination) << NameOf(kind);
        EXPECT_FALSE(arrow->IsActive());
    }

    const Ref<Node> unseen = projectiles.LaunchProjectile("", {source, destination, 1, {}, 0, [] { ADD_FAILURE(); }});
    EXPECT_EQ(unseen->Name(), "eff_sys_noeffect");
    projectiles.Close();
    // The flight would have landed after 1 s. Waiting longer gives a callback that survived the
    // close the chance to fail the test.
    StepSeconds(1.5);
    EXPECT_FALSE(unseen->IsActive());
}

TEST(Projectiles, PathsAndFlightTimes) {
    using namespace ProjectilePaths;
    EXPECT_LT((GetParabolaPath({}, {10, 0})[5] - Vec3(5, 1)).Length(), 1e-5f);
    EXPECT_LT((GetReverseParabolaPath({}, {10, 0})[5] - Vec3(5, -1)).Length(), 1e-5f);
    // The path overshoots the target by 30 % on the ground, 10 to 13 and -5 to -6.5, while the
    // height stays at 2.
    EXPECT_EQ(GetBoomerangPath({}, {10, 2, -5})[3], Vec3(13, 2, -6.5f));

    // A straight flight lasts from the launch at frame 20 to the first hit at 30, so 10 frames;
    // the hit at 45 does not count. Without a hit, or with one before the launch, the time is 0
    // and never negative.
    const struct {
        Kind kind;
        std::vector<int> hits;
        int frames;
    } cases[] = {{Kind::Straight, {30, 45}, 10},
                 {Kind::Boomerang, {30, 45}, 17},
                 {Kind::Straight, {}, 0},
                 {Kind::Straight, {5}, 0}};
    for (const auto& [kind, hits, frames] : cases) {
        GameData::MotionInfo motion;
        motion.prj_motion_type = kind;
        motion.l_anim_decision_time = hits;
        motion.l_launch_prj_decision_time = {20};
        EXPECT_EQ(ProjectileMgr::GetProjectileFlyTime(motion, 30), frames / 30.0f);
    }
}

}  // namespace
