/*
 * Answers a request with a plainly named file of one folder, or with a 404, and leaves listening,
 * faults and sending to StandInServer.
 */
#include "standin/patch_server.h"

#include "base/files.h"

namespace {

StandInServer::Reply Answer(const std::filesystem::path& folder, const StandInServer::Request& request) {
    std::string_view name = request.path;
    // "Android/a.tar" and "a.tar" thus lead to the same file.
    if (name.starts_with(PatchServer::PLATFORM_FOLDER)) name.remove_prefix(PatchServer::PLATFORM_FOLDER.size());
    const bool is_there = Files::IsPlainName(name) && std::filesystem::is_regular_file(folder / name);
    if (!is_there) return {.status = 404, .body = "No such file"};
    return {.file = folder / name};
}

}  // namespace

PatchServer::PatchServer(std::filesystem::path folder, Reach reach)
    : StandInServer(std::bind_front(Answer, std::move(folder)), reach) {}
