// Editing one row of text, and showing it.
#include "platform/controls/text_input.h"

#include <algorithm>
#include <cmath>

#include "base/numbers.h"
#include "base/text.h"
#include "platform/input/input.h"
#include "platform/routine/wait.h"

// Holds the text and two byte offsets into it, the anchor and the caret, with the selection
// between them. Changes of the text go through Edit, which stores, shows and reports it, then cuts
// it to the limit. Each change of state ends in Show, which builds m_whole from the text and what
// is being composed, chooses where the visible part begins, and then places the marks. The marks
// come last because they are measured on the text that the label shows by then.
REGISTER_COMPONENT(TextInput);

namespace {

constexpr std::string_view MASK = "•";
constexpr float PLACEHOLDER_ALPHA = 0.4f;
constexpr float SELECTION_ALPHA = 0.25f;
constexpr int CARET_WIDTH = 3;
constexpr float BLINK_SECONDS = 0.5f;

// A rectangle of plain colour.
class TextMark : public Widget {
public:
    COMPONENT(TextMark, Widget);

private:
    void Build(MeshBuilder& builder, Color color) override { builder.Add(QuadOf(LocalRect(), {}, color), nullptr); }
};
REGISTER_COMPONENT(TextMark);

// The mark becomes a child of the label, so that places from GapAt serve as its local position.
// The left pivot lets it grow to the right from there.
Ref<Widget> AddMark(const Label& label, std::string name) {
    const Ref<Widget> mark = Node::Create(std::move(name), &label.GetNode())->Add<TextMark>();
    mark->SetPivot(Pivot::Left);
    mark->SetDepth(label.Depth());
    return mark;
}

void PlaceMark(Widget& mark, const Label& label, Vec2 left, int width, float alpha) {
    mark.GetNode().SetLocalPosition(Vec3(left));
    mark.SetSize(width, RoundUp(label.FontSize() * 1.15f));
    mark.SetColor(label.GetColor().WithAlpha(alpha));
}

// Leaves only the lower edge of a mark.
void MakeUnderline(Widget& mark) {
    // Works on the place and height that PlaceMark has just set, so it must come after it. The
    // pivot is at half height: a mark 40 high moves down by 20, onto its own lower edge.
    Node& node = mark.GetNode();
    node.SetLocalPosition(node.LocalPosition() - Vec3(0, mark.Height() / 2.0f, 0));
    mark.SetSize(mark.Width(), CARET_WIDTH);
    mark.SetAlpha(1);
}

// The gap after the character that follows a gap.
size_t NextGap(std::string_view text, size_t gap) {
    std::string_view rest = text.substr(gap);
    if (!rest.empty()) Text::TakeCharacter(rest);
    return text.size() - rest.size();
}

// The last gap between characters that is not past a byte offset.
size_t GapUpTo(std::string_view text, size_t offset) {
    // An offset inside a character falls back to that character's start, which PreviousGap builds
    // on: in "aé", 3 bytes long, it turns gap 3 into offset 2 and ends at gap 1.
    size_t gap = 0;
    while (gap < text.size() && NextGap(text, gap) <= offset) gap = NextGap(text, gap);
    return gap;
}

size_t PreviousGap(std::string_view text, size_t gap) {
    return gap == 0 ? 0 : GapUpTo(text, gap - 1);
}

// Pasted text may hold row breaks, or bytes that are no text at all.
std::string Printable(std::string_view text) {
    std::string printable;
    while (!text.empty()) {
        const char32_t character = Text::TakeCharacter(text);
        if (character >= U' ' && (character < 0x7F || character > 0x9F)) Text::AppendCharacter(printable, character);
    }
    return printable;
}

}  // namespace

void TextInput::SetText(std::string text) {
    // Read beforehand, as the text may already be moved from when the other argument is evaluated.
    const size_t end = text.size();
    if (text != m_text) Edit(std::move(text), end);
}

void TextInput::SetPlaceholder(std::string placeholder) {
    m_placeholder = std::move(placeholder);
    Show();
}

void TextInput::SetMasked(bool masked) {
    m_masked = masked;
    Show();
}

void TextInput::Select(int start, int end) {
    // The arguments count 16-bit units, the members bytes, so the size of the prefix converts one
    // to the other.
    m_anchor = Text::Utf16Prefix(m_text, std::max(start, 0)).size();
    m_caret = Text::Utf16Prefix(m_text, std::max(end, 0)).size();
    Show();
}

bool TextInput::HasFocus() const {
    return Input::Focus().Get() == &GetNode();
}

void TextInput::Focus() {
    if (IsLive()) Input::SetFocus(&GetNode());
}

void TextInput::Submit() {
    if (HasFocus()) Input::SetFocus(nullptr);
    if (!on_submit.IsRunning()) on_submit.Run(*this);
}

