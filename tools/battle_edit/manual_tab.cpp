// The tab "Battle_Manual": single characters on an empty field, and the window of their skills.
#include "battle/view/battle_mgr.h"
#include "state/present.h"
#include "tools/battle_edit/battle_edit.h"
#include "tools/common/refusal.h"
#include "tools/common/running_battle.h"
#include "tools/hub/total_edit.h"

using namespace BattleEngine;

namespace {

// The instance id whose phases carry a turn by hand. RunningBattle::PutUnseen leaves only this
// ally out of the END phase.
constexpr int MAIN_ALLY = 0;
constexpr int MORE_THAN_ALL_MANA = 100;

// With 3 of 5 mana this gives "현재마나 : ▶▶▶▷▷3/5". The loop runs to the maximum, so the row of
// arrows keeps its length whatever the mana is.
std::string ManaText(BE_CHAR_SIDE side) {
    const int mana = Caster().GetCurrentMana(side);
    std::string text = "현재마나 : ";
    for (int i = 0; i < Caster().m_n_max_mana(); ++i) text += i < mana ? "▶" : "▷";
    return Text::Fill("{0}{1}/{2}", text, mana, Caster().m_n_max_mana());
}

// Both sides are filled before the one report, so the view is told once.
void FillMana() {
    for (const BE_CHAR_SIDE side : BOTH_SIDES) Caster().RecoveryMana(side, MORE_THAN_ALL_MANA);
    Caster().Report().OnUpdateMana(false);
}

std::string SkillCaption(BE_SKILL_TYPE type, int skill_id) {
    return Text::Fill("[{0}, id :{1}]", type, skill_id);
}

bool IsAnybodyIn(BE_CHAR_PHASE phase) {
    return FindFirst(Caster().m_l_token_chars(), [&](const BeChar& bchar) { return bchar.m_phase == phase; });
}

}  // namespace

// Until the manual battle has loaded, only the button that opens it is drawn. The slots below ask
// the running battle for mana and characters, so they must not be reached earlier.
void BattleEdit::DrawBattleManualWidget() {
    if (m_opened != Opened::MANUAL || !BattleMgr::inst()->IsLoadComplete()) {
        if (Gui::Button("Init Battle", {.width = Gui::WIDE})) {
            TotalEdit::inst()->Attempt([this] { OpenBattleForBattleEditManual(); });
        }
        return Gui::Label("Plz,,, Init Battle!!");
    }
    // It lasts to the end of the function, so the turn buttons and both sides' slots are disabled
    // together while a skill or its aftermath runs.
    const Gui::EnabledIf enabled(IsManualReady());
    {
        const Gui::Row row;
        if (Gui::Button("턴 1진행")) ProgressNextTurn();
        if (Gui::Button("턴 카운트 리셋")) m_n_turn_count = 0;
        if (Gui::Button("마나 풀 충전")) FillMana();
        Gui::Label(Text::Fill("Turn : {0}", m_n_turn_count));
    }
    for (ManualSide& manual : m_manual) {
        Gui::Gap(10);
        DrawManualSide(manual);
    }
}

// The first slot of a side is its main character and is drawn in every case. The others are its
// dummies and stay in the battle when the toggle hides them.
void BattleEdit::DrawManualSide(ManualSide& manual) {
    const bool is_ally = manual.side == BE_CHAR_SIDE::ALLY;
    {
        const Gui::Row row;
        Gui::Label(is_ally ? ":: ALLY" : ":: ENEMY", Gui::YELLOW);
        Gui::Label(ManaText(manual.side));
    }
    DrawManualSlot(manual.slots.front(), manual.side);
    Gui::Toggle(is_ally ? ":: Ally Dummy" : ":: Enemy Dummy", manual.shows_dummies, Gui::YELLOW);
    if (!manual.shows_dummies) return;
    for (CharSlot& dummy : std::span(manual.slots).subspan(1)) DrawManualSlot(dummy, manual.side);
}

