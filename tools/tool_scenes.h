// The scenes that `--scene NAME` opens in place of the game.
//
// Each is the template content/builtin/scenes/NAME.tree, which comes to stand beside the managers of the boot scene,
// and one line in a source file:
//
//     TOOL_SCENE(TestLogger);
#pragma once

#include <filesystem>
#include <string>

#include "base/registry.h"
#include "platform/routine/routine.h"
#include "platform/scene/node.h"

struct ToolScene {
    // A fresh data folder has no bundles, so the usual patch runs first, unasked.
    bool patches_first = true;
};

#define TOOL_SCENE(name, ...) \
    [[maybe_unused]] static const bool IS_TOOL_SCENE_##name = ToolScenes::All().Add(#name, ToolScene{__VA_ARGS__})

namespace ToolScenes {

Registry<ToolScene>& All();
// For the boot, once the managers are open. Tables and texts are for the scene to load.
Routine Enter(std::string name);
// Puts the nodes of a scene beside those that are there. It ends when its root is destroyed.
Ref<Node> LoadBeside(const std::string& name);
// The address of a test server, without a slash at its end: the one that a scene sets, or else the patch server that
// the bootstrap has named.
std::string TestServer(std::string address);
// "tools" in the data folder, where all their files lie. It is made if it is missing.
std::filesystem::path Folder();

}  // namespace ToolScenes
