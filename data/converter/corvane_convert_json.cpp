// The order of the transforms, and the way from sheets to the three game assets.
#include "data/converter/corvane_convert_json.h"

#include <algorithm>
#include <optional>
#include <set>

#include "base/files.h"
#include "base/text.h"
#include "data/converter/sheet_groupings.h"
#include "data/converter/sheet_joins.h"
#include "data/local_game_data.h"
#include "data/scripts.h"

using namespace GameData;
using Kiln::ConvertJson;

namespace CorvaneConvertJson {

namespace {

const bool IS_REGISTERED =
    ConvertJson::TransformHooks().Add("CorvaneConvertJson.PreDefineFunction", PreDefineFunction) &&
    ConvertJson::GameHooks().Add("CorvaneConvertJson.LoadGameDataFunction", LoadGameDataFunction);

// The client finds its pictures by the atlas names, so the asset must hold them.
constexpr bool WITH_ATLAS_NAMES = true;

constexpr std::string_view STORY_FILE_NAME = "dat_story.bytes";
constexpr std::string_view MANUAL_FILE_NAME = "dat_manual.bytes";
constexpr std::string_view STORY_FIGURE_PREFIX = "wdgt_char_story_";

// The order matters where transforms share a sheet: a skin has its stat before it is copied into its character, and
// the raid bosses are characters before the skill trees are joined to them.
constexpr void (*GAME_TRANSFORMS[])(Export&) = {
    PreDefineStageDropRewards,
    PreDefineCharPrfMotion,
    PreDefineShop,
    PreDefineCharSkin,
    PreDefineCharSkinToCharAlly,
    PreDefineDataConstDiaCost,
    PreDefineStageIdForInventory,
    PreDefineSoloRaidToCharAlly,
    PreDefineStoryLogout,
    PreDefineExplore,
    PreDefineGuide,
    PreDefineStoryMenu,
    PreDefineSkillTreeToCharAlly,
    PreDefineOpenFestival,
    PreDefineFestival,
    PreDefineHotdealShop,
    PreDefinePackageShop,
    PreDefineHotTime,
    PreDefineEventSchedule,
    PreDefineItemCombine,
    PreDefineLevelUpPackage,
    PreDefineEventMission,
    PreDefineEventShop,
    PreDefineEventTrade,
    PreDefineGachaPickup,
    PreDefineEnemyGroup,
    PreDefinePact,
    PreDefineQuestEventDungeon,
    PreDefineQuestGuide,
    PreDefineGachaPreview,
};

// The characters that have a standing figure among the templates below a folder, in ascending order.
std::vector<int> StoryFigureIds(const std::filesystem::path& templates) {
    if (templates.empty()) return {};
    std::set<int> ids;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(templates)) {
        const std::string name = entry.path().stem().string();
        if (!name.starts_with(STORY_FIGURE_PREFIX)) continue;
        if (const auto id = Text::Parse<int>(name.substr(STORY_FIGURE_PREFIX.size()))) ids.insert(*id);
    }
    return {ids.begin(), ids.end()};
}

// A script from its sheet, if there is one. As with tables, a later sheet replaces an earlier one.
template <class Script>
std::optional<Script> ReadScript(const Export& data, std::string_view name) {
    std::optional<Script> script;
    for (const Sheet& sheet : data.sheets) {
        if (sheet.name == name) script.emplace(sheet, WITH_ATLAS_NAMES);
    }
    return script;
}

}  // namespace

void PreDefineFunction(ConvertJson::DataType type, Export& data) {
    if (type == ConvertJson::DataType::LOCALE) PreDefineSkillLocale(data);
    if (type != ConvertJson::DataType::GAME) return;
    for (const auto transform : GAME_TRANSFORMS) transform(data);
}

void LoadGameDataFunction(const ConvertJson::Output& output, const Export& data) {
    LocalGameData tables;
    tables.Load(data, WITH_ATLAS_NAMES);
    tables.m_l_story_wdgt_id = StoryFigureIds(output.templates);
    const auto story = ReadScript<StoryFileData>(data, "STORY_INFO");
    const auto manual = ReadScript<TutorialFileData>(data, "TUTORIAL");
    const std::string asset = tables.ToAsset();
    // Two items or two skills with one key would stop the client's load, so they stop the conversion.
    tables.BuildLookups();

    const std::filesystem::path folder = output.asset.parent_path();
    const bool has_story = !story || story->SerializeStory(folder / STORY_FILE_NAME);
    const bool has_manual = !manual || manual->SerializeTutorial(folder / MANUAL_FILE_NAME);
    ConvertJson::WriteAsset(output.asset, asset);
    if (!has_story || !has_manual) throw ExportError("The tables are written, but a script is not");
}

}  // namespace CorvaneConvertJson
