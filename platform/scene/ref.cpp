/*
 * Raises the error for a handle that reads as none and, unless NDEBUG is set, adds the source line
 * that used it. For that it captures the call stack, runs an external symbolizer on the addresses
 * and takes the first place outside the handle code itself.
 */
#include "platform/scene/ref.h"

#include <array>
#include <cstdio>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>

#include <dlfcn.h>
#include <execinfo.h>
#include <unistd.h>

#include "base/text.h"

namespace {

#ifdef NDEBUG
std::string PlaceOfUse() {
    return {};
}
#else
// " at mail_panel.cpp:42", where the symbolizer is installed.
std::string PlaceOfUse() {
    std::array<void*, 6> calls{};
    backtrace(calls.data(), calls.size());
    // A handler may fail in every frame.
    static std::map<decltype(calls), std::string> known;
    // The entry starts out empty and stays so if no place is found, so the symbolizer runs once
    // for each distinct stack.
    const auto [entry, is_new] = known.try_emplace(calls);
    if (!is_new) return entry->second;

    std::string command = Text::Fill("llvm-symbolizer-19 -s -f=none --obj=/proc/{0}/exe", getpid());
    Dl_info module{};
    for (void* call : calls) {
        // A call returns to the instruction behind it.
        if (!dladdr(call, &module)) break;
        command += Text::Fill(" {0}", static_cast<char*>(call) - 1 - static_cast<char*>(module.dli_fbase));
    }
    const std::unique_ptr<std::FILE, decltype(&pclose)> lines(popen((command + " 2>/dev/null").c_str(), "r"), pclose);
    // From "mail_panel.cpp:42:7" this takes "mail_panel.cpp" and "42" and skips ":7". The widths
    // leave room for the closing zero.
    for (char file[256], line[16]; lines && std::fscanf(lines.get(), " %255[^:]:%15[0-9]%*s", file, line) == 2;) {
        const std::string_view name = file;
        if (name != "ref.cpp" && name != "ref.h" && name != "??")
            return entry->second = Text::Fill(" at {0}:{1}", name, line);
    }
    return {};
}
#endif

}  // namespace

void FailOnNone() {
    throw std::logic_error("A handle to something missing or gone was used" + PlaceOfUse() + '.');
}
