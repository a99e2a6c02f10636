// Where the chat server would be. There is none, so the address leads nowhere.
#include "protocol/account.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

void TellChatServer(Call&, const protos::GetChatServerRequest&, protos::GetChatServerResponse& reply) {
    reply.address = "chat.invalid:7000";
    reply.token = "stand-in";
}

const Routes ROUTES(TellChatServer);

}  // namespace
}  // namespace StandIn
