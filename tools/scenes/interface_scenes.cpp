// The scenes of loading screens, notices and sounds.
#include "core/assets/asset_mgr.h"
#include "core/sound_mgr.h"
#include "platform/debug/tool_services.h"
#include "platform/device/random.h"
#include "tools/scenes/test_scene.h"
#include "ui/loading/loading_img_mgr.h"
#include "ui/loading/loading_wdgt.h"
#include "ui/notices/notice_mgr.h"

namespace {

// A random identifier in its usual form.
std::string NewUuid() {
    constexpr std::string_view DIGITS = "0123456789abcdef";
    // The fixed 4 marks a random UUID of version 4, and the y stands for the digit that carries
    // the variant.
    std::string text = "xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx";
    for (char& place : text) {
        if (place == 'x') place = DIGITS[Random::Whole(0, 16)];
        // Draws from 8, 9, a and b, as the variant's two leading bits must be 1 and 0. The upper
        // bounds are exclusive: 16 itself would lie past the last digit. A digit is never x or y,
        // so a place that was just filled isn't filled again.
        if (place == 'y') place = DIGITS[Random::Whole(8, 12)];
    }
    return text;
}

}  // namespace

// The two modal screens, and the toast.
class TestGuiMgr : public TestScene {
public:
    COMPONENT(TestGuiMgr, TestScene);

private:
    void DrawControls() override {
        if (Button("Show Loading Img Loading")) ShowLoading(LoadingImgType::loading_blur_force);
        if (Button("Show Loading Img Progress")) ShowLoading(LoadingImgType::Progress);
        if (Button("Hide Loading Img")) HideLoading();
        Gui::Gap(20);
        // The random tail tells one notice from the next when several are shown.
        if (Button("Notice")) NoticeMgr::inst()->Notice("Hello " + NewUuid());
    }
};

TEST_SCENE(TestGuiMgr);

// The two wipes, and the screen with a bar.
class TestLoadingImgMgr : public TestScene {
public:
    COMPONENT(TestLoadingImgMgr, TestScene);

private:
    static constexpr int STEPS = 30;

    void OnStart() override { LoadingImgMgr::inst()->RegisterExportedImgs(); }

    void DrawControls() override {
        if (Button("wave in")) ShowLoading(LoadingImgType::TransitionWave);
        if (Button("wave out")) HideLoading();
        if (Button("shutter in")) ShowLoading(LoadingImgType::TransitionShutter);
        if (Button("shutter out")) HideLoading();
        if (Button("Loading")) {
            // A routine from an earlier click would go on moving the same bar, which would then
            // fill too fast.
            StopRoutines(*this);
            Start(*this, CoLoading());
        }
    }

    static Routine CoLoading() {
        const Ref<LoadingWdgt> widget =
            LoadingImgMgr::inst()->GetLoadingImgUiBase(LoadingImgType::loading).As<LoadingWdgt>();
        // A show opens the widget anew, with one step.
        ShowLoading(LoadingImgType::loading);
        // Has to follow the show, or the bar would keep a single step. With 30 steps, one a
        // second, it takes about half a minute to fill.
        widget->Open(STEPS);
        for (int step = 0; step < STEPS; ++step) {
            widget->UpdateProgress();
            co_await Wait::Seconds(1);
        }
    }
};

TEST_SCENE(TestLoadingImgMgr);

// The sounds that come with the application.
class TestSound : public TestScene {
public:
    COMPONENT(TestSound, TestScene);

private:
    struct Shelf {
        // The name whose button was clicked.
        std::optional<std::string> Draw(const std::string& title, const std::string& play) {
            const Gui::Row row;
            Gui::Label(title);
            Gui::Choice(names, chosen);
            const bool is_clicked = Gui::Button(play, {.width = 80});
            // An empty shelf gives no name even when clicked, because there is no entry to index.
            return is_clicked && !names.empty() ? std::optional(names[chosen]) : std::nullopt;
        }

        std::vector<std::string> names;
        int chosen = 0;
    };

    void OnStart() override {
        // Set before a sound is played, so that the manager looks among the sounds built into the
        // application. The setting is the manager's own, and this scene doesn't put it back.
        Kiln::AssetMgr::inst()->m_location_type = Kiln::AssetMgr::AssetLocation::Resources;
        for (const AssetRef<SoundClip>& clip : LoadBuiltinSounds()) {
            // Only the last part of the path is kept, since that is the name the play buttons pass
            // on. It goes to the first shelf if it has "bgm" anywhere in it, and to the other in
            // all remaining cases: "snd_efx_hit" lands among the effects.
            const std::string name = std::filesystem::path(clip->Name()).filename();
            (name.find("bgm") != std::string::npos ? m_bgm : m_efx).names.push_back(name);
        }
    }

    void DrawControls() override {
        if (const auto name = m_bgm.Draw("BGM : ", "PlayBgm")) Kiln::SoundMgr::inst()->PlayBgm(*name);
        if (const auto name = m_efx.Draw("EFX : ", "PlayEfx")) Kiln::SoundMgr::inst()->PlayEfx(*name);
    }

    Shelf m_bgm;
    Shelf m_efx;
};

TEST_SCENE(TestSound);
