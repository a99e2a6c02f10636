// The one table of the ways to the contents, and the course of a route.
#include "features/lobby/routing.h"

#include <algorithm>
#include <vector>

#include "features/lobby/door.h"
#include "features/lobby/entrances.h"
#include "net/http_req_mgr.h"
#include "platform/loop/clock.h"
#include "platform/loop/loop.h"
#include "platform/routine/finished_job.h"
#include "state/game_states.h"
#include "state/progress/chapters.h"
#include "ui/content_checks.h"
#include "ui/hooks.h"
#include "ui/loading/loading_img_mgr.h"
#include "ui/panel_type.h"
#include "ui/screen.h"

using GameData::ContentsType;
using enum ContentsType;

namespace Lobby {

namespace {

constexpr std::string_view NO_ROUTE = "{0}에 맞는 경로 설정이 필요합니다.";
// A destination that neither comes nor refuses in this time no longer keeps the screen covered.
constexpr float PATIENCE_SECONDS = 20;

// What the table says of some contents beyond where they lie.
enum Trait { PLAIN = 0, GUARDED = 1, KEEPS_HISTORY = 2 };

struct Destination {
    std::vector<ContentsType> contents;
    Routine (*enter)(ContentsType);
    // A guarded one checks that it is open, however it is reached.
    int traits = PLAIN;
};

const std::vector<Destination> DESTINATIONS = {
    {{CHAPTER}, OpenNormalDungeon},
    {{GATE, CHAR_RECYCLE, CHAR_STAR_UP, CHAR_MAIN, CHAR_RUNE, CHAR_FATE, CHAR_ARTIFACT, CHAR_ARTI_LV_UP,
      CHAR_ARTI_STAR_UP, ARTI_WPN_EQUIP, ARTI_ARM_EQUIP, CHAR_LV_UP, RUNE_EQUIP},
     OpenTeamEdit},
    {{EXPLORE}, OpenExplore, GUARDED},
    {{GACHA_CHAR, GACHA_SELECT}, OpenCharGacha},
    {{GACHA_ARTI_WPN, GACHA_ARTI_ARM, DGACHA}, OpenArtiGacha},
    {{PACT}, OpenPact, GUARDED},
    {{INVENTORY, INVENTORY_RUNE, INVENTORY_ARTI, INVENTORY_MATERIAL, INVENTORY_CONSUME, INVENTORY_SOULSTONE,
      INVENTORY_COMBINE, ARTI_RECYCLE_WPN, ARTI_RECYCLE_ARM, RUNE_LV_UP},
     OpenInventory},
    {{SHOP_ARENA, SHOP_CRUSADE, SHOP_CHAR, SHOP_ARTI, SHOP, DIA_SHOP}, OpenShop},
    {{LIMIT_SHOP}, OpenLimitShop},
    {{STORY}, OpenStory},
    {{BOOK}, OpenBook, KEEPS_HISTORY},
    {{ARENA}, OpenArena},
    {{SOLO_RAID}, OpenRaid, GUARDED},
    {{CRUSADE}, OpenCrusade, GUARDED},
    {{RUNE_DUNGEON, WHITE_RUNE_DUNGEON, BLACK_RUNE_DUNGEON}, OpenRuneDungeon, GUARDED},
    {{GUILD}, OpenGuild, GUARDED | KEEPS_HISTORY},
    {{EVENT_DUNGEON}, OpenEventDungeon, KEEPS_HISTORY},
    {{MISSION}, OpenBattlePopup, KEEPS_HISTORY},
};

// The routes of this run.
struct Routes {
    int begun = 0;
    bool is_under_way = false;
    bool is_covered = false;
} routes;

const PhaseHook CLOSE(Phase::Close, [] { routes = {}; });

ContentsType& Pending() {
    return GameStates::Get().lobby.m_goto_content_type;
}

const Destination* DestinationOf(ContentsType content) {
    const auto found = std::ranges::find_if(
        DESTINATIONS, [&](const Destination& row) { return std::ranges::count(row.contents, content) > 0; });
    return found == DESTINATIONS.end() ? nullptr : &*found;
}

bool HasTrait(ContentsType content, Trait trait) {
    const Destination* destination = DestinationOf(content);
    return destination && (destination->traits & trait);
}

void TellNoRoute(ContentsType content) {
    Dialog::Show({.msg = Text::Fill(NO_ROUTE, content), .act_yes = [] { Route(LOBBY, {.shows_loading = false}); }});
}

// Ends when the destination has been sent for, or has refused.
Routine CoEnter(ContentsType content) {
    const Destination* destination = DestinationOf(content);
    if (HasTrait(content, GUARDED) && !CheckContentOpenAndPopup(content)) co_return;
    if (destination) {
        co_await destination->enter(content);
    } else {
        TellNoRoute(content);
    }
}

// A refusal is a panel too: its dialog. The one that asks whether to try again is not, since the way then goes on.
Routine CoTravel(ContentsType content) {
    const auto is_shown = [] {
        const Ref<AssistantPanel> top = FindPanel(CurrentPanelType());
        return top && top->IsShown();
    };
    const PanelEntry origin = is_shown() ? TopOfHistory() : nullptr;
    const int route = ++routes.begun;
    routes.is_under_way = true;
    co_await CoEnter(content);

    double deadline = Clock::RealTime() + PATIENCE_SECONDS;
    const auto is_over = [&] {
        const bool is_in_trouble = HttpReqMgr::inst()->IsInTrouble();
        if (is_in_trouble) deadline = Clock::RealTime() + PATIENCE_SECONDS;
        return !is_in_trouble && (Clock::RealTime() > deadline || (TopOfHistory() != origin && is_shown()));
    };
    co_await Wait::Until([&] { return !routes.is_under_way || is_over(); });
    if (routes.begun != route) co_return;
    if (routes.is_under_way) Arrive();
    if (origin || is_shown()) co_return;
    // Whoever comes from a battle has nowhere to stay. The notice of a refusal comes first, a frame after the answer.
    co_await Wait::NextFrame();
    co_await Wait::Until([] { return CurrentPanelType() != GAME_PANEL_TYPE::COMMON_DLG_1; });
    if (routes.begun == route && !is_shown()) GotoPanel(GAME_PANEL_TYPE::LOBBY);
}

Routine CoGotoContents(ContentsType content, Departure departure) {
    if (departure.shows_loading) co_await CoverRoute();
    // A screen that the caller has left up, as a battle does when it closes, goes at the arrival too.
    routes.is_covered = LoadingImgMgr::inst()->isLoadingImgActive();
    if (content == LOBBY || content == NONE) {
        ++routes.begun;
        Pending() = NONE;
        // A lobby that is hidden lifts the cover in its intro.
        const Ref<AssistantPanel> lobby = FindPanel(GAME_PANEL_TYPE::LOBBY);
        if (lobby && lobby->IsShown()) Arrive();
        GotoPanel(GAME_PANEL_TYPE::LOBBY);
        co_return;
    }
    Pending() = content;
    LeaveWithNextScreen(departure.removes_history && !HasTrait(content, KEEPS_HISTORY));
    co_await CoTravel(content);
}

}  // namespace

FILL_HOOK(UiHooks::go_to_contents, [](ContentsType content, bool removes_history, bool shows_loading) {
    Route(content, {removes_history, shows_loading});
});

void Route(ContentsType content, Departure departure) {
    StartFlow(CoGotoContents(content == NONE ? Pending() : content, departure));
}

void ShowStage(int stage_id) {
    Chapters::ReserveStage(stage_id);
    Route(CHAPTER);
}

void GoToContents(ContentsType content) {
    if (CheckContentOpenAndPopup(content)) {
        Route(content);
    } else {
        Pending() = NONE;
    }
}

bool KeepsHistory(ContentsType content) {
    return HasTrait(content, KEEPS_HISTORY);
}

void Open(ContentsType content) {
    StartFlow(CoTravel(content));
}

void Arrive() {
    Pending() = NONE;
    routes.is_under_way = false;
    GiveWayBack();
    if (routes.is_covered) Uncover();
}

Job<> CoverRoute() {
    const bool is_up = routes.is_covered && LoadingImgMgr::inst()->isLoadingImgActive();
    routes.is_covered = true;
    return is_up ? FinishedJob() : ShowLoading(LoadingImgType::loading_blur_force);
}

Job<> Uncover() {
    routes.is_covered = false;
    return HideLoading();
}

bool IsOnTheWay() {
    return routes.is_under_way;
}

int RoutesBegun() {
    return routes.begun;
}

}  // namespace Lobby
