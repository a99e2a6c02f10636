// Sessions and transactions, and what tests do to them.
#include "standin/game/game.h"

#include <algorithm>

#include "base/files.h"
#include "base/log.h"
#include "base/record_tools.h"
#include "protocol/auth.h"
#include "protocol/login.h"
#include "protocol/publisher.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

// Statuses as in HTTP, for requests that fail outside the game's rules. A Refusal goes out with
// status 200 and its code in the body.
constexpr int NO_SESSION = 401;
constexpr int NO_SUCH_PATH = 404;
constexpr int BROKEN = 500;
// This also limits for how long a repeated request is recognized, as the replies are kept in the
// same queue.
constexpr size_t REQUESTS_KEPT = 500;

// Every reply begins with its result, so one that has nothing else can stand for all.
using BareReply = QuitResponse;

// Writes the revision wherever a reply tells it, however deep. Answers whether there is a delta among those places.
bool TellRevision(const ValueType& type, void* value, int64_t revision) {
    bool has_delta = false;
    if (type.kind == ValueKind::Optional || type.kind == ValueKind::List) {
        const Elements elements = type.elements(value);
        for (size_t i = 0; i < elements.count; ++i) {
            // Not ||, which would skip the remaining places once a delta has been found.
            has_delta |= TellRevision(*elements.type, const_cast<void*>(elements[i]), revision);
        }
    }
    if (type.kind != ValueKind::Record) return has_delta;
    if (type.name == InventoryDelta::RECORD_NAME) {
        ValueAs<InventoryDelta>(value).revision = revision;
        has_delta = true;
    }
    for (const Field& field : type.fields()) {
        // Goes by the name alone, so a field of this name must be an int64_t in each message.
        if (field.name == "inven_rev") ValueAs<int64_t>(field.In(value)) = revision;
        has_delta |= TellRevision(*field.type, field.In(value), revision);
    }
    return has_delta;
}

ResultCode ResultOf(const ValueType& type, const void* reply) {
    const auto fields = type.fields();
    // Absence isn't checked: a route's reply type must have a field named result.
    return ValueAs<ResultCode>(std::ranges::find(fields, "result", &Field::name)->In(reply));
}

}  // namespace

Game::Game(Setup setup) : m_setup(std::move(setup)) {
    const std::filesystem::path path = m_setup.data / "dat_game.bytes";
    std::optional tables = GameData::LocalGameData::FromAsset(Files::Read(path).value_or(""));
    if (!tables) throw std::runtime_error("Can't read the tables in " + path.string());
    m_tables = std::make_unique<GameData::LocalGameData>(std::move(*tables));
    // Comes last, as trying out the starting account needs the tables.
    StartOver(m_setup.start);
}

// Defined here because the header only declares LocalGameData, and unique_ptr needs the whole type
// to delete it.
Game::~Game() = default;

Game::Reply Game::Answer(const Request& request) {
    // Held to the end, so requests are performed one after another.
    const std::lock_guard lock(m_mutex);
    // Turned away before it is recorded, so it neither shows in Received nor uses up a script.
    if (request.path.starts_with("api/") && !m_guest_of_session.contains(request.session)) return {NO_SESSION};

    m_received.push_back({request});
    if (m_received.size() > REQUESTS_KEPT) m_received.pop_front();
    if (const auto script = m_scripts.find(request.path); script != m_scripts.end() && !script->second.empty()) {
        const Reply reply{.body = script->second.front()};
        script->second.pop_front();
        return reply;
    }
    // The request itself is already in the queue but has no reply yet, so it can't match itself.
    // Path, session, body and key must all be equal.
    const auto known = std::ranges::find_if(m_received, [&](const Exchange& earlier) {
        return !request.key.empty() && earlier.request == request && earlier.reply;
    });
    const Reply reply = known != m_received.end() ? *known->reply : Perform(request);
    // The lobby's tells the time, so it is never given again.
    if (reply.status == OK && request.path != LobbyRequest::PATH) m_received.back().reply = reply;
    return reply;
}

