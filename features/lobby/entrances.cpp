/*
 * Holds the last step of each route: a routine per kind of content that fetches what is needed,
 * checks whether the player may enter, and then opens a panel or changes the game state. Answers
 * that can stop a route pass through GoesOn, which ends the route on failure, so the routine
 * itself need only return. Where a loading cover is awaited, it comes after the requests and
 * checks, directly before the change. The functions at the end open event panels and tell of ended
 * events.
 */
#include "features/lobby/entrances.h"

#include "base/utility_time.h"
#include "data/local_game_data.h"
#include "features/common/shared_texts.h"
#include "features/common/states/passage.h"
#include "features/crusade/door.h"
#include "features/events/door.h"
#include "features/explore/door.h"
#include "features/growth/door.h"
#include "features/guild/door.h"
#include "features/lobby/contents_select_panel.h"
#include "features/lobby/door.h"
#include "features/lobby/routing.h"
#include "features/party/door.h"
#include "features/shop/door.h"
#include "features/stage/door.h"
#include "features/summons/door.h"
#include "net/account/account_requests.h"
#include "net/characters/summon_requests.h"
#include "net/modes/arena_requests.h"
#include "net/modes/crusade_requests.h"
#include "net/social/guild_membership_requests.h"
#include "net/social/guild_requests.h"
#include "protocol/result_codes.h"
#include "state/game_states.h"
#include "state/party/auto_party.h"
#include "state/remote_save_data.h"
#include "story/door.h"
#include "ui/panel_type.h"
#include "ui/room_checks.h"
#include "ui/screen.h"

using GameData::ContentsType;
using GameData::GachaType;
using GameData::ShopType;

