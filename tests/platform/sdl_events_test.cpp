// What the window tells of keys and of an input method.
#include <SDL.h>

#include "platform/controls/text_input.h"
#include "platform/native/clipboard.h"
#include "tests/support/platform_test.h"
#include "tests/support/touches.h"

namespace {

using Events = std::vector<SDL_Event>;
using Typing = PlatformTest;

// The helpers down to PressInTheCorner build the raw events that a window would deliver. The test
// hands them over in batches, one batch for each frame, and a key press and the text it types are
// separate events, as in SDL.
SDL_Event KeyDown(SDL_Keycode code, SDL_Keymod held = KMOD_NONE) {
    SDL_Event event{.type = SDL_KEYDOWN};
    event.key.keysym.sym = code;
    event.key.keysym.mod = held;
    return event;
}

SDL_Event Typed(std::string_view text) {
    SDL_Event event{.type = SDL_TEXTINPUT};
    // At most one byte less than the field holds is copied, so a longer text is cut.
    text.copy(event.text.text, sizeof event.text.text - 1);
    return event;
}

SDL_Event Composed(std::string_view text) {
    SDL_Event event{.type = SDL_TEXTEDITING};
    text.copy(event.edit.text, sizeof event.edit.text - 1);
    return event;
}

SDL_Event PressInTheCorner() {
    SDL_Event event{.type = SDL_MOUSEBUTTONDOWN};
    event.button.button = SDL_BUTTON_LEFT;
    return event;
}

TEST_F(Typing, AFinishedSyllableStandsBeforeWhatHasFinishedIt) {
    const SDL_Event blank = KeyDown(SDLK_SPACE), mark = KeyDown(SDLK_EXCLAIM);
    // Each case is one frame that follows the composing of 글. In many of them the key that
    // finishes the syllable arrives before the syllable itself, yet the syllable has to stand
    // first: a blank and then 글 must give "글 ". The same holds for a paste, for a submit and for a
    // press of the mouse. An empty composition with no typed syllable, as in the first case, drops
    // it.
    const std::pair<Events, std::string_view> cases[] = {
        {{Composed(""), KeyDown(SDLK_x), Typed("x"), KeyDown(SDLK_LEFT), KeyDown(SDLK_y), Typed("y")}, "yx"},
        {{blank, Typed(" "), Typed("글"), Composed("")}, "글 "},
        {{blank, Typed(" "), Composed(""), Typed("글"), Composed("")}, "글 "},
        {{Composed(""), blank, Typed(" "), Typed("글")}, "글 "},
        {{KeyDown(SDLK_v, KMOD_LCTRL), Typed("글"), Composed("")}, "글copied"},
        {{KeyDown(SDLK_RETURN), Typed("글"), Composed("")}, "글, sent"},
        {{blank, Typed(" "), PressInTheCorner(), Typed("글"), Composed("")}, "글 "},
        {{KeyDown(SDLK_LSHIFT), Typed("글"), Composed("ㄲ")}, "글ㄲ"},
        {{Composed("긂"), Typed("긂")}, "긂"},
        // A slow frame has many keys.
        {{blank, Typed(" "), mark, Typed("!"), blank, Typed(" "), Typed("글"), Composed(""), Composed("조"),
          Typed("좋"), Composed("아"), Typed("아"), Composed(""), Composed("가")},
         "글 좋아! 가"},
    };
    Clipboard::SetText("copied");
    for (const auto& [events, shown] : cases) {
        const Ref<Node> node = BuildOnScreen("input TextInput Label 400x48 $fnt_main");
        TextInput& input = *node->Get<TextInput>();
        // The handler appends to the text it finds, so "글, sent" shows that the syllable was in
        // before the submit.
        input.on_submit.Add([&] { input.SetText(input.GetText() + ", sent"); });
        input.Focus();
        // All events of a case are taken before a single Step, so their order cannot be told from
        // the frames.
        for (const Events& frame : {Events{Composed("그"), Composed("글")}, events}) {
            InputFeed::TakeSdlEvents(frame);
            Step();
        }
        // The label also shows what is still being composed, such as the last 가, which is never
        // typed.
        EXPECT_EQ(input.GetLabel()->GetText(), shown);
    }
}

}  // namespace
