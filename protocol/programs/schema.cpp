#include "protocol/programs/schema.h"

#include <cstdlib>
#include <typeinfo>

#include <cxxabi.h>

#include "base/text.h"
#include "protocol/families.h"  // made by the build: every header of protocol/

namespace protos {
namespace {

std::map<std::string, SchemaEntry>& Entries() {
    static std::map<std::string, SchemaEntry> entries;
    return entries;
}

// Only the compiler knows what a type is nested in.
std::string FullName(const std::type_info& type) {
    const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                      std::free);
    return Text::Replace(Text::Replace(name.get(), "protos::", ""), "::", ".");
}

void Add(const std::type_info& type, SchemaEntry entry) {
    Entries().emplace(FullName(type), entry);
}

// Fields bring their enumerations with them.
struct EnumFinder {
    template <class Member, class Owner>
    void operator()(std::string_view, Member Owner::*, const auto&...) {
        if constexpr (std::is_enum_v<Member>) EnterInSchema<Member>();
    }
    template <NamedEnum E, class Owner>
    void operator()(std::string_view, std::vector<E> Owner::*, const auto&...) {
        EnterInSchema<E>();
    }
};

// Naming this for a type is what enters the type, before main runs.
template <class T>
const bool IS_ENTERED = [] {
    Add(typeid(T), {&TypeOf<T>(), [] { return std::shared_ptr<void>(new T()); }});
    if constexpr (Record<T>) ForEachField<T>(EnumFinder());
    return true;
}();

}  // namespace

template <class T>
void EnterInSchema() {
    static_cast<void>(&IS_ENTERED<T>);
}

const std::map<std::string, SchemaEntry>& Schema() {
    return Entries();
}

}  // namespace protos
