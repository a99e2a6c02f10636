/*
 * Asks the server for the lobby's state, in full or in a quick form, and spreads the reply over
 * the player's state. A full request runs from SendFull through the ordered steps of
 * ApplyFullReply to ReqEventProcess, and is finished only when that ends. The revision sent along
 * decides whether the owned lists are rebuilt or taken from the cache. A quick request brings only
 * mail counts, guild and hot times, and may carry the arena defence to the server.
 */
#include "net/lobby/lobby_requests.h"

#include "base/server_clock.h"
#include "base/text.h"
#include "base/texts.h"
#include "base/utility_time.h"
#include "net/http_req_mgr.h"
#include "net/lobby/event_process.h"
#include "net/lobby/lobby_events.h"
#include "net/lobby/lobby_modes.h"
#include "net/lobby/lobby_player.h"
#include "platform/scene/guarded.h"
#include "state/game_states.h"
#include "state/global_app.h"
#include "state/party/arena_party.h"
#include "state/remote_save_data.h"
#include "state/revision.h"

using namespace protos;

namespace {

// The least time between two uploads of the defence: after 9 minutes it waits, after 10 it is due.
constexpr int MAX_REQ_MINUTE_FOR_ARENA_DEF = 10;

// Later steps rely on earlier ones: the level before the stamina, runes before characters, characters before parties,
// the last stage before the quests, and inventory and quests before the pacts.
void ApplyFullReply(const LobbyResponse& reply, int64_t told_revision) {
    // Where it has not, the server may have left out the lists.
    const bool has_revision_moved = reply.inven_rev != told_revision;
    // The clock is set before the steps that judge counters by day, week or month.
    ServerClock::SetBase(SecondsOf(reply.now));
    Player().m_n_told_time = SecondsOf(reply.now);
    FillProfile(reply);
    FillStamina(reply);
    FillWallet(reply);
    FillAllTicketValue(reply);
    Player().m_save_points.UpdateStoryPoint(OrEmpty(reply.story).flags);

    if (has_revision_moved) {
        RebuildSkins(reply);
        Player().runes.Rebuild(reply.runes);
        RebuildCharacters(reply);
    }
    PutOnSkins(reply);
    RestoreParties();
    FetchPresets();
    Player().parties.CheckPartyCharacter();
    FillArenaDefence(reply, has_revision_moved);
    has_revision_moved ? RebuildInventory(reply) : Player().inventory.CheckEnableSummon();
    // Taken over only once the lists stand. If an earlier step breaks off, half-built lists don't
    // pass for those of the new revision.
    Player().m_inven_revision = reply.inven_rev;

    FillLastStage(reply);
    FillSummonPreviews(reply);
    FillRsdQuest(reply);
    FillRsdNewsValue(reply);
    FillAttendance(reply);
    FillExploreSlots(reply);
    ReserveMealReminders();
    RefreshCharacterStats();
    FillEventSchedule(reply);
    DateOpeningDungeon();
    FillRsdEventDungeonInfo(reply);
    FillGuild(reply);
    FillPacts(reply);
    FillSoloRaid(reply);
    FillCrusade(reply);
    FillSummonMark(reply);
    // Kept apart from FillRsdQuest because it needs the pacts, and these need the quests.
    UpdateGuide();
    GameStates::Get().lobby.m_b_enable_lobby_quick = false;
}

// Leaves m_n_told_time alone, so the day check in RequestLobbyQuick still counts from the last
// full reply.
void ApplyQuickReply(const LobbyResponse& reply) {
    ServerClock::SetBase(SecondsOf(reply.now));
    FillRsdNewsValue(reply);
    RefreshGuild(reply);
    Player().m_hot_times.UpdateHotTime(reply.hot_time);
}

// The next full reply brings them anew.
void DropOwnedLists() {
    RemoteSaveData& player = Player();
    player.roster = {};
    player.skins = {};
    player.runes = {};
    player.inventory = {};
    // The saved remote parties stay, and RestoreParties builds the parties from them again.
    player.parties.m_l_partyinfos.clear();
    // With the old number the server might leave out the very lists that were just emptied.
    player.m_inven_revision = REVISION_IN_DOUBT;
}

Request<> SendFull() {
    // Kept from before the sending, because the steps must compare the reply with the number that
    // was sent, while Player() takes the new one on the way.
    const int64_t revision = Player().m_inven_revision;
    const auto apply = [revision](LobbyResponse& reply, const Request<>& request) {
        // Nothing depends on the cache here, so there is nothing to drop and try again. This also
        // ends the repetition: the second SendFull goes out with the revision in doubt and can't
        // lead to a third.
        if (revision == REVISION_IN_DOUBT) {
            ApplyFullReply(reply, revision);
        } else if (!Guarded([&] { ApplyFullReply(reply, revision); })) {
            // The lists of a damaged cache would fail every login.
            DropOwnedLists();
            GlobalApp::inst()->LoadLocalGameData();
            // The second request finishes the first, so the caller waits for one request and gets
            // one answer.
            return SendFull().Then([request](const Answer<>& answer) { request.Finish(answer); });
        }
        // The lobby's request stays open until the event process has ended, and takes over its
        // answer.
        ReqEventProcess(reply.levelup_package).Then([request](const Answer<>& answer) {
            HttpReqMgr::inst()->m_b_req_full_lobby = static_cast<bool>(answer);
            request.Finish(answer);
        });
    };
    return SendInSteps<std::monostate>(LobbyRequest{.inven_rev = revision}, apply);
}

// Without the player's state there is no lobby to go on in.
void LeadToLoginIfRefused(const Outcome& outcome) {
    // A request that was given up brings no dialog.
    if (outcome || outcome.IsGivenUp()) return;
    const int code = NumberOf(outcome.TakeCode());
    HttpReqMgr::inst()->ShowLoginDialog(REFUSED(code));
}

bool IsDefenceDue() {
    const auto& arena = Player().m_arena;
    return arena.m_b_change_arena_def &&
           UtilityTime::GetMinuteSpan(arena.m_n_last_def_quick_time) >= MAX_REQ_MINUTE_FOR_ARENA_DEF;
}

}  // namespace

Request<> RequestLobby() {
    const Request<> lobby = SendFull();
    lobby.Then(LeadToLoginIfRefused);
    return lobby;
}

Request<> RequestLobbyQuick() {
    // On a new day the daily boards and counters are out of date, and a quick reply doesn't bring
    // them.
    if (UtilityTime::CheckDaysOver(Player().m_n_told_time)) return SendFull().Quietly();
    LobbyRequest request{.quick = true};
    const bool is_defence_due = IsDefenceDue();
    if (is_defence_due) {
        if (const std::optional party = GetArenaPartyFromPartyInfo(PartyType::ARENA_DEF))
            request.defense_party = *party;
    }
    // Flag and time change only when the reply is there. If the request fails, the defence is
    // still due at the next quick one.
    const auto apply = [is_defence_due](LobbyResponse& reply) {
        ApplyQuickReply(reply);
        if (!is_defence_due) return;
        Player().m_arena.m_b_change_arena_def = false;
        Player().m_arena.m_n_last_def_quick_time = UtilityTime::curUnixTime();
    };
    return Send(request, apply).Quietly();
}

// Both the request for the presets and the search in its answer use this key, so they match. The
// index keeps them apart: preset 2 ends in _2.
std::string PresetKey(int preset_index) {
    return Text::Fill("{0}_{1}", PartyType::PRESET, preset_index);
}
