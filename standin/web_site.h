// The stand-in for the product's web site.
#pragma once

#include <filesystem>
#include <functional>
#include <optional>

#include "standin/stand_in_server.h"

// Serves the news at its root, the pages "policy", "privacy" and "contact", and their pictures: each page in the
// language that the reader asks for, as far as there is a folder for it, and the news with the days just past.
class WebSite {
public:
    // `clock` gives Unix seconds.
    WebSite(std::filesystem::path folder, std::function<int64_t()> clock);

    // The reply to a request for a part of the site; none for any other.
    std::optional<StandInServer::Reply> Find(const StandInServer::Request& request) const;

private:
    std::filesystem::path m_folder;
    std::function<int64_t()> m_clock;
};