void TextInput::OnCreate() {
    if (!m_label) m_label = GetNode().GetBelow<Label>();
    m_anchor = m_caret = m_text.size();
    Show();
}

void TextInput::OnDisable() {
    if (!HasFocus()) return;
    // Dropped, not taken into the text as when the focus is lost in sight, since OnFocus does not
    // run here.
    m_composed.clear();
    Input::SetFocus(nullptr);
    // A hidden node is not told.
    Show();
}

void TextInput::OnPress() {
    if (!IsEnabled() || Input::IsSideButtonEvent() || !m_composed.empty()) return;
    // HasFocus is asked before Focus is called: a first press with Shift held sets a new caret and
    // selects nothing.
    MoveCaret(PlaceOfTouch(), HasFocus() && Input::IsKeyHeld(Key::Shift));
    Focus();
}

void TextInput::OnDrag(Vec2) {
    if (HasFocus() && !Input::IsSideButtonEvent() && m_composed.empty()) MoveCaret(PlaceOfTouch(), true);
}

void TextInput::OnFocus(bool has_focus) {
    if (has_focus && m_label && !m_caret_mark) {
        m_selection_mark = AddMark(*m_label, "selection");
        m_caret_mark = AddMark(*m_label, "caret");
    }
    // Who taps on a button with a syllable still open means that syllable too.
    if (!has_focus) OnText(m_composed);
    Show();
    if (!has_focus) on_focus_lost.Run(*this);
}

// While a text is composed, the keys are the input method's.
void TextInput::OnKey(Key key) {
    if (!m_composed.empty()) return;
    const bool selects = Input::IsKeyHeld(Key::Shift);
    // With a selection from 2 to 5, Left without Shift goes to 2 and Right to 5, whichever end the
    // caret is at.
    const bool collapses = m_anchor != m_caret && !selects;
    switch (key) {
        case Key::Enter: return Submit();
        case Key::Escape: return Input::SetFocus(nullptr);
        // Erase uses this place only when nothing is selected.
        case Key::Backspace: return Erase(PreviousGap(m_text, m_caret));
        case Key::Delete: return Erase(NextGap(m_text, m_caret));
        case Key::Left:
            return MoveCaret(collapses ? std::min(m_anchor, m_caret) : PreviousGap(m_text, m_caret), selects);
        case Key::Right: return MoveCaret(collapses ? std::max(m_anchor, m_caret) : NextGap(m_text, m_caret), selects);
        case Key::Home: return MoveCaret(0, selects);
        case Key::End: return MoveCaret(m_text.size(), selects);
        case Key::A:
            if (Input::IsKeyHeld(Key::Control)) Select(0, UnitsBefore(m_text.size()));
            return;
        default: return;
    }
}

void TextInput::OnText(std::string_view text) {
    // Must be copied before the clear, because OnFocus passes m_composed itself as the text.
    const std::string printable = Printable(text);
    m_composed.clear();
    if (!printable.empty()) ReplaceSelection(printable);
}

void TextInput::OnCompose(std::string_view text) {
    m_composed = Printable(text);
    Show();
}

void TextInput::Edit(std::string text, size_t caret) {
    // Compared before the move. An edit that gives the same text still moves the caret, but is not
    // reported.
    const bool is_new = text != m_text;
    m_text = std::move(text);
    m_anchor = m_caret = caret;
    Show();
    // A handler that sets the text again ends here, with its text stored and shown. The outer call
    // then goes on to cut what was left.
    if (!is_new || on_changed.IsRunning()) return;
    on_changed.Run(*this);

    // A handler may have destroyed this component. The cut itself is not reported: with a limit of
    // 5, handlers see all 7 letters of a longer text, and 5 remain.
    if (limit <= 0 || IsGone()) return;
    m_text.resize(Text::Utf16Prefix(m_text, limit).size());
    m_anchor = std::min(m_anchor, m_text.size());
    m_caret = std::min(m_caret, m_text.size());
    Show();
}

void TextInput::ReplaceSelection(std::string_view text) {
    // The caret may stand before the anchor, so the ends are put in order first. When both are
    // equal, this is a plain insertion.
    const auto [from, to] = std::minmax({m_anchor, m_caret});
    Edit(std::string(m_text).replace(from, to - from, text), from + text.size());
}

// Erases the selection, or else all between the caret and another place.
void TextInput::Erase(size_t other_end) {
    if (m_anchor == m_caret) m_anchor = other_end;
    ReplaceSelection({});
}

void TextInput::MoveCaret(size_t place, bool selects) {
    m_caret = place;
    if (!selects) m_anchor = place;
    Show();
}

