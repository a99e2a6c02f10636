/*
 * Joins controls to handlers by building a handler's name from an event and a node's name.
 * BindHandlers walks the object's own nodes, and for each control Find searches the object and
 * then those around it. What it finds is wrapped as a Call, which fills in the number, runs the
 * handler and reports its end. BindDefaults must run later, because it judges a button by whether
 * its click list is still empty.
 */
#include "ui/base/control_binder.h"

#include <algorithm>

#include "platform/controls/hold_button.h"
#include "platform/controls/popup_list.h"
#include "platform/controls/slider.h"
#include "platform/controls/text_input.h"
#include "platform/controls/toggle.h"
#include "ui/base/ku_play_sound.h"
#include "ui/base/node_path.h"
#include "ui/input_lock.h"

namespace Kiln {
namespace {

constexpr std::string_view CLICK_SOUND = "snd_efx_ui_click";

// Awaiting the handler from a second routine puts on_end after its last step. Both are taken by
// value, so they live in this routine's frame and not in the caller's.
Routine RunHandler(Routine handler, std::function<void()> on_end) {
    co_await handler;
    if (on_end) on_end();
}

// The rows of a popup list are its own affair.
Button* ButtonOn(const Node& node) {
    Button* button = node.Get<Button>();
    return button && !node.GetAbove<PopupList>() ? button : nullptr;
}

// A sound that the template gives the node stays, whatever its trigger, and then the common click
// isn't added.
void GiveClickSound(Node& node) {
    if (!node.Get<KUPlaySound>()) node.Add<KUPlaySound>()->m_sound_clip_name = CLICK_SOUND;
}

// What the player has typed loses the characters that the field's font can't draw.
void DropMissingGlyphs(TextInput& input) {
    const Label& label = *input.GetLabel();
    const AssetRef<Font> font = label.GetFont();
    std::string kept;
    for (std::string_view rest = input.GetText(); !rest.empty();) {
        const char32_t character = Text::TakeCharacter(rest);
        // Without a font nothing counts as missing, so the text stays whole.
        const bool is_missing = font && font->EdgesOf(character, label.FontSize()) == Font::MISSING_GLYPH;
        // A space is kept even if the font has no glyph for it.
        if (character == ' ' || !is_missing) Text::AppendCharacter(kept, character);
    }
    input.SetText(kept);
}

// A text that has grown over the limit loses the character before the last that fits.
void KeepWithinLimit(TextInput& input) {
    const std::string text = input.GetText();
    // A limit of 0 or less means no limit. Length counts in UTF-16 units, so a character outside
    // the basic plane counts as two.
    if (input.limit <= 0 || Text::Utf16Length(text) <= static_cast<size_t>(input.limit)) return;
    // Read before the text is replaced, and put back afterwards.
    const int caret = input.SelectionEnd();
    // With a limit of 5, "abcdef" splits into "abcd" and "ef"; the "e" is taken off and "abcdf"
    // remains, so a character typed at the end replaces the one before it.
    const std::string_view before = Text::Utf16Prefix(text, input.limit - 1);
    std::string_view after = std::string_view(text).substr(before.size());
    Text::TakeCharacter(after);
    input.SetText(std::string(before).append(after));
    input.Select(caret, caret);
}

}  // namespace

void ControlBinder::BindHandlers() {
    for (Node* node : m_object.OwnNodes()) {
        if (Button* button = ButtonOn(*node)) BindButton(*button);
        if (TextInput* input = node->Get<TextInput>()) BindInput(*input);
        BindValueControls(*node);
        // This asks for any button, not through ButtonOn, so the rows of a popup list get the
        // click sound too.
        if (node->Get<Button>() || node->Get<Toggle>()) GiveClickSound(*node);
    }
}

void ControlBinder::BindDefaults() {
    for (const Node* node : m_object.OwnNodes()) {
        Button* button = ButtonOn(*node);
        // Handlers that Init added count as well, since SetUp calls this after Init.
        if (!button || !button->on_click.IsEmpty()) continue;
        const HoldButton* hold = node->Get<HoldButton>();
        // A hold button with a hold handler isn't idle. One without is noted as idle, but doesn't
        // get the default click handler.
        if (!hold || hold->on_hold.IsEmpty()) m_object.m_idle_controls.push_back(node->Name());
        if (!hold) button->on_click.Add(&m_object, &UiBase::OnUnhandledClick);
    }
}

// For a node "btn_tab_3" and "OnClick_" this tries "OnClick_btn_tab_3" and then
// "OnClick_btn_tab_". The full name is sought through all outer objects first, so an outer
// object's exact handler beats the object's own numbered family.
ControlBinder::Call ControlBinder::Find(std::string_view event, const Node& node) const {
    const std::string name = std::string(event) + node.Name();
    if (Call own = FindNamed(name, node)) return own;
    return FindNamed(NodePath::Stem(name), node);
}

ControlBinder::Call ControlBinder::FindNamed(std::string_view name, const Node& node) const {
    for (UiBase* owner = &m_object; owner; owner = owner->m_outer) {
        auto& handlers = owner->m_bindings.handlers;
        // Searched from the back, so that a derived class's handler is found before its base's
        // handler of the same name.
        const auto handler = std::ranges::find(handlers.rbegin(), handlers.rend(), name, &Bindings::HandlerEntry::name);
        if (handler == handlers.rend()) continue;
        // IdleHandlers reports the names that were never marked here.
        handler->is_used = true;
        // Counted up to the object that has the handler, whose own name is left out. For "btn_buy"
        // in a pane "wdgt_slot_2", a handler of the outer object gets 2 and one of the pane itself
        // gets 0.
        const int number = NodePath::NumberOf(node, owner->GetNode());
        return [owner, number, call = handler->call](ControlEvent event, std::function<void()> on_end) {
            event.number = number;
            std::optional<Routine> routine;
            Guarded([&] { routine = call(event); });
            // A void handler leaves the routine empty, and then on_end runs at once. It also does
            // when the owner takes no routines, and the routine is dropped unstarted.
            if (routine && owner->TakesRoutines()) {
                Start(*owner, RunHandler(std::move(*routine), std::move(on_end)));
            } else if (on_end) {
                on_end();
            }
        };
    }
    return nullptr;
}

void ControlBinder::BindButton(Button& button) const {
    // The callbacks copy the Call, because the binder is a local of SetUp and is gone by the time
    // a control is used.
    const auto bind = [&](HandlerList<Button&>& list, const Call& call) {
        // The end action keeps the hold of the tap for as long as a routine runs.
        if (call) list.Add(&m_object, [call](Button& source) { call({source}, [hold = KUCamera::ClickHold()] {}); });
    };
    const Node& node = button.GetNode();
    HoldButton* hold = node.Get<HoldButton>();
    button.DelayClicks();
    const Call click = Find("OnClick_", node);
    // A counter's buttons are tapped quickly, and act on nothing but the counter.
    if ((!hold || click) && m_object.HasDefaultHandlers()) LockDuringClick(button);
    bind(button.on_click, click);
    if (!hold) return;
    bind(hold->on_hold, Find("OnHoldPress_", node));
    bind(hold->on_hold_release, Find("OnHoldRelease_", node));
}

void ControlBinder::LockDuringClick(Button& button) const {
    // The callbacks capture the object and not the binder, which doesn't outlive SetUp. The hold
    // is kept in the object because one callback takes it and the other gives it back.
    UiBase* const object = &m_object;
    button.on_pre_click.Add(object, [object] { object->m_click_hold = KUCamera::HoldForClick(); });
    button.after_click.Add(object, [object] { KUCamera::LeaveClick(object->m_click_hold); });
}

void ControlBinder::BindInput(TextInput& input) const {
    const auto bind = [&](HandlerList<TextInput&>& list, std::string_view event) {
        const Call call = Find(event, input.GetNode());
        if (call) list.Add(&m_object, [call](TextInput& source) { call({source}, {}); });
        return call != nullptr;
    };
    bind(input.on_submit, "OnSubmit_");
    const bool hears_changes = bind(input.on_changed, "OnChange_");
    if (!m_object.HasDefaultHandlers()) return;
    // An object that handles the changes itself doesn't get this cut to the limit.
    if (!hears_changes) input.on_changed.Add(&m_object, KeepWithinLimit);
    input.on_focus_lost.Add(&m_object, DropMissingGlyphs);
}

void ControlBinder::BindValueControls(const Node& node) const {
    Toggle* toggle = node.Get<Toggle>();
    // Find marks a handler as used, so it is asked only if the node has the control. Otherwise a
    // handler for a toggle that isn't there would not show up as idle.
    if (const Call call = toggle ? Find("OnToggle_", node) : nullptr) {
        toggle->on_changed.Add(&m_object,
                               [call](bool on, Toggle& source) { call({.control = source, .is_on = on}, {}); });
    }
    Slider* slider = node.Get<Slider>();
    if (const Call call = slider ? Find("OnSlide_", node) : nullptr) {
        slider->on_changed.Add(&m_object,
                               [call](float to, Slider& source) { call({.control = source, .value = to}, {}); });
    }
    PopupList* list = node.Get<PopupList>();
    if (const Call call = list ? Find("OnPopupList_", node) : nullptr) {
        list->on_changed.Add(&m_object, [call](PopupList& source) { call({source}, {}); });
    }
}

}  // namespace Kiln
