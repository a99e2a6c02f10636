// The scenes of bundles and pools. Their direct loads go past the asset manager, straight to the data folder.
#include <map>

#include "base/files.h"
#include "battle/view/figure/char_prf_data.h"
#include "battle/view/map/m_map_mgr.h"
#include "core/assets/pool_mgr.h"
#include "core/sound_mgr.h"
#include "platform/content/bundle.h"
#include "platform/content/manifest.h"
#include "platform/content/template.h"
#include "platform/content/text_asset.h"
#include "platform/device/device.h"
#include "platform/net/download.h"
#include "tools/common/number_field.h"
#include "tools/scenes/props.h"
#include "tools/scenes/test_scene.h"

namespace fs = std::filesystem;
using Kiln::PoolMgr;

namespace {

std::string FileOf(const std::string& bundle_name) {
    // The result is joined both to the data folder and to the server's address, so a name that
    // isn't plain ends in an exception before either is built.
    if (!Files::IsPlainName(bundle_name)) throw std::invalid_argument(bundle_name + " is no plain name");
    return bundle_name + std::string(RootDna::BUNDLE_EXTENSION);
}

std::string InDataFolder(std::string_view file_name) {
    return fs::path(Device::DataFolder()) / file_name;
}

// A paper figure is seen edge-on until it is turned.
void TurnFigure(Node* asset) {
    // An asset without CharPrfData keeps its rotation. For a figure the angle is set, not added,
    // so turning it twice does no harm.
    if (PropAt<CharPrfData>(asset)) asset->SetWorldRotation(Rotation::FromAngles({0, 90, 0}));
}

// Opens the bundles that others need, each once, as the manifest tells.
class Dependencies {
public:
    void LoadFor(const std::string& bundle_name) {
        // Read at the first call and then kept, even through UnloadAll, so a manifest that changes
        // on disk later goes unnoticed. If reading fails nothing is kept, and the next call tries
        // again.
        if (!m_manifest) m_manifest = FromJson<RootDna>(Files::Read(InDataFolder(RootDna::FILE_NAME)).value_or(""));
        if (!m_manifest) return Log::Error("The manifest can't be read.");
        const auto entry =
            std::ranges::find(m_manifest->m_l_assets, RootDna::KeyOf(bundle_name), &RootDnaInfo::asset_name);
        // A bundle that the manifest doesn't list, or lists without dependencies, is no error:
        // there is just nothing to open.
        if (entry == m_manifest->m_l_assets.end() || !entry->m_l_dependency) return;
        for (const fs::path key : *entry->m_l_dependency) {
            // Folders in the key are dropped, so "ui/atl_x" is opened as "atl_x" right in the data
            // folder. A bundle that can't be opened leaves a null entry, which the next call tries
            // again and UnloadAll passes over. The dependencies of a dependency are not followed.
            Ref<Bundle>& bundle = m_loaded[key.filename()];
            if (!bundle) bundle = Bundle::Open(InDataFolder(key.filename().string()));
        }
    }

    void UnloadAll() {
        // The map is emptied before the bundles close, so a later LoadFor opens them anew instead
        // of finding closed ones.
        for (const auto& [name, bundle] : std::exchange(m_loaded, {})) {
            if (bundle) bundle->CloseAndDrop();
        }
    }

private:
    std::optional<RootDna> m_manifest;
    std::map<std::string, Ref<Bundle>> m_loaded;
};

}  // namespace

// Loads the assets of "bundleList.txt", each as its kind asks.
class TestAssetBundle : public TestScene {
public:
    COMPONENT(TestAssetBundle, TestScene);

private:
    static constexpr float STEP = 3;

    void OnStart() override {
        const AssetRef<TextAsset> list = Builtin::Load("bundleList").As<TextAsset>();
        // The outer trim keeps a newline at the end of the list from becoming an empty button, and
        // the inner one takes off what is left around a name, such as a carriage return.
        for (const std::string_view line : Text::Split(Text::Trim(list->Contents()), '\n')) {
            m_arr_files.emplace_back(Text::Trim(line));
        }
        MMapMgr::inst()->ToggleMapCamera(true);
    }

