#include "tests/support/game/local_game.h"

#include <atomic>
#include <set>

#include "base/server_clock.h"
#include "base/utility_time.h"
#include "data/local_game_data.h"
#include "net/http_req_mgr.h"
#include "net/lobby/lobby_requests.h"
#include "net/progress/progress_requests.h"
#include "platform/loop/clock.h"
#include "platform/loop/loop.h"
#include "protocol/auth.h"
#include "protocol/login.h"
#include "state/global_app.h"
#include "state/remote_save_data.h"
#include "tests/support/paths.h"

using GameData::ItemCategory;

namespace {

// The frames' own clock starts again with every run of the client. A server on sockets reads this from its threads.
std::atomic<double> seconds_passed = 0;
// The hook is a global and counts whether or not a LocalGame exists, which is why GameSetupOf sets
// the count back to 0.
const PhaseHook COUNT_TIME(Phase::Events, [] { seconds_passed += Clock::RealDelta(); });

// What one side holds, as a text for each thing by the thing's name.
using Holdings = std::map<std::string, std::string>;

// Zero leaves no entry, so a balance of 0 on one side equals a thing that the other side doesn't
// list at all. A second amount under the same name replaces the first; they aren't added up.
void Note(Holdings& holdings, std::string name, int64_t amount) {
    if (amount != 0) holdings[std::move(name)] = Text::Format(amount);
}

// Runes, artifacts and slots are written in the order they are held, so the same ones in another
// order count as a difference.
void NoteCharacter(Holdings& holdings, const protos::Character& character) {
    std::string text = Text::Fill("no {0}, level {1}, exp {2}, star {3}, awaken {4}, locked {5}, runes", character.no,
                                  character.level, character.exp, character.star, character.awaken, character.locked);
    for (const int64_t rune : character.runes) text += Text::Fill(" {0}", rune);
    for (const protos::Character::Artifact& artifact : character.artifacts) {
        text += Text::Fill(", artifact of level {0}, star {1}, slots", artifact.lv, artifact.star);
        for (const int slot : artifact.slots) text += Text::Fill(" {0}", slot);
    }
    holdings[Text::Fill("character {0}", character.id)] = text;
}

// Takes loose figures because the two sides keep their runes in different types.
void NoteRune(Holdings& holdings, int64_t id, int no, int enchant, int awaken) {
    holdings[Text::Fill("rune {0}", id)] = Text::Fill("no {0}, enchant {1}, awaken {2}", no, enchant, awaken);
}

// The names spelled out here must equal those that the client's overload makes from the currency,
// such as "GOLD:0"; otherwise equal balances would be reported as two differences.
Holdings HoldingsOf(const StandIn::Account& account) {
    Holdings holdings;
    Note(holdings, "level", account.profile.level);
    Note(holdings, "exp", account.profile.exp);
    const protos::Wallet& wallet = account.wallet;
    Note(holdings, "GOLD:0", wallet.gold);
    Note(holdings, "DIA:0", wallet.diamond);
    Note(holdings, "GACHA_CHAR:0", wallet.gchar);
    Note(holdings, "P_ARENA:0", wallet.arena);
    Note(holdings, "P_ARENA_SKIN:0", wallet.arenaskin);
    Note(holdings, "P_ARTI:0", wallet.arti);
    Note(holdings, "P_CHAR:0", wallet.pchar);
    Note(holdings, "P_CRUSADE:0", wallet.crusade);
    Note(holdings, "P_GUILD:0", wallet.guild);
    Note(holdings, "P_RUNE:0", wallet.rune);
    for (const auto& [rcode, amount] : account.items) Note(holdings, rcode, amount);
    for (const int skin : account.skins) Note(holdings, Text::Fill("SKIN:{0}", skin), 1);
    for (const protos::Character& character : account.characters) NoteCharacter(holdings, character);
    for (const protos::Rune& rune : account.runes) NoteRune(holdings, rune.id, rune.no, rune.enchant, rune.awaken);
    return holdings;
}

// Puts a character of the client into the server's type, so that NoteCharacter writes both sides
// alike. The weapon goes before the armor, and the texts agree only if the server lists its
// artifacts in that order too.
protos::Character WireFormOf(const CharInfo& owned) {
    protos::Character character{.id = owned.m_n_inst_id,
                                .no = owned.m_n_db_id,
                                .level = owned.m_n_level,
                                .exp = owned.m_n_exp,
                                .star = owned.m_n_star,
                                .locked = owned.m_b_lock,
                                .awaken = owned.m_n_awaken,
                                .runes = owned.m_l_equip_rune};
    for (const Own::Artifact& artifact : {owned.m_weapon, owned.m_armor}) {
        character.artifacts.push_back(
            {.lv = artifact.m_n_level, .star = artifact.m_n_star, .slots = artifact.m_l_slots});
    }
    return character;
}

Holdings HoldingsOf(RemoteSaveData& player) {
    using enum ItemCategory;
    Holdings holdings;
    Note(holdings, "level", player.profile().level);
    Note(holdings, "exp", player.profile().exp);
    // The server's wallet has no line above for P_EVENT_1 to P_EVENT_3, so a balance of these can
    // match only an entry among the account's items, such as "P_EVENT_1:0".
    for (const ItemCategory currency : {GOLD, DIA, GACHA_CHAR, P_ARENA, P_ARENA_SKIN, P_ARTI, P_CHAR, P_CRUSADE,
                                        P_GUILD, P_RUNE, P_EVENT_1, P_EVENT_2, P_EVENT_3}) {
        Note(holdings, Text::Fill("{0}:0", currency), player.wallet().Balance(currency));
    }
    for (const ItemRef& item : player.inventory.m_l_inven_items) {
        Note(holdings, item->m_item_info.m_rcode, item->m_item_info.m_n_quantity);
    }
    for (const Own::Skin& skin : player.skins.m_l_own_skin) Note(holdings, Text::Fill("SKIN:{0}", skin.m_n_skin_id), 1);
    for (const CharRef& character : player.roster.m_l_own_char_info) NoteCharacter(holdings, WireFormOf(*character));
    for (const RuneRef& rune : player.runes.m_l_own_rune) {
        NoteRune(holdings, rune->m_n_inst_id, rune->m_n_db_no, rune->m_n_enchant_value, rune->m_n_awake_value);
    }
    return holdings;
}

DateTime TimeSince(DateTime start) {
    return start.AddSeconds(seconds_passed);
}

// Runs while the server member is being built, so the count is back at 0 before the server can ask
// for the time.
StandIn::Game::Setup GameSetupOf(const LocalGame::Setup& setup) {
    seconds_passed = 0;
    // The clock keeps its own copy of the start, since it is called long after the setup is gone,
    // and reads the counter anew at each call. With a start at 12:00:00 and 90 seconds passed it
    // gives 12:01:30.
    return {.data = BuildDir() / "share/standin",
            .saves = setup.saves,
            .clock = [start = setup.start] { return UtilityTime::ConvertToUnixTimestamp(TimeSince(start)); },
            .seed = setup.seed};
}

}  // namespace

