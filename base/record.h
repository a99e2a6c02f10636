// Records: plain structs that name each field once. JSON text, cache files, the wire form, comparison and the log's
// dump all follow from that one declaration.
//
//     struct Gift {
//         RECORD(Gift);                         // or RECORD(Gift, BaseRecord)
//         std::string FIELD(sender, 1);         // 1 is its number on the wire
//         int FIELD_DEFAULT(quantity, 10, 2);   // starts as 10 instead of 0
//         std::string FIELD(token, 3, SECRET);  // hidden in dumps
//         bool was_shown = false;               // no field: never stored or sent
//     };
//
// A field is a flag, a 32- or 64-bit number, a 32-bit enumeration, a std::string, Bytes, a record, or an Optional,
// std::optional, Poly, std::vector or std::map of these. A list of flags is a std::vector<Flag>. Records nested in a
// record are declared above its RECORD line.
//
// A folder may give fields options of its own kind, such as the column that fills them, and fields of other types. It
// reads them with ForEachField.
#pragma once

#include <concepts>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "base/enum.h"
#include "base/field_table.h"
#include "base/optional.h"

// The option that keeps a field out of every dump.
inline constexpr struct SecretOption {
} SECRET;

// A flag that can be the element of a list; std::vector<bool> has no elements to point at.
struct Flag {
    Flag(bool on = false) : value(on) {}
    operator bool() const { return value; }

    bool value;
};

// The fields of a record are overloads of VisitField, told apart by their place in the declaration.
template <int>
struct FieldPlace {};

#define RECORD(Name, ...)                                          \
    using RecordSelf = Name;                                       \
    using RecordBase = FirstType<__VA_ARGS__ __VA_OPT__(, ) void>; \
    static constexpr std::string_view RECORD_NAME = #Name;         \
    static constexpr int RECORD_START = __COUNTER__;               \
    static void VisitField(FieldPlace<0>, auto&) {}                \
    static_assert(!RECORD_NAME.empty() && RECORD_START >= 0)

#define FIELD(name, ...) \
    name{};              \
    DESCRIBE_FIELD(__COUNTER__ - RECORD_START, name, __VA_ARGS__)

#define FIELD_DEFAULT(name, value, ...) \
    name = value;                       \
    DESCRIBE_FIELD(__COUNTER__ - RECORD_START, name, __VA_ARGS__)

// A field whose class constructs itself. Without an initializer the compiler leaves its constructor and destructor
// alone until they are used, which counts in a header with hundreds of lists.
#define FIELD_OBJECT(name, ...) \
    name;                       \
    DESCRIBE_FIELD(__COUNTER__ - RECORD_START, name, __VA_ARGS__)

