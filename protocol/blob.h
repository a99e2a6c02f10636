// Blobs that the server keeps for the client under keys of the client's choosing, such as the party presets.

#pragma once

#include "protocol/result_code.h"
#include "protocol/wire/message.h"

namespace protos {

// Stores one blob.
struct BlobWriteRequest {
    MESSAGE(BlobWriteRequest);
    POSTED_TO("api/blob/write", BlobWriteResponse);
    std::string FIELD(key, 1);
    Optional<Bytes> FIELD(blob, 2);
    bool FIELD(iff, 3);
    int64_t FIELD(old, 4);
};

// The reply: the blob's new revision.
struct BlobWriteResponse {
    MESSAGE(BlobWriteResponse);
    ResultCode FIELD(result, 1);
    int64_t FIELD(revision, 2);
};

// Fetches the blobs of several keys.
struct BlobReadRequest {
    MESSAGE(BlobReadRequest);
    POSTED_TO("api/blob/read", BlobReadResponse);
    std::vector<std::string> FIELD(key, 1);
    bool FIELD(revision_only, 2);
};

// The reply: those of the blobs that exist.
struct BlobReadResponse {
    // One stored blob.
    struct Record {
        MESSAGE(Record);
        std::string FIELD(key, 1);
        Optional<Bytes> FIELD(blob, 2);
        int64_t FIELD(revision, 3);
    };

    MESSAGE(BlobReadResponse);
    ResultCode FIELD(result, 1);
    std::vector<Record> FIELD(records, 2);
};

}  // namespace protos
