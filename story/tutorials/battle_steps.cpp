// The two battles of a new account, which the tutorials set up, hold and end themselves.
#include <algorithm>

#include "battle/view/battle_mgr.h"
#include "battle/view/m_skill_mgr.h"
#include "battle/view/map/m_map_mgr.h"
#include "features/common/states/passage.h"
#include "net/http_req_mgr.h"
#include "net/modes/dungeon_requests.h"
#include "state/global_app.h"
#include "state/remote_save_data.h"
#include "story/tutorials/steps.h"
#include "story/tutorials/tutorial_hard_panel.h"
#include "story/tutorials/tutorial_mgr.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

using namespace BattleEngine;

namespace {

constexpr UiText CANNOT_GO_ON{5250};

constexpr int CHAPTER = 1;
constexpr int FIRST_STAGE = 1;
constexpr int SECOND_STAGE = 2;
constexpr char MAP[] = "stage_10";
constexpr NPoint FRONT{4, 1};
constexpr NPoint REAR{2, 1};
// Who fights the first battle in the player's place.
constexpr int HERO = 19;
constexpr int64_t HERO_INSTANCE = -1000;

constexpr int MANA_TO_ORDER = 3;
constexpr float ORDER_DELAY_SECONDS = 0.5f;
constexpr float RESUMED_SPEED = 2;
constexpr float RESUME_SECONDS = 0.2f;

// There is no lobby to fall back on yet. The step that awaits this goes no further.
Routine CoReturnToTitle() {
    TutorialMgr::inst()->Abandon();
    HttpReqMgr::inst()->ShowLoginDialog(CANNOT_GO_ON);
    co_await Wait::NextFrame();
}

// A battle that can't be shown, or whose report is refused, closes by itself. In a pause no step begins.
Routine CoWaitInBattle(std::function<bool()> holds) {
    const BattleMgr& battle = *BattleMgr::inst();
    co_await Wait::Until([&] { return (holds() && !battle.IsPaused()) || !battle.m_b_is_opened; });
    if (!battle.m_b_is_opened) co_await CoReturnToTitle();
}

// The phase FINISH lasts only one step.
bool IsFinished() {
    return Caster().m_result() != BATTLE_RESULT::NONE;
}

bool IsSkillMotionPlaying() {
    return MSkillMgr::inst()->m_b_skill_motion_playing;
}

Routine CoPrepareBattle(int stage_id) {
    SetShown(FindPanel(GAME_PANEL_TYPE::TITLE), false);
    // Or a loading screen would interrupt the battle for its manual.
    co_await LoadPanel(GAME_PANEL_TYPE::TUTORIAL);

    GameStates::World& world = GameStates::Get().world;
    world.m_b_tutorial = true;
    ForwardState(GAME_STATE_TYPE::WorldState);
    world.m_n_current_chapter_id = CHAPTER;
    world.m_n_current_stage_id = stage_id;
    world.m_n_current_stage_index = stage_id - 1;
    co_await MMapMgr::inst()->LoadMap(MAP);
    MMapMgr::inst()->ToggleMapCamera(false);

    if (stage_id == SECOND_STAGE) co_await ClearLoading();
    if (stage_id == SECOND_STAGE && Player().m_dungeons.GetChapterInfo(CHAPTER)) co_return;
    if (!co_await ReqDungeonProgressRequest(CHAPTER).Quietly()) co_await CoReturnToTitle();
}

void Seat(PartyInfo& party, CharRef member, NPoint point, int slot, int attack_order) {
    const int64_t id = member->m_n_inst_id;
    party.JoinParty(std::move(member), point, slot);
    party.ChangeAttackOrder(attack_order, id);
}

// The first two of the roster become the player's party, which is kept.
void StoreOwnParty(bool front_acts_first) {
    const std::vector<CharRef>& owned = Player().roster.m_l_own_char_info;
    PartyInfo party(PartyType::NORMAL_DUNGEON);
    Seat(party, owned[1], FRONT, 0, front_acts_first ? 0 : 1);
    Seat(party, owned[0], REAR, 1, front_acts_first ? 1 : 0);
    Player().parties.GetPartyInfo(party.m_type).CopyFrom(party);
    Player().parties.AddRemoteSaveParty(party.m_type);
    Player().Save();
}

void LendHero(CharRef hero) {
    PartyInfo party(PartyType::NORMAL_DUNGEON);
    Seat(party, std::move(hero), REAR, 0, 0);
    Player().parties.GetPartyInfo(party.m_type).CopyFrom(party);
}

// So that the short first battle shows an enemy's skill.
void HurrySecondEnemySkill() {
    const auto& skills = Caster().m_l_enemy_active_skills();
    if (skills.size() < 2) return;
    skills[1]->ReduceManaPoint(1);
    skills[1]->m_n_skill_order = 0;
    skills[0]->m_n_skill_order = 1;
}

Routine CoStartBattle(int stage_id) {
    const bool is_first = stage_id == FIRST_STAGE;
    co_await ShowLoading(LoadingImgType::loading);
    const CharRef hero = is_first ? MakeCharInfo(HERO, 1, HERO_INSTANCE) : nullptr;
    if (Player().roster.GetOwnCharCount() < 2 || (is_first && !hero)) co_await CoReturnToTitle();
    StoreOwnParty(is_first);
    if (!co_await ReqDungeonEnterRequest(stage_id, PartyType::NORMAL_DUNGEON).Quietly()) co_await CoReturnToTitle();

    if (is_first) LendHero(hero);
    GameStates::Get().m_b_first_battle_reported = false;
    ForwardState(GAME_STATE_TYPE::StageState);
    SetShown(&Overlay(), false);
    co_await CoWaitInBattle(
        [] { return BattleMgr::inst()->IsLoadComplete() && MMapMgr::inst()->IsGridLoadComplete(); });
    if (is_first) HurrySecondEnemySkill();
    co_await CoWaitInBattle([] { return IsFinished() || Caster().m_be_phase() == BE_PHASE::ING; });
    co_await ClearLoading();
}

// The script may name these four as actions or as waits.
bool EnterBothWays(std::string_view name, Tutorial::Step step) {
    return Tutorial::Actions().Add(Text::Fill("Run{0}", name), step) &&
           Tutorial::Waits().Add(Text::Fill("Co{0}", name), step);
}

const bool ARE_ENTERED = EnterBothWays("PrepareFirstBattle", [] { return CoPrepareBattle(FIRST_STAGE); }) &&
                         EnterBothWays("StartFirstBattle", [] { return CoStartBattle(FIRST_STAGE); }) &&
                         EnterBothWays("PrepareSecondBattle", [] { return CoPrepareBattle(SECOND_STAGE); }) &&
                         EnterBothWays("StartSecondBattle", [] { return CoStartBattle(SECOND_STAGE); });

}  // namespace