// The last line fails to compile when another record was declared between two fields.
#define DESCRIBE_FIELD(place, name, ...)                                              \
    static void VisitField(FieldPlace<place>, auto& visit) {                          \
        visit(std::string_view(#name), &RecordSelf::name __VA_OPT__(, ) __VA_ARGS__); \
    }                                                                                 \
    static_assert(std::is_void_v<decltype(VisitField(FieldPlace<place - 1>(), SECRET))>)

template <class First, class...>
struct FirstOf {
    using Type = First;
};
template <class... Types>
using FirstType = typename FirstOf<Types...>::Type;

template <class T>
concept Record = std::same_as<typename T::RecordSelf, T>;

// Walks the fields that a record declares itself. A class whose fields are private has this as its friend.
struct OwnFields {
    template <Record T, int place = 1>
    static consteval int Count() {
        if constexpr (requires { T::VisitField(FieldPlace<place>(), SECRET); }) {
            return Count<T, place + 1>();
        } else {
            return place - 1;
        }
    }

    template <Record T>
    static void ForEach(auto& visit) {
        [&]<int... before>(std::integer_sequence<int, before...>) {
            (T::VisitField(FieldPlace<before + 1>(), visit), ...);
        }(std::make_integer_sequence<int, Count<T>()>());
    }
};

// Calls visit(name, member pointer, options...) for every field in the order of declaration, base class first.
template <Record T, class Visitor>
void ForEachField(Visitor&& visit) {
    if constexpr (!std::is_void_v<typename T::RecordBase>) ForEachField<typename T::RecordBase>(visit);
    OwnFields::ForEach<T>(visit);
}

// How C++ types become their run-time descriptions. Only TypeOf, below, is for use.
namespace RecordDetail {

template <class T>
constexpr ValueType Describe();

template <class T>
inline constexpr ValueType TYPE = Describe<T>();

template <class T>
const void* Fresh() {
    static const T fresh = T();
    return &fresh;
}

inline void Apply(Field& field, int number) {
    field.number = number;
}

inline void Apply(Field& field, SecretOption) {
    field.is_secret = true;
}

void Apply(Field&, const auto&) {}

template <class T>
struct FieldCollector {
    template <class Member, class Owner>
    void operator()(std::string_view name, Member Owner::* member, const auto&... options) {
        const T& sample = ValueAs<T>(Fresh<T>());
        const auto offset = reinterpret_cast<const char*>(&(sample.*member)) - reinterpret_cast<const char*>(&sample);
        fields.push_back({name, &TYPE<Member>, static_cast<uint32_t>(offset)});
        (Apply(fields.back(), options), ...);
    }

    std::vector<Field> fields;
};

template <class T>
std::span<const Field> Fields() {
    static const std::vector<Field> fields = [] {
        FieldCollector<T> collector;
        ForEachField<T>(collector);
        return std::move(collector.fields);
    }();
    return fields;
}

template <class T>
constexpr ValueKind KindOf() {
    if constexpr (std::same_as<T, bool> || std::same_as<T, Flag>) {
        return ValueKind::Bool;
    } else if constexpr (std::same_as<T, int32_t>) {
        return ValueKind::Int32;
    } else if constexpr (std::same_as<T, uint32_t>) {
        return ValueKind::UInt32;
    } else if constexpr (std::same_as<T, int64_t>) {
        return ValueKind::Int64;
    } else if constexpr (std::same_as<T, uint64_t>) {
        return ValueKind::UInt64;
    } else if constexpr (std::same_as<T, float>) {
        return ValueKind::Float;
    } else if constexpr (std::same_as<T, double>) {
        return ValueKind::Double;
    } else if constexpr (std::is_enum_v<T> && sizeof(T) == sizeof(int32_t)) {
        return ValueKind::Enum;
    } else if constexpr (std::same_as<T, std::string>) {
        return ValueKind::Text;
    } else if constexpr (std::same_as<T, Bytes>) {
        return ValueKind::Block;
    } else if constexpr (Record<T>) {
        return ValueKind::Record;
    } else if constexpr (requires(T holder) { holder.Become(""); }) {
        return ValueKind::Poly;
    } else if constexpr (requires { typename T::mapped_type; }) {
        return ValueKind::Map;
    } else if constexpr (requires(T holder) { holder.data(), holder.emplace_back(); }) {
        return ValueKind::List;
    } else if constexpr (requires(T holder) { *holder, holder.emplace(); }) {
        return ValueKind::Optional;
    } else {
        static_assert(sizeof(T) == 0, "A field can't have this type");
    }
}

template <class T>
constexpr void DescribeOptional(ValueType& type) {
    type.element = &TYPE<typename T::value_type>;
    type.elements = [](const void* holder) {
        const T& optional = ValueAs<T>(holder);
        return Elements{&TYPE<typename T::value_type>, optional ? &*optional : nullptr, optional ? 1u : 0u};
    };
    type.add = [](void* holder) -> void* {
        T& optional = ValueAs<T>(holder);
        return optional ? &*optional : &optional.emplace();
    };
}

template <class T>
constexpr void DescribePoly(ValueType& type) {
    type.elements = [](const void* holder) { return ValueAs<T>(holder).Held(); };
    type.become = [](void* holder, std::string_view class_name) { return ValueAs<T>(holder).Become(class_name); };
}

template <class T>
void* Extend(void* holder, size_t count) {
    T& list = ValueAs<T>(holder);
    list.resize(list.size() + count);
    return list.data() + list.size() - count;
}

template <class T>
constexpr void DescribeList(ValueType& type) {
    type.element = &TYPE<typename T::value_type>;
    type.elements = [](const void* holder) {
        const T& list = ValueAs<T>(holder);
        return Elements{&TYPE<typename T::value_type>, list.data(), list.size()};
    };
    type.extend = &Extend<T>;
    type.add = [](void* holder) { return Extend<T>(holder, 1); };
}

template <class T>
constexpr void DescribeMap(ValueType& type) {
    type.key = &TYPE<typename T::key_type>;
    type.element = &TYPE<typename T::mapped_type>;
    type.entries = [](const void* map) {
        std::vector<MapEntry> entries;
        for (const auto& [key, value] : ValueAs<T>(map)) entries.push_back({&key, &value});
        return entries;
    };
    type.insert = [](void* map, const std::function<void(void*)>& read_key) -> void* {
        typename T::key_type key{};
        read_key(&key);
        return &ValueAs<T>(map)[std::move(key)];
    };
}

template <class T>
void Renew(void* value) {
    std::destroy_at(static_cast<T*>(value));
    std::construct_at(static_cast<T*>(value));
}

template <class T>
constexpr ValueType Describe() {
    constexpr ValueKind KIND = KindOf<T>();
    ValueType type{.kind = KIND, .size = sizeof(T), .reset = &Renew<T>};
    if constexpr (NamedEnum<T>) type.members = &EnumTableOf<T>;
    if constexpr (KIND == ValueKind::Optional) DescribeOptional<T>(type);
    if constexpr (KIND == ValueKind::Poly) DescribePoly<T>(type);
    if constexpr (KIND == ValueKind::List) DescribeList<T>(type);
    if constexpr (KIND == ValueKind::Map) DescribeMap<T>(type);
    if constexpr (KIND == ValueKind::Record) {
        type.name = T::RECORD_NAME;
        type.fields = &Fields<T>;
        type.fresh = &Fresh<T>;
    }
    return type;
}

}  // namespace RecordDetail

// The run-time description of a record, or of any other type that a field can have.
template <class T>
constexpr const ValueType& TypeOf() {
    return RecordDetail::TYPE<T>;
}
