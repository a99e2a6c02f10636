// The client from its first frame to its last.
#pragma once

#include "app/options.h"

// Fills the empty scene before the first frame. False, and logged, when it can't.
using SceneLoader = bool (*)();
bool LoadBootScene();
// Has that scene lead to one of the tools' in place of the game. The empty name changes nothing.
void ChooseToolScene(const std::string& name);

// Opens the platform, runs a scene until the quit, and closes again. False when that could not be done as asked.
bool RunClient(const Options& options, SceneLoader load_scene = LoadBootScene);
// The whole of a program that does so: from its command line to its exit code.
int ClientMain(int count, char** arguments, SceneLoader load_scene = LoadBootScene);
