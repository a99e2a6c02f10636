// Log entries that tell which node they are about.
#pragma once

#include <exception>
#include <string_view>

#include "base/log.h"
#include "platform/device/device.h"

class Node;

// Each writes its message as it stands, with the path of the context after it.
namespace Debug {

void LogError(std::string_view message, const Node* context = nullptr);
// Information that also a shipped client writes. It is no error.
inline void LogCritical(std::string_view message) {
    Log::Info(message);
}
inline void LogException(const std::exception& exception) {
    Log::Exception(exception);
}
inline bool isDebugBuild() {
    return Device::IsDebugBuild();
}

}  // namespace Debug

namespace Kiln::Trace {

// Writes information.
void Log(std::string_view message, const Node* context = nullptr);

}  // namespace Kiln::Trace
