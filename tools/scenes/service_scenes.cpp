// The scenes of downloads, the patch, the cache file and the log.
#include <climits>

#include "base/log.h"
#include "base/record_graph.h"
#include "base/text.h"
#include "core/assets/asset_mgr.h"
#include "core/patch/patch_mgr.h"
#include "flow/title/start_steps.h"
#include "platform/content/bundle.h"
#include "platform/device/device.h"
#include "platform/device/random.h"
#include "platform/loop/clock.h"
#include "state/local_cacher.h"
#include "state/present.h"
#include "state/remote_save_data.h"
#include "tools/scenes/test_scene.h"
#include "ui/notices/notice_mgr.h"

using Kiln::DownLoader;
using Kiln::PatchMgr;

// Fetches one file into the tools' folder, by each of the three transports.
class TestDownLoader : public TestScene {
public:
    COMPONENT(TestDownLoader, TestScene);

private:
    static constexpr std::string_view FILE_NAME = "testPatch.zip";

    void DrawControls() override {
        using enum DownLoader::DownLoaderType;
        for (const auto type : {engineWeb, timedHttp, webClient}) {
            if (Button(NameOf(type))) Start(*this, CoDownload(type));
        }
        if (Button("Clear")) Bundle::ReleaseUnused();
    }

    Routine CoDownload(DownLoader::DownLoaderType type) {
        // All three transports read the same address and write to the same path, so a later run
        // aims at the file of an earlier one.
        const std::string address = Text::Fill("{0}/{1}", ToolScenes::TestServer(patchServerUrl), FILE_NAME);
        co_await downloader->DownloadFile(type, address, ToolScenes::Folder() / FILE_NAME);
        // After a failure nothing is cleared, and the downloader keeps its state.
        if (!downloader->isError()) downloader->Clear();
    }

    Ref<DownLoader> FIELD(downloader);
    std::string FIELD(patchServerUrl);
};

TEST_SCENE(TestDownLoader);

// A whole patch. Something spins beside it, and stutters when a frame is long.
class TestPatchMgr : public TestScene {
public:
    COMPONENT(TestPatchMgr, TestScene);

private:
    static constexpr float DEGREES_A_SECOND = 60;

    // A reference into the player's own data: what OnStart writes here is what the label shows and
    // what StartPatch hands to the patch manager.
    static std::string& Address() { return Player().m_server_urls.PatchServerUrl; }

    void OnStart() override {
        Address() = PatchFolderOf(ToolScenes::TestServer(m_patch_server_url));
        // This line shows the device's text until the first error takes its place.
        m_str_err_msg = Device::SystemText();
    }

    void OnFrame() override {
        if (!rotateObj) return;
        // Scaled by the length of the frame, so the speed is even but a long frame shows as a
        // jump: at 60 degrees a second, one of 0.5 seconds turns it by 30 degrees at once.
        const Rotation step = Rotation::About({0, 1, 0}, DEGREES_A_SECOND * Clock::Delta());
        rotateObj->SetLocalRotation(rotateObj->LocalRotation() * step);
    }

    void DrawControls() override {
        Gui::Label(Text::Fill("{0}\n{1}", Address(), Kiln::AssetMgr::inst()->m_location_type));
        Gui::Label(m_str_progress_msg);
        Gui::Label(m_is_complete ? "COMPLETE!!!!" : "", Gui::YELLOW);
        Gui::Label(m_str_err_msg);
        // The guard lives as long as this if statement, so it greys out the start button alone and
        // not the controls after it.
        if (const Gui::EnabledIf enabled(!m_is_patching); Button("Start Patch")) StartPatch();
        if (m_is_complete && Button("Show Notice")) NoticeMgr::inst()->Notice("dddd");
    }

    // Each run drops its listeners.
    void StartPatch() {
        PatchMgr& patch = *PatchMgr::inst();
        // So all three are added again for every run, and before Patch is called, or an early
        // report would find no listener.
        patch.OnUpdateProgress.Add(this, [this](const std::string& file_name, float share) {
            // A share of 0.25 becomes 25, right behind the file name.
            m_str_progress_msg = Text::Fill("{0}{1}%", file_name, share * 100);
        });
        patch.OnError.Add(this, [this](PatchMgr::PatchErrorType, const std::string& message) {
            m_str_err_msg = message;
            // Either ending has to clear this flag, or the start button would stay disabled.
            m_is_patching = false;
        });
        patch.OnComplete.Add(this, [this] {
            m_is_complete = true;
            m_is_patching = false;
        });
        // Set before the call and not after it: if a listener cleared the flag while Patch was
        // still running, a later assignment would lock the button for good.
        m_is_patching = true;
        patch.Patch(Address(), DownLoader::DownLoaderType::webClient, false);
    }

    std::string FIELD(m_patch_server_url);
    Ref<Node> FIELD(rotateObj);
    std::string m_str_progress_msg;
    std::string m_str_err_msg;
    bool m_is_patching = false;
    bool m_is_complete = false;
};

TEST_SCENE(TestPatchMgr, .patches_first = false);

// A cache file that grows with every save.
struct Local {
    RECORD(Local);

    static constexpr std::string_view FILE_NAME = "lsd.txt";

    void Save() {
        // Adds one to ten digits. The tag is never emptied, so each save also writes the digits of
        // all those before it.
        tag += Text::Format(Random::Whole(0, INT_MAX));
        Kiln::LocalCacher::Save(FILE_NAME, ToGraph(*this));
    }

    // None when the file is missing or damaged.
    static std::optional<Local> Load() {
        std::optional<Local> stored;
        // The callback parses the text and returns whether it was usable, with the reason in why.
        // The result is filled only there, so it stays empty if the callback isn't reached or the
        // parsing fails.
        Kiln::LocalCacher::Load(FILE_NAME, [&](const std::string& plain, std::string* why) {
            stored = FromGraph<Local>(plain, why);
            return stored.has_value();
        });
        return stored;
    }

    std::string FIELD(tag);
};

// Saves and loads it. After a failed load it keeps what it had.
class TestLocalSave : public TestScene {
public:
    COMPONENT(TestLocalSave, TestScene);

private:
    void DrawControls() override {
        if (Button("Save")) saver.Save();
        // The current value is the fallback, so a failed load assigns it to itself.
        if (Button("Load")) saver = Local::Load().value_or(saver);
        Gui::Label("tag : " + saver.tag);
    }

    Local saver;
};

TEST_SCENE(TestLocalSave);

// Makes an error, or raises an exception in the middle of a draw.
class TestLogger : public TestScene {
public:
    COMPONENT(TestLogger, TestScene);

private:
    void DrawControls() override {
        Button("MakeInfoLog");
        Button("MakeWarningLog");
        // The counter tells repeated messages apart; the first one bears 0.
        if (Button("MakeErrorLog")) Log::Error("I am Error Log_{0}", errorCount++);
        // Nothing catches it here: it leaves through TestScene::OnGui, where unwinding destroys
        // the window object on the way out.
        if (Button("MakeExceptionLog"))
            throw std::runtime_error(Text::Fill("I am Exception Log_{0}", exceptionCount++));
    }

    int errorCount = 0;
    int exceptionCount = 0;
};

TEST_SCENE(TestLogger);
