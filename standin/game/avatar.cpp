// The player's avatar: a character that was once gained, or a skin that is owned.
#include <algorithm>

#include "protocol/account.h"
#include "protocol/proto_ex.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

// Everybody may have the one that is shown before any choice.
void Choose(Call& call, const AvatarRequest& request, AvatarResponse&) {
    if (request.skin_id == 0) {
        Require(call.account.gains.contains(request.char_no) || request.char_no == ProtoEx::GetAvatarCharNo({}));
    } else {
        Require(std::ranges::count(call.account.skins, request.skin_id) > 0);
        Require(Require(call.tables.GetSkinData(request.skin_id)).char_id == request.char_no);
    }
    call.account.profile.avatar = Avatar{.char_no = request.char_no, .skin_id = request.skin_id};
}

const Routes ROUTES(Choose);

}  // namespace
}  // namespace StandIn