TUTORIAL_ACTION(RunPauseBattle) {
    Caster().m_b_pause_battle = true;
    BattleMgr::inst()->m_b_is_auto_next_turn = false;
    co_return;
}

// A motion that began just before the pause must not be overtaken.
TUTORIAL_ACTION(RunResumeBattle) {
    co_await CoWaitInBattle([] { return !IsSkillMotionPlaying(); });
    GlobalApp::inst()->ChangeTimeScale(RESUMED_SPEED);
    Caster().m_b_pause_battle = false;
    BattleMgr::inst()->m_b_is_auto_next_turn = true;
    BattleMgr::inst()->MotionEnd();
    co_await Wait::RealSeconds(RESUME_SECONDS);
}

TUTORIAL_WAIT(CoWaitStageManaEnough2) {
    co_await CoWaitInBattle([] { return IsFinished() || Caster().m_n_cur_mana() >= MANA_TO_ORDER; });
    co_await CoWaitInBattle([] { return IsFinished() || IsSkillMotionPlaying(); });
    co_await CoWaitInBattle([] { return !IsSkillMotionPlaying(); });
    BattleMgr::inst()->m_b_is_auto_next_turn = false;
    CallAfter(*TutorialMgr::inst(), ORDER_DELAY_SECONDS, [] { GameStates::Get().m_b_enable_active_skill = true; });
}

// The flag is cleared only when the last has fallen, since those before have set it too.
TUTORIAL_WAIT(CoWaitEnemyDead) {
    co_await CoWaitInBattle(
        [] { return IsFinished() || std::ranges::all_of(Caster().m_l_enemies(), &BeChar::isCompletelyDead); });
    GameStates::Get().m_b_disappear_complete = false;
    co_await CoWaitInBattle([] { return IsFinished() || GameStates::Get().m_b_disappear_complete; });
    BattleMgr::inst()->m_b_is_auto_next_turn = false;
}

TUTORIAL_WAIT(CoWaitBattleFinish) {
    SetShown(&Overlay(), false);
    return CoWaitInBattle(IsFinished);
}

// Closed before its report is answered, the battle would leave the second stage out of reach. The loading screen stays.
TUTORIAL_WAIT(CoWaitEndFirstBattle) {
    co_await CoWaitInBattle([] { return GameStates::Get().m_b_first_battle_reported; });
    co_await ShowLoading(LoadingImgType::loading_blur_force);
    GameStates::Get().world.m_b_tutorial = true;
    BattleMgr::inst()->CloseBattle();
    co_await Wait::Until([] { return GameStates::Get().CurState == GAME_STATE_TYPE::WorldState; });
}

TUTORIAL_WAIT(CoWaitStage2Cleared) {
    if (Caster().m_result() == BATTLE_RESULT::LOSE) co_await CoReturnToTitle();
    co_await CoWaitInBattle([] { return Player().m_dungeons.m_n_last_dungeon_stage_id >= SECOND_STAGE; });
}
