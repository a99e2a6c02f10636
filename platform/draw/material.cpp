/*
 * Holds a material's fields and its named reals, colours and vectors, and reads both from an
 * outline. Read takes the fields from the main line and passes its children to ReadNamedValue,
 * which fills the maps. The getters and GetFinish look values up there by name.
 */
#include "platform/draw/material.h"

REGISTER_ASSET(Material);

namespace {

template <class Map>
typename Map::mapped_type ValueOf(const Map& values, std::string_view name) {
    const auto found = values.find(name);
    // An unknown name yields a default value and adds no entry.
    return found == values.end() ? typename Map::mapped_type() : found->second;
}

}  // namespace

float Material::GetReal(std::string_view name) const {
    return ValueOf(m_reals, name);
}

Color Material::GetColor(std::string_view name) const {
    return ValueOf(m_colors, name);
}

Edges Material::GetVector(std::string_view name) const {
    return ValueOf(m_vectors, name);
}

void Material::SetReal(std::string_view name, float value) {
    m_reals[std::string(name)] = value;
}

void Material::SetColor(std::string_view name, Color value) {
    m_colors[std::string(name)] = value;
}

void Material::SetVector(std::string_view name, Edges value) {
    m_vectors[std::string(name)] = value;
}

void Material::CopyFrom(const Material& other) {
    ForEachField<Material>([&](std::string_view, auto member) { this->*member = other.*member; });
    // The maps are replaced, not merged, so names that the other material lacks are gone
    // afterwards.
    m_reals = other.m_reals;
    m_colors = other.m_colors;
    m_vectors = other.m_vectors;
}

Finish Material::GetFinish() const {
    // Without a stored radius the strength is 0, at which the blur filter returns the picture
    // unchanged.
    if (look == Look::Blurred) return {look, GetReal(BLUR_RADIUS)};
    return {look, look == Look::Dissolving ? GetReal(DISSOLVED_SHARE) : 0};
}

void Material::Read(std::string bytes, const Links& links) {
    const std::vector<OutlineLine> lines = ParseOutline(bytes);
    const OutlineLine& line = OnlyLine(lines, KIND);
    // The fields start after the line's first word.
    ReadFields(std::span(line.words).subspan(1), FieldsOf(*this), links);
    for (const OutlineLine& child : line.children) ReadNamedValue(child.words);
}

void Material::ReadNamedValue(const std::vector<Word>& words) {
    if (words.size() != 3) words[0].Fail("needs a name and a value");
    // The index creates the entry, and ReadWord then fills it in place.
    if (words[0].text == "real") return ReadWord(words[2], m_reals[words[1].text]);
    if (words[0].text == "color") return ReadWord(words[2], m_colors[words[1].text]);
    if (words[0].text == "vector") return ReadWord(words[2], m_vectors[words[1].text]);
    words[0].Fail("must be real, color or vector");
}
