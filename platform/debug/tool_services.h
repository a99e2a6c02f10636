// What only the developer tools ask of the layer.
#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "platform/draw/material.h"
#include "platform/scene/node.h"
#include "platform/sound/sound_clip.h"

// Runs a program in a folder, without a shell, and waits for its end. Gives its exit code, or 128 and the number of the
// signal that ended it. One that can't be started raises std::system_error.
int RunProgram(const std::filesystem::path& program, std::vector<std::string> arguments,
               const std::filesystem::path& folder);

// All sounds among the built-in resources, in the order in which they are stored.
std::vector<AssetRef<SoundClip>> LoadBuiltinSounds();

// The atlas pieces on and below a node as they stand now, in one material: a copy at the top of the scene that nothing
// moves.
Ref<Node> BakePose(const Node& pieces, const AssetRef<Material>& material);
