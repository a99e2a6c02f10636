/*
 * Joins the parts of the battle's screen and passes the battle's events on to them. Init connects
 * the controls, portraits, card and map, UpdateView sets all parts back for a new battle, and
 * StartBattle begins to listen for clicks. During the fight, manual play is drawn by the portraits
 * and automatic play by the two queues; ToggleAuto switches between them, and UpdateActiveStates
 * sends each change to whichever is in use. The card on a character and the boss or arena display
 * take turns on the screen.
 */
#include "battle/view/fight/stage_battle_panel.h"

#include "battle/view/battle_mgr.h"
#include "battle/view/battle_mode.h"
#include "battle/view/fight/battle_controls.h"
#include "battle/view/fight/char_card.h"
#include "battle/view/fight/gauges.h"
#include "battle/view/fight/ingame_round_wdgt.h"
#include "battle/view/fight/opponents.h"
#include "battle/view/fight/portrait_row.h"
#include "battle/view/fight/skill_queue.h"
#include "battle/view/fight/stage_pause_panel.h"
#include "battle/view/m_skill_mgr.h"
#include "battle/view/map/char_target_wdgt.h"
#include "battle/view/map/m_map_mgr.h"
#include "data/local_game_data.h"
#include "platform/input/input.h"
#include "platform/tween/node_tween.h"
#include "platform/widgets/panel.h"
#include "state/global_app.h"
#include "ui/panel_type.h"
#include "ui/screen.h"
#include "ui/tooltip.h"

REGISTER_COMPONENT(StageBattlePanel);

using enum GAME_STATE_TYPE;
using PanelKind = GAME_PANEL_TYPE;

namespace {

constexpr int WARNING_ROUNDS = 2;
// The engine counts it only once the figures have come.
constexpr int FIRST_ROUND = 1;

bool IsAutoPlay() {
    return BattleMgr::inst()->m_b_is_auto_battle;
}

// A group that is switched on in the middle of a battle slides in.
void ShowSliding(const Component& group, bool shown) {
    SetShown(&group, shown);
    PositionTween& slide = *group.GetNode().Get<PositionTween>();
    if (!shown) {
        // Back at its start, the slide can play in full the next time the group is shown.
        slide.StopAtStart();
    } else if (Caster().m_be_phase() == BE_PHASE::ING) {
        slide.PlayForward();
    }
}

// Whoever comes back to the game finds the battle waiting. One that a tutorial holds does so already.
void PauseOnReturn() {
    const GameStates& states = GameStates::Get();
    if (states.CurState != StageState || Caster().m_be_phase() != BE_PHASE::ING) return;
    // Outside a tutorial the pause always opens; within one, only while turns follow each other by
    // themselves.
    if (!states.IsTutorialPlaying() || BattleMgr::inst()->m_b_is_auto_next_turn) OpenPause();
}

void UnloadPanels(std::initializer_list<PanelKind> kinds) {
    for (const PanelKind kind : kinds) {
        // A panel that is not found is passed over.
        if (AssistantPanel* panel = FindPanel(kind)) panel->UnloadAssets();
    }
}

}  // namespace

StageBattlePanel& Fight() {
    return *FindPanel<StageBattlePanel>();
}

void StageBattlePanel::UpdateView() {
    ResetBasicTween();
    card->Reset();
    portraits->UpdateView();
    m_ally_queue->Reset();
    m_enemy_queue->Reset();
    controls->UpdateView();
    m_mana->UpdateView();
    // A story battle that is part of a tutorial shows no stars, even if its mode counts them.
    m_stars->Reset(Mode().counts_stars && !(Mode().is_story && GameStates::Get().IsTutorialPlaying()));
    m_rounds->UpdateBuffCount();
    if (const BeChar* boss = Caster().m_raid_boss_bchar()) boss_info->UpdateView(*boss);
    if (Mode().names_players) m_arena_players->UpdateView();
    SetShown(m_main_target, false);
    SetShown(m_sub_target, false);

    UpdateRound(FIRST_ROUND, false);
    SetText(m_closing_warning, Mode().last_round_warning(Caster().m_world.m_n_force_end_game_round));
    // This must follow UpdateRound, which may already have switched the warning on: with a limit
    // of 3, round 1 meets 1 >= 3 - 2.
    SetShown(m_closing_warning, false);
}

