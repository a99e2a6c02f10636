// The opening of a shown battle. The view is built over frames, while the player still sees the party editor or a
// loading screen.

#include "base/log.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/battle_mode.h"
#include "battle/view/fight/stage_battle_panel.h"
#include "battle/view/figure/imposter.h"
#include "battle/view/figure/m_char.h"
#include "battle/view/figure/m_char_mgr.h"
#include "battle/view/figure/material_mgr.h"
#include "battle/view/handles/preload_table.h"
#include "battle/view/handles/presenter_motion_handle_base.h"
#include "battle/view/hooks.h"
#include "battle/view/m_skill_mgr.h"
#include "battle/view/map/grid_mgr.h"
#include "battle/view/map/m_map_mgr.h"
#include "battle/view/overlay/cutin_panel.h"
#include "battle/view/overlay/damage_text_mgr.h"
#include "battle/view/overlay/stagebattle_hp_wdgt.h"
#include "core/assets/pool_mgr.h"
#include "core/game_layers.h"
#include "core/sound_mgr.h"
#include "platform/draw/camera.h"
#include "platform/tween/tweens.h"
#include "platform/widgets/panel.h"
#include "platform/widgets/root.h"
#include "state/game_states.h"
#include "state/present.h"
#include "ui/interface.h"
#include "ui/panel_type.h"
#include "ui/panels.h"

namespace {

using Kiln::SoundMgr;

// The battle editor's opening loads this one; an ordinary opening takes its music from the
// battle's mode.
constexpr std::string_view NORMAL_MUSIC = "snd_bgm_battle_normal";
// The outcome is not known while the battle opens, so the music of both is loaded ahead.
constexpr std::array RESULT_MUSICS = {"snd_bgm_battle_win", "snd_bgm_battle_lose"};
constexpr std::string_view EDITOR_MAP = "stage_10";
// The HP bars lie so far below the top of the battle screen.
constexpr int BARS_BELOW_SCREEN = 2;

// The cut-in's panel stands apart from the interface, which is hidden while it shows.
void PrepareCutin() {
    // The cut-in's panel must have been made before this runs. Without one nothing is changed, and
    // the skill manager keeps the duration it had.
    CutinPanel* cutin = FindPanel<CutinPanel>();
    if (!cutin) return;
    MSkillMgr& skills = *MSkillMgr::inst();
    Node& node = cutin->GetNode();
    // The panel keeps its local values under the new parent, so its position is then zeroed to put
    // it exactly on the cut-in's root.
    node.SetParentKeepingLocal(skills.m_tf_active_cutin_panel_root);
    node.SetLocalPosition({});
    node.SetLayerOfSubtree(GameLayers::CAMWORK_TARGET_UI);
    // The skill manager's preset length gives way to the panel's own, so that whoever waits for
    // the cut-in waits as long as it really plays.
    skills.m_f_cutin_total_duration = cutin->Duration();
    cutin->LoadAssets();
    cutin->PreLoadCutinAtlas(Caster());
}

// Called by RegistCharHpBar when the first bar is needed and no panel is there yet. With a battle
// screen at depth 50 the panel gets 48 both as depth and as sorting order, and so stays behind it.
void MakeHpBarPanel() {
    BattleMgr& battle = *BattleMgr::inst();
    battle.hpBarPanel = Node::Create("pnl_hpbar", InterfaceCamera().GetNode().Parent())->Add<Panel>();
    const int depth = BattleScreenDepth() - BARS_BELOW_SCREEN;
    battle.hpBarPanel->SetDepth(depth);
    battle.hpBarPanel->SetSortingOrder(depth);
    battle.hpBarPanel->SetUsesSortingOrder(true);
    // The battle interface may be switched off when the panel is made; the bars then begin
    // invisible, though the panel exists.
    battle.hpBarPanel->SetAlpha(battle.battleUiActive ? 1 : 0);
}

// Allies look east and all others west, so the two sides face each other.
void FaceOtherSide(MChar& view, const BeChar& bchar) {
    view.RotationMCharByDirection(IsAlly(bchar) ? BattleEngine::CHAR_DIR::EAST : BattleEngine::CHAR_DIR::WEST, false);
}

// Left to itself an imposter stands edge-on, and not every battle begins with an appearance that could turn it.
void FaceImposterToCamera(const MChar& view) {
    // A figure may lack its prefab data, its sprite animation or the billboard. Each is checked in
    // turn, and a figure without one of them is left as it is.
    const Ref<CharSpriteAnimation> imposter = view.prfData ? view.prfData->m_sprite_anim : nullptr;
    if (const auto billboard = imposter ? imposter->GetNode().Get<CameraFacingBillboard>() : nullptr) {
        // The billboard gets the map's camera before it is enabled, so it never turns towards
        // another one.
        billboard->UpdateTargetCamera(MMapMgr::inst()->m_map_camera);
        billboard->SetEnabled(true);
    }
}

}  // namespace

