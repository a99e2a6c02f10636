// One transfer as the worker thread carries it out.
#pragma once

#include <chrono>
#include <memory>
#include <optional>
#include <string>

#include <curl/curl.h>

#include "base/draft_file.h"
#include "platform/net/transfers.h"

// Turns a transfer into a curl handle, takes what arrives and judges the end.
class Exchange {
public:
    explicit Exchange(std::shared_ptr<Transfer> transfer);
    Exchange(const Exchange&) = delete;
    Exchange& operator=(const Exchange&) = delete;
    ~Exchange();

    // Why this address may not be asked; empty when it may.
    const std::string& Refusal() const { return m_refusal; }
    // The queue that it waits in: its server's, or the empty text for none.
    const std::string& Queue() const { return m_queue; }

    // Sets up the handle and starts the clocks.
    void Open(CURLSH* cookies);
    // Null until it is open.
    CURL* Handle() const { return m_handle; }
    // Whether nothing has come for too long, or next to nothing for four times that.
    bool HasFallenSilent();
    TransferEnd End(CURLcode code);

private:
    using Clock = std::chrono::steady_clock;

    void ReadAddress();
    void SetRequest();
    void SetCallbacks();
    void TakeHeader(std::string_view line);
    bool TakeBody(std::string_view bytes);
    bool IsTooLong() const;

    std::shared_ptr<Transfer> m_transfer;
    std::string m_refusal;
    std::string m_queue;
    bool m_is_local = false;

    CURLU* m_address = curl_url();
    CURL* m_handle = nullptr;
    curl_slist* m_headers = nullptr;
    char m_error[CURL_ERROR_SIZE] = {};

    bool m_has_connected = false;
    Clock::time_point m_last_heard;
    curl_off_t m_received = 0;
    // When the pace was last measured, and what had come by then.
    Clock::time_point m_measured_at;
    curl_off_t m_received_then = 0;
    HttpResponse m_response;
    std::optional<DraftFile> m_file;
};
