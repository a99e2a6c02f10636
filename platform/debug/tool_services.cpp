/*
 * Offers tools three separate services: running another program to its end, collecting the sounds
 * of the built-in bundle, and copying a tree of nodes as a still picture. RunProgram blocks its
 * caller until the program is over. BakePose leaves the copying to Freeze, which calls itself for
 * each active child.
 */
#include "platform/debug/tool_services.h"

#include <cerrno>
#include <system_error>

#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include "platform/content/bundle.h"
#include "platform/device/device.h"
#include "platform/draw/renderer.h"
#include "platform/draw/sorting_group.h"

namespace {

Ref<Node> Freeze(const Node& source, Node* parent, const AssetRef<Material>& material) {
    const Ref<Node> copy = Node::Create(source.Name(), parent);
    copy->SetLayer(source.Layer());
    copy->SetLocalPosition(source.LocalPosition());
    copy->SetLocalRotation(source.LocalRotation());
    copy->SetLocalScale(source.LocalScale());
    // Of the components only a quad that has an atlas is taken over, with the given material in
    // place of its own.
    if (const Ref<QuadRenderer> piece = source.Get<QuadRenderer>(); piece && piece->atlas) {
        QuadRenderer& frozen = *copy->Add<QuadRenderer>();
        frozen.materials = {material};
        frozen.atlas = piece->atlas;
        frozen.sprite = piece->sprite;
        frozen.size = piece->size;
        frozen.pivot = piece->pivot;
        frozen.sorting_order = piece->sorting_order;
    }
    for (const Node* child : source.Children()) {
        // A child that is switched off is left out with all below it; the topmost node is copied
        // either way.
        if (child->IsActiveSelf()) Freeze(*child, copy, material);
    }
    return copy;
}

}  // namespace

int RunProgram(const std::filesystem::path& program, std::vector<std::string> arguments,
               const std::filesystem::path& folder) {
    constexpr int SIGNALLED = 128;
    arguments.insert(arguments.begin(), program);
    std::vector<char*> pointers;
    // These point into `arguments`, which must stay unchanged until the program has started.
    for (std::string& argument : arguments) pointers.push_back(argument.data());
    pointers.push_back(nullptr);

    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    // Only the child changes its folder, and does so before the program is looked up.
    posix_spawn_file_actions_addchdir_np(&actions, folder.c_str());
    pid_t child = 0;
    const int error = posix_spawnp(&child, program.c_str(), &actions, nullptr, pointers.data(), environ);
    posix_spawn_file_actions_destroy(&actions);
    if (error) throw std::system_error(error, std::generic_category(), "Can't start " + program.string());

    int status = 0;
    while (waitpid(child, &status, 0) < 0) {
        // A signal to this process can interrupt the wait; then it simply waits again.
        if (errno != EINTR) throw std::system_error(errno, std::generic_category(), program.string());
    }
    // An end by signal 9 gives 128 + 9 = 137, as in a shell.
    return WIFEXITED(status) ? WEXITSTATUS(status) : SIGNALLED + WTERMSIG(status);
}

std::vector<AssetRef<SoundClip>> LoadBuiltinSounds() {
    const Ref<Bundle> bundle = Bundle::Open(std::filesystem::path(Device::BuiltinFolder()) / Builtin::FILE_NAME);
    if (!bundle) return {};
    std::vector<AssetRef<SoundClip>> sounds;
    for (const AssetRef<Asset>& asset : bundle->LoadAll()) {
        if (const AssetRef<SoundClip> sound = asset.As<SoundClip>()) sounds.push_back(sound);
    }
    bundle->Close();
    return sounds;
}

Ref<Node> BakePose(const Node& pieces, const AssetRef<Material>& material) {
    const Ref<Node> copy = Freeze(pieces, pieces.Parent(), material);
    copy->SetName("pose");
    copy->SetParent(nullptr);
    copy->Add<SortingGroup>();
    return copy;
}
