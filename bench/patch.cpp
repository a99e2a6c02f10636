// A patch of 500 MB from the stand-in server, at the client's own frame rate, side by side with a plain copy of the
// same files. The patch writes every byte twice, as an archive and unpacked, and waits for the disk.

#include <algorithm>
#include <chrono>
#include <csignal>
#include <fstream>
#include <random>

#include <benchmark/benchmark.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include "base/text.h"
#include "core/assets/asset_mgr.h"
#include "core/patch/patch_mgr.h"
#include "platform/loop/clock.h"
#include "platform/loop/loop.h"
#include "standin/patch_folder.h"
#include "standin/patch_server.h"
#include "tests/support/temp_dir.h"

namespace {

namespace fs = std::filesystem;
using Timer = std::chrono::steady_clock;

constexpr int64_t TOTAL_BYTES = 500'000'000;
constexpr int FRAMES_PER_SECOND = 45;

// The files and their patch. A process of its own makes and serves them, so that its memory is not counted.
class Publisher {
public:
    // Reading the port blocks until the other process has written all files and started its
    // server, so none of that work falls into a measurement.
    Publisher(int archives, int files) {
        int ends[2];
        if (pipe(ends) != 0 || (m_process = fork()) < 0) std::abort();
        if (m_process == 0) Serve(archives, files, ends[1]);
        // With this end still open here, a child that died early would leave the read below
        // waiting forever; once it is closed, the read gets 0 bytes and the program aborts.
        close(ends[1]);
        if (read(ends[0], &m_port, sizeof m_port) != sizeof m_port) std::abort();
        close(ends[0]);
    }
    ~Publisher() {
        // SIGKILL runs no destructors in the child, so its copy of m_folder does not touch the
        // folder. The child is gone before the members here are destroyed.
        kill(m_process, SIGKILL);
        waitpid(m_process, nullptr, 0);
    }

    fs::path Loose() const { return m_folder / "files"; }
    std::string Address() const { return Text::Fill("http://127.0.0.1:{0}/", m_port); }

private:
    [[noreturn]] void Serve(int archives, int files, int out) const {
        // The server also goes when the benchmark aborts and the destructor does not run.
        prctl(PR_SET_PDEATHSIG, SIGKILL);
        std::string bytes(TOTAL_BYTES / files, '\0');
        // The generator keeps its default seed, so runs get the same bytes, and noise leaves
        // compression little to gain.
        std::ranges::generate(bytes, std::minstd_rand());
        fs::create_directory(Loose());
        PatchFolder patch(m_folder / "patch", "1.0.0.0");
        for (int archive = 0; archive < archives; ++archive) {
            std::vector<TarEntry> entries;
            // Deals the files out in turn: of 2000 files in 20 archives, archive 0 gets 0, 20, 40
            // and so on to 1980, which makes 100 files of 250,000 bytes.
            for (int file = archive; file < files; file += archives) {
                entries.push_back({Text::Fill("file_{0}.bndl", file), bytes});
                std::ofstream(Loose() / entries.back().name) << bytes;
            }
            patch.Put(Text::Fill("{0}.tar", archive), MakeTar(entries));
        }
        const PatchServer server(m_folder / "patch");
        const int port = server.Port();
        // Sent last, as it lets the parent go on.
        if (write(out, &port, sizeof port) != sizeof port) std::abort();
        for (;;) pause();
    }

    TempDir m_folder;
    pid_t m_process = 0;
    int m_port = 0;
};

// A line of this process's memory figures, in MB.
double Megabytes(std::string_view figure) {
    std::ifstream status("/proc/self/status");
    for (std::string line; std::getline(status, line);) {
        // The figures are in kB, and stod stops at the unit: "204800 kB" gives 200.
        if (line.starts_with(figure)) return std::stod(line.substr(figure.size())) / 1024;
    }
    return 0;
}

double SecondsSince(Timer::time_point start) {
    return std::chrono::duration<double>(Timer::now() - start).count();
}

// to_disk includes to_cache, as both run from the same start.
struct CopySeconds {
    double to_cache;
    double to_disk;
};

CopySeconds TimePlainCopy(const fs::path& files) {
    const TempDir copy;
    // Data still waiting from earlier writes would otherwise be charged to the second sync.
    sync();
    const Timer::time_point start = Timer::now();
    fs::copy(files, copy.Path());
    const double to_cache = SecondsSince(start);
    sync();
    return {to_cache, SecondsSince(start)};
}

void Patch(benchmark::State& state) {
    const Publisher publisher(static_cast<int>(state.range(0)), static_cast<int>(state.range(1)));
    for (auto _ : state) {
        const CopySeconds copy = TimePlainCopy(publisher.Loose());

        const TempDir data;
        Loop::Open({.headless = true, .data_folder = data.Path(), .builtin_folder = {}});
        Loop::SetTargetFrameRate(FRAMES_PER_SECOND);
        Device::OverrideNetworkReachable(true);
        Node::Create("AssetMgr")->Add<Kiln::AssetMgr>()->Open();
        const Ref<Kiln::PatchMgr> patch = Node::Create("PatchMgr")->Add<Kiln::PatchMgr>();
        patch->Open("1.0.0", 3);
        patch->OnComplete.Add(Loop::Quit);
        // A patch that fails ends the program rather than leave a figure.
        patch->OnError.Add(std::abort);

        // This makes the system forget the peak so far.
        std::ofstream("/proc/self/clear_refs") << 5;
        const Timer::time_point start = Timer::now();
        patch->Patch(publisher.Address(), Kiln::DownLoader::DownLoaderType::webClient, false);
        Loop::Run();
        const double seconds = SecondsSince(start);

        // With manual time only this span counts; the plain copy and the setup stay out.
        state.SetIterationTime(seconds);
        state.counters["x_copy_to_disk"] = seconds / copy.to_disk;
        state.counters["x_copy_to_cache"] = seconds / copy.to_cache;
        state.counters["frames_per_s"] = static_cast<double>(Clock::Frame()) / seconds;
        state.counters["peak_MB"] = Megabytes("VmHWM:");
        Loop::Close();
    }
    state.SetBytesProcessed(state.iterations() * TOTAL_BYTES);
}

// Many small files against a single large one. One pass is enough, since it writes the 500 MB
// three times: as the plain copy, the archives and the unpacked files.
BENCHMARK(Patch)
    ->ArgNames({"archives", "files"})
    ->Args({20, 2000})
    ->Args({1, 1})
    ->Iterations(1)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();
