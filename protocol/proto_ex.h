// What several screens read out of the same wire records.
#pragma once

#include <cstdint>

#include "protocol/lobby.h"

namespace ProtoEx {

// The character whom an avatar shows; there is one even when the player has chosen none.
int GetAvatarCharNo(const protos::Avatar& avatar);

// The seconds that an expedition takes in all, and those that are left of it by the server's clock, at least 0.
int64_t GetExploreSearchingTotalTime(const protos::LobbyResponse::Explore& explore);
int64_t GetExploreSearchingLeftTime(const protos::LobbyResponse::Explore& explore);

}  // namespace ProtoEx
