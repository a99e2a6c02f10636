// The editor's half of the door, and what the battle's view asks of it.
#include "battle/view/battle_mode.h"
#include "battle/view/hooks.h"
#include "features/party/door.h"
#include "features/party/party_edit/party_draft.h"
#include "features/party/party_edit/party_edit_panel.h"
#include "features/party/party_edit/stage_terms.h"
#include "ui/screen.h"

namespace {

// The editor while it is open, or null.
PartyEditPanel* Editor() {
    PartyEditPanel* editor = FindPanel<PartyEditPanel>();
    // A panel without a draft counts as closed, because it puts its draft aside when it is
    // disabled. The functions below then do nothing or give back null or 0.
    return editor && editor->Draft() ? editor : nullptr;
}

// An enemy's id is asked first: tutorials point at those.
CharRef MemberWithId(int64_t inst_id) {
    if (!Editor()) return nullptr;
    for (const PartyInfo* party : {&Editor()->Draft()->enemy, &Editor()->Draft()->mine}) {
        // The party finds the slot by id first, and then the character by slot.
        if (party->IsinParty(inst_id)) return party->GetInSlotChar(party->GetPartySlotIndex(inst_id));
    }
    return nullptr;
}

Ref<Element> StillFigureOn(NPoint point) {
    CharPartyeditWdgt* figure = Editor() ? Editor()->Grid().GetCharWidget(point).Get() : nullptr;
    if (!figure) return nullptr;
    // The figure is put into state NONE before its element is handed out. The result is null for a
    // closed editor and for a cell without a figure.
    figure->UpdateState(CharPartyeditWdgt::State::NONE);
    return figure->uiWidget();
}

}  // namespace

FILL_HOOK(BattleHooks::editor_figure, StillFigureOn);

namespace Party {

void OpenPartyEdit(const BattleMode& mode, PartyInfo* enemy, Entry entry) {
    // The mode is caught by reference and the panel keeps its address, so it has to outlive the
    // editor.
    OpenPanel<PartyEditPanel>(entry == Entry::PUSH ? As::SCREEN : As::ONLY_SCREEN, [=, &mode](PartyEditPanel& editor) {
        // One that a battle has left behind begins anew.
        if (entry == Entry::GO_TO) SetShown(&editor, false);
        editor.UpdateView(mode, enemy);
    });
}

PartyInfo* EditedParty() {
    // This points into the draft, so it is good only as long as that draft lives.
    return Editor() ? &Editor()->Draft()->mine : nullptr;
}

void PressStart() {
    if (Editor()) Start(*Editor(), Editor()->StartBattle());
}

void LeavePartyEdit(bool to_lobby) {
    if (Editor()) Editor()->Leave(to_lobby);
}

void CommitParty() {
    if (Editor()) Editor()->Draft()->Commit();
}

Routine EnterBattle() {
    if (Editor()) co_await Editor()->MoveToBattle();
}

int StaminaCost() {
    // A mode without a stamina cost and a closed editor both give 0.
    return Editor() ? Editor()->Draft()->mode.StaminaCost().value_or(0) : 0;
}

void RepaintStamina() {
    if (Editor()) Editor()->UpdateViewStamina();
}

const PartyInfo* ShownEnemies() {
    return Editor() ? &Editor()->Draft()->enemy : nullptr;
}

Ref<Node> FigureOf(int64_t inst_id) {
    const CharRef member = MemberWithId(inst_id);
    // A member is found only while the editor is open, so finding one also vouches for the call to
    // Editor() here.
    const CharPartyeditWdgt* figure = member ? Editor()->Grid().FigureOf(member).Get() : nullptr;
    return figure ? &figure->GetNode() : nullptr;
}

void PressFigure(int64_t inst_id) {
    if (const CharRef member = MemberWithId(inst_id)) Editor()->Grid().Press(member);
}

void ReleaseFigure() {
    if (Editor()) Editor()->Grid().Release();
}

void ShowTutorialMember() {
    if (Editor()) Editor()->Refresh();
}

void RestoreParty(const PartyInfo& party) {
    if (!Editor()) return;
    // The party is copied into the draft's own, so pointers that EditedParty gave out still lead
    // to the right one.
    Editor()->Draft()->mine.CopyFrom(party);
    Editor()->ShowNewParty();
}

}  // namespace Party
