/*
 * Fills fields from the words of an outline: each word is matched to a field by name, and the
 * field's type converts it in place. References go through Links, which asks a callback for assets
 * and searches the tree for nodes. A word that doesn't fit raises an error, while a missing asset
 * is only logged.
 */
#include "platform/content/authored.h"

#include <algorithm>

#include "base/log.h"
#include "platform/scene/node.h"

namespace {

// Searches below the start, then below its parent and so on upward, so the match in the smallest
// surrounding subtree wins.
Ref<Node> FindNearest(const Node& from, std::string_view name) {
    if (name == ".") return from.FindChild("");
    const Ref<Node> found = from.FindBelow(name);
    return found || !from.Parent() ? found : FindNearest(*from.Parent(), name);
}

void ReadField(const Word& word, const AuthoredFields& fields, const Links& links) {
    // Without a key, the text itself is the field's name, and only a bool can be set that way.
    const bool bare = word.key.empty();
    const AuthoredField* field = FindField(fields, bare ? word.text : word.key);
    if (!field) word.Fail("names no field");
    if (!bare) return field->type->read(word, field->value, links);
    if (field->type != &AuthoredDetail::TYPE<bool>) word.Fail("needs a value");
    *static_cast<bool*>(field->value) = true;
}

}  // namespace

AssetRef<Asset> Links::FindAsset(const Word& word, TypeTag kind) const {
    if (word.form != Word::Form::AssetName) word.Fail("is no asset; write $name");
    // Only the part before a colon is looked up: "sheet:icon" asks for "sheet". Without a colon
    // the whole text is the name.
    const std::string name = word.text.substr(0, word.text.find(':'));
    AssetRef<Asset> asset = assets ? assets(name) : nullptr;
    if (!asset) Log::Warning("The asset {0} is referred to, but missing.", name);
    if (asset && !asset->Is(kind)) word.Fail(Text::Fill("is a {0}, which does not fit here", asset->Kind()));
    return asset;
}

ObjectId Links::FindInTree(const Word& word, TypeTag kind) const {
    if (!node || word.text.empty()) word.Fail("names no node");
    const std::string_view path = word.text;
    // Only the first step is searched for up the tree; the rest is followed from there.
    // "dialog/button" splits into "dialog" and "/button", and a path without a slash is all head.
    const std::string_view head = path.substr(0, path.find('/'));
    const Ref<Node> found = FindNearest(*node, head)->Find(path.substr(head.size()));
    if (!found) word.Fail("names no node");
    // The node itself is tried before its components, so one lookup serves references to nodes and
    // to components.
    if (found->Is(kind)) return found.Id();
    const Component* component = found->Get(kind);
    if (!component) word.Fail("names a node without the right component");
    return component->Id();
}

const AuthoredField* FindField(const AuthoredFields& fields, std::string_view name) {
    const auto found = std::ranges::find(fields, name, &AuthoredField::name);
    return found == fields.end() ? nullptr : &*found;
}

// Stops at the first word that fails; the fields set before it keep their new values.
void ReadFields(std::span<const Word> words, const AuthoredFields& fields, const Links& links) {
    for (const Word& word : words) ReadField(word, fields, links);
}

namespace AuthoredDetail {

int32_t ReadEnum(const Word& word, const EnumTable& table) {
    const EnumTable::Member* member = table.Find(word.text);
    if (!member) word.Fail(Text::Fill("is no {0}", table.Name()));
    return member->value;
}

std::span<const Word> ItemsOf(const Word& word, Word::Form form) {
    if (word.form != form) word.Fail(form == Word::Form::List ? "is no [list]" : "is no {record}");
    return word.items;
}

void AddField(AuthoredFields& fields, std::string_view member_name, void* value, const AuthoredType& type) {
    if (fields.empty()) fields.reserve(16);
    // A member "m_speed" is written "speed" in an outline; a name without the prefix stays whole.
    fields.push_back({member_name.substr(member_name.starts_with("m_") ? 2 : 0), value, &type});
}

}  // namespace AuthoredDetail
