// thornwake-standin [--patch FOLDER] [--account NAME] [--saves FOLDER] [-- COMMAND...]
//
// Starts the stand-in servers on free ports of the loopback address. Alone, it prints where a client begins,
//
//     THORNWAKE_BOOTSTRAP_ADDRESS=http://127.0.0.1:40123/hello/
//     THORNWAKE_SITE_ADDRESS=http://127.0.0.1:40123/
//
// and serves until it is ended. Given a command, it becomes that command, with these lines in its environment, and the
// servers end when the command does.
//
// A new guest starts from the account NAME. Progress is kept for each such account apart, in a folder beside the
// client's own unless another is named.

#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <optional>

#include <sys/prctl.h>
#include <unistd.h>

#include "base/folder_claim.h"
#include "base/log.h"
#include "base/user_folder.h"
#include "standin/game_server.h"
#include "standin/patch_server.h"

namespace {

std::filesystem::path ShareFolder() {
    return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "../share";
}

struct Options {
    std::filesystem::path patch = ShareFolder() / "patch";
    std::string account = "new";
    std::filesystem::path saves = UserDataFolder() / "thornwake-standin";
    char** command = nullptr;
};

std::optional<Options> ReadOptions(char** next) {
    Options options;
    for (; *next; next += 2) {
        const std::string_view option = *next;
        if (!next[1]) return std::nullopt;
        if (option == "--patch") {
            options.patch = next[1];
        } else if (option == "--account") {
            options.account = next[1];
        } else if (option == "--saves") {
            options.saves = next[1];
        } else if (option == "--") {
            options.command = next + 1;
            break;
        } else {
            return std::nullopt;
        }
    }
    return options;
}

// Closes `out` when the address is told.
[[noreturn]] void Serve(const Options& options, std::FILE* out) {
    const std::filesystem::path saves = options.saves / options.account;
    // A server has its accounts in memory and writes them whole, so of two the slower would undo what the other has
    // kept.
    const FolderClaim claim(saves);
    if (!claim.IsGranted()) {
        throw std::runtime_error("The game is running already with the account in " + saves.string());
    }
    const PatchServer patch(options.patch);
    StandInGameServer game(
        {.data = ShareFolder() / "standin", .saves = saves, .start = options.account, .seed = std::random_device()()});
    game.compresses = true;
    game.bootstrap.Set("patchAddress", patch.Address());
    std::fprintf(out, "THORNWAKE_BOOTSTRAP_ADDRESS=%s\n", (game.http.Address() += Bootstrap::PATH).c_str());
    std::fprintf(out, "THORNWAKE_SITE_ADDRESS=%s\n", game.http.Address().c_str());
    std::fclose(out);
    for (;;) pause();
}

// The command keeps this process, so that its caller's signals and its exit code need no passing on.
[[noreturn]] void ServeBeside(const Options& options) {
    int ends[2];
    const pid_t parent = getpid();
    const pid_t child = pipe(ends) == 0 ? fork() : -1;
    if (child < 0) throw std::system_error(errno, std::generic_category(), "Can't start the servers");
    if (child == 0) {
        if (prctl(PR_SET_PDEATHSIG, SIGKILL) != 0 || getppid() != parent) _exit(1);
        Serve(options, fdopen(ends[1], "w"));
    }

    close(ends[1]);
    std::FILE* lines = fdopen(ends[0], "r");
    int servers = 0;
    for (char name[64], value[256]; std::fscanf(lines, " %63[^=]=%255s", name, value) == 2; ++servers) {
        setenv(name, value, true);
    }
    std::fclose(lines);
    if (servers == 0) throw std::runtime_error("The servers did not start");
    execvp(options.command[0], options.command);
    throw std::system_error(errno, std::generic_category(), options.command[0]);
}

}  // namespace

int main(int, char** arguments) {
    try {
        const std::optional<Options> options = ReadOptions(arguments + 1);
        if (!options) {
            Log::Error("Usage: thornwake-standin [--patch FOLDER] [--account NAME] [--saves FOLDER] [-- COMMAND...]");
            return 2;
        }
        if (options->command) ServeBeside(*options);
        Serve(*options, stdout);
    } catch (const std::exception& error) {
        Log::Exception(error);
        return 1;
    }
}
