#include "standin/patch_server.h"

#include "base/files.h"

namespace {

StandInServer::Reply Answer(const std::filesystem::path& folder, const StandInServer::Request& request) {
    const bool is_there = Files::IsPlainName(request.path) && std::filesystem::is_regular_file(folder / request.path);
    if (!is_there) return {.status = 404, .body = "No such file"};
    return {.file = folder / request.path};
}

}  // namespace

PatchServer::PatchServer(std::filesystem::path folder, Reach reach)
    : StandInServer(std::bind_front(Answer, std::move(folder)), reach) {}
