#include "core/diagnostics/error_reporter.h"

#include <utility>

#include "base/record_json.h"
#include "core/settings/current_bundle_version.h"
#include "core/settings/kiln_setting.h"
#include "platform/net/http.h"

namespace Kiln {
namespace {

// By Log::Kind.
constexpr std::string_view KIND_NAMES[] = {"Error", "Assert", "Warning", "Log", "Exception"};

}  // namespace

JandiMsg JandiMsg::Of(const Log::Entry& entry) {
    return {.body = Text::Fill("{0} is Raised!", KIND_NAMES[NumberOf(entry.kind)]),
            .connectColor = "#FAC11B",
            .connectInfo = {{"MESSAGE", entry.message},
                            {"CALLSTACK", entry.stack},
                            {"VERSION", CurrentBundleVersion::bundleVersion},
                            {"DEVICE", Device::Name()},
                            {"MODEL", Device::Model()},
                            {"OS", Device::SystemText()}}};
}

void ErrorReporter::Report(const Log::Entry& entry) {
    const KilnSetting* setting = KilnSetting::inst();
    if (!setting) return;
    const bool is_exception = entry.kind == Log::Kind::Exception;
    const std::string& webhook = is_exception ? setting->m_exception_webhook : setting->m_error_webhook;
    std::optional<size_t>& last_hash = is_exception ? m_last_exception_stacktrash_hash : m_last_error_stacktrash_hash;
    const size_t hash = std::hash<std::string>()(entry.stack);
    if (webhook.empty() || std::exchange(last_hash, hash) == hash) return;

    Http::Send(
        {.address = webhook,
         .body = ToJson(JandiMsg::Of(entry)),
         .headers = {{"Content-Type", "application/json"}, {"Accept", "application/vnd.tosslab.jandi-v2+json"}}});
}

}  // namespace Kiln
