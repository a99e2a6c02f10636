// Comparing and rewriting stored logs.
#include "tests/battle/support/stored_log.h"

#include <algorithm>
#include <cstdlib>

#include "base/files.h"
#include "base/text.h"
#include "tests/support/paths.h"

namespace BattleEngine {

std::string DifferenceFromStoredLog(std::string_view path, std::string_view text) {
    const std::filesystem::path file = SourceDir() / "tests/battle" / path;
    const char* rewrite = std::getenv("THORNWAKE_REWRITE_LOGS");
    // Just the value 1 rewrites; with 0 or an empty value the comparison goes on.
    if (rewrite && std::string_view(rewrite) == "1") {
        // A failed write gives a text, so the calling test doesn't take it for success.
        const std::error_code failure = Files::Write(file, text);
        return failure ? Text::Fill("{0} cannot be written: {1}", path, failure.message()) : std::string();
    }
    const std::optional<std::string> stored = Files::Read(file);
    if (!stored) return Text::Fill("{0} is missing; THORNWAKE_REWRITE_LOGS=1 writes it", path);

    const std::vector<std::string_view> stored_lines = Text::Split(*stored, '\n');
    const std::vector<std::string_view> lines = Text::Split(text, '\n');
    // Stops at the first unequal pair or at the end of the shorter text, so a log that is merely
    // cut off differs too.
    const auto [was, is] = std::ranges::mismatch(stored_lines, lines);
    if (was == stored_lines.end() && is == lines.end()) return {};
    // Both iterators have moved equally far, so one line number serves both: "a, b" against "a, c"
    // on separate lines gives 2. A side that has ended shows as (nothing).
    return Text::Fill("{0}:{1}\n  stored: {2}\n  played: {3}", path, is - lines.begin() + 1,
                      was == stored_lines.end() ? "(nothing)" : *was, is == lines.end() ? "(nothing)" : *is);
}

}  // namespace BattleEngine
