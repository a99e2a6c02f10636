/*
 * Turns a log entry into a chat message and posts it as JSON. Report chooses the webhook by the
 * kind of entry, drops an immediate repeat by comparing hashes, and has JandiMsg::Of build the
 * body.
 */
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
    // The kind's number is the index into KIND_NAMES, so that table must keep the order of the
    // enum.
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
    const std::string& webhook =
        entry.kind == Log::Kind::Exception ? setting->m_exception_webhook : setting->m_error_webhook;
    // Exceptions of all kinds end at the same few catches.
    const std::string origin = entry.kind == Log::Kind::Exception ? entry.message + entry.stack : entry.stack;
    const size_t hash = std::hash<std::string>()(origin);
    // The webhook is tested first, so an entry without one leaves the stored hash alone. Of the
    // entries A, A, B, A the second is dropped and the fourth is sent again.
    if (webhook.empty() || std::exchange(m_last_stacktrash_hash, hash) == hash) return;

    Http::Send(
        {.address = webhook,
         .body = ToJson(JandiMsg::Of(entry)),
         .headers = {{"Content-Type", "application/json"}, {"Accept", "application/vnd.tosslab.jandi-v2+json"}}});
}

}  // namespace Kiln
