// The authentication server's work, and the login that follows it.
#include <algorithm>

#include <openssl/sha.h>

#include "protocol/auth.h"
#include "protocol/login.h"
#include "standin/game/game.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

// Hexadecimal, and so fit for a cookie and a file's name.
std::string Digest(std::string_view text) {
    unsigned char bytes[SHA256_DIGEST_LENGTH];
    SHA256(reinterpret_cast<const unsigned char*>(text.data()), text.size(), bytes);
    std::string digest;
    // Half of the hash is kept: 16 of its 32 bytes, written as 32 characters.
    for (const unsigned char byte : std::span(bytes).first(16)) {
        // The high half of the byte comes first, so 175 gives 10 and 15, written "af".
        digest += {"0123456789abcdef"[byte / 16], "0123456789abcdef"[byte % 16]};
    }
    return digest;
}

std::string NewSecret() {
    // Four numbers from the random device are joined as text and digested, so a token or a session
    // has the same form as a holder's digest.
    std::random_device device;
    return Digest(Text::Fill("{0} {1} {2} {3}", device(), device(), device(), device()));
}

// There is no service to ask, so a credential stands for its holder.
std::string HolderOf(const std::string& credential) {
    Require(!credential.empty(), ResultCode::LOGIN_ERROR_AUTHENTICATION_FAIL);
    return Digest(credential);
}

}  // namespace

Game::Reply Game::SignInGuest(const std::string& body) {
    const std::optional request = FromWire<GuestAuthRequest>(body);
    return request ? Admit(HolderOf(request->id)) : Reply{UNREADABLE};
}

// Somebody who has linked no guest has an account of their own.
Game::Reply Game::SignInGoogle(const std::string& body) {
    const std::optional request = FromWire<GoogleAuthRequest>(body);
    if (!request) return {UNREADABLE};
    const std::string holder = HolderOf(request->id_token);
    // A first sign-in maps the holder to itself; after Link, the stored guest is found instead and
    // try_emplace leaves it alone.
    return Admit(m_guest_of_google.try_emplace(holder, holder).first->second);
}

Game::Reply Game::Admit(const std::string& guest) {
    const std::string token = NewSecret();
    m_guest_of_token[token] = guest;
    AuthResponse reply{.token = Bytes(token.begin(), token.end()), .account_id = guest};
    // A guest that is itself a key here came in by Google with no guest linked, so the guest
    // platform is not listed for it.
    if (!m_guest_of_google.contains(guest)) reply.linked.push_back(LoginPlatform::GuestPlatform);
    if (std::ranges::any_of(m_guest_of_google, [&](const auto& link) { return link.second == guest; })) {
        reply.linked.push_back(LoginPlatform::GooglePlayPlatform);
    }
    return {.body = ToWire(reply)};
}

Game::Reply Game::Link(const std::string& body) {
    std::optional request = FromWire<PlatformLinkRequest>(body);
    if (!request) return {UNREADABLE};
    // The caller proves to be the guest by sending the guest credential again: its digest must be
    // the account's id.
    const std::string guest = HolderOf(Made(Made(request->current).guest).id);
    Require(guest == request->account_id, ResultCode::LOGIN_ERROR_AUTHENTICATION_FAIL);
    const std::string holder = HolderOf(Made(Made(request->link).google).id_token);
    // Linking the same pair twice passes. A holder that already maps to another guest is refused,
    // and that includes one mapped to itself by an earlier SignInGoogle.
    Require(m_guest_of_google.try_emplace(holder, guest).first->second == guest, ResultCode::LINK_ALREADY_USED);
    return {.body = ToWire(PlatformLinkResponse())};
}

Game::Reply Game::LogIn(const std::string& body) {
    std::optional request = FromWire<LoginPlatformRequest>(body);
    if (!request) return {UNREADABLE};
    const Bytes& token = Made(request->token);
    // Admit sent the token as bytes, so it becomes a string again for the lookup. It is not erased
    // here, and one token can serve several logins.
    const auto guest = m_guest_of_token.find({token.begin(), token.end()});
    Require(guest != m_guest_of_token.end(), ResultCode::EXPIRE_ERROR);

    const Reply reply{.body = ToWire(LoginPlatformResponse{.userid = AccountOf(guest->second).user_id}),
                      .session = NewSecret()};
    // The session is stored under its guest, and that guest also becomes the current player.
    m_player = m_guest_of_session[reply.session] = guest->second;
    return reply;
}

}  // namespace StandIn
