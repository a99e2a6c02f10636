/*
 * Stores and reads the player's blobs. A read runs on two requests: the inner exchange with the
 * server, and the one handed to the caller, which succeeds with any reply, even a refusal.
 */
#include "net/account/blob_requests.h"

#include "net/send.h"

using namespace protos;

Request<> ReqBlobWriteWithString(std::string key, std::string_view data) {
    return Send(BlobWriteRequest{.key = std::move(key), .blob = Bytes(data.begin(), data.end())});
}

Request<BlobRecords> ReqBlobReadOnlyMultiple(std::vector<std::string> keys) {
    Request<BlobRecords> read;
    const auto hand_over = [read](BlobReadResponse& reply) { read.Succeed(std::move(reply.records)); };
    const Request<> exchange = Send(BlobReadRequest{.key = std::move(keys)}, hand_over, hand_over).Quietly();
    exchange.Then([read](const Outcome& outcome) {
        // Not done yet means that no reply reached hand_over.
        if (!read.IsDone()) read.Fail(outcome);
    });
    read.trouble = exchange.trouble;
    return read;
}