namespace Lobby {

namespace {

constexpr UiText NO_CHARACTERS{2463};
// Below this rank the statistics are not worth a request.
constexpr int LAST_WATCHED_RANK = 100;

// Passes an answer on, and ends the route if it is no success.
bool GoesOn(bool is_success) {
    // Without this a refused route would leave its content pending and its loading screen up.
    if (!is_success) Arrive();
    return is_success;
}

bool GoesOn(const Outcome& outcome) {
    // The cast picks the overload for bool. Without it the call would choose this function again
    // and never end.
    return GoesOn(static_cast<bool>(outcome));
}

ShopType ShopOf(ContentsType content) {
    switch (content) {
        case ContentsType::DIA_SHOP: return ShopType::SHOP_CASH;
        case ContentsType::SHOP_ARENA: return ShopType::SHOP_ARENA;
        case ContentsType::SHOP_ARTI: return ShopType::SHOP_ARTI_P;
        // Everything not named above gets the crusade shop, so another content led to OpenShop
        // needs a case of its own.
        default: return ShopType::SHOP_CRUSADE;
    }
}

Request<> UploadDefenceParty() {
    PartyInfo& party = Player().parties.GetPartyInfo(PartyType::ARENA_DEF);
    // Seats are chosen only for an empty party; one with even a single character is uploaded as it
    // stands.
    if (party.GetPartyCharCount() == 0)
        SeatParty(party, ChooseSeats(Player().roster.GetCharInfos(GameData::CharType::NORMAL)));
    return Busy(ReqArenaDefPartyRefresh());
}

}  // namespace

Routine OpenNormalDungeon(ContentsType) {
    co_return ForwardState(GAME_STATE_TYPE::WorldState);
}

Routine OpenTeamEdit(ContentsType content) {
    if (Player().roster.GetOwnCharCount() > 0) co_return Party::OpenTeamEditGate(content);
    Dialog::Tell(NO_CHARACTERS);
}

Routine OpenExplore(ContentsType) {
    co_return Explore::Open();
}

Routine OpenCharGacha(ContentsType content) {
    if (!GoesOn(co_await BusyIfSent(ReqCharGains()))) co_return;
    // Only GACHA_CHAR needs the second request. Any other content sent here opens the preview once
    // the gains have been answered.
    if (content != ContentsType::GACHA_CHAR) co_return Summoning::OpenCharacters(Summoning::EnterType::PREVIEW);
    if (GoesOn(co_await BusyIfSent(ReqGachaNormalInfo(GachaType::CHAR))))
        Summoning::OpenCharacters(Summoning::EnterType::CHAR);
}

Routine OpenArtiGacha(ContentsType content) {
    const GachaType type = content == ContentsType::GACHA_ARTI_WPN ? GachaType::ARTI_WPN : GachaType::ARTI_ARM;
    if (GoesOn(co_await BusyIfSent(ReqGachaNormalInfo(type)))) Summoning::OpenArtifacts(type);
}

Routine OpenPact(ContentsType) {
    co_return Summoning::OpenCharacters(Summoning::EnterType::PACT);
}

Routine OpenInventory(ContentsType content) {
    co_return content == ContentsType::INVENTORY_COMBINE ? Growth::OpenCombine() : Growth::OpenInventory(content);
}

Routine OpenShop(ContentsType content) {
    // On top already, it changes in place.
    if (CurrentPanelType() == GAME_PANEL_TYPE::SHOP) Arrive();
    co_return Shop::Open(ShopOf(content));
}

Routine OpenLimitShop(ContentsType) {
    co_return Shop::OpenLimited(LimitShopType::DIA);
}

Routine OpenStory(ContentsType) {
    co_return Stories::OpenMenu();
}

Routine OpenBook(ContentsType) {
    if (GoesOn(co_await BusyIfSent(ReqCharGains()))) Events::OpenBook();
}

Routine OpenArena(ContentsType) {
    // The upload is awaited only while no defence party is registered. If it fails, the arena's
    // info is not asked for.
    if (!Player().m_arena.m_b_registered_arena_def_party && !GoesOn(co_await UploadDefenceParty())) co_return;
    if (GoesOn(co_await CallArenaInfo())) ForwardState(GAME_STATE_TYPE::ArenaState);
}

Request<> CallArenaInfo() {
    const Arena& arena = Player().m_arena;
    // The full info is fetched when there is none yet or when it dates from another week.
    if (arena.m_n_last_info_time == 0 || !UtilityTime::CheckInWeek(arena.m_n_last_info_time))
        return Busy(ReqArenaInfo());
    const bool is_watched = arena.m_n_current_rank != 0 && arena.m_n_current_rank <= LAST_WATCHED_RANK;
    // Rank 40 asks for the statistics, while rank 250, or 0, gets a request that is already done.
    // Callers can await the result in each case.
    return is_watched ? Busy(ReqArenaStatistics()) : Request<>::Done();
}

Routine OpenRaid(ContentsType) {
    // Room is checked before the cover and the change of state, so a refusal leaves the player
    // where they were.
    if (!GoesOn(HasRoomForCharacter())) co_return;
    co_await CoverRoute();
    ForwardState(GAME_STATE_TYPE::SoloRaidState);
}

Routine OpenCrusade(ContentsType) {
    const int64_t fetched = Player().m_crusade.m_n_last_info_time;
    // Info that was never fetched, or is from an earlier day, is renewed before the entry check
    // below. Info of the same day is used without a request.
    if ((fetched == 0 || UtilityTime::CheckDaysOver(fetched)) && !GoesOn(co_await Busy(ReqCrusadeInfo()))) co_return;
    if (!GoesOn(Crusades::CheckEnterCrusade())) co_return;
    co_await CoverRoute();
    ForwardState(GAME_STATE_TYPE::CrusadeState);
}

Routine OpenRuneDungeon(ContentsType content) {
    // The general content names neither dungeon, so it has to be replaced before the index is
    // chosen; everything but white would otherwise count as black.
    if (content == ContentsType::RUNE_DUNGEON) content = Stage::GetOpenRundungeon();
    const std::vector<int> chapters = Tables().GetChapterMasterIds(GameData::DataDungeonType::RUNE);
    // The chapter is set before the check and the change of state. It stays set even if the check
    // refuses.
    GameStates::Get().rune.m_n_current_chapter_id = chapters.at(content == ContentsType::WHITE_RUNE_DUNGEON ? 0 : 1);
    if (!GoesOn(Stage::VerifyEnterDungeon(GAME_STATE_TYPE::RuneState))) co_return;
    co_await CoverRoute();
    ForwardState(GAME_STATE_TYPE::RuneState);
}

// The server may know better than the client: an application was accepted, or the guild is gone.
Routine OpenGuild(ContentsType) {
    // Without a guild on the client, the answer decides: 0 opens the list, while any other value
    // goes on to fetch the guild. A player with a known guild skips this step.
    if (!Player().m_guilds.IsGuildExist()) {
        const auto joined = co_await BusyIfSent(ReqGuildRecommendList());
        if (!GoesOn(joined)) co_return;
        if (*joined == 0) co_return Guilds::OpenList();
    }
    const auto guild = co_await BusyIfSent(ReqGuildInfo());
    // This result has to be taken before GoesOn is asked, which would end the route as for any
    // failure. Here the route goes on to the list instead.
    if (guild.Take(ResultCode::GUILD_NOT_FOUND)) {
        if (GoesOn(co_await BusyIfSent(ReqGuildRecommendList()))) Guilds::OpenList();
    } else if (GoesOn(guild)) {
        co_await CoverRoute();
        Guilds::OpenHall();
    }
}

Routine OpenEventDungeon(ContentsType) {
    co_return Events::OpenEventChoice();
}

Routine OpenBattlePopup(ContentsType) {
    ShowPopUp<ContentsSelectPanel>();
    // A coroutine's body needs at least one such keyword; without it this function would have to
    // return a Routine itself.
    co_return;
}

void OpenFestival(GameData::EventSheetType festival) {
    EventSchedule::CheckActiveEvent(festival) ? Events::OpenFestival(festival) : TellEventEnded();
}

void PushEventPanel(BannerType type) {
    Player().m_banners.CheckActiveEvent(type) ? Events::OpenEvents(type) : TellEventEnded();
}

void TellEventEnded() {
    Dialog::Tell(NOTICE_TITLE, EVENT_IS_OVER).Then([](int is_read) {
        // The lobby is drawn anew only after the dialog has been answered with a value other than
        // 0.
        if (is_read) Refresh();
    });
}

bool HasRoomForCharacter() {
    // Asks for room for one more character. Any answer but ENOUGH counts as no room.
    return CheckMaxCharCountPopup(1) == InventoryUsage::ENOUGH;
}

}  // namespace Lobby
