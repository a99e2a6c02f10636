/*
 * Compares two values of one type and shows a value as text for the log. SameValue and DumpValue
 * choose by kind, and their helpers call them again for whatever lies inside, so both reach all
 * the way down. They meet in DumpFields, which compares each field with that of a fresh record to
 * leave out the defaults.
 */
#include "base/record_tools.h"

#include <algorithm>

#include "base/json.h"
#include "base/text.h"

namespace {

bool SameElements(Elements a, Elements b) {
    // The types come first because both sides are then read by a's type. Polymorphic fields that
    // hold objects of different classes differ here, before any field is looked at.
    if (a.type != b.type || a.count != b.count) return false;
    for (size_t i = 0; i < a.count; ++i) {
        if (!SameValue(*a.type, a[i], b[i])) return false;
    }
    return true;
}

bool SameEntries(const ValueType& type, const void* a, const void* b) {
    // The order of the entries doesn't count: each entry needs a partner with the same key and
    // value, and maps of different sizes differ.
    return std::ranges::is_permutation(type.entries(a), type.entries(b), [&](MapEntry one, MapEntry other) {
        return SameValue(*type.key, one.key, other.key) && SameValue(*type.element, one.value, other.value);
    });
}

std::string DumpNumber(const ValueType& type, const void* value) {
    // Only an enumeration has a table of members. A value without a name in it is shown as its
    // number.
    const EnumTable::Member* member = type.members ? type.members().Find(LoadNumber<int32_t>(value)) : nullptr;
    if (member) return std::string(member->name);
    return WithNumberType(type.kind, [&]<class Number>(Number) { return Text::Format(LoadNumber<Number>(value)); });
}

std::string DumpFields(const ValueType& type, const void* record) {
    std::vector<std::string> fields;
    for (const Field& field : type.fields()) {
        // A nested record that is unchanged throughout is left out as a whole, and so is a secret
        // that still has its default.
        if (SameValue(*field.type, field.In(record), field.In(type.fresh()))) continue;
        // The text of a secret is not even built, whatever its kind.
        const std::string value = field.is_secret ? "<hidden>" : DumpValue(*field.type, field.In(record));
        fields.push_back(Text::Fill("{0}: {1}", field.name, value));
    }
    return Text::Fill("{0}{{{1}}}", type.name, Text::Join(fields, ", "));
}

std::string DumpElements(Elements elements) {
    std::vector<std::string> texts;
    for (size_t i = 0; i < elements.count; ++i) texts.push_back(DumpValue(*elements.type, elements[i]));
    return Text::Join(texts, ", ");
}

std::string DumpEntries(const ValueType& type, const void* map) {
    std::vector<std::string> texts;
    for (const MapEntry& entry : type.entries(map)) {
        texts.push_back(Text::Fill("{0}: {1}", DumpValue(*type.key, entry.key), DumpValue(*type.element, entry.value)));
    }
    return Text::Join(texts, ", ");
}

}  // namespace

bool SameValue(const ValueType& type, const void* a, const void* b) {
    const auto same_field = [&](const Field& field) { return SameValue(*field.type, field.In(a), field.In(b)); };
    switch (type.kind) {
        case ValueKind::Text: return ValueAs<std::string>(a) == ValueAs<std::string>(b);
        case ValueKind::Block: return ValueAs<Bytes>(a) == ValueAs<Bytes>(b);
        case ValueKind::Record: return std::ranges::all_of(type.fields(), same_field);
        case ValueKind::Map: return SameEntries(type, a, b);
        case ValueKind::Optional:
        case ValueKind::Poly:
        case ValueKind::List: return SameElements(type.elements(a), type.elements(b));
        // Compares the bytes of flags, numbers and enumerations. So 0.0 and -0.0 differ, while a
        // NaN equals one with the same bits.
        default: return std::memcmp(a, b, type.size) == 0;
    }
}

std::string DumpValue(const ValueType& type, const void* value) {
    switch (type.kind) {
        case ValueKind::Bool: return ValueAs<bool>(value) ? "true" : "false";
        // JSON quotes and escapes the text, so a line break inside it does not split the line in
        // the log.
        case ValueKind::Text: return Json(ValueAs<std::string>(value)).ToString();
        case ValueKind::Block: return Text::Fill("<{0} bytes>", ValueAs<Bytes>(value).size());
        case ValueKind::Record: return DumpFields(type, value);
        case ValueKind::Map: return Text::Fill("{{{0}}}", DumpEntries(type, value));
        case ValueKind::List: return Text::Fill("[{0}]", DumpElements(type.elements(value)));
        case ValueKind::Optional:
        // The count is checked first, since no elements would give an empty text instead of a
        // word.
        case ValueKind::Poly: return type.elements(value).count > 0 ? DumpElements(type.elements(value)) : "none";
        default: return DumpNumber(type, value);
    }
}
