/*
 * Carries one transfer through curl. Construction only parses the address, which settles the
 * refusal and the queue; Open then builds the handle with its headers and callbacks. While curl
 * runs, the callbacks collect the response, write the body to memory or a draft file and note when
 * something arrived. End turns curl's code and this collected state into the final result, and
 * needs Open to have come first.
 */
#include "platform/net/exchange.h"

#include <algorithm>

#include <arpa/inet.h>

#include "base/numbers.h"
#include "base/text.h"

namespace {

constexpr long RECEIVE_BUFFER_SIZE = 256 * 1024;
// What a minute must bring at least, for a transfer to lead anywhere.
constexpr curl_off_t NEXT_TO_NOTHING = 60'000;
// What curl would add unasked. Named without a value, they are left out.
constexpr const char* UNWANTED_HEADERS[] = {"Accept:", "Content-Type:", "Expect:"};

// Gives an empty text if the part is missing. The default port is filled in, so an https address
// without one yields 443. Lower case makes hosts and schemes comparable.
std::string PartOf(CURLU* address, CURLUPart part) {
    char* text = nullptr;
    if (curl_url_get(address, part, &text, CURLU_DEFAULT_PORT) != CURLUE_OK) return {};
    const std::unique_ptr<char, decltype(&curl_free)> owner(text, curl_free);
    return Text::Lower(text);
}

bool IsThisMachine(const std::string& host) {
    in_addr number{};
    if (inet_pton(AF_INET, host.c_str(), &number) == 1) {
        return ntohl(number.s_addr) >> IN_CLASSA_NSHIFT == IN_LOOPBACKNET;
    }
    // Curl leaves the brackets around an IPv6 host.
    return host == "localhost" || host == "[::1]";
}

// A limit of zero never runs out.
bool IsOver(std::chrono::steady_clock::time_point start, float limit) {
    return limit > 0 && std::chrono::steady_clock::now() - start > std::chrono::duration<float>(limit);
}

// Rounding up keeps a tiny limit from turning into 0, which curl's total time-out reads as no
// limit: 0.0004 seconds become 1 millisecond.
long Milliseconds(float seconds) {
    return RoundUp(seconds * 1000.0);
}

}  // namespace

Exchange::Exchange(std::shared_ptr<Transfer> transfer) : m_transfer(std::move(transfer)) {
    ReadAddress();
}

// The handle goes first, as it still refers to the header list and the address. Curl accepts null
// for each of them, so an exchange that was never opened can be destroyed too.
Exchange::~Exchange() {
    curl_easy_cleanup(m_handle);
    curl_slist_free_all(m_headers);
    curl_url_cleanup(m_address);
}

void Exchange::ReadAddress() {
    // Curl's parser rejects a bare space.
    const std::string address = Text::Replace(m_transfer->request.address, " ", "%20");
    if (const CURLUcode code = curl_url_set(m_address, CURLUPART_URL, address.c_str(), 0)) {
        m_refusal = curl_url_strerror(code);
        return;
    }
    const std::string scheme = PartOf(m_address, CURLUPART_SCHEME);
    const std::string host = PartOf(m_address, CURLUPART_HOST);
    m_is_local = IsThisMachine(host);
    if (scheme != "https" && scheme != "http") m_refusal = "Not a web address";
    if (scheme == "http" && !m_is_local && !m_transfer->may_be_plain) {
        m_refusal = "Plain HTTP is not allowed to " + host;
    }
    // The port is part of the key, so http and https on one host wait in separate queues, ending
    // in ":80" and ":443" by default.
    if (m_transfer->waits_its_turn) m_queue = host + ":" + PartOf(m_address, CURLUPART_PORT);
}

