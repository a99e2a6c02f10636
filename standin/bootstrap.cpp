#include "standin/bootstrap.h"

void Bootstrap::Set(std::string_view key, Json value) {
    const std::lock_guard lock(m_mutex);
    m_changes.Set(key, std::move(value));
}

std::string Bootstrap::Answer(const std::string& address) const {
    const std::lock_guard lock(m_mutex);
    Json reply = Json::Object();
    reply.Set("infos", Json::Array{Entry("KR", address), Entry("US", address + std::string(SECOND_COUNTRY))});
    return reply.ToString();
}

Json Bootstrap::Entry(const char* country, const std::string& address) const {
    Json entry = Json::Object();
    entry.Set("country", country);
    for (const char* key : {"gameAddress", "authAddress", "patchAddress"}) entry.Set(key, address);
    for (const char* key : {"needUpdate", "isMaintenance"}) entry.Set(key, false);
    for (const auto& [key, value] : m_changes.Members()) entry.Set(key, value);
    return entry;
}
