/*
 * Starts the tools scene and passes events from the battle, the log and the game data on to the
 * editors on the hub's node. The log is opened first in OnStart, so that errors of the later steps
 * are heard. The editors are collected before the first switch, because m_edit_mode serves as an
 * index into m_editors. Battle hooks reach the editors through the_hub, which is empty until the
 * hub wakes. Logged errors and refused actions meet in m_str_error_msg, which OnGui draws last.
 */
#include "tools/hub/total_edit.h"

#include "battle/view/hooks.h"
#include "battle/view/overlay/damage_text_mgr.h"
#include "core/diagnostics/logger.h"
#include "platform/device/prefs.h"
#include "platform/input/input.h"
#include "platform/loop/clock.h"
#include "state/game_states.h"
#include "state/global_app.h"
#include "state/present.h"
#include "tools/hub/editor.h"
#include "tools/hub/layout.h"
#include "tools/hub/sound_shelf.h"
#include "tools/tool_scenes.h"
#include "ui/loading/loading_img_mgr.h"
#include "ui/panels.h"

REGISTER_COMPONENT(TotalEdit);
TOOL_SCENE(tools);

namespace {

constexpr float NARROWEST = 0.1f;
constexpr float WIDEST = 0.5f;
constexpr Vec2 POPUP_SIZE{960, 104};
constexpr size_t RULE_LENGTH = 44;

Ref<TotalEdit> the_hub;

// The hooks are filled for the whole program and may fire without a hub; then nothing happens. The
// editors are asked of the node, since m_editors is filled only in OnStart.
void TellEditors(void (Editor::*hear)()) {
    if (!the_hub) return;
    for (Editor* editor : the_hub->GetNode().GetAll<Editor>()) (editor->*hear)();
}

// A battle that has come to its end is closed behind a loading screen.
void AfterBattleClosed() {
    HideLoading();
    TellEditors(&Editor::AfterBattleClosed);
}

}  // namespace

FILL_HOOK(BattleHooks::on_skill_motion_end, [] { TellEditors(&Editor::AfterSkillPerform); });
FILL_HOOK(BattleHooks::on_tools_battle_closed, AfterBattleClosed);

Ref<TotalEdit> TotalEdit::inst() {
    return the_hub;
}

void TotalEdit::OnWake() {
    the_hub = this;
}

// The shelf is made at the first request. Later calls find the same one, so loaded sounds outlast
// a switch of editors.
SoundShelf& TotalEdit::sounds() {
    return *GetNode().GetOrAdd<SoundShelf>();
}

void TotalEdit::OnStart() {
    OpenLog();
    m_setting.Load();
    // A stored share outside the slider's range is pulled in: 0.8 becomes 0.5.
    m_f_main_width = std::clamp(Prefs::GetReal(WIDTH_KEY, m_f_main_width), NARROWEST, WIDEST);
    m_editors = GetNode().GetAll<Editor>();
    // Needs m_editors filled. The switch itself waits for the end of the frame, so the rest of
    // OnStart has run by then.
    GotoEdit(EditMode::BATTLE_EDIT);

    GameStates::Get().CurState = GAME_STATE_TYPE::StageState;
    LoadingImgMgr::inst()->RegisterExportedImgs();
    DamageTextMgr::inst()->SetVisible(true);
    m_loader.exporter = m_exporter;
    m_loader.LoadGameData(false, [] {});
    GlobalApp::inst()->LoadLocaleData(Kiln::LANG::kor);
}

void TotalEdit::OpenLog() {
    Kiln::Logger& logger = *Scene::Get<Kiln::Logger>();
    logger.Open(ToolScenes::Folder() / LOG_FILE);
    logger.m_act_callback.Add(this, &TotalEdit::HearError);
}

// Without a console the developer sees the pop-up. The first of several errors tells the most, and one that comes in
// every frame must not bring the pop-up back for ever.
void TotalEdit::HearError(const Log::Entry& entry) {
    m_reporter.Report(entry);
    // The exchange runs for each error, shown or not. After an error in frame 10, one in frame 10
    // or 11 goes on, and one in frame 12 counts as new. The start value -2 makes an error in frame
    // 0 new as well.
    const bool goes_on = Clock::Frame() <= std::exchange(m_last_error_frame, Clock::Frame()) + 1;
    // Before OnStart there is no editor to ask, and at() would throw. Such an error counts as
    // shown and raises no pop-up, but the reporter has already got it.
    const bool is_shown = m_editors.empty() || m_editors.at(NumberOf(m_edit_mode))->HasConsole();
    if (!is_shown && !goes_on && !m_str_error_msg) CallErrorPopup(entry.message);
}

void TotalEdit::OnFrame() {
    m_b_toggle_gui ^= Input::KeyWasReleased(Key::Space);
}

void TotalEdit::GotoEdit(EditMode mode) {
    // The mode changes at once, the enabled editor only later. After two calls in one frame both
    // routines read the newer mode, so the last choice wins.
    m_edit_mode = mode;
    Start(*this, CoGotoEdit());
}

