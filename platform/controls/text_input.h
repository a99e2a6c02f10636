// A field that the player types one row of text into:
//
//     inp_name  Sprite 480x72 $atl_common:box  HitBox  TextInput label=lbl_text placeholder="Your name" limit=12
//       lbl_text  Label 440x48 pivot=Left @-220,0 $fnt_main depth=1
#pragma once

#include <string>
#include <string_view>

#include "platform/input/input_listener.h"
#include "platform/routine/routine.h"
#include "platform/scene/handler_list.h"
#include "platform/widgets/label.h"

// Keeps a text and shows it in a label, never as markup. A press gives it the keyboard; it then shows a caret and its
// selection, and scrolls a long text so that the caret stays in sight. Places and limits count 16-bit text units.
// What an input method is composing stands underlined at the caret, and belongs to the text once it is finished.
class TextInput : public Component, public InputListener {
public:
    COMPONENT(TextInput, Component);

    const std::string& GetText() const { return m_text; }
    // The change handlers see a text that is too long. What they leave over the limit is then cut.
    void SetText(std::string text);
    // Shown, dimmed, while it is empty and has no keyboard.
    const std::string& Placeholder() const { return m_placeholder; }
    void SetPlaceholder(std::string placeholder);
    // Whether it shows dots, as for a password.
    bool IsMasked() const { return m_masked; }
    void SetMasked(bool masked);
    Ref<Label> GetLabel() const { return m_label; }

    // The caret stands at the selection's end, which may lie before its start.
    int SelectionStart() const { return UnitsBefore(m_anchor); }
    int SelectionEnd() const { return UnitsBefore(m_caret); }
    void Select(int start, int end);

    bool HasFocus() const;
    // Takes the keyboard, as a press does.
    void Focus();
    // Gives the keyboard back and runs the submit list, as the enter key does.
    void Submit();

    // The most that it takes; 0 for no limit.
    int FIELD(limit);
    // Runs for every new text, by hand or by code, but never from inside itself.
    HandlerList<TextInput&> FIELD(on_changed);
    HandlerList<TextInput&> FIELD(on_submit);
    // Runs when it loses the keyboard while it is shown: by the enter key, the back key or a tap elsewhere.
    HandlerList<TextInput&> FIELD(on_focus_lost);

private:
    void OnCreate() override;
    void OnDisable() override;
    void OnPress() override;
    void OnDrag(Vec2) override;
    void OnFocus(bool has_focus) override;
    void OnKey(Key key) override;
    void OnText(std::string_view text) override;
    void OnCompose(std::string_view text) override;

    void Edit(std::string text, size_t caret);
    void ReplaceSelection(std::string_view text);
    void Erase(size_t other_end);
    void MoveCaret(size_t place, bool selects);
    size_t PlaceOfTouch() const;
    int UnitsBefore(size_t place) const;

    void Show();
    void ScrollToCaret();
    void ShowMarks();
    size_t ShownCaret() const { return m_caret + m_composed.size(); }
    std::string Shown(size_t from, size_t to) const;
    Vec2 GapAt(size_t place) const;
    Routine Blink();

    std::string FIELD(m_text);
    std::string FIELD(m_placeholder);
    bool FIELD(m_masked);
    // The first one below its node, unless another is named.
    Ref<Label> FIELD(m_label);
    // Made when it first has the keyboard.
    Ref<Widget> FIELD(m_caret_mark);
    Ref<Widget> FIELD(m_selection_mark);

    std::string m_composed;
    // The text with what is composed in it.
    std::string m_whole;

    // Byte offsets between characters: both ends of the selection, and where the label's text begins.
    size_t m_anchor = 0;
    size_t m_caret = 0;
    size_t m_first_shown = 0;
    RoutineHandle m_blinking;
};
