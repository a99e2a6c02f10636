// Opening panels and making widgets.
//
//     ShowScreen<ShopPanel>(type);                    // loads it, calls its UpdateView(type) and pushes it
//     co_await ShowPopUp<MailViewPanel>(mail);        // the same, and waits until it is closed
//     OpenPanel<NamePanel>(As::POP_UP, [](NamePanel& panel) { panel.UpdateViewForGuild(); });
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "platform/math/vector.h"
#include "platform/routine/job.h"
#include "platform/scene/ref.h"
#include "ui/panel_kind.h"

class AssistantPanel;
class Node;

namespace Kiln {
class UiBase;
struct PanelStackParam;
}  // namespace Kiln

// How a panel comes onto the history.
struct Showing {
    bool hides_previous = false;
    // It becomes the only entry.
    bool is_only = false;
    // The modal layer lies below it.
    bool is_modal = false;
    // A modal one comes without its punch.
    bool is_still = false;
    // While it is loaded the screen is blurred at once, and stays so until it is shown.
    bool is_heavy = false;
    // It comes without a loading screen, and the top bar and the modal layer stay with the panel below.
    bool is_passing = false;
};

namespace As {

inline constexpr Showing SCREEN{.hides_previous = true};
inline constexpr Showing HEAVY_SCREEN{.hides_previous = true, .is_heavy = true};
inline constexpr Showing ONLY_SCREEN{.hides_previous = true, .is_only = true};
inline constexpr Showing POP_UP{.is_modal = true};
inline constexpr Showing STILL_POP_UP{.is_modal = true, .is_still = true};
inline constexpr Showing OVERLAY{};
inline constexpr Showing TOAST{.is_passing = true};

}  // namespace As

// Ends when a panel has left the history, with what it gave to Close; with 0 when it went another way or never came.
using WhenClosed = Job<int>;

// Has a panel made and loaded if need be, lets a function fill it, and pushes it. The input is locked meanwhile.
WhenClosed OpenPanel(GAME_PANEL_TYPE kind, Showing showing, std::function<void(AssistantPanel&)> fill = {});
// The steps of that, for whoever has more to do between them: the loaded panel, still hidden, or none; and its push.
Job<Ref<AssistantPanel>> LoadPanel(GAME_PANEL_TYPE kind, bool b_need_check_asset = false);
WhenClosed PushPanel(GAME_PANEL_TYPE kind, Showing showing);
// Makes a kind the only entry of the history, and shows it.
void GotoPanel(GAME_PANEL_TYPE kind);
// Goes back to a panel: the one on top is closed if that lies right below, and otherwise left behind.
void ReturnToPanel(GAME_PANEL_TYPE kind);
// The next screen leaves all others behind, and has the lobby alone below it. Until then all stays as it is, also if
// that screen never comes.
void LeaveWithNextScreen(bool on = true);
// Hides all panels, and leaves one kind alone in the history. It can spare a panel that is shown.
void EmptyHistory(GAME_PANEL_TYPE first, GAME_PANEL_TYPE stays_shown = {});
// That screen doesn't come. What is hidden already is shown once it is on top again.
void GiveWayBack();
// Takes the topmost of a kind out of the history, without its way out; and all that lie above it.
void ClosePanel(GAME_PANEL_TYPE kind);
void CloseAllAbove(GAME_PANEL_TYPE kind);
void HideAllPanels();

// How the top bar is brought back.
struct TopBarShowing {
    // Forgets all hides, not only one.
    bool clears_hides = false;
    bool plays_tween = true;
    // It shows summon stones, not character stones.
    bool summon_stone = true;
    // Without the tween: it jumps to its place.
    bool immediately = false;
};

// Hides are counted, and a show takes one back. The job ends when the bar has gone or is shown again.
void ShowTopBar(TopBarShowing showing = {});
Job<> HideTopBar();

// The panel of a kind if it has been made, shown or not.
Ref<AssistantPanel> FindPanel(GAME_PANEL_TYPE kind);
// The kind on top of the history, and the one below it; None without.
GAME_PANEL_TYPE CurrentPanelType();
GAME_PANEL_TYPE PreviousPanelType();
// What stands on top, to tell later whether it still does.
using PanelEntry = std::shared_ptr<const Kiln::PanelStackParam>;
PanelEntry TopOfHistory();
// The size of the interface in units.
Vec2 InterfaceSize();

// A hidden widget from the pool, at the origin of a parent. One that can't be loaded is logged and gives none.
Ref<Kiln::UiBase> CreateWidget(std::string_view template_name, Node* parent = nullptr);
// Gives one back.
void DespawnWidget(Kiln::UiBase* widget);

// Opens a web address in the system's browser, or tells that there is none.
void ShowBrowser(const std::string& url);

// Starts a routine that goes on when the panel that began it is closed or hidden. It must not use that panel's `this`
// unchecked.
RoutineHandle StartFlow(Routine flow);

// The same by class.
template <class T>
GAME_PANEL_TYPE KindOf() {
    static const GAME_PANEL_TYPE kind = KindOfClass(T::RECORD_NAME);
    return kind;
}

template <class T, class Fill>
WhenClosed OpenPanel(Showing showing, Fill fill) {
    return OpenPanel(KindOf<T>(), showing, [fill](AssistantPanel& panel) mutable { fill(dynamic_cast<T&>(panel)); });
}

// The arguments are copied and handed to the panel's UpdateView. A panel that needs none need not have it.
template <class T, class... Arguments>
WhenClosed ShowPanel(Showing showing, Arguments... arguments) {
    return OpenPanel<T>(showing, [=](T& panel) mutable {
        if constexpr (sizeof...(arguments) > 0 || requires { panel.UpdateView(); }) panel.UpdateView(arguments...);
    });
}

template <class T, class... Arguments>
WhenClosed ShowScreen(Arguments... arguments) {
    return ShowPanel<T>(As::SCREEN, std::move(arguments)...);
}

template <class T, class... Arguments>
WhenClosed ShowPopUp(Arguments... arguments) {
    return ShowPanel<T>(As::POP_UP, std::move(arguments)...);
}

template <class T>
Ref<T> FindPanel() {
    return FindPanel(KindOf<T>()).template As<T>();
}

template <class T>
Ref<T> CreateWidget(std::string_view template_name, Node* parent = nullptr) {
    return CreateWidget(template_name, parent).template As<T>();
}
