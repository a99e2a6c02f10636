// How the editor's grid takes taps, drags and drops.
#include "battle/view/map/field_layout.h"
#include "features/party/party_edit/grid/party_edit_grid.h"
#include "features/party/party_edit/grid/ui_tile.h"
#include "features/party/party_edit/party_draft.h"
#include "platform/input/input.h"
#include "platform/tween/tweens.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

namespace {

constexpr UiText PARTY_IS_FULL{1648};
constexpr UiText SAME_KIND_IN_PARTY{1649};
constexpr UiText CELL_IS_BLOCKED{3482};

constexpr float LIFTED_SCALE = 1.2f;
constexpr float LIFT_SECONDS = 0.15f;
constexpr float FADE_SECONDS = 0.3f;
constexpr float FLIGHT_SECONDS = 0.3f;
// From a figure's origin to the middle of its card, and to its badge.
constexpr Vec3 TO_CARD{0, 69, 0};
constexpr Vec3 TO_BADGE{-51, 117, 0};

// The place in a figure's parent at which a part of it lies on a point of the world.
Vec3 PlaceFor(const Node& figure, Vec3 part, Vec3 point) {
    // The part's offset is taken off in the parent's own units, so that the part and not the
    // figure's origin meets the point. A parent-local point of (10, 200, 0) with TO_CARD puts the
    // origin at (10, 131, 0).
    return figure.Parent()->ToLocal().Point(point) - part;
}

}  // namespace

void PartyEditGrid::OnFigureClick(const CharRef& character) {
    if (m_mode != Mode::ATTACK_ORDER || !m_draft->IsMember(character)) return;
    m_draft->GiveNextPlace(character);
    on_changed.Run();
}

// In the attack order mode a character without a place can't be dragged, since it would have
// nothing to swap. The null check comes first because the rest reads the character.
bool PartyEditGrid::CanDrag(const CharRef& character) const {
    if (!character || m_draft->IsFallen(*character)) return false;
    if (m_draft->IsEnemy(character) && !m_draft->EditsBothSides()) return false;
    return m_mode == Mode::CHANGE_CHAR || m_draft->PartyOf(character).GetAttackOrder(character->m_n_inst_id) >= 0;
}

void PartyEditGrid::DragFromGrid(const CharRef& character) {
    if (m_drag || !CanDrag(character)) return;
    BeginDrag({character, nullptr}, PlaceOf(*m_draft->CellOf(character)));
    // The figure left behind fades to half while places are dragged and out of sight while
    // characters are. EndDrag brings its alpha back to 1.
    Tweens::Fade(FigureOf(character)->uiWidget(), m_mode == Mode::ATTACK_ORDER ? 0.5f : 0, FADE_SECONDS);
    if (m_mode == Mode::CHANGE_CHAR) OnDragOutOfCell();
}

void PartyEditGrid::DragFromList(const CharRef& character, Node& row) {
    // The caller still hears that its drag is over, though none has begun.
    if (m_drag) return on_list_drag_ended.Run();
    BeginDrag({character, &row}, row.WorldPosition());
    Tweens::Scale(&m_ghost->GetNode(), LIFTED_SCALE, LIFT_SECONDS).SetEase(Ease::SineOut);
}

// The figures take no touches meanwhile, so that the cells below them do.
void PartyEditGrid::BeginDrag(Drag drag, Vec3 place) {
    TokenLook look = LookOf(drag.character);
    // What comes out of the list shows no place, even if the character already has one.
    if (drag.row) look.attack_order.reset();
    m_ghost->GetNode().SetWorldPosition(place);
    m_ghost->UpdateView(look);
    m_ghost->SetTouchable(false);
    if (m_mode == Mode::ATTACK_ORDER) m_ghost->ShowOnlyBadge();
    for (const Figure& figure : m_figures) figure.widget->SetTouchable(false);

    m_drag = std::move(drag);
    // Makes the grid's own node the dragged one, so that OnDrag and OnDragEnd arrive here whatever
    // the finger went down on.
    Input::CurrentTouch().dragged = &GetNode();
}

void PartyEditGrid::OnDrag(Vec2) {
    // Over an accepted cell the ghost rests on that cell and stops following the finger, until
    // OnDragOutOfCell clears it.
    if (!m_drag || m_drag->over) return;
    Node& ghost = m_ghost->GetNode();
    const Vec3 held_part = m_mode == Mode::ATTACK_ORDER ? TO_BADGE : TO_CARD;
    ghost.SetLocalPosition(PlaceFor(ghost, held_part, Input::CurrentTouch().PointOn(ghost)));
}