Routine TotalEdit::CoGotoEdit() {
    // The choice is made while windows are being drawn, so the editors are not exchanged until
    // that is over.
    co_await Wait::EndOfFrame();
    HideAllPanels();
    const Ref<Editor> chosen = m_editors.at(NumberOf(m_edit_mode));
    for (Editor* editor : m_editors) {
        editor->m_n_toolbarInt = 0;
        if (editor != chosen.Get()) editor->SetEnabled(false);
    }
    m_char_info.stats = m_edit_mode == EditMode::PREFAB_EDIT ? StatList::PARTS : StatList::TOTALS;
    // An editor may have switched some of them off for itself.
    m_setting.Apply();
    // Comes after Apply, because an editor may override a shared setting as it is enabled:
    // PrefabEdit turns the skill motion off.
    chosen->SetEnabled(true);
}

void TotalEdit::Attempt(const std::function<void()>& action) {
    // A throw skips the rest of the action, but what it did before that stays done. Exceptions of
    // other kinds pass through to the caller.
    try {
        action();
    } catch (const std::invalid_argument& refusal) {
        CallErrorPopup(refusal.what());
    }
}

// Game data.

GameDataLoader::Source TotalEdit::LoadGameData(bool b_only_char_prf_motion) {
    using enum GameDataLoader::Source;
    const GameDataLoader::Source source = m_loader.LoadGameData(b_only_char_prf_motion, [this] {
        for (Editor* editor : m_editors) editor->UnloadAll();
    });
    // NONE leaves the shown name as it was, and so does an outside load of the motions alone.
    if (source == BUILT_IN) m_lgd_file_name.clear();
    if (source == OUTSIDE && !b_only_char_prf_motion) {
        m_lgd_file_name = std::filesystem::path(m_loader.m_outside_xlsx_path).filename();
    }
    return source;
}

void TotalEdit::DrawLocalGameDataLoadWidget() {
    using enum GameDataLoader::Source;
    Gui::Label("GameData File Name : " + (m_lgd_file_name.empty() ? "dat_game" : m_lgd_file_name));
    Gui::TextField("Spreadsheet : ", m_loader.m_outside_xlsx_path);
    Gui::TextField("Exporter : ", m_loader.exporter);
    if (Gui::Button("Load", {.width = Gui::WIDE})) {
        // The texts are loaded before the listeners run. The button for the motions alone does
        // neither.
        if (const GameDataLoader::Source source = LoadGameData(false); source != NONE) {
            GlobalApp::inst()->LoadLocaleData(Kiln::LANG::kor);
            m_on_after_load_data.Run(source == OUTSIDE);
        }
    }
    if (Gui::Button("Load CHAR_PRF_MOTION", {.width = Gui::WIDE})) LoadGameData(true);
    if (GameDataLoader::HasTables()) Gui::Label("LoadComplete", Gui::YELLOW);

    const std::string rule(RULE_LENGTH, '=');
    Gui::Gap(100);
    Gui::Label("기반 데이터 git 정보\n" + rule);
    if (GameDataLoader::HasTables()) Gui::Label(Tables().m_identity);
    Gui::Label(rule);
}

// The hub's own windows.

void TotalEdit::OnGui() {
    // Before its start it knows no editor.
    if (m_editors.empty()) return;
    DrawEditorChoice();
    DrawMainScreenWidthSetting();
    if (m_b_toggle_gui) m_char_info.DrawCharacterButtons();
    Attempt([this] { m_char_info.Draw(m_setting.m_n_skill_desc_font_size); });
    // Drawn after the character window, so that a refusal from there shows in the same pass.
    if (m_str_error_msg) DrawErrorPopup();
}

void TotalEdit::DrawEditorChoice() {
    std::vector<std::string> names;
    for (const Editor* editor : m_editors) names.emplace_back(editor->GetClass().name);
    const Gui::Window bar("editors", HubLayout::Editors(), Gui::Window::BAR);
    // The position in the list is also the number of the mode, so the editors on the node must
    // stand in the order of EditMode.
    if (int chosen = NumberOf(m_edit_mode); Gui::ComboBox("", names, chosen)) GotoEdit(EditMode{chosen});
}

void TotalEdit::DrawMainScreenWidthSetting() {
    const Gui::Window bar("width", HubLayout::WidthSlider(), Gui::Window::BAR);
    if (Gui::Slider("Width", m_f_main_width, NARROWEST, WIDEST)) Prefs::SetReal(WIDTH_KEY, m_f_main_width);
}

void TotalEdit::DrawErrorPopup() {
    // Centres the pop-up: on a screen of 1920 by 1080 the corner is (480, 488).
    const Vec2 corner = (Gui::Screen() - POPUP_SIZE) / 2;
    const Gui::Window window("ERROR", {corner.x, corner.y, POPUP_SIZE.x, POPUP_SIZE.y}, Gui::Window::MODAL);
    if (Gui::Button(*m_str_error_msg, {.width = Gui::WIDE, .height = 70, .text = Gui::RED})) m_str_error_msg.reset();
}
