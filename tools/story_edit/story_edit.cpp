// The story editor.
#include "base/files.h"
#include "base/record_graph.h"
#include "core/assets/asset_mgr.h"
#include "data/scripts.h"
#include "platform/content/text_asset.h"
#include "story/door.h"
#include "tools/hub/editor.h"
#include "tools/tool_scenes.h"
#include "ui/panel_type.h"
#include "ui/panels.h"

namespace {

constexpr std::string_view ASSET = "dat_story";
constexpr std::string_view CONVERTED = "dat_story.bytes";

// Both log a failure.
std::optional<std::string> ReadConverted() {
    std::error_code why;
    const std::optional<std::string> bytes = Files::Read(ToolScenes::Folder() / CONVERTED, &why);
    if (!bytes) Log::Error("{0} can't be read: {1}", CONVERTED, why.message());
    return bytes;
}

std::optional<std::string> ReadShipped() {
    const AssetRef<TextAsset> asset = Kiln::AssetMgr::inst()->GetAsset(ASSET, ASSET).As<TextAsset>();
    if (!asset) {
        Log::Error("Can't Load Local GameData");
        return std::nullopt;
    }
    std::string bytes = asset->Contents();
    asset->Release();
    return bytes;
}

}  // namespace

// Plays any story on the game's own panel, and shows the step that it has come to. It lists the stories of the data
// that was loaded last, but what plays is always the shipped asset.
class StoryEdit : public Editor {
public:
    COMPONENT(StoryEdit, Editor);

    void UnloadAll() override { Stories::SkipStory(); }

private:
    std::vector<Tab> Tabs() override {
        return {GameDataTab(), {"Story", [this] { DrawStoryWidget(); }, false}};
    }
    void AfterLoadGameData(bool b_load_from_outside) override;
    void SetStoryIds(const GameData::StoryFileData& data);
    void DrawStoryWidget();

    std::vector<std::string> m_story_ids;
    int m_idx_story_ids = 0;
};

REGISTER_COMPONENT(StoryEdit);

void StoryEdit::AfterLoadGameData(bool b_load_from_outside) {
    const std::optional<std::string> bytes = b_load_from_outside ? ReadConverted() : ReadShipped();
    const auto data = bytes ? FromGraph<GameData::StoryFileData>(*bytes) : std::nullopt;
    if (data) SetStoryIds(*data);
}

void StoryEdit::SetStoryIds(const GameData::StoryFileData& data) {
    m_story_ids.clear();
    m_idx_story_ids = 0;
    for (const auto& row : data.m_rows) {
        if (!row.id.empty() && std::ranges::count(m_story_ids, row.id) == 0) m_story_ids.push_back(row.id);
    }
}

void StoryEdit::DrawStoryWidget() {
    if (m_story_ids.empty()) return Gui::Label("게임데이터 로드 먼저 해주세요.");
    Gui::Label(":: Story ID", Gui::YELLOW);
    Gui::ComboBox("", m_story_ids, m_idx_story_ids);
    if (const std::optional<int> step = Stories::StoryStep()) {
        Gui::Label(":: 현재 스탭", Gui::YELLOW);
        Gui::Label(Text::Format(*step));
        Gui::Gap(50);
        if (Gui::Button("STOP", {.width = Gui::WIDE})) UnloadAll();
    } else if (Gui::Button("PLAY", {.width = Gui::WIDE})) {
        // Or its end would lead to the lobby, or to the controls of a battle that is over.
        EmptyHistory(GAME_PANEL_TYPE::None);
        Stories::PlayStory(m_story_ids[m_idx_story_ids]);
    }
}
