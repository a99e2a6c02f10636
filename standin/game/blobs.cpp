// What the client stores under keys of its own, such as the party presets.
#include "protocol/blob.h"
#include "standin/game/routes.h"

namespace StandIn {
namespace {

struct Blobs {
    RECORD(Blobs);
    using ByKey = std::map<std::string, BlobReadResponse::Record>;
    ByKey FIELD(records);
};

void Read(Call& call, const BlobReadRequest& request, BlobReadResponse& reply) {
    const Blobs::ByKey& records = call.Part<Blobs>().records;
    for (const std::string& key : request.key) {
        if (records.contains(key)) reply.records.push_back(records.at(key));
    }
}

void Write(Call& call, const BlobWriteRequest& request, BlobWriteResponse& reply) {
    BlobReadResponse::Record& record = call.Part<Blobs>().records[request.key];
    record.key = request.key;
    record.blob = request.blob;
    reply.revision = ++record.revision;
}

const Routes ROUTES(Read, Write);

}  // namespace
}  // namespace StandIn
