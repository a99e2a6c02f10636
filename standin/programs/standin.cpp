// thornwake-standin [--patch FOLDER] [-- COMMAND...]
//
// Starts the stand-in servers on free ports of the loopback address. Alone, it prints one line for each,
//
//     THORNWAKE_PATCH_ADDRESS=http://127.0.0.1:40123/
//
// and serves until it is ended. Given a command, it becomes that command, with those lines in its environment, and the
// servers end when the command does.

#include <csignal>
#include <cstdio>
#include <cstdlib>
#include <optional>

#include <sys/prctl.h>
#include <unistd.h>

#include "base/log.h"
#include "standin/patch_server.h"

namespace {

struct Options {
    std::filesystem::path patch = std::filesystem::read_symlink("/proc/self/exe").parent_path() / "../share/patch";
    char** command = nullptr;
};

std::optional<Options> ReadOptions(char** next) {
    Options options;
    for (; *next; next += 2) {
        const std::string_view option = *next;
        if (!next[1] || (option != "--patch" && option != "--")) return std::nullopt;
        if (option == "--") {
            options.command = next + 1;
            break;
        }
        options.patch = next[1];
    }
    return options;
}

// Closes `out` when all addresses are told.
[[noreturn]] void Serve(const Options& options, std::FILE* out) {
    const PatchServer patch(options.patch);
    std::fprintf(out, "THORNWAKE_PATCH_ADDRESS=%s\n", patch.Address().c_str());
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
    for (char name[64], value[256]; std::fscanf(lines, " %63[^=]=%255s", name, value) == 2;) setenv(name, value, true);
    std::fclose(lines);
    execvp(options.command[0], options.command);
    throw std::system_error(errno, std::generic_category(), options.command[0]);
}

}  // namespace

int main(int, char** arguments) {
    try {
        const std::optional<Options> options = ReadOptions(arguments + 1);
        if (!options) {
            Log::Error("Usage: thornwake-standin [--patch FOLDER] [-- COMMAND...]");
            return 2;
        }
        if (options->command) ServeBeside(*options);
        Serve(*options, stdout);
    } catch (const std::exception& error) {
        Log::Exception(error);
        return 1;
    }
}
