// Reading and writing a full lobby reply, side by side with the code that protoc generates from our schema.

#include "protocol/wire/wire.h"

#include <algorithm>
#include <cstdio>
#include <map>

#include <benchmark/benchmark.h>

#include "protocol/lobby.h"
#include "protocol/result_codes.h"
#include "reference.pb.h"

namespace {

// The rivals take turns, so that a busy spell of the machine hits both.
constexpr int ROUNDS = 8;

constexpr int CHARACTERS = 300;
constexpr int RUNES = 500;
constexpr int ITEMS = 400;
// More than 32 bits can hold (4,294,967,295), so ids and the sums built on them need int64_t.
constexpr int64_t FIRST_ID = 7'000'000'000;
constexpr int NOW = 1'790'000'000;

// Every value follows from i, so each run measures the same message. The moduli keep the fields in
// small ranges: i = 7 gives no 8, level 8, exp 5117, star 2 and awaken 2.
protos::Character MakeCharacter(int i) {
    protos::Character character{.id = FIRST_ID + i,
                                .no = 1 + i % 180,
                                .level = 1 + i % 60,
                                .exp = i * 731,
                                .star = 1 + i % 6,
                                .locked = i % 3 == 0,
                                .awaken = i % 5};
    for (int place = 1; place <= 2; ++place) {
        character.artifacts.push_back(
            {.id = place, .lv = i % 40, .star = i % 6, .slots = {character.no, 0, i % 97, 0, 0, 0}});
    }
    // Every fourth character wears six runes with ids of its own: character 4 gets FIRST_ID + 24
    // to FIRST_ID + 29. The others get six zeros, so the list has the same length for all.
    for (int socket = 0; socket < 6; ++socket) character.runes.push_back(i % 4 == 0 ? FIRST_ID + i * 6 + socket : 0);
    return character;
}

// For example, i = 9 gives no 1009, sock 4, stat 9 and a potential of one letter; the potential's
// length runs from 0 to 3.
protos::Rune MakeRune(int i) {
    return {.id = FIRST_ID + i,
            .no = 1000 + i % 90,
            .sock = 1 + i % 6,
            .stat = static_cast<protos::Rune::Stat>(i % 16),
            .awaken = i % 7,
            .enchant = i % 10,
            .potential = std::string(i % 4, 'A'),
            .locked = i % 5 == 0};
}

protos::LobbyResponse MakeLobby() {
    const protos::Timestamp now{.seconds = NOW};
    protos::LobbyResponse lobby{
        .profile = protos::UserProfile{.nickname = "Wren", .level = 58, .exp = 9'120'400, .register_at = now},
        .wallet = protos::Wallet{.gold = 3'200'000'000, .diamond = 4100, .pchar = 90, .arena = 740},
        .stamina = protos::Stamina{.when = NOW, .val = 112},
        .now = now,
        .inven_rev = 81'004,
    };
    for (int i = 0; i < ITEMS; ++i) {
        lobby.inventory.push_back({.item_id = "ARTI_WPN:" + std::to_string(i), .quantity = 1 + i});
    }
    for (int i = 0; i < CHARACTERS; ++i) lobby.characters.push_back(MakeCharacter(i));
    for (int i = 0; i < RUNES; ++i) lobby.runes.push_back(MakeRune(i));
    // The quest is optional: emplace creates it in place and returns the reference that the loop
    // fills.
    protos::LobbyResponse::Quest& quests = lobby.quest.emplace();
    for (int i = 1; i <= 20; ++i) {
        quests.daily.push_back({.id = i, .counter = protos::DailyOccur{.last = now, .daily = i % 4}});
        quests.main.push_back(
            {.event_ = static_cast<protos::QuestEventID>(i), .counter = i * 50, .collected_until = i});
    }
    return lobby;
}

// The same reply in all three forms.
struct Reply {
    // Members are initialised in the order of their declaration: ours is built, bytes is written
    // from it, and only then does this body parse bytes into theirs. Declaring bytes before ours
    // would serialise an object that doesn't exist yet.
    Reply() { theirs.ParseFromString(bytes); }

    protos::LobbyResponse ours = MakeLobby();
    std::string bytes = protos::ToWire(ours);
    reference::LobbyResponse theirs;
};

// Prints as usual, and keeps the best time of each benchmark.
class BestTimes : public benchmark::ConsoleReporter {
public:
    void ReportRuns(const std::vector<Run>& runs) override {
        for (const Run& run : runs) {
            // All rounds of a benchmark share one entry, as they share a name. The first run
            // inserts its time and later ones can only lower it: 410, 395 and 402 leave 395.
            double& best = m_best.try_emplace(run.run_name.function_name, run.GetAdjustedCPUTime()).first->second;
            best = std::min(best, run.GetAdjustedCPUTime());
        }
        ConsoleReporter::ReportRuns(runs);
    }

    void PrintRatio(const std::string& work) const {
        // A filter on the command line can leave out either rival, and at() would throw for a
        // missing name.
        if (!m_best.contains(work + "/ours") || !m_best.contains(work + "/protoc")) return;
        std::printf("%s: %.2f of the generated code's time\n", work.c_str(),
                    m_best.at(work + "/ours") / m_best.at(work + "/protoc"));
    }

private:
    std::map<std::string, double> m_best;
};

template <class Work>
void Measure(const char* name, Work work) {
    // This only registers the work, which runs later in RunSpecifiedBenchmarks. The closure is
    // copied, but what it captures by reference must live until then, as main's reply does.
    const auto repeat = [work](benchmark::State& state) {
        for (auto _ : state) benchmark::DoNotOptimize(work());
    };
    benchmark::RegisterBenchmark(name, repeat)->Unit(benchmark::kMicrosecond)->MinTime(0.1);
}

}  // namespace

int main(int count, char** arguments) {
    benchmark::Initialize(&count, arguments);
    const Reply reply;
    // The times are comparable only if both sides handle the same message, so protoc's code must
    // reproduce our bytes exactly from what it has parsed.
    if (reply.theirs.SerializeAsString() != reply.bytes) {
        std::puts("The two writers disagree");
        return 1;
    }

    // Each read makes and drops a message of its own, each write a text of its own, as a request does.
    for (int round = 0; round < ROUNDS; ++round) {
        Measure("read/ours", [&] { return protos::FromWire<protos::LobbyResponse>(reply.bytes).has_value(); });
        Measure("read/protoc", [&] { return reference::LobbyResponse().ParseFromString(reply.bytes); });
        Measure("write/ours", [&] { return protos::ToWire(reply.ours); });
        Measure("write/protoc", [&] { return reply.theirs.SerializeAsString(); });
    }

    BestTimes times;
    benchmark::RunSpecifiedBenchmarks(&times);
    std::printf("%zu bytes\n", reply.bytes.size());
    // Both times have the same unit, so it cancels out: 30 against 40 prints 0.75, and less than 1
    // means that ours is faster.
    times.PrintRatio("read");
    times.PrintRatio("write");
}
