// The fixture for tests of the interface.
#pragma once

#include <gmock/gmock.h>

#include "app/client.h"
#include "core/assets/asset_mgr.h"
#include "core/locale_mgr.h"
#include "platform/draw/render_texture.h"
#include "state/global_app.h"
#include "tests/support/platform_test.h"
#include "tests/support/touches.h"
#include "ui/loading/loading_img_mgr.h"
#include "ui/manager/gui_mgr.h"
#include "ui/screen.h"

// The boot scene with its interface open and the sample world loaded, in English, for a player who owns nothing. The
// game's flow does not run, and the history is empty.
class UiTest : public PlatformTest {
protected:
    UiTest() {
        for (const auto& file : std::filesystem::directory_iterator(BuildDir() / "share/bundles")) {
            std::filesystem::create_symlink(file.path(), data.Path() / file.path().filename());
        }
        LoadBootScene();
        Scene::Find("BootStrap")->Destroy();
        gui = GuiMgr::inst();
        loading = LoadingImgMgr::inst();
        GlobalApp& app = *GlobalApp::inst();
        Kiln::AssetMgr::inst()->Open();
        app.Open();
        gui->Open();
        loading->Open();
        LocaleMgr::inst()->LoadImported(Kiln::LANG::eng);
        app.LoadLocalGameData();
        app.LoadLocaleData(Kiln::LANG::eng);
        app.OpenSession(1);
        gui->RegistExportedPanels();
        Step();
    }

    // Registers a panel that is written in place. Its root's name gives its kind.
    template <class T = AssistantPanel>
    Ref<T> AddPanel(std::string text) const {
        const Ref<Node> node = Template::FromText(std::move(text))->Instantiate(Scene::Find("Panels"), false);
        node->SetLayerOfSubtree(Layers::UI);
        gui->Ruler().RegistPanel(*node->GetOrAdd<T>());
        return node->Get<T>();
    }

    // The active node of a name in the panel on top.
    Ref<Node> OnTop(std::string_view name) const {
        for (const Ref<Component> part : gui->GetCurrentPanel()->GetNode().GetAllBelow<Component>(Among::Active)) {
            if (part->GetNode().Name() == name) return part->GetNode();
        }
        return nullptr;
    }
    std::string TextOf(std::string_view name) const { return OnTop(name)->Get<Label>()->GetText(); }
    // The input lock goes off, unless somebody holds it.
    static void LetLockEnd() { Step(3); }
    // Taps it, and lets the click come.
    void Click(std::string_view name) const {
        LetLockEnd();
        Touches::Tap(OnTop(name));
        StepSeconds(0.2);
    }

    // No hold, no loading screen, no modal layer and no blurred picture is left.
    void ExpectAtRest() const {
        StepSeconds(0.2);
        EXPECT_EQ(KUCamera::HoldCount(), 0);
        EXPECT_FALSE(loading->isLoadingImgActive());
        EXPECT_FALSE(gui->isModalActive());
        EXPECT_THAT(RenderTexture::Borrowed(), testing::IsEmpty());
    }

    Ref<GuiMgr> gui;
    Ref<LoadingImgMgr> loading;
};
