// What the frame of the debug interface asks of the other files of this folder.
#pragma once

namespace GuiFrame {

// Of the usual text, in pixels.
constexpr float LINE_HEIGHT = 19;

// gui_input.cpp: between these two the windows have the first pick of the input.
void OpenInput();
void CloseInput();
// Hands the library what has happened since the last frame.
void FeedInput();

// gui.cpp
void SetStyle();
void ForgetControls();
// The open list of a drop-down lies over all windows.
void RaiseOpenLists();

}  // namespace GuiFrame