Game::Reply Game::Perform(const Request& request) {
    const auto& [path, session, body, key] = request;
    try {
        if (path == GuestAuthRequest::PATH) return SignInGuest(body);
        if (path == GoogleAuthRequest::PATH) return SignInGoogle(body);
        if (path == PlatformLinkRequest::PATH) return Link(body);
        if (path == LoginPlatformRequest::PATH) return LogIn(body);
        if (!Route::Find(path)) {
            Log::Error("The stand-in doesn't serve {0}.", path);
            return {NO_SUCH_PATH};
        }
        // Answer has checked the session only for paths under api/.
        const auto guest = m_guest_of_session.find(session);
        if (guest == m_guest_of_session.end()) return {NO_SESSION};
        return path == BrightvaleResetMaraRequest::PATH ? Reset(guest->second) : Serve(path, guest->second, body);
    } catch (const Refusal& refusal) {
        // A refusal out of Serve comes before Keep, so nothing that the call changed remains.
        return {.body = ToWire(BareReply{.result = refusal.code})};
    } catch (const std::exception& error) {
        Log::Exception(error);
        return {BROKEN};
    }
}

void Game::StartOver(std::string account_name) {
    const std::lock_guard lock(m_mutex);
    // Tried at once, so that a mistake in its text shows here and not in the middle of a login.
    NewAccount(account_name, 0);
    m_setup.start = std::move(account_name);
    // Done after the trial above, which may have drawn numbers, so that each new start begins the
    // same sequence.
    m_generator.seed(m_setup.seed);
    m_accounts.clear();
    m_guest_of_google.clear();
    m_player.clear();
    EndSessions();
}

void Game::EndSessions() {
    // StartOver already holds the lock when it calls this; m_mutex is recursive for such cases.
    const std::lock_guard lock(m_mutex);
    m_guest_of_session.clear();
}

Account Game::Player() {
    const std::lock_guard lock(m_mutex);
    if (m_player.empty()) throw std::logic_error("Nobody has logged in");
    // The call is discarded: bringing the account up to date here changes nothing that is kept.
    return Begin(AccountOf(m_player)).account;
}

void Game::Edit(const std::function<void(Call&)>& change) {
    const std::lock_guard lock(m_mutex);
    Call call = Begin(Player());
    change(call);
    // Not reached if the change throws, so a failed edit leaves the account as it was.
    Keep(m_player, call.Finish());
}

void Game::Edit(std::string_view lines) {
    // Mistakes in the lines are reported as edit:1, edit:2 and so on.
    Edit([&](Call& call) { ApplyLines(call, lines, "edit", 0); });
}

void Game::Script(std::string_view path, std::string body) {
    const std::lock_guard lock(m_mutex);
    m_scripts[std::string(path)].push_back(std::move(body));
}

void Game::Refuse(std::string_view path, ResultCode code) {
    Script(path, ToWire(BareReply{.result = code}));
}

std::vector<std::string> Game::Received(std::string_view path) {
    const std::lock_guard lock(m_mutex);
    std::vector<std::string> bodies;
    for (const Exchange& exchange : m_received) {
        if (exchange.request.path == path) bodies.push_back(exchange.request.body);
    }
    return bodies;
}

// The path's handler only decides whether the account may be wiped.
Game::Reply Game::Reset(const std::string& guest) {
    // A Refusal passes through here and skips the wipe.
    Serve(std::string(BrightvaleResetMaraRequest::PATH), guest, {});
    Keep(guest, NewAccount("new", AccountOf(guest).user_id));
    return {};
}

Game::Reply Game::Serve(const std::string& path, const std::string& guest, const std::string& body) {
    const Route& route = *Route::Find(path);
    const std::shared_ptr<void> request = route.request.make();
    const std::shared_ptr<void> reply = route.reply.make();
    if (ReadMessage(*route.request.type, request.get(), body)) return {UNREADABLE};

    Call call = Begin(AccountOf(guest));
    route.handler(call, request.get(), reply.get());
    if (ResultOf(*route.reply.type, reply.get()) == ResultCode::OK) {
        for (const Route::Step& share : route.shares) share(call, request.get(), reply.get());
        Account account = call.Finish();
        // Each delta is a step of its own, also one of mere money. A device that knows only the steps around another's
        // sees that it has missed one.
        const int64_t next = AccountOf(guest).revision + 1;
        // With 41 kept, a reply with a delta makes it 42. Without one, Keep raises the revision
        // itself if the possessions differ.
        if (TellRevision(*route.reply.type, reply.get(), next)) account.revision = next;
        Keep(guest, std::move(account));
    }
    // Told again after Keep, which has the last word on the revision; a reply whose result isn't
    // OK tells the unchanged one.
    TellRevision(*route.reply.type, reply.get(), AccountOf(guest).revision);
    return {.body = WriteMessage(*route.reply.type, reply.get())};
}

Call Game::Begin(const Account& account) {
    // The clock is read once, so time stands still within a call. The generator is shared, so
    // draws run on from call to call.
    return Call(account, *m_tables, m_setup.clock(), m_generator);
}

}  // namespace StandIn
