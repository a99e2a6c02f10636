/*
 * Draws the frame that the hub's editors share and fills it with what the derived class returns
 * from Tabs. While enabled, an editor listens for the hub's loaded tables. Each draw asks for the
 * tabs once and hands the same list to the bar and the main window.
 */
#include "tools/hub/editor.h"

#include "tools/hub/layout.h"
#include "tools/hub/total_edit.h"

REGISTER_COMPONENT(Editor);

Editor::Tab Editor::GameDataTab() {
    // Needs no tables, since this is the panel from which they are loaded.
    return {"GameData", [] { TotalEdit::inst()->DrawLocalGameDataLoadWidget(); }, false};
}

Editor::Tab Editor::SettingTab() {
    return {"Setting", [] { TotalEdit::inst()->DrawSettingWidget(); }, false};
}

void Editor::OnEnable() {
    TotalEdit::inst()->console().Clear();
    TotalEdit::inst()->m_on_after_load_data.Add(this, &Editor::AfterLoadGameData);
}

void Editor::OnDisable() {
    // The hub may already be gone when an editor is disabled, so it is checked here.
    if (TotalEdit* hub = TotalEdit::inst()) hub->m_on_after_load_data.Remove(this);
}

void Editor::OnGui() {
    if (!TotalEdit::inst()->m_b_toggle_gui) return;
    const std::vector<Tab> tabs = Tabs();
    DrawTabBar(tabs);
    if (m_b_has_console && m_b_show_console) TotalEdit::inst()->console().Draw(HubLayout::Log());
    // The bar has already taken this draw's click. An index beyond the list throws.
    DrawMainWindow(tabs.at(m_n_toolbarInt));
    DrawWindows();
}

void Editor::DrawTabBar(const std::vector<Tab>& tabs) {
    std::vector<std::string> names;
    std::ranges::transform(tabs, std::back_inserter(names), &Tab::name);
    const Gui::Window bar("tabs", HubLayout::Tabs(), Gui::Window::BAR);
    const Gui::Row row;
    Gui::Choice(names, m_n_toolbarInt);
    Gui::Gap(HubLayout::MARGIN);
    if (m_b_has_console) Gui::Toggle("Console", m_b_show_console);
}

void Editor::DrawMainWindow(const Tab& tab) {
    const Gui::Window window(tab.name, HubLayout::Main(TotalEdit::inst()->m_f_main_width), Gui::Window::SNUG);
    // Stands before the check for tables, so it can be used without them.
    if (Gui::Button("UnloadAll", {.width = Gui::WIDE, .is_red = true})) UnloadAll();
    const Gui::ScrollView view;
    if (!tab.needs_tables || GameDataLoader::HasTables()) tab.draw();
}
