// Blobs that the server keeps for the player. What they hold is the caller's business.
#pragma once

#include <string>
#include <vector>

#include "base/record_graph.h"
#include "net/request.h"
#include "protocol/blob.h"

using BlobRecords = std::vector<protos::BlobReadResponse::Record>;

// Stores bytes under a key, in place of what was there.
Request<> ReqBlobWriteWithString(std::string key, std::string_view data);

// The same for a record, as an object graph.
template <Record T>
Request<> ReqBlobWrite(std::string key, const T& data) {
    return ReqBlobWriteWithString(std::move(key), ToGraph(data));
}

// Answers those of the blobs that the reply holds, in the server's order. A read is never refused: a blob that the
// server withholds is like one that was never stored.
Request<BlobRecords> ReqBlobReadOnlyMultiple(std::vector<std::string> keys);
Request<BlobRecords> ReqBlobReadOnlyOne(std::string key);
