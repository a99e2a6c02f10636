#include "protocol/proto_ex.h"

#include <algorithm>

#include "base/utility_time.h"

namespace ProtoEx {
namespace {

constexpr int DEFAULT_AVATAR_CHAR_NO = 17;

}  // namespace

int GetAvatarCharNo(const protos::Avatar& avatar) {
    return avatar.char_no != 0 ? avatar.char_no : DEFAULT_AVATAR_CHAR_NO;
}

int64_t GetExploreSearchingTotalTime(const protos::LobbyResponse::Explore& explore) {
    return int64_t{SecondsOf(explore.finish_at)} - SecondsOf(explore.start_at);
}

int64_t GetExploreSearchingLeftTime(const protos::LobbyResponse::Explore& explore) {
    // The server's clock may be a little ahead, and nobody is away for longer than the way takes.
    const int64_t left = SecondsOf(explore.finish_at) - UtilityTime::curUnixTime();
    return std::max<int64_t>(std::min<int64_t>(left, GetExploreSearchingTotalTime(explore)), 0);
}

}  // namespace ProtoEx