void StageBattlePanel::StartBattle() {
    uiPanel()->SetEnabled(true);
    PlayBasicTween({});
    // Removing first keeps a single listener if a battle starts again without the panel having
    // been disabled.
    Input::OnAnyClick().Remove(this);
    Input::OnAnyClick().Add(this, [this](Ref<Node> clicked) { OnClickCamera(clicked); });
}

void StageBattlePanel::UpdateRound(int round, bool needtween) const {
    m_rounds->UpdateRound(round, needtween);
    const auto& world = Caster().m_world;
    // A forced end that counts as a win needs no warning.
    const bool may_be_lost =
        world.m_b_use_force_end_game && world.m_force_end_game_result != BattleEngine::BATTLE_RESULT::WIN;
    // With a limit of 20 the warning appears from round 18. It is only switched on here;
    // UpdateView hides it for the next battle.
    if (may_be_lost && round >= world.m_n_force_end_game_round - WARNING_ROUNDS) SetShown(m_closing_warning, true);
}

void StageBattlePanel::UpdateTurn() const {
    card->UpdateStats();
    // An open card goes before the raid's boss. Without either there are no statuses to refresh.
    if (const BeChar* shown = card->Focused() ? card->Focused() : Caster().m_raid_boss_bchar()) {
        UpdateAlteredStatusWidgets(*shown);
    }
    m_stars->UpdateTurns();
    controls->UpdateStageLimitConditionLabel();
}

void StageBattlePanel::OnDeathChar(const BeChar& bchar) const {
    // A card never stays on the dead, just as OnPress opens none for them.
    if (&bchar == card->Focused()) card->Close();
    m_stars->UpdateDeaths();
}

void StageBattlePanel::OnCloseBattle() const {
    controls->m_b_enable_back_btn = false;
    SetShown(m_round_widget, false);
}

void StageBattlePanel::UpdateManaGuageWithMotion() const {
    m_mana->UpdateWithMotion();
    UpdateActiveStates(false, true);
}

// In manual play both flags are ignored and all portraits are redrawn. In automatic play is_ally
// matters only together with full, where it picks the queue to rebuild; otherwise the first place
// of the allies is refreshed, and that of the enemies if their queue is shown.
void StageBattlePanel::UpdateActiveStates(bool full, bool is_ally) const {
    if (!IsAutoPlay()) return portraits->UpdateActiveStates();
    full ? ResetAllAutoThumb(is_ally) : m_ally_queue->UpdateFirst();
    if (m_enemy_queue->GetNode().IsActiveSelf()) m_enemy_queue->UpdateFirst();
}

void StageBattlePanel::ResetAllAutoThumb(bool is_ally) const {
    // A hidden queue is skipped, such as the enemies' in a raid. ToggleAuto rebuilds it when it is
    // switched on.
    if (QueueOf(is_ally).GetNode().IsActiveSelf()) QueueOf(is_ally).Rebuild();
}

void StageBattlePanel::AfterActiveAutoThumbMotion(bool is_ally, int inst_id) const {
    if (QueueOf(is_ally).GetNode().IsActiveSelf()) QueueOf(is_ally).AfterActiveAutoThumbMotion(inst_id);
}

// A raid's hit cells stand for its boss.
void StageBattlePanel::OnPress(int index, BE_CHAR_SIDE side) const {
    // No card opens after the battle's end or while an active skill is playing.
    if (Caster().m_be_phase() == BE_PHASE::FINISH || MSkillMgr::inst()->IsActiveSkillPlaying()) return;
    const auto& chars = Caster().m_world.Chars(side);
    if (index < 0 || index >= std::ssize(chars)) return;
    // A dummy is exchanged for the boss, which may be null, hence the check that follows.
    const BeChar* pressed = chars[index]->isDummy() ? Caster().m_raid_boss_bchar() : chars[index];
    if (pressed && !pressed->isCompletelyDead()) card->Open(*pressed);
}

void StageBattlePanel::UpdateAlteredStatusWidgets(const BeChar& bchar) const {
    // The two checks are separate because a card may be open on the boss itself, and then both
    // displays are brought up to date.
    if (&bchar == card->Focused()) card->UpdateStatuses();
    if (&bchar == Caster().m_raid_boss_bchar()) boss_info->UpdateStatuses(bchar);
}

void StageBattlePanel::UpdateStats(const BeChar& bchar) const {
    if (&bchar == card->Focused()) card->UpdateStats();
}

