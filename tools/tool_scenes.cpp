#include "tools/tool_scenes.h"

#include "core/assets/asset_mgr.h"
#include "core/patch/patch_mgr.h"
#include "flow/account/platform_mgr.h"
#include "flow/title/start_status.h"
#include "flow/title/start_steps.h"
#include "platform/content/bundle.h"
#include "platform/content/template.h"
#include "platform/device/device.h"
#include "state/game_states.h"
#include "ui/busy.h"

namespace ToolScenes {
namespace {

using Kiln::PatchMgr;

void TellOfFailure(PatchMgr::PatchErrorType type, const std::string& message) {
    Log::Error("The patch has failed: {0} {1}", type, message);
    StartStatus::SetFailed(true);
}

// After a failure the scene opens on what the data folder has.
Routine CoPatch() {
    const Answer<> answer = co_await Busy(AskForServers());
    const AddressInfo* server = answer.TakeCode() == ResultCode::OK ? ChooseServer() : nullptr;
    StartStatus::SetFailed(!server);
    if (!server) co_return Log::Error("There is no server to patch from.");
    ShowLoading();
    PatchMgr::inst()->OnError.Add(TellOfFailure);
    PatchMgr::inst()->Patch(PatchFolderOf(server->m_patch_addr), Kiln::DownLoader::DownLoaderType::webClient, false);
    co_await Wait::Until([] { return PatchMgr::inst()->isComplete(); });
    Kiln::AssetMgr::inst()->Open();
    co_await HideLoading();
}

}  // namespace

Registry<ToolScene>& All() {
    static Registry<ToolScene> scenes;
    return scenes;
}

Routine Enter(std::string name) {
    // No state is entered, but the logo counts as over.
    GameStates::Get().CurState = GAME_STATE_TYPE::PatchState;
    const ToolScene* scene = All().Find(name);
    const AssetRef<Template> nodes = Builtin::Load("scenes/" + name).As<Template>();
    if (!scene || !nodes) throw std::invalid_argument("There is no scene " + name);
    if (scene->patches_first) co_await CoPatch();
    nodes->Instantiate();
}

std::filesystem::path Folder() {
    const std::filesystem::path folder = std::filesystem::absolute(Device::DataFolder()) / "tools";
    std::filesystem::create_directories(folder);
    return folder;
}

}  // namespace ToolScenes
