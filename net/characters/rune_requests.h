// Requests that mount, raise, lock and recycle runes. Runes and characters are named by their instance ids.
#pragma once

#include <cstdint>
#include <vector>

#include "net/request.h"

// Puts a rune into a socket, which counts from 1, or empties the socket.
Request<> ReqRuneMount(int64_t char_id, int socket_no, int64_t rune_id, bool b_want_equip);
// Awakens a rune, for which the victim is used up.
Request<> ReqRuneAwake(int64_t target_id, int64_t victim_id, int want_awaken);
// Raises a rune by one level at the table's price. Without the rune or a next level it fails, and nothing is sent.
Request<> ReqRuneEnchant(int64_t rune_id);
// Locks those that are unlocked, and unlocks the others.
Request<> ReqRuneLock(const std::vector<int64_t>& rune_ids);
// Turns runes into rune points.
Request<> ReqRuneRecycle(std::vector<int64_t> rune_ids);
