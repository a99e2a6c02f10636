/*
 * Wraps one transfer, started in the constructor, and sorts its result into bytes or an error
 * text. The callback holds a bare pointer to this object, so the destructor has to cancel the
 * transfer.
 */
#include "platform/net/download.h"

#include "base/text.h"
#include "platform/net/transfers.h"

Download::Download(std::string address, std::optional<std::filesystem::path> file, HttpLimits limits, uint64_t longest)
    : m_transfer(std::make_shared<Transfer>(HttpRequest{.address = std::move(address), .limits = limits})) {
    // The given limit applies to files alone; a download into memory keeps the transfer's own.
    if (file) m_transfer->longest = longest;
    m_transfer->file = std::move(file);
    m_number = Transfers::Begin(m_transfer, [this](HttpResult result) { End(std::move(result)); });
}

void Download::Cancel() {
    Transfers::Abort(m_number);
}

float Download::Progress() const {
    // After a failure this stays at the share reached last.
    return m_done && m_error.empty() ? 1 : m_transfer->progress.load();
}

void Download::End(HttpResult result) {
    m_done = true;
    m_disk_error = result.request.disk_error;
    if (!result.response) {
        m_error = result.request.error.empty() ? NameOf(result.request.state) : result.request.error;
    } else if (!result.response->IsSuccess()) {
        m_error = Text::Trim(Text::Fill("{0} {1}", result.response->status, result.response->status_text));
    } else {
        m_bytes = std::move(result.response->body);
    }
}