// A battle that leads to no state afterwards was opened by the developer tools. OnOpenBattle
// chooses between the two openings by this alone.
bool PresenterMotionHandleBase::IsForTools() {
    return GameStates::Get().m_state_after_battle == GAME_STATE_TYPE::None;
}

void PresenterMotionHandleBase::OnOpenBattle() {
    Start(*this, IsForTools() ? CoOpenBattleForBattleEdit() : CoOpenBattle());
}

// Both openings begin here. Input is held from the first step, before anything is waited for, so
// the player cannot act on a half-built view. The skill manager has to be open before films are
// prepared and casts performed.
void PresenterMotionHandleBase::BeginOpening() {
    m_input_hold.emplace();
    MaterialMgr::inst()->Open();
    MSkillMgr::inst()->Open();
}

// Screens come first, then pooled assets, then the field, with frames let through between the
// steps so that what is on screen keeps moving.
Routine PresenterMotionHandleBase::CoOpenBattle() {
    const BattleMgr& battle = *BattleMgr::inst();
    BeginOpening();
    // Culling for battle stays off while the field is built; CoStartBattle turns it on.
    MMapMgr::inst()->ChangeCameraCullingForBattle(false);
    // The name is kept because CoStartBattle plays it later; here the sound is only loaded,
    // alongside the rest of the opening.
    m_battle_bgm = Mode().music;
    SoundMgr::inst()->PrespawnBgmSoundAsync(m_battle_bgm);
    co_await Wait::EndOfFrame();

    co_await CoLoadScreens();
    co_await CoPreSpawnAssets();
    co_await Wait::EndOfFrame();

    DrawBattlePanel(GAME_PANEL_TYPE::STAGE_BATTLE, false);
    ShowBattlePanel(GAME_PANEL_TYPE::STAGE_BATTLE, true);
    Fight().UpdateView();
    co_await Wait::EndOfFrame();

    // A tutorial and a reopened battle go on by themselves once the field stands. In any other,
    // CoBuildField reports the battle as loaded and leaves the motion open.
    const bool starts_itself = GameStates::Get().IsTutorialPlaying() || battle.m_b_is_reopened_battle;
    co_await CoBuildField(Mode().Map(), starts_itself);
}

Routine PresenterMotionHandleBase::CoOpenBattleForBattleEdit() {
    BeginOpening();
    // With an empty name CoStartBattle skips the music.
    m_battle_bgm.clear();
    SoundMgr::inst()->PreSpawnBgmSound(NORMAL_MUSIC);
    co_await MakePanelAsync(GAME_PANEL_TYPE::STAGE_BATTLE);
    GotoPanel(GAME_PANEL_TYPE::STAGE_BATTLE);
    ShowBattlePanel(GAME_PANEL_TYPE::STAGE_BATTLE, false);
    Fight().UpdateView();
    DamageTextMgr::inst()->PreSpawnDamageText();
    // Whoever opens it may hold it first.
    co_await Wait::NextFrame();
    co_await CoBuildField(std::string(EDITOR_MAP), true);
    // One that is held never comes to its start, which does this for all others.
    MMapMgr::inst()->ChangeCameraCullingForBattle(true);
    m_input_hold.reset();
}

