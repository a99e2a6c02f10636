// How a message is declared. It is a record whose fields have numbers:
//
//     struct Gift {
//         MESSAGE(Gift);
//         std::string FIELD(sender, 1);
//         Optional<Item> FIELD(item, 2);
//         std::vector<int64_t> FIELD(receivers, 5);
//     };
//
// A field is a bool, an int, an int64_t, an enumeration, a double or a std::string, each 0 or empty until it is set;
// an Optional message or Optional<Bytes>, whose absence carries meaning; or a std::vector. A name that C++ keeps for
// itself ends in an underscore. Nothing else is needed: protocol/wire/wire.h reads and writes it, and the schema lists
// it.
//
// In the family headers a request says where it is POSTED_TO, and its reply stands right below it. "No path" marks an
// exchange that the client never starts. A `ttl` is how many seconds a reply stays good.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "base/record.h"

namespace protos {

// Enters a type into the schema. It is defined in the one source that lists them all; everywhere else it is only
// named, never called, so that including a family builds no tables.
template <class T>
void EnterInSchema();

}  // namespace protos

// The one field without a number keeps, as they arrived, the fields that this client doesn't know.
#define MESSAGE(Name)                    \
    RECORD(Name);                        \
    static void Enter() {                \
        ::protos::EnterInSchema<Name>(); \
    }                                    \
    Optional<Bytes> FIELD(unknown_fields)

// The path of a request and the message that answers it, for the client and the server alike.
#define POSTED_TO(path, ReplyName)                 \
    static constexpr std::string_view PATH = path; \
    using Response = struct ReplyName
