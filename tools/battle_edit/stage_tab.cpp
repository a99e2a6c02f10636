// The tab "Battle_Stage": a party against the enemies of a stage.
#include "battle/view/battle_mgr.h"
#include "battle/view/m_skill_mgr.h"
#include "platform/content/bundle.h"
#include "state/game_states.h"
#include "state/global_app.h"
#include "state/present.h"
#include "tools/battle_edit/battle_edit.h"
#include "tools/common/number_field.h"
#include "tools/common/refusal.h"
#include "tools/common/running_battle.h"
#include "tools/hub/total_edit.h"

using namespace BattleEngine;

namespace {

// The position in this list, plus one, is the time scale.
const std::string GAME_SPEEDS[] = {"1", "2", "3", "4", "5", "6", "7", "8"};
// Text that is no number leaves the value alone. The rule's own default would turn it into 0.
constexpr NumberRule KEPT{.otherwise = std::nullopt};

}  // namespace

void BattleEdit::DrawAllyLoadWidget() {
    std::vector<std::string> formations;
    for (const auto& row : Tables().m_formation.Rows()) formations.push_back(Text::Format(row.id));
    {
        const Gui::Row row;
        Gui::Label(":: ALLY", Gui::YELLOW);
        Gui::Gap(20);
        Gui::ComboBox("Formation : ", formations, m_idx_formation_ids, 60);
    }
    for (int i = 0; i < std::ssize(m_l_ally_info); ++i) {
        // The rows have the same captions, so the index tells their controls apart.
        const Gui::Id id(i);
        DrawCharSlot(m_l_ally_info[i], false);
    }
    const Gui::Row row;
    NumberField("Lv", m_n_char_ally_lv, KEPT);
    NumberField("성급", m_n_char_ally_star, KEPT);
    // The two fields above only change the tab's own numbers. The click writes them over the level
    // and star of each ally slot, used or not.
    if (!Gui::Button("적용")) return;
    for (CharSlot& slot : m_l_ally_info) {
        slot.level = m_n_char_ally_lv;
        slot.star = m_n_char_ally_star;
    }
}

void BattleEdit::DrawStageLoadWidget() {
    const Gui::Row row;
    Gui::Label(":: STAGE", Gui::YELLOW);
    Gui::Gap(10);
    // Kept as text while it is typed; StageParam parses it when a battle is asked for.
    Gui::TextField("Stage : ", m_stage_id, 100, 100);
}

// A result comes before the phase in the label, so a decided battle shows its result even while
// the tab still counts as started.
void BattleEdit::DrawBattleLoadWidget() {
    const bool is_started = m_opened == Opened::STAGE;
    const bool is_decided = Caster().m_result() != BATTLE_RESULT::NONE;
    const Gui::Row row;
    Gui::Label(":: PLAY", Gui::YELLOW);
    Gui::Gap(20);
    Gui::Label(std::string(is_decided   ? NameOf(Caster().m_result())
                           : is_started ? NameOf(Caster().m_be_phase())
                                        : "Ready"));
    Gui::Gap(10);
    // The buttons that start a battle are not drawn while one from this tab is open.
    if (is_started) return DrawRunningControls();
    if (Gui::Button("START")) TotalEdit::inst()->Attempt([this] { StartBattle(); });
    if (Gui::Button("ONLY RESULT")) TotalEdit::inst()->Attempt([this] { GetOnlyResult(); });
    Gui::Gap(10);
    Gui::Label("Result : ", Gui::YELLOW);
    // This is what the last click on ONLY RESULT gave. A battle that is watched shows its result
    // in the label above instead.
    Gui::Label(std::string(NameOf(m_battle_result)));
}

void BattleEdit::DrawRunningControls() {
    BattleMgr& battle = *BattleMgr::inst();
    // The caption tells the present state, and the click turns it round.
    if (Gui::Button(Text::Fill("AUTO ACTIVE : {0}", battle.m_b_is_auto_battle))) {
        battle.ToggleAutoBattle(!battle.m_b_is_auto_battle);
    }
    if (Gui::Button(Text::Fill("PAUSE : {0}", battle.IsPaused()))) {
        battle.IsPaused() ? battle.ResumeBattle() : battle.PauseBattle();
    }
    Gui::NewLine();
    Gui::Label("Speed : ");
    if (Gui::Choice(GAME_SPEEDS, m_idx_game_speed)) UpdateGameSpeed();
}

void BattleEdit::UpdateGameSpeed() const {
    // Index 0 gives speed 1, and index 7 gives 8.
    GlobalApp::inst()->ChangeTimeScale(m_idx_game_speed + 1);
}

// Puts the allies and the stage's enemies into a new parameter. Text that is no number is refused
// before anything is built.
BattleOpenParam BattleEdit::StageParam(std::vector<BCharOpenParam> allies) const {
    const std::optional<int> stage_id = Text::Parse<int>(m_stage_id);
    if (!stage_id) throw Refusal(Text::Fill("There is no stage {0}", m_stage_id));
    BattleOpenParam param = RunningBattle::NewParam();
    param.l_allies_param = Share(std::move(allies));
    param.l_enemies_param = Share(BattleRecords::CollectEnemyData(*stage_id));
    param.stage_db_id = *stage_id;
    param.firstTurn = FirstTurn::ENEMY;
    param.battle_type = BATTLE_TYPE::NORMAL_DUNGEON;
    // Comes last, because it has to see both sides and the stage filled in.
    CheckBattleOpenParam(param);
    return param;
}

BattleOpenParam BattleEdit::PartyParam() const {
    return StageParam(BattleRecords::AllyParty(m_l_ally_info).GetPartyBCharOpemParams());
}

// An open battle or a bad entry throws in the first two lines, before the console is cleared.
// m_opened is set before the routine starts, so the tab doesn't offer START again while the battle
// loads.
void BattleEdit::StartBattle() {
    RunningBattle::CheckNoneOpen();
    const BattleOpenParam param = PartyParam();
    TotalEdit::inst()->console().Clear();
    LogStart();
    m_opened = Opened::STAGE;
    Start(*this, CoStartBattle(param));
}

// Takes the parameter by value, because the routine waits across frames and outlives the local
// variable of StartBattle.
Routine BattleEdit::CoStartBattle(BattleOpenParam param) {
    // Written before the first wait, so the stage is already the current one while the battle
    // opens.
    GameStates::Get().world.m_n_current_stage_id = param.stage_db_id;
    co_await Wait::EndOfFrame();
    co_await Bundle::ReleaseUnused();
    MSkillMgr::inst()->m_b_enable_camerawork = false;
    // The view starts it. Until then its controls may have had their say about automatic play.
    if (co_await BattleMgr::inst()->OpenBattle(param)) BattleMgr::inst()->ToggleAutoBattle(true);
}

// Leaves m_opened alone, so the tab keeps its start buttons and shows the result beside them. A
// refusal keeps the earlier result.
void BattleEdit::GetOnlyResult() {
    const BattleOpenParam param = PartyParam();
    LogStart();
    m_battle_result = BattleMgr::inst()->GetOnlyResult(param);
}
