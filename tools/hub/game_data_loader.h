// The tools' way to the game tables.
#pragma once

#include <filesystem>
#include <functional>
#include <string>

#include "data/local_game_data.h"

// Loads the tables that the client ships, or those of the designers' spreadsheet. For these an outside program writes
// an export into the tools' folder, and the converter its assets beside that.
class GameDataLoader {
public:
    enum class Source { NONE, BUILT_IN, OUTSIDE };

    static bool HasTables();

    // Tells where the tables came from. After a failure, which is logged, the old ones stay. `before_change` is called
    // when they are about to go.
    Source LoadGameData(bool b_only_char_prf_motion, const std::function<void()>& before_change) const;

    // A relative one counts from the tools' folder. Without such a file the built-in tables are loaded.
    std::string m_outside_xlsx_path;
    // A bare name is looked for on the search path; any other relative one counts from the built-in folder.
    std::string exporter;

private:
    void MakeGDat(const std::filesystem::path& spreadsheet) const;
    std::optional<GameData::LocalGameData> LoadOutsideGameData(const std::filesystem::path& spreadsheet) const;
};