void StageBattlePanel::OnClickBack() {
    controls->OnBack();
}

// With it go the screens that only lead to and from a battle.
void StageBattlePanel::UnloadAssets(AssistantPanel* next_panel) {
    const auto next = next_panel ? next_panel->Kind() : PanelKind::None;
    // A story or the result returns early, so this panel and all the others keep their assets.
    if (next == PanelKind::STORY || next == PanelKind::BATTLE_RESULT) return;
    // On the way to the lobby the screens that lead into battles go too; for other panels they
    // stay loaded.
    if (next == PanelKind::LOBBY)
        UnloadPanels({PanelKind::ARENA, PanelKind::CHAPTER_MAP, PanelKind::CRUSADE_EXPLORE, PanelKind::SOLO_RAID});
    UnloadPanels({PanelKind::BATTLE_RESULT, PanelKind::CUTIN, PanelKind::GACHA_CHAR_DIRECTOR});
    AssistantPanel::UnloadAssets(next_panel);
}

// Listening for clicks anywhere is not set up here but in StartBattle, and ends in
// OnDisableProcess, so that the card reacts to them only while the panel is in use.
void StageBattlePanel::Init() {
    m_b_use_fade_motion = false;
    AddPreLoadAtlasList(GameData::SpriteType::CHAR_THUMB);
    AddPreLoadAtlasList(GameData::SpriteType::SKILL_THUMB);
    SetShown(m_round_widget, false);
    m_sub_target->SettingUseSubMode();
    controls->on_auto_changed.Add(this, [this](bool is_auto) { ToggleAuto(is_auto); });
    // Holding a portrait opens the card by the same path as pressing the ally's tile on the map,
    // so both obey the checks in OnPress.
    portraits->on_held.Add(this, [this](int slot) { OnPress(slot, BE_CHAR_SIDE::ALLY); });
    card->on_toggled.Add(this, [this](bool is_open) { OnCardToggled(is_open); });
    GlobalApp::inst()->on_resumed.Add(this, PauseOnReturn);
    MMapMgr& map = *MMapMgr::inst();
    map.on_tile_pressed.Add(this, &StageBattlePanel::OnPress);
    map.on_tile_released.Add(this, HideTooltip);
    // Dragging off a tile orders the skill of the ally with that index. The portraits check the
    // range themselves.
    map.on_dragged_off_tile.Add(this, [this](int index) { portraits->OnClickActiveSkill(index); });
}

void StageBattlePanel::OnDisableProcess() {
    ResetBasicTween();
    Input::OnAnyClick().Remove(this);
}

void StageBattlePanel::ToggleAuto(bool is_auto) const {
    BattleMgr::inst()->ToggleAutoBattle(is_auto);
    // The queues are shown before the loop below, because ResetAllAutoThumb skips one that is
    // still hidden.
    ShowSliding(*m_ally_queue, is_auto);
    ShowSliding(*m_enemy_queue, is_auto && !Caster().IsRaid());
    // The portraits stay away during the login tutorial even in manual play.
    ShowSliding(*portraits, !is_auto && !GameStates::Get().IsLoginTutorialPlaying());
    SetShown(m_auto_caption, is_auto);
    // Going automatic draws both queues from the engine's present lists; going manual stops any
    // thumbnail still on its way to the back.
    for (const bool is_ally : {true, false}) is_auto ? ResetAllAutoThumb(is_ally) : QueueOf(is_ally).StopMotion();
    // During automatic play UpdateActiveStates does not reach the portraits, so they have to catch
    // up here.
    if (!is_auto) portraits->UpdateActiveStates();
}

// Closing the card brings back only what suits the mode: the boss in a raid, the two players where
// the mode names them.
void StageBattlePanel::OnCardToggled(bool is_open) const {
    SetShown(boss_info, !is_open && Caster().IsRaid());
    SetShown(m_arena_players, !is_open && Mode().names_players);
}

void StageBattlePanel::OnClickCamera(Ref<Node> clicked) const {
    // A click on no node, or on one outside the interface, closes the card. Clicks on buttons
    // leave it open.
    if ((!clicked || !Input::IsPointerOverInterface()) && card->Focused()) card->Close();
}

SkillQueue& StageBattlePanel::QueueOf(bool is_ally) const {
    return is_ally ? *m_ally_queue : *m_enemy_queue;
}
