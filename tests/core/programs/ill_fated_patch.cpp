// ill-fated-patch DATA ADDRESS kill|fill N
//
// Runs the patch, but is killed at its Nth change to a file, or finds the disk full from that change on. To see every
// change it stands in for the C library's calls that make them.
// It aborts when a list would tell of more than the disk has taken, which a cut of power could leave so for good.
// It exits with 0 when the run completes, with 1 when it tells of a full disk, and with 2 when of another error.

#include <atomic>
#include <cerrno>
#include <csignal>

#include <fcntl.h>
#include <sys/stat.h>
#include <sys/syscall.h>
#include <unistd.h>

#include "base/log.h"
#include "core/assets/asset_mgr.h"
#include "core/patch/patch_mgr.h"
#include "platform/loop/loop.h"

namespace {

std::atomic<int> changes_left = INT32_MAX;
std::atomic<bool> is_on_disk = true;
bool fate_is_death = false;

// Counts a change, and tells whether there is room for it.
bool Change() {
    if (--changes_left > 0) return true;
    if (fate_is_death) kill(getpid(), SIGKILL);
    errno = ENOSPC;
    return false;
}

}  // namespace

extern "C" ssize_t write(int file, const void* bytes, size_t size) {
    struct stat status{};
    const bool is_file = file > STDERR_FILENO && fstat(file, &status) == 0 && S_ISREG(status.st_mode);
    return !is_file || Change() ? syscall(SYS_write, file, bytes, size) : -1;
}

extern "C" int syncfs(int) noexcept {
    is_on_disk = true;
    return 0;
}

extern "C" int rename(const char* from, const char* to) noexcept {
    const bool is_list = std::string_view(to).ends_with(".txt");
    if (is_list && !is_on_disk) abort();
    is_on_disk = is_list;
    return Change() ? renameat(AT_FDCWD, from, AT_FDCWD, to) : -1;
}

extern "C" int remove(const char* path) noexcept {
    Change();
    return unlink(path);
}

int main(int, char** arguments) {
    Log::SetEcho(false);
    Loop::Open({.headless = true, .data_folder = arguments[1], .builtin_folder = {}});
    Device::OverrideNetworkReachable(true);
    const std::string address = arguments[2];
    fate_is_death = arguments[3] == std::string_view("kill");
    changes_left = std::stoi(arguments[4]);

    int exit_code = 2;
    Node::Create("AssetMgr")->Add<Kiln::AssetMgr>()->Open();
    const Ref<Kiln::PatchMgr> patch = Node::Create("PatchMgr")->Add<Kiln::PatchMgr>();
    patch->Open(Device::ApplicationVersion(), 3);
    patch->OnComplete.Add([&] { exit_code = 0; });
    patch->OnError.Add(
        [&](auto type, auto&) { exit_code = type == Kiln::PatchMgr::PatchErrorType::NotEnoughSpace ? 1 : 2; });
    patch->Patch(address, Kiln::DownLoader::DownLoaderType::webClient, false);
    for (; !patch->isComplete(); usleep(500)) Loop::Step(0.02);
    Loop::Close();
    return exit_code;
}
