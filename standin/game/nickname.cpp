// The player's name. The first change is free, and every other costs diamonds.
#include <algorithm>

#include "data/local_game_data.h"
#include "protocol/account.h"
#include "protocol/lobby.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

struct Renaming {
    RECORD(Renaming);

    // Stays false when a change is paid for, so a player who pays first keeps the free one.
    bool FIELD(used_free_change);
    // The names of other players.
    std::vector<std::string> FIELD(taken);
};

void Change(Call& call, const ChangeNickRequest& request, ChangeNickResponse& reply) {
    Renaming& renaming = call.Part<Renaming>();
    // The name is checked before anything is used up, so a bad name costs neither the free change
    // nor diamonds.
    Require(!request.new_nick.empty(), ResultCode::LOGIN_ERROR_NICKNAME_MALFORMED);
    Require(request.new_nick != call.account.profile.nickname, ResultCode::CHANGE_NICK_ERROR_SAME_NICK);
    Require(std::ranges::count(renaming.taken, request.new_nick) == 0, ResultCode::CHANGE_NICK_ERROR_DUPLICATED);
    if (request.want_free) {
        // The old value is what counts: false lets the first free change pass and marks it used,
        // true refuses the next.
        Require(!std::exchange(renaming.used_free_change, true));
    } else {
        // The balance is told only when the change was paid for.
        reply.remain_dia = call.Pay({"DIA:0", call.tables.ConstData().nickname_change_dia}, ResultCode::BAD_REQUEST);
    }
    reply.new_nick = call.account.profile.nickname = request.new_nick;
    reply.remain_free = !renaming.used_free_change;
}

void TellFreeChange(Call& call, const LobbyRequest&, LobbyResponse& reply) {
    reply.free_renick = !call.Part<Renaming>().used_free_change;
}

// nickname-taken TEXT: another player is called so.
void NameTaken(Call& call, const Words& words) {
    // Names get into this list only here; the player's own changes do not add to it.
    call.Part<Renaming>().taken.push_back(words.Text(0));
}

const Routes ROUTES(Change);
const Shares SHARES(TellFreeChange);
const Verb NAME_TAKEN("nickname-taken", NameTaken);

}  // namespace
}  // namespace StandIn