// The gap that is nearest to the current touch. Beside the label it is the next one out of sight.
size_t TextInput::PlaceOfTouch() const {
    // Both callers make sure that nothing is being composed, so offsets into the text also fit
    // m_whole, which Shown and GapAt read.
    if (!m_label) return m_text.size();
    const Node& node = m_label->GetNode();
    const float x = node.ToLocal().Point(Input::CurrentTouch().PointOn(node)).x;
    if (x < m_label->LocalRect().Left()) return PreviousGap(m_text, m_first_shown);

    size_t place = m_first_shown;
    for (; place < m_text.size(); place = NextGap(m_text, place)) {
        const bool is_out_of_sight = Shown(m_first_shown, place).size() > m_label->ShownText().size();
        // Halfway between two gaps decides: with gaps at 10 and 20, a touch at 14 takes the first
        // and one at 16 goes on.
        if (is_out_of_sight || x < (GapAt(place).x + GapAt(NextGap(m_text, place)).x) / 2) break;
    }
    return place;
}

int TextInput::UnitsBefore(size_t place) const {
    return static_cast<int>(Text::Utf16Length(std::string_view(m_text).substr(0, place)));
}

void TextInput::Show() {
    if (!m_label) return;
    m_whole = std::string(m_text).insert(m_caret, m_composed);
    const bool shows_placeholder = m_text.empty() && !HasFocus();
    // Keeps at least the character before the caret in view: if the view began at 5 and the caret
    // is now at 3, it begins at 2 in plain letters. GapUpTo is needed because the text may have
    // changed under the old offset.
    m_first_shown = HasFocus() ? GapUpTo(m_whole, std::min(m_first_shown, PreviousGap(m_whole, m_caret))) : 0;
    m_label->SetUsesMarkup(false);
    m_label->SetAlpha(shows_placeholder ? PLACEHOLDER_ALPHA : 1);
    m_label->SetText(shows_placeholder ? m_placeholder : Shown(m_first_shown, m_whole.size()));
    if (HasFocus()) ScrollToCaret();
    if (m_caret_mark && m_selection_mark) ShowMarks();
}

// Also scrolls back where a text that has become shorter leaves room behind its end.
void TextInput::ScrollToCaret() {
    // Each trial also sets the label's text. The first loop may leave it one character too far
    // back, which the first trial of the second loop puts right.
    const auto has_room = [this](size_t from, size_t to) {
        m_label->SetText(Shown(from, m_whole.size()));
        return m_label->ShownText().size() >= Shown(from, to).size();
    };
    // Goes back only while the whole rest fits: with 10 letters and room for 8, a start at 6
    // returns to 2.
    while (m_first_shown > 0 && has_room(PreviousGap(m_whole, m_first_shown), m_whole.size())) {
        m_first_shown = PreviousGap(m_whole, m_first_shown);
    }
    while (m_first_shown < ShownCaret() && !has_room(m_first_shown, ShownCaret())) {
        m_first_shown = NextGap(m_whole, m_first_shown);
    }
}

void TextInput::ShowMarks() {
    // Starting anew after every change keeps the caret lit for a full interval while the player
    // types or moves it.
    m_blinking.Stop();
    m_caret_mark->SetEnabled(HasFocus());
    const bool composes = !m_composed.empty();
    m_selection_mark->SetEnabled(HasFocus() && (composes || m_anchor != m_caret));
    if (!HasFocus()) return;

    const Vec2 caret = GapAt(ShownCaret());
    // While composing, the mark spans the composed text, which begins at m_caret and ends at
    // ShownCaret. Otherwise it spans the selection.
    const Vec2 other_end = GapAt(composes ? m_caret : m_anchor);
    const int width = RoundUp(std::abs(caret.x - other_end.x));
    PlaceMark(*m_selection_mark, *m_label, caret.x < other_end.x ? caret : other_end, width, SELECTION_ALPHA);
    if (composes) MakeUnderline(*m_selection_mark);
    PlaceMark(*m_caret_mark, *m_label, caret - Vec2(CARET_WIDTH / 2.0f, 0), CARET_WIDTH, 1);
    if (TakesRoutines()) m_blinking = Start(*this, Blink());
}

// A stretch of the text as the label gets it.
std::string TextInput::Shown(size_t from, size_t to) const {
    // The offsets are bytes of m_whole, but a masked result has one dot of 3 bytes for each
    // character. Lengths in the label must therefore be taken from what this returns, not from the
    // offsets.
    if (!m_masked) return m_whole.substr(from, to - from);
    std::string dots;
    for (size_t gap = from; gap < to; gap = NextGap(m_whole, gap)) dots += MASK;
    return dots;
}

// A gap of the text in the label's space.
Vec2 TextInput::GapAt(size_t place) const {
    // A place before the visible part counts as its start, so a selection that begins out of sight
    // is drawn from the first character shown.
    return m_label->GapBefore(Shown(m_first_shown, std::max(place, m_first_shown)).size());
}

Routine TextInput::Blink() {
    // Has no end of its own; ShowMarks stops it.
    while (true) {
        co_await Wait::RealSeconds(BLINK_SECONDS);
        m_caret_mark->SetEnabled(!m_caret_mark->IsEnabled());
    }
}
