// The device's service that goes on downloading while the game is in the background.
#pragma once

#include <string>
#include <vector>

// It answers by native messages to one node. This machine has no such service, so every download ends in the error
// message.
class BackgroundDownloader {
public:
    struct Setup {
        // The operations that hear of the end, of progress ("share@file name@index") and of an error ("code@text").
        std::string on_complete;
        std::string on_progress;
        std::string on_error;
        // Where the archives are unpacked, with a separator at the end.
        std::string folder;
        std::string node_name;
        // The file in that folder that lists the archives that are done.
        std::string done_list_name;
    };

    explicit BackgroundDownloader(Setup setup) : m_setup(std::move(setup)) {}

    void Download(const std::string& address, const std::vector<std::string>& file_names) const;

    // Whether the game is in the foreground, where the service shows no progress of its own.
    bool is_game_active = true;

private:
    Setup m_setup;
};