    void DrawControls() override {
        // Messages are only ever added to this text, and UnloadAll leaves it as it is.
        if (!m_str_err_log.empty()) Gui::Label(m_str_err_log, Gui::RED);
        if (Gui::Button("UnloadAll", {.width = Gui::WIDE, .is_red = true})) UnloadAll();
        if (Button("Load Normal")) LoadDirectly(m_str_normal_bundle_name);
        if (Button("Load Abnormal")) LoadDirectly(m_str_abnormal_bundle_name);
        if (Button("Load By Request")) Start(*this, CoLoadByRequest());
        if (Button("CopyBundle")) Start(*this, CopyBundle());
        const Gui::ScrollView view;
        for (const std::string& file : m_arr_files) {
            if (Button(file)) LoadAssetBundle(fs::path(file).stem());
        }
    }

    // The prefix only picks the way, and the name is passed on whole: "snd_bgm_title" reaches
    // PlayBgm with its prefix. These loads go through the managers, unlike those of LoadDirectly.
    static void LoadAssetBundle(const std::string& name) {
        if (name.starts_with("snd_bgm_")) {
            Kiln::SoundMgr::inst()->PlayBgm(name);
        } else if (name.starts_with("snd_efx_")) {
            Kiln::SoundMgr::inst()->PlayEfx(name);
        } else if (name.starts_with("atl_")) {
            PoolMgr::inst()->SpawnAsset(name);
        } else {
            // The callback holds nothing of this scene, so it doesn't matter if the scene is gone
            // when the asset arrives.
            PoolMgr::inst()->SpawnAsync(name).Then([](Ref<Node> asset) { TurnFigure(asset); });
        }
    }

    void UnloadAll() {
        // Users go before what they use: first sounds, pooled assets and placed children, then the
        // bundles.
        Kiln::SoundMgr::inst()->StopBgm();
        Kiln::SoundMgr::inst()->Close();
        PoolMgr::inst()->ClearAll();
        GetNode().DestroyChildren();
        m_spawn_point = {};
        // Before CloseAll, so that no entry is left for a bundle closed behind its back. LoadFor
        // would take such an entry for open and not open it again.
        m_dependencies.UnloadAll();
        Bundle::CloseAll();
    }

    void LoadDirectly(const std::string& name) {
        const std::string path = InDataFolder(FileOf(name));
        // A missing file gives null without an attempt to open it, and Place turns that null into
        // the message and a false, so Close is never called on it.
        const Ref<Bundle> bundle = Files::IsMissing(path) ? nullptr : Bundle::Open(path);
        if (Place(bundle, name)) bundle->Close();
    }

    Routine CoLoadByRequest() {
        // There is no test for the file beforehand, so here a null comes from the request itself.
        // Place reports it in the same way.
        Place(co_await Bundle::OpenLater(InDataFolder(FileOf(m_str_normal_bundle_name))), m_str_normal_bundle_name);
    }

    bool Place(Bundle* bundle, const std::string& name) {
        if (!bundle) {
            m_str_err_log += Text::Fill("Can't load from {0}\n", InDataFolder(FileOf(name)));
            return false;
        }
        // The asset may refer to things in other bundles, so those have to be open before it is
        // loaded and instantiated.
        m_dependencies.LoadFor(name);
        const Ref<Node> asset = bundle->Load(name).As<Template>()->Instantiate(&GetNode());
        asset->SetWorldPosition(m_spawn_point);
        TurnFigure(asset);
        // Moved on only after a success, so a failed load leaves no gap: after UnloadAll the next
        // three assets stand at x 0, 3 and 6.
        m_spawn_point.x += STEP;
        return true;
    }

    Routine CopyBundle() {
        // Kept in the routine itself, because the address, the path and a late error message must
        // all speak of the same file while the download runs.
        const std::string file = FileOf(m_str_normal_bundle_name);
        const Download download(ToolScenes::TestServer(m_file_server_url) + '/' + file, InDataFolder(file));
        co_await Wait::Until([&] { return download.IsDone(); });
        if (!download.Error().empty()) m_str_err_log += Text::Fill("{0}: {1}\n", file, download.Error());
    }

    std::string FIELD_DEFAULT(m_str_normal_bundle_name, "char_berserker");
    std::string FIELD_DEFAULT(m_str_abnormal_bundle_name, "char_nothing");
    std::string FIELD(m_file_server_url);
    std::vector<std::string> m_arr_files;
    std::string m_str_err_log;
    Vec3 m_spawn_point;
    Dependencies m_dependencies;
};

TEST_SCENE(TestAssetBundle);

