// What a reply that says OK can't lack. Without it the player would be worse off than with no reply.
#pragma once

#include "protocol/arena.h"
#include "protocol/crusade.h"
#include "protocol/explore.h"
#include "protocol/guild.h"
#include "protocol/lobby.h"
#include "protocol/shop.h"

namespace protos {

// A quick request is content with the time. A full one also needs profile, wallet and stamina:
// with now and profile but no wallet, the reply is good for quick and not for full.
inline bool Answers(const LobbyRequest& request, const LobbyResponse& reply) {
    return reply.now && (request.quick || (reply.profile && reply.wallet && reply.stamina));
}
inline bool Answers(const ExploreStartRequest&, const ExploreStartResponse& reply) {
    return reply.start && reply.finish;
}
inline bool Answers(const CrusadeContinueRequest&, const CrusadeContinueResponse& reply) {
    // An explicit conversion to bool, such as std::optional has, is applied by itself within &&
    // but not in a return, so a lone field is cast.
    return static_cast<bool>(reply.step);
}
inline bool Answers(const CrusadeSelectCardRequest&, const CrusadeSelectCardResponse& reply) {
    return static_cast<bool>(reply.step);
}
inline bool Answers(const GuildInfoRequest&, const GuildInfoResponse& reply) {
    return static_cast<bool>(reply.info);
}
inline bool Answers(const ArenaInfoRequest&, const ArenaInfoResponse& reply) {
    return static_cast<bool>(reply.info_at);
}
inline bool Answers(const LimShopInfoRequest&, const LimShopInfoResponse& reply) {
    return static_cast<bool>(reply.info);
}

}  // namespace protos
