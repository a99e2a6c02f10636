// The frame of the hub's editors.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "platform/debug/debug_view.h"
#include "platform/debug/gui.h"

// A bar of tabs, a main window with "UnloadAll" above the chosen tab, and the hub's console. To add an editor, derive
// from this and put it, disabled, on the hub's node in content/builtin/scenes/tools.tree; the hub lists it under its
// class name and enables it when it is chosen.
class Editor : public DebugView {
public:
    COMPONENT(Editor, DebugView);

    // Takes away all that it has loaded or opened. The hub also calls it, on every editor, before tables are replaced.
    virtual void UnloadAll() {}
    // Every editor hears these, enabled or not: a skill's motion has ended; a shown battle's view is gone.
    virtual void AfterSkillPerform() {}
    virtual void AfterBattleClosed() {}
    bool HasConsole() const { return m_b_has_console; }

    int m_n_toolbarInt = 0;

protected:
    struct Tab {
        std::string name;
        std::function<void()> draw;
        // It stays empty until they are loaded.
        bool needs_tables = true;
    };

    virtual std::vector<Tab> Tabs() { return {}; }
    // The hub's two panels.
    static Tab GameDataTab();
    static Tab SettingTab();
    // Its further windows, in front of the main one.
    virtual void DrawWindows() {}
    // The hub's "Load" has loaded tables while this editor was enabled.
    virtual void AfterLoadGameData(bool /*b_load_from_outside*/) {}

    // Whoever overrides these calls them.
    void OnEnable() override;
    void OnDisable() override;

    bool FIELD_DEFAULT(m_b_has_console, true);

private:
    void OnGui() final;
    void DrawTabBar(const std::vector<Tab>& tabs);
    void DrawMainWindow(const Tab& tab);

    bool m_b_show_console = true;
};
