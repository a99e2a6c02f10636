// The touch phase: takes the queued events, keeps the raw state and hands each event to its pointer.
#include "platform/input/input.h"

#include <algorithm>
#include <bitset>
#include <deque>
#include <list>
#include <optional>

#include "platform/input/input_feed.h"
#include "platform/input/input_listener.h"
#include "platform/input/input_overlay.h"
#include "platform/input/pointer.h"
#include "platform/loop/loop.h"
#include "platform/widgets/root.h"

namespace {

// One queued input. The kind decides which fields count: id and position for a press, move or
// lift, notches for the wheel, key for the keys, text for typed and composed text. The feed
// functions fill those and leave the rest at their defaults.
struct Event {
    enum class Kind { Press, Move, Lift, Cancel, Wheel, KeyDown, KeyUp, Text, Composition };

    Kind kind;
    int id = 0;
    Vec2 position{};
    float notches = 0;
    Key key{};
    std::string text{};
};

using Keys = std::bitset<KEY_COUNT>;

// A pointer, and whether it was pressed or lifted in this frame.
struct Contact {
    // A lifted touch counts only in the frame of its lift. If it stays in the list longer because
    // it still owes events, has_changed is already cleared and it drops out of the count.
    bool CountsAsTouch() { return pointer.GetTouch().IsPrimary() && (pointer.IsDown() || has_changed); }

