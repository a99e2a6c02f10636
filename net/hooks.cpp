#include "net/hooks.h"

#include "base/locale_ruler.h"
#include "base/text.h"
#include "platform/loop/loop.h"

namespace {

constexpr int TEXT_REFUSED = 210;

const PhaseHook CLOSE(Phase::Close, [] { NetHooks::Get() = {}; });

}  // namespace

std::string TextOfRefusal(protos::ResultCode code) {
    return Text::Fill(LocaleText(LocaleSheet::IMPORTED, TEXT_REFUSED), NumberOf(code));
}

NetHooks& NetHooks::Get() {
    static NetHooks hooks;
    return hooks;
}
