// Authored fields: the FIELDs of a component or an asset, as outlines fill them and deep copies carry them.
//
// Such a field is whatever ReadWord reads, an ENUM, a Ref to a node or component of the same tree, an AssetRef, a
// record or a std::vector of these. Any other type that can be assigned, such as a handler list, is only copied.
#pragma once

#include <functional>
#include <span>
#include <string_view>
#include <vector>

#include "base/record.h"
#include "platform/content/asset.h"
#include "platform/content/outline.h"
#include "platform/scene/copy_map.h"

class Node;

// Like RECORD, for a class whose fields may be private.
#define AUTHORED(Class, ...)   \
    friend struct ::OwnFields; \
    RECORD(Class __VA_OPT__(, ) __VA_ARGS__)

// How the names in an outline become references.
struct Links {
    // The asset that `$name` stands for. A missing one is logged and gives none; one of another kind is an error.
    AssetRef<Asset> FindAsset(const Word& word, TypeTag kind) const;
    // The node that a word names, or its component of a kind; see template.h.
    ObjectId FindInTree(const Word& word, TypeTag kind) const;

    std::function<AssetRef<Asset>(std::string_view name)> assets;
    // The node whose component is being read, if any.
    const Node* node = nullptr;
};

// What can be done with a field, whatever its type.
struct AuthoredType {
    void (*read)(const Word& word, void* value, const Links& links);
    void (*copy)(const void* source, void* value, const CopyMap& copies);
    // For an AssetRef the kind that it holds, else null.
    TypeTag asset_kind;
};

// One field of one object. Its name is the member's, without a leading "m_".
struct AuthoredField {
    std::string_view name;
    void* value;
    const AuthoredType* type;
};

using AuthoredFields = std::vector<AuthoredField>;

// The field of a name, or null.
const AuthoredField* FindField(const AuthoredFields& fields, std::string_view name);
// Fills fields from words: `name=value`, or the bare name of a flag to set it. Raises a ContentError.
void ReadFields(std::span<const Word> words, const AuthoredFields& fields, const Links& links);

template <class T>
AuthoredFields FieldsOf(T& owner);

// How each type is read and followed into a copy.
namespace AuthoredDetail {

int32_t ReadEnum(const Word& word, const EnumTable& table);
std::span<const Word> ItemsOf(const Word& word, Word::Form form);

template <class T>
struct Rules {
    static void Read(const Word& word, T& value, const Links& links) {
        if constexpr (requires { ReadWord(word, value); }) {
            ReadWord(word, value);
        } else if constexpr (NamedEnum<T>) {
            value = static_cast<T>(ReadEnum(word, EnumTableOf<T>()));
        } else if constexpr (Record<T>) {
            ReadFields(ItemsOf(word, Word::Form::Record), FieldsOf(value), links);
        } else {
            word.Fail("can only be set by code");
        }
    }
    static void Follow(T& value, const CopyMap& copies) {
        if constexpr (requires { value.FollowCopies(copies); }) {
            value.FollowCopies(copies);
        } else if constexpr (Record<T>) {
            for (const AuthoredField& field : FieldsOf(value)) field.type->copy(field.value, field.value, copies);
        }
    }
};

template <class T>
struct Rules<Ref<T>> {
    static void Read(const Word& word, Ref<T>& value, const Links& links) {
        value = Ref<T>::FromId(links.FindInTree(word, TagOf<T>()));
    }
    static void Follow(Ref<T>& value, const CopyMap& copies) { value = Ref<T>::FromId(copies.Follow(value.Id())); }
};

template <class T>
struct Rules<AssetRef<T>> {
    static void Read(const Word& word, AssetRef<T>& value, const Links& links) {
        value = AssetRef<T>(links.FindAsset(word, TagOf<T>()).Id());
    }
    static void Follow(AssetRef<T>&, const CopyMap&) {}
};

template <class T>
struct Rules<std::vector<T>> {
    static void Read(const Word& word, std::vector<T>& list, const Links& links) {
        list.clear();
        for (const Word& item : ItemsOf(word, Word::Form::List)) Rules<T>::Read(item, list.emplace_back(), links);
    }
    static void Follow(std::vector<T>& list, const CopyMap& copies) {
        for (T& item : list) Rules<T>::Follow(item, copies);
    }
};

template <class T>
inline constexpr TypeTag ASSET_KIND = nullptr;
template <class T>
inline constexpr TypeTag ASSET_KIND<AssetRef<T>> = TagOf<T>();

template <class T>
inline constexpr AuthoredType TYPE{
    [](const Word& word, void* value, const Links& links) { Rules<T>::Read(word, *static_cast<T*>(value), links); },
    [](const void* source, void* value, const CopyMap& copies) {
        if (value != source) *static_cast<T*>(value) = *static_cast<const T*>(source);
        Rules<T>::Follow(*static_cast<T*>(value), copies);
    },
    ASSET_KIND<T>};

void AddField(AuthoredFields& fields, std::string_view member_name, void* value, const AuthoredType& type);

}  // namespace AuthoredDetail

// The fields of a record, a component or an asset, base class first.
template <class T>
AuthoredFields FieldsOf(T& owner) {
    AuthoredFields fields;
    ForEachField<T>([&]<class Value, class Class>(std::string_view name, Value Class::* member, const auto&...) {
        AuthoredDetail::AddField(fields, name, &(owner.*member), AuthoredDetail::TYPE<Value>);
    });
    return fields;
}