    Pointer pointer;
    bool has_changed = false;
};

struct State {
    std::deque<Event> queue;
    // The oldest touch first. A lifted one stays while it owes events, so one id may stand here twice.
    std::list<Contact> contacts;
    // The mouse between its touches.
    Pointer mouse{Touch::LEFT_BUTTON};
    // Set by a move or press of the mouse, cleared by one of a finger and by a cancel. While it is
    // false the mouse hovers over nothing and its wheel is ignored.
    bool mouse_is_in_use = false;
    Ref<Node> under_mouse;
    // Points into this same State, at the mouse or at a contact in the list. So a State must not
    // be copied or moved, and a contact must not be removed while this points at it.
    Touch* current = &mouse.GetTouch();
    bool is_in_event = false;
    bool is_ignoring = false;
    HandlerList<Ref<Node>> on_any_click;
    Keys went_down, held, released;
    Ref<Node> focus;
};

std::optional<State> state(std::in_place);
InputOverlay* overlay = nullptr;

bool IsMouse(int id) {
    return id < 0;
}

// Skips lifted contacts, so an id that is pressed again finds its new touch and not the old one
// that still owes events.
Contact* FindDown(int id) {
    for (Contact& contact : state->contacts) {
        if (contact.pointer.IsDown() && contact.pointer.GetTouch().id == id) return &contact;
    }
    return nullptr;
}

// Makes a pointer's touch the current one and lets it send its events.
template <class Act>
void With(Pointer& pointer, Act act) {
    state->current = &pointer.GetTouch();
    state->is_in_event = true;
    act(pointer);
    // Only the flag goes back. The current touch stays, which is how CurrentTouch can name the
    // latest one between events.
    state->is_in_event = false;
}

// A mouse move reaches the hovering pointer and every mouse button that is down, whichever
// button's id it carries. A finger's move reaches only the contact with its own id.
void TakeMove(int id, Vec2 position) {
    state->mouse_is_in_use = IsMouse(id);
    if (IsMouse(id)) With(state->mouse, [&](Pointer& mouse) { mouse.Move(position); });
    for (Contact& contact : state->contacts) {
        const int own_id = contact.pointer.GetTouch().id;
        if (contact.pointer.IsDown() && (own_id == id || (IsMouse(own_id) && IsMouse(id)))) {
            With(contact.pointer, [&](Pointer& pointer) { pointer.Move(position); });
        }
    }
}

void TakePress(int id, Vec2 position) {
    TakeMove(id, position);
    // A second press of an id that is already down counts as a move and starts no new touch.
    if (FindDown(id)) return;
    // The true marks the change at once, so that MustWait holds back a lift queued for the same
    // frame.
    state->contacts.push_back({Pointer(id), true});
    With(state->contacts.back().pointer, [&](Pointer& pointer) { pointer.Press(position); });
}

void Lift(Contact& contact) {
    contact.has_changed = true;
    With(contact.pointer, [](Pointer& pointer) { pointer.Lift(); });
}

void TakeLift(int id, Vec2 position) {
    // The move comes first, so the last stretch of a drag is sent before its end. A lift whose
    // press never got here does no more than this move.
    TakeMove(id, position);
    if (Contact* contact = FindDown(id)) Lift(*contact);
}

void TakeCancel() {
    for (Contact& contact : state->contacts) {
        // Must come before the lift, because the lift may already decide about the click. Touches
        // that were lifted earlier and still owe events lose their click too.
        contact.pointer.Lose();
        if (contact.pointer.IsDown()) Lift(contact);
    }
    // Every held key counts as released, joined with those already released in this frame.
    state->released |= std::exchange(state->held, {});
    state->mouse_is_in_use = false;
}

void TakeWheel(float notches) {
    if (state->is_ignoring || !state->mouse_is_in_use) return;
    With(state->mouse, [&](Pointer& mouse) {
        // Nodes may have moved since the mouse last did, so the node under it is looked up anew.
        mouse.Refresh();
        InputListener::Send(mouse.GetTouch().hovered, &InputListener::OnWheel, notches);
    });
}

void TakeKeyDown(Key key) {
    // Settled before the key is sent, as its handler may give up the keyboard. A key that closes a
    // text field is then held, so its repeats don't count as going down either.
    const bool is_typed = state->focus && !state->is_ignoring;
    if (!is_typed && !state->held[NumberOf(key)]) state->went_down.set(NumberOf(key));
    state->held.set(NumberOf(key));
    if (is_typed) InputListener::Send(state->focus, &InputListener::OnKey, key);
}

void TakeKeyUp(Key key) {
    // A key that is not held, for instance after a cancel, is not reported as released.
    if (state->held[NumberOf(key)]) state->released.set(NumberOf(key));
    state->held.reset(NumberOf(key));
}

void TakeText(std::string_view text, void (InputListener::*event)(std::string_view)) {
    // The view is good only during the call, since the event behind it dies afterwards. A listener
    // that keeps the text must copy it.
    if (!state->is_ignoring) InputListener::Send(state->focus, event, text);
}

bool OverlayTakes(const Event& event) {
    switch (event.kind) {
        case Event::Kind::Press: return overlay->TakePress(event.id, event.position);
        case Event::Kind::Wheel: return overlay->TakeWheel(event.notches);
        case Event::Kind::KeyDown: return overlay->TakeKeyDown(event.key);
        case Event::Kind::Text: return overlay->TakeText(event.text);
        case Event::Kind::Move: overlay->NoteMove(event.position); break;
        case Event::Kind::Lift: overlay->NoteLift(event.id, event.position); break;
        case Event::Kind::KeyUp: overlay->NoteKeyUp(event.key); break;
        case Event::Kind::Cancel: overlay->NoteCancel(); break;
        case Event::Kind::Composition: break;
    }
    return false;
}

void Take(const Event& event) {
    if (overlay && OverlayTakes(event)) return;
    switch (event.kind) {
        case Event::Kind::Press: return TakePress(event.id, event.position);
        case Event::Kind::Move: return TakeMove(event.id, event.position);
        case Event::Kind::Lift: return TakeLift(event.id, event.position);
        case Event::Kind::Cancel: return TakeCancel();
        case Event::Kind::Wheel: return TakeWheel(event.notches);
        case Event::Kind::KeyDown: return TakeKeyDown(event.key);
        case Event::Kind::KeyUp: return TakeKeyUp(event.key);
        case Event::Kind::Text: return TakeText(event.text, &InputListener::OnText);
        case Event::Kind::Composition: return TakeText(event.text, &InputListener::OnCompose);
    }
}

// Whoever reads the raw state once a frame is to see each touch both begin and end.
bool MustWait(const Event& event) {
    // Say a press and a lift of finger 3 are queued together. The press sets has_changed, the loop
    // stops at the lift, and the next frame clears the mark and takes it. A lift followed by a new
    // press of the same id waits likewise.
    if (event.kind != Event::Kind::Press && event.kind != Event::Kind::Lift) return false;
    return std::ranges::any_of(state->contacts, [&](Contact& contact) {
        return contact.has_changed && contact.pointer.GetTouch().id == event.id;
    });
}

void ForgetLastFrame() {
    state->went_down = state->released = {};
    state->contacts.remove_if([](Contact& contact) {
        if (!contact.pointer.IsIdle()) return false;
        // The contact is about to be destroyed, so the current touch falls back to the mouse.
        if (state->current == &contact.pointer.GetTouch()) state->current = &state->mouse.GetTouch();
        return true;
    });
    for (Contact& contact : state->contacts) {
        contact.has_changed = false;
        // Pointer::Move turns this into Moved when the touch moves during the frame.
        if (contact.pointer.IsDown()) contact.pointer.GetTouch().phase = TouchPhase::Stationary;
    }
}

void RefreshContacts() {
    // This also gives lifted touches another try at the events they owe.
    for (Contact& contact : state->contacts) With(contact.pointer, [](Pointer& pointer) { pointer.Refresh(); });
}

void RefreshHover() {
    Touch& touch = state->mouse.GetTouch();
    // With the mouse out of use this stays null, so the node it was over hears that it has left.
    touch.hovered = nullptr;
    if (state->mouse_is_in_use) state->mouse.Refresh();
    // The remembered node stays as it was, so the change is still noticed and sent once events are
    // heard again.
    if (state->is_ignoring) return;

    const bool drags = std::ranges::any_of(state->contacts, [](Contact& one) { return one.pointer.IsDragging(); });
    const Ref<Node> under_mouse = drags ? nullptr : touch.hovered;
    if (under_mouse == state->under_mouse) return;
    // The new node is stored before anyone is told.
    InputListener::Send(std::exchange(state->under_mouse, under_mouse), &InputListener::OnHoverOut);
    InputListener::Send(under_mouse, &InputListener::OnHoverOver);
}

void RunTouchPhase() {
    ForgetLastFrame();
    RefreshContacts();
    while (!state->queue.empty() && !MustWait(state->queue.front())) {
        // Taken out of the queue before it is handled, because a handler may feed new input, and
        // InputFeed::Move may drop the last event in the queue.
        const Event event = std::move(state->queue.front());
        state->queue.pop_front();
        Take(event);
    }
    RefreshHover();
}

const PhaseHook TOUCHES(Phase::Touches, RunTouchPhase);
// Building a new State drops the queue, touches, keys, focus and click handlers. The overlay lies
// outside it and stays.
const PhaseHook FORGET(Phase::Close, [] { state.emplace(); });

}  // namespace