LocalGame::LocalGame(Setup setup) : server(GameSetupOf(setup), setup.reach), m_start(setup.start) {
    // The link refers to the server and to on_request. It is declared after both, so it is
    // destroyed before them. With another reach there is no link, and nothing here passes paths to
    // on_request.
    if (setup.reach == StandInServer::Reach::InProcess) {
        m_link.emplace(server.http, [this](const std::string& path) { on_request.Run(path); });
    }
    ForgetServerTime();
}

// The server clock holds a function that reads this object, so it has to let go of it before the
// object is gone.
LocalGame::~LocalGame() {
    ServerClock::Reset();
}

DateTime LocalGame::Now() const {
    return TimeSince(m_start);
}

// Both sides read the same counter, so one addition moves them together: 1.5 hours add 5400
// seconds. No frames run meanwhile, so the tickets are recharged by a call, which is left out
// while there is no GlobalApp.
void LocalGame::Skip(double hours) {
    seconds_passed += TimeSpan::FromHours(hours).TotalSeconds();
    if (GlobalApp::inst()) Player().ReChargeAllTickets();
}

void LocalGame::ForgetServerTime() const {
    ServerClock::Reset([this] { return Now(); });
}

// The words are tried as a fault first, so a plain number is taken as an HTTP status and not as a
// result code. Only words that name no fault are looked up as a ResultCode.
bool LocalGame::Fail(std::string_view path, std::string_view how) {
    if (const std::optional<StandInServer::Fault> fault = FaultNamed(path, how)) {
        server.http.Fail(*fault);
        return true;
    }
    const std::optional<ResultCode> code = ParseEnum<ResultCode>(how);
    if (code) server.game.Refuse(path, *code);
    return code.has_value();
}

Request<> LocalGame::SignIn() {
    const Request<> request;
    // The routine takes the request by value, because it goes on after this function has returned
    // and its local is gone.
    Start(*HttpReqMgr::inst(), CoSignIn(request));
    return request;
}

// The steps depend on each other: the guest's token is needed for the login, and the login's
// userid opens the session. The request succeeds last, so whoever waits for it finds the address
// set and the session open.
Routine LocalGame::CoSignIn(Request<> request) {
    const std::string address = server.http.Address();
    const auto guest = co_await SendTo(address, protos::GuestAuthRequest{.id = Device::Identifier()});
    const auto login = co_await SendTo(address, protos::LoginPlatformRequest{.token = guest->token});
    Player().m_server_urls.SetGameServerUrl(address);
    GlobalApp::inst()->OpenSession(login->userid);
    HttpReqMgr::inst()->m_b_req_full_lobby = false;
    request.Succeed();
}

// The second waits in the server's queue until the first is answered.
Request<> LocalGame::FetchLobby() {
    // Only the lobby's request is given back. As it is answered second, waiting for it covers the
    // tutorials too.
    ReqTutorialInfo();
    return RequestLobby();
}

std::vector<std::string> LocalGame::Differences() {
    Holdings ours = HoldingsOf(Player());
    Holdings theirs = HoldingsOf(server.game.Player());
    // The set joins the names of both sides, so a thing that only one side holds is compared as
    // well, and the lines come out sorted by name.
    std::set<std::string> names;
    for (const Holdings* side : {&ours, &theirs}) {
        for (const auto& [name, held] : *side) names.insert(name);
    }
    std::vector<std::string> lines;
    for (const std::string& name : names) {
        // Looking up a missing name adds an empty text, which is why the maps aren't const. With
        // 500 gold on the client alone the line reads "GOLD:0: the client has [500], the server
        // []".
        if (ours[name] == theirs[name]) continue;
        lines.push_back(Text::Fill("{0}: the client has [{1}], the server [{2}]", name, ours[name], theirs[name]));
    }
    return lines;
}
