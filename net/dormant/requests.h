// Requests that nothing sends today.
#pragma once

#include "base/record_graph.h"
#include "net/account/blob_requests.h"
#include "state/goods/shop_counts.h"

// The developers' login by name and password. It opens that user's session in place of the present one, and answers
// with the user's id.
Request<int64_t> ReqLogin(std::string login_id, std::string password);

// Answers whether any mail is waiting, and changes nothing.
Request<bool> ReqCheckMail();

// Fetches what was bought in the five standard shops, unless that is known.
Request<> ReqShopInfo();
// Buys new offers for diamonds.
Request<> ReqLimitShopReset(LimitShopType shop, int dia, int has_dia);

// Reports a story as seen, and answers its reward. For a story without one nothing is sent, and it fails.
Request<protos::InventoryDelta> ReqStoryComplete(std::string_view story_id);

// Stores a record, as an object graph.
template <Record T>
Request<> ReqBlobWrite(std::string key, const T& data) {
    return ReqBlobWriteWithString(std::move(key), ToGraph(data));
}
Request<BlobRecords> ReqBlobReadOnlyOne(std::string key);