void BattleEdit::DrawManualSlot(CharSlot& slot, BE_CHAR_SIDE side) {
    // The slots share their captions, so the instance id tells their controls apart.
    const Gui::Id id(slot.inst_id);
    // Kept from before the draw, because DrawCharSlot may change the box. Only the change from
    // ticked to unticked removes the character.
    const bool was_used = slot.m_b_use;
    DrawCharSlot(slot, true, [&] {
        if (Gui::Button("Load") && slot.id != 0) TotalEdit::inst()->Attempt([&] { CharacterLoad(slot, side); });
        if (slot.m_b_loaded && Gui::Button("Skill")) {
            m_n_selected_skill_char_info = &slot;
            m_selected_id_char_info = nullptr;
        }
    });
    if (was_used && !slot.m_b_use) RemoveCharacterForManual(slot);
}

// Needs a selected slot, since the pointer is followed unchecked. If the slot's character is no
// longer in the battle, no window is drawn.
void BattleEdit::DrawSkillButtonsWidget() {
    const CharSlot& slot = *m_n_selected_skill_char_info;
    const BeChar* bchar = Caster().GetBeCharInBattle(slot.inst_id);
    if (!bchar) return;
    std::string title = Text::Fill("Skill : {0}", slot.id);
    if (slot.skin_id > 0) title += Text::Fill(", SKIN : {0}", slot.skin_id);
    const Gui::Window window(title, FloatingArea(0), Gui::Window::TITLED, "skills");
    if (Gui::Button("Close", {.width = Gui::WIDE, .is_red = true})) m_n_selected_skill_char_info = nullptr;

    const Gui::EnabledIf enabled(IsManualReady());
    const auto offer = [this](const std::string& caption, BE_SKILL_TYPE type) {
        if (Gui::Button(caption, {.width = Gui::WIDE})) TotalEdit::inst()->Attempt([&] { PlaySkill(type); });
    };
    // Read from the table row and used only for the caption; PlaySkill finds the skill itself
    // among the battle's active ones.
    const int active_id = Tables().GetCharAllyData(bchar->m_n_db_id)->active_skill_id();
    offer(SkillCaption(BE_SKILL_TYPE::NORMAL, 0), BE_SKILL_TYPE::NORMAL);
    offer(SkillCaption(BE_SKILL_TYPE::ACTIVE, active_id), BE_SKILL_TYPE::ACTIVE);
    if (!bchar->m_l_onbirth_skill.empty()) offer("OnBirth", BE_SKILL_TYPE::ON_BIRTH);
    // These skills are listed as labels without buttons, as PlaySkill has no way to cast them.
    for (const auto& skill : bchar->m_l_bepskill) Gui::Label(SkillCaption(skill->m_type, skill->m_lgd_id));
    for (const auto& skill : bchar->m_l_appendix_skill) Gui::Label(SkillCaption(skill->m_type, skill->m_lgd_id));
}

// The battle.

bool BattleEdit::IsManualReady() const {
    // The flag covers the skill's own motion, m_aftermath the answers of those hit, and IsBusy the
    // figures still dissolving. All must be over before the developer may change the battle again.
    return m_opened == Opened::MANUAL && BattleMgr::inst()->IsLoadComplete() && m_b_skill_perform_is_done &&
           !m_aftermath.IsRunning() && !RunningBattle::IsBusy() && Caster().m_be_phase() != BE_PHASE::NONE;
}

// OpenHeld throws if another battle is open, so it comes before the console is cleared and the
// tab's state changes.
void BattleEdit::OpenBattleForBattleEditManual() {
    RunningBattle::OpenHeld(RunningBattle::NewParam());
    TotalEdit::inst()->console().Clear();
    LogStart();
    m_opened = Opened::MANUAL;
    m_n_turn_count = 0;
}

// Put throws before it changes anything, so a refused load leaves the slot's flag and the skill
// window as they were.
void BattleEdit::CharacterLoad(CharSlot& slot, BE_CHAR_SIDE side) {
    RunningBattle::Put(slot.inst_id, BattleRecords::GetBCharOpenParam(slot), side);
    slot.m_b_loaded = true;
    // Put replaces the character with a new one, so the skill window is closed and must be opened
    // again from the slot.
    m_n_selected_skill_char_info = nullptr;
    TotalEdit::inst()->HideCharInfo();
}

void BattleEdit::RemoveCharacterForManual(CharSlot& slot) {
    // The exchange makes a second call for the same slot do nothing.
    if (!std::exchange(slot.m_b_loaded, false)) return;
    RunningBattle::Remove(slot.inst_id);
    // Unticking the box means "take it off the field" here, so the box is ticked again and the
    // slot can be loaded anew.
    slot.m_b_use = true;
}