void PartyEditGrid::OnDragOverCell(NPoint point) {
    if (!m_drag || (PartyDraft::IsinEnemyArea(point) && !m_draft->EditsBothSides())) return;
    // In the attack order mode only a cell with a figure counts, for there must be somebody to
    // swap with.
    if (m_mode == Mode::ATTACK_ORDER && !GetCharWidget(point)) return;
    m_drag->over = point;
    m_ghost->GetNode().SetWorldPosition(PlaceOf(point));
    if (m_mode == Mode::CHANGE_CHAR) ShowPreview(m_drag->character, point, *m_ghost);
    PaintCells();
}

void PartyEditGrid::OnDragOutOfCell() {
    if (!m_drag) return;
    // Cleared before the cells are painted, since they are painted from what is held.
    m_drag->over.reset();
    if (m_mode == Mode::CHANGE_CHAR) EndPreview();
    PaintCells();
}

void PartyEditGrid::OnDragEnd() {
    EndDrag(!Input::CurrentTouch().is_lost);
}

// Without a drop nothing changes.
void PartyEditGrid::EndDrag(bool drops) {
    if (!m_drag) return;
    // The drag is taken out first, so listeners of on_changed find none in hand and a second call
    // returns at once. The local copy keeps the character and the row for the steps below.
    const Drag drag = *std::exchange(m_drag, std::nullopt);
    for (const Figure& figure : m_figures) figure.widget->SetTouchable(true);
    if (const CharPartyeditWdgt* source = FigureOf(drag.character)) {
        // A fade that is still running would go on changing the alpha after it is set.
        Tweens::KillOn(source->uiWidget());
        source->uiWidget()->SetAlpha(1);
    }
    Release();

    // The drop goes by what the finger hovers, not by the cell the ghost rests on. A cell that
    // OnDragOverCell has refused thus still reaches Drop, which decides for itself.
    const bool has_landed = drops && Drop(drag.character, CellUnderFinger());
    on_changed.Run();
    if (has_landed) FigureOf(drag.character)->UpdateState(CharPartyeditWdgt::State::LANDING);
    // Only a failed drag from the list flies home. FlyBack then closes the ghost and reports the
    // end itself, hence the early return.
    if (drag.row && !has_landed) {
        Start(*this, FlyBack(drag.row));
        return;
    }
    m_ghost->Close();
    if (drag.row) on_list_drag_ended.Run();
}

std::optional<NPoint> PartyEditGrid::CellUnderFinger() const {
    const Node* hovered = Input::CurrentTouch().hovered;
    // With nothing hovered the loop doesn't start and the result is none. Tiles lie by X x 3 + Y,
    // so index 7 is X 2, Y 1.
    for (int index = 0; hovered && index < std::ssize(m_tiles); ++index) {
        if (hovered->IsWithin(&m_tiles[index]->GetNode())) return FieldLayout::PointOf(index);
    }
    return std::nullopt;
}

// True when the character has come to stand on the cell.
bool PartyEditGrid::Drop(const CharRef& character, std::optional<NPoint> point) {
    if (m_mode == Mode::ATTACK_ORDER) {
        const CharRef other = point ? m_draft->CharacterAt(*point) : nullptr;
        if (other && other != character) m_draft->SwapPlaces(character, other);
        // A swap of places moves nobody, so there is no landing to play.
        return false;
    }
    if (!point) {
        // Not onto a dialog that has opened meanwhile.
        if (CurrentPanelType() == GAME_PANEL_TYPE::PARTY_EDIT) m_draft->Remove(character);
        return false;
    }
    using enum PartyDraft::Placing;
    // Place makes the decision and the edit in one step. NOTHING, such as a drop on the
    // character's own cell, brings no message.
    const PartyDraft::Placing placing = m_draft->Place(character, *point);
    if (placing == SAME_KIND) Toast(SAME_KIND_IN_PARTY);
    if (placing == BLOCKED) Toast(CELL_IS_BLOCKED);
    if (placing == FULL) Toast(PARTY_IS_FULL);
    return placing == DONE;
}

Routine PartyEditGrid::FlyBack(Ref<Node> row) {
    // Lives in the coroutine's frame, so it lasts through the wait below and ends with the flight.
    const InputHold hold;
    Node& ghost = m_ghost->GetNode();
    // The lift may still be scaling the ghost and would work against the scale back to 1.
    Tweens::KillOn(&ghost);
    Tweens::MoveLocal(&ghost, PlaceFor(ghost, TO_CARD, row->WorldPosition()), FLIGHT_SECONDS);
    Tweens::Scale(&ghost, 1, FLIGHT_SECONDS);
    co_await Wait::Seconds(FLIGHT_SECONDS);
    m_ghost->Close();
    on_list_drag_ended.Run();
}
