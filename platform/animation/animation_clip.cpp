// Reads clips, and writes their values to nodes.
#include "platform/animation/animation_clip.h"

#include <algorithm>
#include <optional>

#include "platform/content/authored.h"
#include "platform/scene/node.h"
#include "platform/widgets/element.h"
#include "platform/widgets/widget.h"

REGISTER_ASSET(AnimationClip);

// What a track can move. Every value travels as three numbers.
struct ClipTrack::Property {
    std::string_view name;
    Vec3 (*read)(const Word& word);
    void (*write)(Node& node, Vec3 value);
    // Whether a key's value holds until the next key.
    bool jumps = false;
};

namespace {

struct ClipHead {
    RECORD(ClipHead);
    float FIELD(length);
    float FIELD_DEFAULT(rate, 30);
    bool FIELD(loop);
};

Vec3 ReadAngles(const Word& word) {
    return word.text.find(',') == std::string::npos ? Vec3(0, 0, ReadAs<float>(word)) : ReadAs<Vec3>(word);
}

Vec3 ReadColor(const Word& word) {
    const Color color = ReadAs<Color>(word);
    return {color.r, color.g, color.b};
}

void WriteAlpha(Node& node, Vec3 value) {
    if (Element* element = node.Get<Element>()) element->SetAlpha(value.x);
}

void WriteColor(Node& node, Vec3 value) {
    if (Widget* widget = node.Get<Widget>()) widget->SetColor({value.x, value.y, value.z, widget->Alpha()});
}

constexpr ClipTrack::Property PROPERTIES[] = {
    {"position", [](const Word& word) { return ReadAs<Vec3>(word); },
     [](Node& node, Vec3 value) { node.SetLocalPosition(value); }},
    {"scale", [](const Word& word) { return ReadAs(word, Vec3::All(1)); },
     [](Node& node, Vec3 value) { node.SetLocalScale(value); }},
    {"turn", ReadAngles, [](Node& node, Vec3 value) { node.SetLocalRotation(Rotation::FromAngles(value)); }},
    {"alpha", [](const Word& word) { return Vec3::All(ReadAs<float>(word)); }, WriteAlpha},
    {"color", ReadColor, WriteColor},
    {"active", [](const Word& word) { return Vec3::All(ReadAs<bool>(word)); },
     [](Node& node, Vec3 value) { node.SetActive(value.x != 0); }, true},
};

}  // namespace

ClipTrack::ClipTrack(const OutlineLine& line) {
    const std::vector<Word>& words = line.words;
    if (words.size() != 2 || line.children.empty()) words[0].Fail("must be followed by one property, and have keys");
    if (words[0].text != ".") m_path = words[0].text;
    m_property = std::ranges::find(PROPERTIES, words[1].text, &Property::name);
    if (m_property == std::end(PROPERTIES)) words[1].Fail("is no property that a clip can move");
    for (const OutlineLine& key : line.children) ReadKey(key);
}

void ClipTrack::Apply(Node& node, float time) const {
    m_property->write(node, ValueAt(time));
}

void ClipTrack::ReadKey(const OutlineLine& line) {
    const std::vector<Word>& words = line.words;
    if (words.size() < 2 || words.size() > 3 || !line.children.empty()) {
        words[0].Fail("must be a key's time, followed by its value and perhaps an ease");
    }

    Key key{ReadAs<float>(words[0]), m_property->read(words[1])};
    if (!(key.time >= (m_keys.empty() ? 0 : LastKeyTime()))) words[0].Fail("lies before the key above it");
    if (words.size() == 3) {
        const std::optional<Ease> ease = ParseEnum<Ease>(words[2].text);
        if (!ease) words[2].Fail("is no ease");
        key.ease = *ease;
    }
    m_keys.push_back(key);
}

Vec3 ClipTrack::ValueAt(float time) const {
    const auto next = std::ranges::upper_bound(m_keys, time, {}, &Key::time);
    if (next == m_keys.begin()) return next->value;
    const Key& before = next[-1];
    if (next == m_keys.end() || m_property->jumps) return before.value;
    return Lerp(before.value, next->value, Eased(next->ease, (time - before.time) / (next->time - before.time)));
}

void AnimationClip::Parse(std::string_view text) {
    const std::vector<OutlineLine> lines = ParseOutline(text);
    const OutlineLine& top = OnlyLine(lines, KIND);

    ClipHead head;
    ReadFields(std::span(top.words).subspan(1), FieldsOf(head), {});
    if (!(head.length >= 0 && head.rate > 0)) top.words[0].Fail("has an impossible length or rate");
    m_length = head.length;
    m_frame_rate = head.rate;
    m_loops = head.loop;

    for (const OutlineLine& line : top.children) {
        const ClipTrack& track = m_tracks.emplace_back(line);
        if (head.length == 0) m_length = std::max(m_length, track.LastKeyTime());
    }
}
