/*
 * Keeps a copy of the text within the process, and with a window hands it to SDL too; reading uses
 * the copy only when headless.
 */
#include "platform/native/clipboard.h"

#include <memory>

#include <SDL.h>

#include "platform/loop/loop.h"

namespace Clipboard {
namespace {

std::string own_text;

const PhaseHook CLOSE(Phase::Close, [] { own_text.clear(); });

}  // namespace

void SetText(const std::string& text) {
    own_text = text;
    if (!Device::IsHeadless()) SDL_SetClipboardText(text.c_str());
}

std::string GetText() {
    if (Device::IsHeadless()) return own_text;
    // SDL allocates the text it returns, so SDL_free must release it.
    const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
    return text ? text.get() : "";
}

}  // namespace Clipboard