// The overlay is only borrowed. Its owner has to set another or null before destroying it.
void InputOverlay::Set(InputOverlay* wanted) {
    overlay = wanted;
}

bool InputOverlay::IsSet() {
    return overlay;
}

namespace InputFeed {

void Press(int id, Vec2 position) {
    state->queue.push_back({.kind = Event::Kind::Press, .id = id, .position = position});
}

void Move(int id, Vec2 position) {
    // A mouse reports hundreds of places a second, and only the last of a row counts.
    std::deque<Event>& queue = state->queue;
    // Only the very last event is replaced, so a press between two moves keeps both, and so do the
    // moves of two fingers that take turns.
    if (!queue.empty() && queue.back().kind == Event::Kind::Move && queue.back().id == id) queue.pop_back();
    queue.push_back({.kind = Event::Kind::Move, .id = id, .position = position});
}

void Lift(int id, Vec2 position) {
    state->queue.push_back({.kind = Event::Kind::Lift, .id = id, .position = position});
}

void Cancel() {
    state->queue.push_back({.kind = Event::Kind::Cancel});
}

void TurnWheel(float notches) {
    state->queue.push_back({.kind = Event::Kind::Wheel, .notches = notches});
}

void PressKey(Key key) {
    state->queue.push_back({.kind = Event::Kind::KeyDown, .key = key});
}

void ReleaseKey(Key key) {
    state->queue.push_back({.kind = Event::Kind::KeyUp, .key = key});
}

void Type(std::string text) {
    state->queue.push_back({.kind = Event::Kind::Text, .text = std::move(text)});
}

void Compose(std::string text) {
    state->queue.push_back({.kind = Event::Kind::Composition, .text = std::move(text)});
}

}  // namespace InputFeed

namespace Input {

bool KeyWentDown(Key key) {
    return state->went_down[NumberOf(key)];
}

bool IsKeyHeld(Key key) {
    return state->held[NumberOf(key)];
}

bool KeyWasReleased(Key key) {
    return state->released[NumberOf(key)];
}

int TouchCount() {
    return static_cast<int>(std::ranges::count_if(state->contacts, &Contact::CountsAsTouch));
}

const Touch* FirstTouch() {
    const auto first = std::ranges::find_if(state->contacts, &Contact::CountsAsTouch);
    return first == state->contacts.end() ? nullptr : &first->pointer.GetTouch();
}

Touch& CurrentTouch() {
    return *state->current;
}

bool IsSideButtonEvent() {
    return state->is_in_event && !state->current->IsPrimary();
}

bool IsPointerOverInterface() {
    const Node* hovered = state->current->hovered;
    return hovered && hovered->GetAbove<Root>();
}

HandlerList<Ref<Node>>& OnAnyClick() {
    return state->on_any_click;
}

bool IsIgnoringEvents() {
    return state->is_ignoring;
}

void IgnoreEvents(bool ignore) {
    state->is_ignoring = ignore;
}

Ref<Node> Focus() {
    return state->focus;
}

void SetFocus(Node* node) {
    if (node == state->focus.Get()) return;
    InputListener::Send(std::exchange(state->focus, node), &InputListener::OnFocus, false);
    // The loser's handler may have moved the focus on. If A loses it to B and A's handler gives it
    // to C, B has already been told that it lost it and must not hear true now.
    if (node == state->focus.Get()) InputListener::Send(node, &InputListener::OnFocus, true);
}

}  // namespace Input