Routine PresenterMotionHandleBase::CoLoadScreens() {
    const BattleMgr& battle = *BattleMgr::inst();
    // A chain battle plays no active cut-ins, and needs two more panels instead.
    MSkillMgr::inst()->m_b_enable_active_cutin = !battle.chainBattle.active;
    co_await MakePanelAsync(GAME_PANEL_TYPE::STAGE_BATTLE);
    if (battle.chainBattle.active) {
        co_await MakePanelAsync(GAME_PANEL_TYPE::CHAIN);
        co_await MakePanelAsync(GAME_PANEL_TYPE::STAGE_CHAIN);
    }
    // The panel is awaited before PrepareCutin, which looks it up and would otherwise find none.
    co_await MakePanelAsync(GAME_PANEL_TYPE::CUTIN);
    PrepareCutin();

    // The editor stays in sight until the figures have taken the place of its own.
    EmptyHistory(GAME_PANEL_TYPE::STAGE_BATTLE, GAME_PANEL_TYPE::PARTY_EDIT);
    // No editor has taken it away before a replay.
    ShowBattlePanel(GAME_PANEL_TYPE::COMMON_TOP_BAR, false);
    co_await Wait::EndOfFrame();
    // A replay shows no result, so its panel is not made.
    if (!Mode().is_replay) co_await MakePanelAsync(GAME_PANEL_TYPE::BATTLE_RESULT);
}

Routine PresenterMotionHandleBase::CoPreSpawnAssets() {
    // The herald comes first, so that the opening voice has the longest time to load.
    PrepareHerald();
    co_await Wait::EndOfFrame();
    DamageTextMgr::inst()->PreSpawnDamageText();
    co_await Wait::EndOfFrame();

    // The table is built from what the battle has collected and from the size of each side, and
    // gives a count for each pooled name.
    const PreloadTable table = PreloadTable::Of(BattleMgr::inst()->collected(), Caster().m_l_ally_param().size(),
                                                Caster().m_l_enemies_param().size());
    // Counts are summed until they pass the interval, then a frame goes by and the sum starts
    // again. With an interval of 10 and counts of 4, 5 and 3, the sums are 4, 9 and 12, so the
    // frame ends after the third entry. An entry is never split, so a large one is made within a
    // single frame.
    int made = 0;
    for (const auto& [name, count] : table.Entries()) {
        Kiln::PoolMgr::inst()->PreSpawn(name, count);
        made += count;
        if (made <= m_n_prespawn_interval) continue;
        made = 0;
        co_await Wait::EndOfFrame();
    }
    for (const char* music : RESULT_MUSICS) {
        co_await Wait::EndOfFrame();
        SoundMgr::inst()->PrespawnBgmSoundAsync(music);
    }
    co_await Wait::EndOfFrame();

    MSkillMgr& skills = *MSkillMgr::inst();
    // Characters without a film and films already prepared need no check here, since
    // PrepareSpecialCameraWork passes over both.
    for (const BE_CHAR_SIDE side : BOTH_SIDES) {
        for (const BCharOpenParam& record : Caster().m_world.Records(side)) {
            skills.PrepareSpecialCameraWork(skills.FilmOf(record.m_n_db_id));
        }
    }
}

// The seed picks one ally, whose voice opens the battle and whose picture stands beside its result.
void PresenterMotionHandleBase::PrepareHerald() {
    const std::span<const BCharOpenParam> allies = Caster().m_l_ally_param();
    if (allies.empty()) return;
    // The choice hangs on the battle's seed alone, so a replay with the same seed and allies has
    // the same herald.
    const BCharOpenParam& herald = allies[BattleEngine::BattleRandom(Caster().RandomSeed()).Next(0, allies.size())];
    const auto* motions = MotionsOf(herald);
    const auto* motion = motions ? motions->GetMotionInfo(BE_SKILL_TYPE::NORMAL) : nullptr;
    // The voice is optional: without one the name stays as it was, but the picture is still
    // prepared as long as the character has motions.
    if (motion && !motion->char_appear_voice_name.empty()) {
        m_appear_motion_char_sound = motion->char_appear_voice_name;
        SoundMgr::inst()->PreSpawnEfxSound(m_appear_motion_char_sound);
    }
    if (motions) BattleHooks::prepare_result(herald.m_n_db_id, herald.m_n_applied_skin_id);
}

