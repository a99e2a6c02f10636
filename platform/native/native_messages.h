// How the device's own services answer: by the name of a node and the name of an operation.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <type_traits>

#include "platform/scene/component.h"

namespace NativeMessages {

// At the start of the next frame, calls the operation on each component of that node for which the table lists it.
// A message that reaches nobody is logged. Any thread may call this.
void Send(std::string node_name, std::string operation, std::string text = {});

using Operation = std::function<void(Component& receiver, const std::string& text)>;
bool Register(std::string_view name, TypeTag kind, Operation operation);

template <class T, class Method>
bool Register(std::string_view name, Method method) {
    return Register(name, TagOf<T>(), [method](Component& receiver, [[maybe_unused]] const std::string& text) {
        if constexpr (std::is_invocable_v<Method, T&>) {
            (static_cast<T&>(receiver).*method)();
        } else {
            (static_cast<T&>(receiver).*method)(text);
        }
    });
}

}  // namespace NativeMessages

// Puts a public member function of a component, which takes one text or nothing, into the table. Nothing else can be
// reached by a message.
#define NATIVE_OPERATION(Class, Method) \
    const bool IS_NATIVE_##Class##_##Method = NativeMessages::Register<Class>(#Method, &Class::Method)
