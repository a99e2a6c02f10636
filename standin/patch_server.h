// The stand-in for the patch server.
#pragma once

#include <filesystem>

#include "standin/stand_in_server.h"

// Serves the files of one folder, as PatchFolder writes it. They may change while it runs.
class PatchServer : public StandInServer {
public:
    explicit PatchServer(std::filesystem::path folder, Reach reach = Reach::Sockets);
};
