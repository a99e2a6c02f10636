// The hub of the developer tools.
#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "core/diagnostics/error_reporter.h"
#include "platform/debug/debug_view.h"
#include "platform/routine/routine.h"
#include "platform/scene/handler_list.h"
#include "tools/hub/char_info_window.h"
#include "tools/hub/console.h"
#include "tools/hub/game_data_loader.h"
#include "tools/hub/total_edit_setting.h"

class Editor;
class SoundShelf;

// In the order in which the editors stand on the hub's node.
ENUM(EditMode, BATTLE_EDIT, PREFAB_EDIT, STORY_EDIT);

// The root of the scene "tools". It loads the tables and the Korean texts, poses as the state of a battle, writes a log
// file of its own and reports every error to the developers' chat. Of the editors on its node it enables one at a time,
// and it holds what they share: the panels for game data and settings, the console, the sounds, the error pop-up and
// the look into a character. Space hides the editors' windows.
class TotalEdit : public DebugView {
public:
    COMPONENT(TotalEdit, DebugView);

    static constexpr std::string_view LOG_FILE = "TotalEditLog.txt";
    static constexpr std::string_view WIDTH_KEY = "TOTALEDIT_MAIN_WIDTH";

    // None in any other scene.
    static Ref<TotalEdit> inst();

    // Switches to an editor at the end of the frame.
    void GotoEdit(EditMode mode);

    // The two panels, for the editors' tabs.
    void DrawLocalGameDataLoadWidget();
    void DrawSettingWidget() { m_setting.Draw(); }

    void CallErrorPopup(std::string text) { m_str_error_msg = std::move(text); }
    // Does what the developer has asked for. A Refusal, or a record that the engine refuses, goes to the pop-up.
    void Attempt(const std::function<void()>& action);
    void ShowCharInfo(int inst_id) { m_char_info.Show(inst_id); }
    void HideCharInfo() { m_char_info.Hide(); }

    Console& console() { return m_console; }
    SoundShelf& sounds();

    // The editors draw their windows.
    bool m_b_toggle_gui = true;
    // By which they size the main one, as a share of the screen.
    float m_f_main_width = 0.3f;
    // "Load" has loaded tables; true when they came from outside. Their assets then lie in the tools' folder.
    HandlerList<bool> m_on_after_load_data;

private:
    void OnWake() override;
    void OnStart() override;
    void OnFrame() override;
    void OnGui() override;
    int GuiDepth() const override { return -1; }

    void OpenLog();
    void HearError(const Log::Entry& entry);
    Routine CoGotoEdit();
    GameDataLoader::Source LoadGameData(bool b_only_char_prf_motion);
    void DrawEditorChoice();
    void DrawMainScreenWidthSetting();
    void DrawErrorPopup();

    // The program that turns a spreadsheet into an export.
    std::string FIELD_DEFAULT(m_exporter, "xlsx2json.exe");

    std::vector<Ref<Editor>> m_editors;
    EditMode m_edit_mode = EditMode::BATTLE_EDIT;
    TotalEditSetting m_setting;
    GameDataLoader m_loader;
    // Empty for the built-in tables.
    std::string m_lgd_file_name;
    CharInfoWindow m_char_info;
    std::optional<std::string> m_str_error_msg;
    int64_t m_last_error_frame = -2;
    Console m_console;
    Kiln::ErrorReporter m_reporter;
};
