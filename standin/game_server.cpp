/*
 * Answers each HTTP request from the first that knows its path: the bootstrap, then the web site,
 * then the game. For the game it turns the session cookie and the headers into a game request, and
 * the answer back into a reply. Only replies of the game are ever compressed.
 */
#include "standin/game_server.h"

#include <snappy.h>

#include "base/text.h"

namespace {

constexpr std::string_view SESSION_COOKIE = "session=";

std::string HeaderOf(const StandInServer::Request& request, const std::string& name) {
    const auto header = request.headers.find(name);
    // A header that is absent reads as empty.
    return header != request.headers.end() ? header->second : std::string();
}

std::string SessionOf(const StandInServer::Request& request) {
    const std::string cookies = HeaderOf(request, "Cookie");
    // One header carries all cookies, separated by semicolons; the first with the right name
    // counts.
    for (const std::string_view piece : Text::Split(cookies, ';')) {
        const std::string_view cookie = Text::Trim(piece);
        if (cookie.starts_with(SESSION_COOKIE)) return std::string(cookie.substr(SESSION_COOKIE.size()));
    }
    return {};
}

}  // namespace

// The server gets a callback into this object. As the last member it is built after everything
// that Answer uses.
StandInGameServer::StandInGameServer(StandIn::Game::Setup setup, StandInServer::Reach reach)
    : game(setup),
      site(setup.data / "site", setup.clock),
      http(std::bind_front(&StandInGameServer::Answer, this), reach) {}

StandInServer::Reply StandInGameServer::Answer(const StandInServer::Request& request) {
    if (request.path == Bootstrap::PATH) return {.body = bootstrap.Answer(http.Address())};
    if (const std::optional<StandInServer::Reply> page = site.Find(request)) return *page;
    // A path may begin with the folder of the second country. It is cut off, so the game sees the
    // same paths for both.
    const size_t folder = request.path.starts_with(Bootstrap::SECOND_COUNTRY) ? Bootstrap::SECOND_COUNTRY.size() : 0;
    const StandIn::Game::Reply answer = game.Answer(
        {request.path.substr(folder), SessionOf(request), request.body, HeaderOf(request, "Idempotency-Key")});
    StandInServer::Reply reply{answer.status, answer.body};
    // The cookie is sent only when the game names a session in its answer.
    if (!answer.session.empty()) {
        reply.headers.emplace("Set-Cookie", Text::Fill("{0}{1}; Path=/", SESSION_COOKIE, answer.session));
    }
    if (compresses) {
        // Overwrites the plain body set above; the header tells the client to unpack it.
        snappy::Compress(answer.body.data(), answer.body.size(), &reply.body);
        reply.headers.emplace("Comp", "s");
    }
    return reply;
}
