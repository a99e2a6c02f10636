// What the other rooms may ask of the lobby, through which the way to every content leads.
#pragma once

#include <cstdint>
#include <functional>

namespace GameData {
enum class ContentsType : int32_t;
}

namespace Lobby {

// How a route begins.
struct Departure {
    // The lobby becomes the only entry of the history first. Contents that are pop-ups leave it as it is.
    bool removes_history = true;
    // A loading screen covers the way.
    bool shows_loading = true;
};

// Leads to a content, which is the pending one until it is reached or has refused. NONE stands for the pending content,
// and without one for the lobby. A content to which no route leads gets a notice.
void Route(GameData::ContentsType content, Departure departure = {});
// Leads to the map of the story, and shows a stage there; if that can't be reached yet, the last that was cleared.
void ShowStage(int stage_id);
// As Route, but a locked content gets the dialog that names its stage.
void GoToContents(GameData::ContentsType content);
// Whether the route to a content leaves the history as it is, because the content may be a pop-up.
bool KeepsHistory(GameData::ContentsType content);
// Whether a content may be entered now. If not, the player is told why and no content is pending.
bool CheckContents(GameData::ContentsType content);
// Ends a route: clears the pending content and takes the route's loading screen away. The route does this by itself
// once the next panel is up, so only a screen that wants it sooner need call it.
void Arrive();

// Whether the game day has turned and the player is being told so; the caller then stops. The dialog's OK runs the
// action, or leads to the lobby. The news is put off by some minutes.
bool CheckDaySpan(std::function<void()> act_on_confirm = {});

// Draws the lobby anew, if it has been made.
void Refresh();
// Shows or hides the button of the selected summon, for a tutorial.
void ShowSelectedSummon(bool shown);

}  // namespace Lobby
