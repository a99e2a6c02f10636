// What loading the game tables costs at every start: deciphering, reading and indexing an asset of 20 MB, against
// RapidJSON building its document from the same text. The asset is the sample world with its rows repeated under new
// keys. The counter "ratio" is our time over theirs, and must stay below 2.
#include <ctime>

#include <benchmark/benchmark.h>

#include "base/crypto.h"
#include "base/files.h"
#include "base/record_json.h"
#include "bench/rapidjson_document.h"
#include "data/local_game_data.h"
#include "tests/support/paths.h"

using namespace GameData;

namespace {

constexpr size_t WANTED_SIZE = 20'000'000;
constexpr int ID_STEP = 1'000'000;
// Names and constants are not repeated, so the text grows by a little less than a sample for each copy.
constexpr int SPARE_COPIES = 2;

void Renew(int& key, int copy) {
    key += copy * ID_STEP;
}

void Renew(std::string& key, int copy) {
    key += "_" + std::to_string(copy);
}

// Keys of other types stay as they are.
void Renew(auto&, int) {}

template <class Row>
void Repeat(std::vector<Row>& rows, int copies) {
    const std::vector<Row> first = rows;
    for (int copy = 1; copy < copies; ++copy) {
        for (Row row : first) {
            ForEachField<Row>([&]<class... Options>(std::string_view, [[maybe_unused]] auto field, const Options&...) {
                if constexpr (HAS_KEY<Options...>) Renew(row.*field, copy);
            });
            rows.push_back(std::move(row));
        }
    }
}

std::string LargeText() {
    const std::string sample =
        Crypto::AESDecrypt256(Files::Read(BuildDir() / "generated/dat_game.bytes").value()).value();
    LocalGameData data = FromJson<LocalGameData>(sample).value();
    const auto copies = static_cast<int>(WANTED_SIZE / sample.size()) + 1 + SPARE_COPIES;
    ForEachField<LocalGameData>([&](std::string_view, [[maybe_unused]] auto table, const auto&...) {
        if constexpr (requires { (data.*table).Rows(); }) Repeat((data.*table).Rows(), copies);
    });
    return ToJson(data);
}

// Processor seconds that it takes to make something; destroying it doesn't count.
double SecondsToMake(const auto& make) {
    const std::clock_t start = std::clock();
    auto made = make();
    benchmark::DoNotOptimize(made);
    return static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
}

// The two take turns, so that a busy machine slows both alike.
void LoadAsset(benchmark::State& state) {
    const std::string text = LargeText();
    const std::string asset = Crypto::AESEncrypt256(text);
    if (!ParseRapidJsonDocument(text)) return state.SkipWithError("RapidJSON can't read the text");
    double ours = 0;
    double theirs = 0;
    for (auto _ : state) {
        ours += SecondsToMake([&] { return LocalGameData::FromAsset(asset).value(); });
        theirs += SecondsToMake([&] { return ParseRapidJsonDocument(text); });
    }
    state.counters["MB"] = static_cast<double>(text.size()) / 1e6;
    state.counters["load_ms"] = {ours * 1000, benchmark::Counter::kAvgIterations};
    state.counters["rapidjson_ms"] = {theirs * 1000, benchmark::Counter::kAvgIterations};
    state.counters["ratio"] = ours / theirs;
}

// The time of one look-up doesn't grow with the table.
void FindStage(benchmark::State& state) {
    LocalGameData data;
    const auto count = static_cast<int>(state.range());
    for (int id = 0; id < count; ++id) data.m_chapter_stage.m_rows.push_back({.m_n_id = id});
    data.BuildLookups();
    int id = 0;
    for (auto _ : state) benchmark::DoNotOptimize(data.GetChapterStageData(id = (id + 7919) % count));
}

}  // namespace

BENCHMARK(LoadAsset)->Iterations(15)->Unit(benchmark::kMillisecond);
BENCHMARK(FindStage)->Arg(100)->Arg(10'000);
BENCHMARK_MAIN();
