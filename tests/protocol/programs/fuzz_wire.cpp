// fuzz-wire: reads any bytes as any message. The first two bytes of an input choose the message.

#include <algorithm>
#include <cstdlib>

#include <sanitizer/allocator_interface.h>

#include "protocol/programs/schema.h"
#include "protocol/wire/wire.h"

namespace {

// Every message, and the size of the largest.
struct Targets {
    Targets() {
        for (const auto& [name, entry] : protos::Schema()) {
            if (entry.type->kind != ValueKind::Record) continue;
            messages.push_back(entry);
            largest = std::max(largest, entry.type->size);
            // Its tables are made now, so that they don't count against an input.
            protos::WriteMessage(*entry.type, entry.make().get());
        }
    }

    std::vector<protos::SchemaEntry> messages;
    size_t largest = 0;
};

void Require(bool condition) {
    if (!condition) std::abort();
}

// What was read can be written, and comes back the same.
void CheckRoundTrip(const protos::SchemaEntry& entry, const void* message) {
    const std::string bytes = protos::WriteMessage(*entry.type, message);
    const std::shared_ptr<void> again = entry.make();
    Require(!protos::ReadMessage(*entry.type, again.get(), bytes));
    Require(protos::WriteMessage(*entry.type, again.get()) == bytes);
}

}  // namespace

extern "C" int LLVMFuzzerTestOneInput(const uint8_t* data, size_t size) {
    static const Targets targets;
    if (size < 2) return -1;
    const protos::SchemaEntry& entry = targets.messages[LoadNumber<uint16_t>(data) % targets.messages.size()];
    const std::string_view bytes(reinterpret_cast<const char*>(data) + 2, size - 2);
    const std::shared_ptr<void> message = entry.make();

    const size_t before = __sanitizer_get_current_allocated_bytes();
    const bool is_read = !protos::ReadMessage(*entry.type, message.get(), bytes);
    // A record takes at least two bytes, and a list has room for at most twice what it holds.
    Require(__sanitizer_get_current_allocated_bytes() <= before + bytes.size() * targets.largest);

    if (is_read) CheckRoundTrip(entry, message.get());
    return 0;
}
