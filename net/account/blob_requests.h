// Blobs that the server keeps for the player. What they hold is the caller's business.
#pragma once

#include <string>
#include <vector>

#include "net/request.h"
#include "protocol/blob.h"

using BlobRecords = std::vector<protos::BlobReadResponse::Record>;

// Stores bytes under a key, in place of what was there.
Request<> ReqBlobWriteWithString(std::string key, std::string_view data);

// Answers those of the blobs that the reply holds, in the server's order. A read is never refused: a blob that the
// server withholds is like one that was never stored.
Request<BlobRecords> ReqBlobReadOnlyMultiple(std::vector<std::string> keys);
