// The stand-in for the patch server.
#pragma once

#include <filesystem>

#include "standin/stand_in_server.h"

// Serves the files of one folder, as PatchFolder writes it. They may change while it runs. It has them at its
// root, and again in the folder of the client's platform.
class PatchServer : public StandInServer {
public:
    static constexpr std::string_view PLATFORM_FOLDER = "Android/";

    explicit PatchServer(std::filesystem::path folder, Reach reach = Reach::Sockets);
};
