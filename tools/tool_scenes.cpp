/*
 * Opens one tool scene by its name, which must have been added to the registry. Enter looks the
 * name up, asks for a server, patches when the entry wants it and a server was found, and then
 * puts the scene's template into the tree. StartStatus carries the failure from the search for a
 * server to the choice whether to patch. A failed search is logged and the scene still loads.
 */
#include "tools/tool_scenes.h"

#include "base/log.h"
#include "core/assets/asset_mgr.h"
#include "core/patch/patch_mgr.h"
#include "flow/account/platform_mgr.h"
#include "flow/title/start_status.h"
#include "flow/title/start_steps.h"
#include "platform/content/bundle.h"
#include "platform/content/template.h"
#include "platform/device/device.h"
#include "protocol/result_codes.h"
#include "state/game_states.h"
#include "ui/busy.h"

namespace ToolScenes {
namespace {

using Kiln::PatchMgr;

void TellOfFailure(PatchMgr::PatchErrorType type, const std::string& message) {
    Log::Error("The patch has failed: {0} {1}", type, message);
    StartStatus::SetFailed(true);
}

Routine CoFindServer() {
    // ChooseServer is asked after the code has proved OK, so a failed answer counts as no server.
    const Answer<> answer = co_await Busy(AskForServers());
    const bool is_found = answer.TakeCode() == ResultCode::OK && ChooseServer();
    // Written on success too, which clears the mark of an earlier failure before Enter reads it.
    StartStatus::SetFailed(!is_found);
    if (!is_found) Log::Error("There is no server to patch from.");
}

// After a failure the scene opens on what the data folder has.
Routine CoPatch() {
    ShowLoading();
    // The handler is in place before Patch starts, so an error raised at once is heard too.
    PatchMgr::inst()->OnError.Add(TellOfFailure);
    PatchMgr::inst()->Patch(PatchFolderOf(TestServer({})), Kiln::DownLoader::DownLoaderType::webClient, false);
    co_await Wait::Until([] { return PatchMgr::inst()->isComplete(); });
    Kiln::AssetMgr::inst()->Open();
    co_await HideLoading();
}

}  // namespace

Registry<ToolScene>& All() {
    // TOOL_SCENE adds its entries while the statics of other source files are set up, in no fixed
    // order between files. A static within the function is made at the first call, so it exists
    // for whichever comes first.
    static Registry<ToolScene> scenes;
    return scenes;
}

Routine Enter(std::string name) {
    // No state is entered, but the logo counts as over.
    GameStates::Get().CurState = GAME_STATE_TYPE::PatchState;
    // Looked up before the first wait, so a wrong name fails before a server is asked.
    const ToolScene* scene = All().Find(name);
    if (!scene) throw std::invalid_argument("There is no scene " + name);
    co_await CoFindServer();
    if (scene->patches_first && !StartStatus::HasFailed()) co_await CoPatch();
    LoadBeside(name);
}

Ref<Node> LoadBeside(const std::string& name) {
    const AssetRef<Template> nodes = Builtin::Load("scenes/" + name).As<Template>();
    if (!nodes) throw std::invalid_argument("There is no scene " + name);
    return nodes->Instantiate();
}

std::string TestServer(std::string address) {
    if (address.empty() && ChooseServer()) address = ChooseServer()->m_patch_addr;
    // Takes off a single slash: "host/" becomes "host", and "host//" becomes "host/". An empty
    // address passes through, as it ends with nothing.
    if (address.ends_with('/')) address.pop_back();
    return address;
}

std::filesystem::path Folder() {
    const std::filesystem::path folder = std::filesystem::absolute(Device::DataFolder()) / "tools";
    // Does nothing when the folder exists, and throws when it can't be made.
    std::filesystem::create_directories(folder);
    return folder;
}

}  // namespace ToolScenes
