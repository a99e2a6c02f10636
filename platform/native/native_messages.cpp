/*
 * Carries a text to components by name. Registration fills a table of names, component types and
 * operations; Send only queues a delivery on the loop, which later finds the node and runs the
 * matching entries there.
 */
#include "platform/native/native_messages.h"

#include <vector>

#include "base/log.h"
#include "platform/loop/loop.h"
#include "platform/scene/guarded.h"
#include "platform/scene/scene.h"

namespace NativeMessages {
namespace {

struct Entry {
    std::string_view name;
    TypeTag kind;
    Operation operation;
};

// Registrations run while static objects are initialised, in no fixed order across files, so the
// table is made at its first use.
std::vector<Entry>& Table() {
    static std::vector<Entry> table;
    return table;
}

void Deliver(const std::string& node_name, const std::string& operation, const std::string& text) {
    const Ref<Node> node = Scene::Find(node_name);
    bool was_heard = false;
    for (const Ref<Component>& receiver : node->GetAll<Component>()) {
        for (const Entry& entry : Table()) {
            // The receiver is tested for each entry, because an operation that ran before may have
            // destroyed it.
            if (!receiver || entry.name != operation || !receiver->Is(entry.kind)) continue;
            was_heard = true;
            Guarded([&] { entry.operation(*receiver, text); });
        }
    }
    if (!was_heard) Log::Error("The native message {0} has no receiver on {1}", operation, node_name);
}

}  // namespace

void Send(std::string node_name, std::string operation, std::string text) {
    Loop::Post(std::bind_front(Deliver, std::move(node_name), std::move(operation), std::move(text)));
}

bool Register(std::string_view name, TypeTag kind, Operation operation) {
    Table().push_back({name, kind, std::move(operation)});
    return true;
}

}  // namespace NativeMessages