// The end of a turn and the beginning of the next, without the attack between them. A status may strike somebody down.
void BattleEdit::ProgressNextTurn() {
    using enum BE_CHAR_PHASE;
    // Without the main ally there is nobody whose phases could carry the turn, and the count stays
    // as it is.
    if (!Caster().GetBeCharInBattle(MAIN_ALLY)) return;
    // The character is looked up anew for each step, since a status in an earlier step may have
    // killed it. The remaining steps then do nothing.
    const auto step_from = [](BE_CHAR_PHASE phase) {
        BeChar* bchar = Caster().GetBeCharInBattle(MAIN_ALLY);
        if (!bchar || bchar->isCompletelyDead()) return;
        bchar->m_phase = phase;
        Caster().TokenOver();
    };
    // The aftermath's loop runs only in this phase, so it is set before the steps.
    Caster().Rule().m_be_phase = BE_PHASE::ING;
    step_from(TURN_END);
    Caster().TokenOver();
    step_from(BEGIN);
    step_from(DOT_APPLY);
    ++m_n_turn_count;
    // The statuses may have left characters dying or with a skill to answer, which the routine
    // plays out before the buttons are enabled again.
    m_aftermath = Start(*this, CoWaitSkillPerform());
}

void BattleEdit::PlaySkill(BE_SKILL_TYPE skillType) {
    // The window offers its buttons only after finding this character in the same draw, so the
    // lookup isn't checked again.
    BeChar& bchar = *Caster().GetBeCharInBattle(m_n_selected_skill_char_info->inst_id);
    if (skillType == BE_SKILL_TYPE::ON_BIRTH) return RunningBattle::EmitBirthSkills(bchar);
    if (skillType == BE_SKILL_TYPE::NORMAL) {
        // It throws when the attack can't be made. The flag is cleared only afterwards, so a
        // refused attack doesn't leave the buttons disabled.
        RunningBattle::AttackNormally(bchar);
        m_b_skill_perform_is_done = false;
        return;
    }
    BeASkillBase* skill = RunningBattle::ActiveSkillOf(bchar);
    if (!skill) throw Refusal("스킬을 사용 할 수 없습니다.");
    RunningBattle::CastActive(*skill, Caster().Rule().FindMainTargetForActiveSkill(*skill));
    // A cast that has failed has no motion, whose end would switch the buttons on again.
    m_b_skill_perform_is_done = !skill->m_b_is_motion_playing;
}

// Ends the wait that PlaySkill began by clearing the flag. The flag is set before the tab is
// checked, so it can't stay cleared when the manual battle is no longer the open one.
void BattleEdit::AfterSkillPerform() {
    m_b_skill_perform_is_done = true;
    if (m_opened != Opened::MANUAL) return;
    // An earlier routine is stopped first, so that two of them don't step the same battle.
    m_aftermath.Stop();
    m_aftermath = Start(*this, CoWaitSkillPerform());
}

// Those who were hit answer, one step each, and the dead leave.
Routine BattleEdit::CoWaitSkillPerform() {
    using enum BE_CHAR_PHASE;
    // An answer may bring on another, so the phases are looked at again after each step. The loop
    // also ends when the battle leaves the ING phase.
    while (Caster().m_be_phase() == BE_PHASE::ING &&
           (IsAnybodyIn(ON_HIT_SKILL) || IsAnybodyIn(ON_DEATH_SKILL) || IsAnybodyIn(DISAPPEAR))) {
        BattleMgr::inst()->StepOver();
        // The step is taken in the next frame, and its motion begins at that frame's end.
        co_await Wait::NextFrame();
        co_await Wait::NextFrame();
        co_await Wait::Until([] { return !RunningBattle::IsBusy(); });
    }
    // It goes through the slots and not the battle's own lists, because the slot's loaded flag has
    // to be reset along with the removal.
    for (ManualSide& manual : m_manual) {
        for (CharSlot& slot : manual.slots) {
            const BeChar* bchar = Caster().GetBeCharAnySide(slot.inst_id);
            if (bchar && bchar->isCompletelyDead()) RemoveCharacterForManual(slot);
        }
    }
}