void Exchange::Open(CURLSH* cookies) {
    const HttpLimits& limits = m_transfer->request.limits;
    m_handle = curl_easy_init();
    curl_easy_setopt(m_handle, CURLOPT_CURLU, m_address);
    if (m_transfer->request.in_session) {
        curl_easy_setopt(m_handle, CURLOPT_SHARE, cookies);
        // Naming no file is what switches cookies on.
        curl_easy_setopt(m_handle, CURLOPT_COOKIEFILE, "");
    }
    // Without this curl may use signals for time-outs, which does not suit a process with several
    // threads.
    curl_easy_setopt(m_handle, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(m_handle, CURLOPT_ERRORBUFFER, m_error);
    curl_easy_setopt(m_handle, CURLOPT_BUFFERSIZE, RECEIVE_BUFFER_SIZE);
    curl_easy_setopt(m_handle, CURLOPT_CONNECTTIMEOUT_MS, Milliseconds(limits.connect));
    curl_easy_setopt(m_handle, CURLOPT_TIMEOUT_MS, Milliseconds(limits.total));
    // A proxy of the environment would look for this machine on its own.
    if (m_is_local) curl_easy_setopt(m_handle, CURLOPT_PROXY, "");
    SetRequest();
    SetCallbacks();

    if (m_transfer->file) m_file.emplace(*m_transfer->file);
    // Both clocks start here rather than in the constructor, so time spent in the queue does not
    // count as silence.
    m_last_heard = m_measured_at = Clock::now();
}

void Exchange::SetRequest() {
    const HttpRequest& request = m_transfer->request;
    for (const auto& [name, value] : request.headers) {
        // Curl drops a header written as "Name:" and sends an empty one for "Name;", hence the
        // semicolon for an empty value.
        m_headers = curl_slist_append(m_headers, (name + (value.empty() ? ";" : ": ") + value).c_str());
    }
    for (const char* header : UNWANTED_HEADERS) m_headers = curl_slist_append(m_headers, header);
    curl_easy_setopt(m_handle, CURLOPT_HTTPHEADER, m_headers);

    if (!request.body) return;
    // The size is given because the body may contain zero bytes. Curl does not copy the body, so
    // the request must keep it unchanged until the transfer ends. Setting it makes the request a
    // POST, even when it is empty.
    curl_easy_setopt(m_handle, CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(request.body->size()));
    curl_easy_setopt(m_handle, CURLOPT_POSTFIELDS, request.body->data());
}

void Exchange::SetCallbacks() {
    // Curl calls this once the connection stands and before it sends the request; End uses the
    // flag to tell the two kinds of time-out apart.
    const curl_prereq_callback on_connected = [](void* self, char*, char*, int, int) {
        static_cast<Exchange*>(self)->m_has_connected = true;
        return CURL_PREREQFUNC_OK;
    };
    const curl_write_callback on_header = [](char* line, size_t, size_t length, void* self) {
        static_cast<Exchange*>(self)->TakeHeader({line, length});
        return length;
    };
    const curl_write_callback on_body = [](char* bytes, size_t, size_t length, void* self) {
        // Any count other than the length makes curl stop with a write error.
        return static_cast<Exchange*>(self)->TakeBody({bytes, length}) ? length : 0;
    };
    curl_easy_setopt(m_handle, CURLOPT_PREREQFUNCTION, on_connected);
    curl_easy_setopt(m_handle, CURLOPT_HEADERFUNCTION, on_header);
    curl_easy_setopt(m_handle, CURLOPT_WRITEFUNCTION, on_body);
    for (const CURLoption data : {CURLOPT_PREREQDATA, CURLOPT_HEADERDATA, CURLOPT_WRITEDATA}) {
        curl_easy_setopt(m_handle, data, this);
    }
}

void Exchange::TakeHeader(std::string_view line) {
    m_last_heard = Clock::now();
    if (line.starts_with("HTTP/")) {
        // "HTTP/1.1 404 Not Found". It makes void what an interim answer has said.
        const std::string_view status = Text::Trim(line.substr(std::min(line.find(' '), line.size())));
        m_response = {};
        m_response.status = Text::Parse<int32_t>(status.substr(0, 3)).value_or(0);
        m_response.status_text = Text::Trim(status.substr(std::min<size_t>(3, status.size())));
    } else if (const size_t colon = line.find(':'); colon != std::string_view::npos) {
        m_response.headers.emplace_back(line.substr(0, colon), Text::Trim(line.substr(colon + 1)));
    }
}

// False ends the transfer. The bytes are counted before the checks, since End judges by that count
// why it stopped.
bool Exchange::TakeBody(std::string_view bytes) {
    m_last_heard = Clock::now();
    m_received += static_cast<curl_off_t>(bytes.size());
    curl_off_t length = 0;
    curl_easy_getinfo(m_handle, CURLINFO_CONTENT_LENGTH_DOWNLOAD_T, &length);
    // Curl gives -1 for an unknown length, and then the progress stays as it was.
    if (length > 0) m_transfer->progress = static_cast<float>(m_received) / static_cast<float>(length);

    if (IsTooLong()) return false;
    // The body of an error status is never written to the file; its first bytes end the transfer.
    if (m_file) return m_response.IsSuccess() && m_file->Write(bytes);
    m_response.body += bytes;
    return true;
}

// Each check past the window starts a new one. With a limit of 15 the window is 60 seconds: going
// from 50,000 to 90,000 bytes brings 40,000, below 60,000, so the server counts as silent. A limit
// of zero turns off both tests.
bool Exchange::HasFallenSilent() {
    const float limit = m_transfer->request.limits.silence;
    if (!m_handle) return false;
    if (IsOver(m_last_heard, limit)) return true;
    if (!IsOver(m_measured_at, 4 * limit)) return false;
    m_measured_at = Clock::now();
    return m_received - std::exchange(m_received_then, m_received) < NEXT_TO_NOTHING;
}

bool Exchange::IsTooLong() const {
    // The count is signed and the limit unsigned, so they are compared by value without
    // conversion.
    return std::cmp_greater(m_received, m_transfer->longest);
}

// The order matters: a refused file and an overlong reply both make curl report a write error, so
// they are recognised before its code is looked at.
TransferEnd Exchange::End(CURLcode code) {
    // Nobody waits for the words of a server that refuses a file.
    const bool is_refused = m_file && m_received > 0 && !m_response.IsSuccess();
    if (is_refused) return {.state = HttpState::Finished, .response = std::move(m_response)};
    if (IsTooLong()) return {.error = "The reply is too long"};
    if (code == CURLE_OPERATION_TIMEDOUT) {
        return {.state = m_has_connected ? HttpState::TimedOut : HttpState::ConnectTimedOut};
    }
    if (m_file && m_response.IsSuccess()) {
        // The draft is published only after a complete success. Otherwise a disk error is reported
        // if there was one, and failing that curl's own error follows below.
        const std::error_code error = code == CURLE_OK ? m_file->Publish() : m_file->Error();
        if (error) return {.error = error.message(), .disk_error = error};
    }
    // Curl does not fill the buffer for every failure, so the general text for the code stands in.
    if (code != CURLE_OK) return {.error = m_error[0] ? m_error : curl_easy_strerror(code)};
    return {.state = HttpState::Finished, .response = std::move(m_response)};
}
