/*
 * Finds the reply to a request among a few named pages and the plain files of one folder. A page
 * is read from the folder of the reader's language, with English for any that isn't known, and the
 * news has its dates filled in from the clock. Files are read anew for each request.
 */
#include "standin/web_site.h"

#include <map>

#include "base/date_time.h"
#include "base/files.h"
#include "base/text.h"

namespace {

const std::map<std::string, std::string> PAGES = {
    {"", "index.html"}, {"policy", "policy.html"}, {"privacy", "privacy.html"}, {"contact", "contact.html"}};
const std::map<std::string, std::string> TYPES = {
    {".html", "text/html; charset=utf-8"}, {".css", "text/css"}, {".png", "image/png"}};

// The extension must be one of TYPES, or `at` throws; Find sees to that for the files that a
// request names.
StandInServer::Reply ReplyWith(std::string body, const std::filesystem::path& file) {
    return {.body = std::move(body), .headers = {{"Content-Type", TYPES.at(file.extension())}}};
}

// One day before second 0 is "1969-12-31".
std::string DayBefore(int64_t now, int days) {
    const DateTime day = DateTime::UnixEpoch().AddSeconds(now).AddDays(-days);
    return Text::Fill("{0}-{1:D2}-{2:D2}", day.Year(), day.Month(), day.Day());
}

}  // namespace

WebSite::WebSite(std::filesystem::path folder, std::function<int64_t()> clock)
    : m_folder(std::move(folder)), m_clock(std::move(clock)) {}

std::optional<StandInServer::Reply> WebSite::Find(const StandInServer::Request& request) const {
    const auto page = PAGES.find(request.path);
    if (page == PAGES.end()) {
        const std::filesystem::path file = request.path;
        // No reply here means that the path isn't part of the site, whereas a missing file of a
        // known type gives a 404.
        if (!Files::IsPlainName(request.path) || !TYPES.contains(file.extension())) return std::nullopt;
        const std::optional<std::string> bytes = Files::Read(m_folder / file);
        return bytes ? ReplyWith(*bytes, file) : StandInServer::Reply{.status = 404};
    }

    const auto wanted = request.headers.find("Accept-Language");
    // "ja-JP,ja;q=0.9" gives "ja": only the first choice counts.
    const std::string language = wanted == request.headers.end() ? "" : wanted->second.substr(0, 2);
    const bool is_known = language == "ko" || language == "ja";
    const std::filesystem::path file = m_folder / (is_known ? language : "en") / page->second;
    std::string text = Files::Read(file).value();
    if (request.path.empty()) {
        const int64_t now = m_clock();
        text = Text::Fill(text, DayBefore(now, 1), DayBefore(now, 4), DayBefore(now, 9));
    }
    return ReplyWith(std::move(text), file);
}