Routine PresenterMotionHandleBase::CoCreateViews() {
    for (const BE_CHAR_SIDE side : BOTH_SIDES) {
        for (BeChar* bchar : Caster().m_world.Chars(side)) {
            // Those who are not in the battle get no figure. Each figure made is followed by a
            // frame, which spreads the cost of a full field.
            if (!bchar->m_b_is_in_battle) continue;
            // Only enemies can take the boss scale, so a world boss or raid boss on the player's
            // side keeps the ordinary size.
            CreateMChar(*bchar, !IsAlly(*bchar) && (bchar->m_b_world_boss || IsRaidBoss(*bchar)));
            co_await Wait::NextFrame();
        }
    }
    co_await Wait::EndOfFrame();
}

Routine PresenterMotionHandleBase::CoBuildField(std::string map_name, bool starts_itself) {
    BattleMgr& battle = *BattleMgr::inst();
    MMapMgr& map = *MMapMgr::inst();
    // A map that is already there is used again, whatever name was asked for. If loading fails,
    // the opening ends here: no figures are made and OnLoaded is not called.
    if (!map.IsLoadComplete()) {
        m_map_loading = map.LoadMap(map_name);
        if (!co_await *m_map_loading) co_return battle.OnOpenFailed();
    }
    // The figures need the map, because PlaceFigure reads their positions from its tiles.
    co_await CoCreateViews();
    battle.ToggleAutoBattle(battle.m_b_is_auto_battle);
    DamageTextMgr::inst()->SetVisible(true);
    map.ToggleGridGroup(true);
    battle.OnLoaded();
    // This comes after OnLoaded, so the battle knows its view is complete before the motion is
    // reported as ended.
    if (starts_itself) OnMotionEnd();
}

void PresenterMotionHandleBase::CreateMChar(BeChar& bchar, bool is_boss) {
    const MCharMgr& figures = *MCharMgr::inst();
    MChar& view = *PlaceFigure(bchar, is_boss ? figures.m_f_boss_scale_amount : figures.m_f_char_scale_amount);
    // The dead keep a hidden figure, so that lookups still find one, but they get no bar, no idle
    // animation and no tile controller.
    if (bchar.isDead()) return;
    RegistCharHpBar(bchar, view);
    // The bar must exist before the first update of its value.
    OnUpdateHp(bchar, false);
    view.AnimatePlay(ANIM_TYPE::idle);
    MMapMgr::inst()->RegisterTileController(bchar);
}

Ref<MChar> PresenterMotionHandleBase::PlaceFigure(const BeChar& bchar, float size) {
    MCharMgr& figures = *MCharMgr::inst();
    const auto* motions = MotionsOf(RecordOf(bchar));
    const Ref<Tile> tile = TileOf(bchar);
    const Vec3 place = tile->GetNode().WorldPosition();
    // Without motions there is no prefab name to create from. That case and a failed creation both
    // end in the empty figure below, so the caller can count on getting one.
    Ref<MChar> view = motions ? figures.CreateCharacter(bchar.instanceId, motions->prf_name, place, {}, size) : nullptr;
    if (!view) {
        Log::Error("{0} has no figure, and fights unseen.", bchar.ToString());
        view = figures.CreateEmptyCharacter(bchar.instanceId);
        // The empty figure is created without a place, so it is moved to its tile here.
        view->GetNode().SetWorldPosition(place);
    }
    view->SetLastTile(tile);
    FaceOtherSide(*view, bchar);
    FaceImposterToCamera(*view);
    view->GetNode().SetActive(!bchar.isDead());
    return view;
}

void PresenterMotionHandleBase::RegistCharHpBar(const BeChar& bchar, const MChar& view) {
    // The panel is made once for the battle; later bars find it there.
    if (!BattleMgr::inst()->hpBarPanel) MakeHpBarPanel();
    StagebattleHpWdgt& bar = *BattleMgr::inst()->GetAvailableHpBar();
    bar.Follow(view);
    bar.Open(bchar);
    view.UpdateStatusIcons();
}
