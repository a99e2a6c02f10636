/*
 * Both functions share one local Write, which adds the node's path when there is a context.
 */
#include "core/dormant/debug.h"

#include "platform/scene/node.h"

namespace {

void Write(Log::Kind kind, std::string_view message, const Node* context) {
    // "Lost" about the node UI/Bar becomes "Lost (UI/Bar)".
    Log::Write(kind, context ? Text::Fill("{0} ({1})", message, context->Path()) : std::string(message));
}

}  // namespace

void Debug::LogError(std::string_view message, const Node* context) {
    Write(Log::Kind::Error, message, context);
}

void Kiln::Trace::Log(std::string_view message, const Node* context) {
    Write(::Log::Kind::Information, message, context);
}