// Fills the pool beside a map and empties it, for whoever watches the memory.
class TestPool : public TestScene {
public:
    COMPONENT(TestPool, TestScene);

private:
    static constexpr int USUAL_COUNT = 10;
    static constexpr int COPIES = 4;

    void OnStart() override {
        const std::string path = InDataFolder("test.txt");
        // A data folder that can't be written to ends the start with an exception.
        if (const std::error_code error = Files::Write(path, "NONE")) throw std::system_error(error, path);
    }

    void DrawControls() override {
        Gui::Toggle("Pre-spawn", m_b_need_prespawn);
        NumberField("Count : ", m_n_load_count, {.width = Gui::WIDE});
        // Zero turns back into 10 before the buttons are drawn, so no load begins with a count of
        // 0.
        if (m_n_load_count == 0) m_n_load_count = USUAL_COUNT;

        // One routine at a time: while it runs, every button below is locked, SpawnAll included.
        const Gui::EnabledIf enabled(!m_work.IsRunning());
        // The flag tells that a load has finished, and m_map_scene which of the two it was, so
        // that the matching way to unload is offered.
        if (!m_b_ready_to_unload) {
            if (Button("Load")) m_work = Start(*this, CoLoad());
            if (Button("Load Scene")) m_work = Start(*this, CoLoadMapScene());
        } else if (m_map_scene) {
            if (Button("Unload Scene")) m_work = Start(*this, CoUnloadMapScene());
        } else if (Button("Unload")) {
            PoolMgr::inst()->UnLoadDeactives();
            MMapMgr::inst()->UnLoadCurrentMap();
            m_b_ready_to_unload = false;
        }
        if (Button("SpawnAll")) SpawnAll();
        if (Button("UnloadAllDependecies")) m_dependencies.UnloadAll();
    }

    Routine CoLoad() {
        // If the map doesn't load, the flag stays false and both load buttons are offered again.
        if (!co_await LoadSceneMap(m_stage_name)) co_return;
        // The toggle picks the panel here, while in CoLoadMapScene it decides whether anything is
        // pre-spawned at all.
        PoolMgr::inst()->PreSpawn(m_b_need_prespawn ? "pnl_empty" : "pnl_team_edit", m_n_load_count);
        m_b_ready_to_unload = true;
    }

    Routine CoLoadMapScene() {
        m_map_scene = ToolScenes::LoadBeside(m_scene_name);
        co_await Bundle::ReleaseUnused();
        for (const std::string& name : l_resources) {
            if (m_b_need_prespawn) PoolMgr::inst()->PreSpawn(name);
        }
        m_b_ready_to_unload = true;
    }

    Routine CoUnloadMapScene() {
        if (m_b_need_prespawn) PoolMgr::inst()->UnLoadDeactives();
        // The scene and the map go before the release below, so that what they held counts as
        // unused by then. The reference isn't reset by hand: DrawControls relies on it testing
        // false once its node is destroyed.
        m_map_scene->Destroy();
        MMapMgr::inst()->UnLoadCurrentMap();
        co_await Bundle::ReleaseUnused();
        m_b_ready_to_unload = false;
    }

    void SpawnAll() {
        for (const std::string& name : l_resources) {
            const AssetRef<Template> source = GetAsset(name);
            // The test of the source stands in the loop's condition, so a name without a bundle is
            // passed over in silence. Two names that load give 8 nodes.
            for (int i = 0; source && i < COPIES; ++i) source->Instantiate(&GetNode());
        }
    }

    AssetRef<Template> GetAsset(const std::string& name) {
        m_dependencies.LoadFor(name);
        const Ref<Bundle> bundle = Bundle::Open(InDataFolder(FileOf(name)));
        if (!bundle) return nullptr;
        const AssetRef<Template> source = bundle->Load(name).As<Template>();
        // Closed as soon as the asset is loaded, so the caller goes on with the returned reference
        // alone.
        bundle->Close();
        return source;
    }

    std::string FIELD_DEFAULT(m_stage_name, "stage_tournament");
    // The second scene, which holds a map.
    std::string FIELD_DEFAULT(m_scene_name, "stage_tournament");
    std::vector<std::string> FIELD(l_resources);
    bool FIELD(m_b_need_prespawn);
    int m_n_load_count = USUAL_COUNT;
    bool m_b_ready_to_unload = false;
    RoutineHandle m_work;
    Ref<Node> m_map_scene;
    Dependencies m_dependencies;
};

TEST_SCENE(TestPool);
