// Every template of a panel or widget, set up with its class.
#include <fstream>
#include <map>

#include "platform/content/bundle_file.h"
#include "tests/ui/ui_test.h"
#include "ui/panel_type.h"

namespace {

using Templates = UiTest;
using testing::IsEmpty;

// Their names, with the capitals that the files have lost.
std::vector<std::string> TemplateNames() {
    std::vector<std::string> names;
    for (const auto& file : std::filesystem::directory_iterator(BuildDir() / "share/bundles")) {
        const std::string bundle = file.path().stem();
        if (!bundle.starts_with("pnl_") && !bundle.starts_with("wdgt_")) continue;
        std::ifstream stream(file.path(), std::ios::binary);
        for (const BundleFile::Entry& entry : BundleFile::ReadIndex(stream)) {
            if (Text::Lower(entry.name) == bundle) names.push_back(entry.name);
        }
    }
    return names;
}

// A path without its node is a logged error, which fails the test by itself.
TEST_F(Templates, FitTheirClasses) {
    const std::vector<std::string> names = TemplateNames();
    ASSERT_THAT(names, testing::Contains("pnl_common_dlg_2"));
    for (const std::string& name : names) {
        // The pool's test scene spawns this one bare.
        if (name == "pnl_empty") continue;
        if (name.starts_with("pnl_") && KindOfTemplate(name) != GAME_PANEL_TYPE::None) {
            EXPECT_TRUE(gui->RegisterSinglePanel(KindOfTemplate(name))) << name;
        } else {
            EXPECT_TRUE(CreateWidget(name)) << name;
        }
        EXPECT_THAT(TakeErrors(), IsEmpty()) << "in " << name;
    }

    // A class with several templates needs a handler's control in one of them only.
    std::map<std::string_view, std::vector<std::string>> idle_handlers;
    for (const UiBase* object : Scene::GetAll<UiBase>()) {
        EXPECT_THAT(object->IdleControls(), IsEmpty()) << "Buttons without a handler in " << object->GetNode().Path();
        const std::vector<std::string> idle = object->IdleHandlers();
        std::vector<std::string>& always_idle = idle_handlers.emplace(object->GetClass().name, idle).first->second;
        std::erase_if(always_idle, [&](const std::string& name) { return !std::ranges::count(idle, name); });
    }
    for (const auto& [class_name, idle] : idle_handlers) {
        EXPECT_THAT(idle, IsEmpty()) << "Handlers without a control in " << class_name;
    }
}

TEST_F(Templates, AreThereForEveryKindThatHasAClass) {
    const std::vector<std::string> names = TemplateNames();
    for (const GAME_PANEL_TYPE kind : ValuesOf<GAME_PANEL_TYPE>()) {
        const std::string name = TemplateOf(kind);
        if (!GetScriptName(name).empty()) EXPECT_TRUE(Scene::Find(name) || std::ranges::count(names, name)) << name;
    }
}

}  // namespace
