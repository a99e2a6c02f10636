// Reads clips, and works out their values.
#include "platform/animation/animation_clip.h"

#include <algorithm>
#include <optional>

#include "platform/content/authored.h"
#include "platform/scene/node.h"

REGISTER_ASSET(AnimationClip);

namespace {

// A length that is left out reads as 0, which tells Parse to take it from the keys.
struct ClipHead {
    RECORD(ClipHead);
    float FIELD(length);
    float FIELD_DEFAULT(rate, 30);
    bool FIELD(loop);
};

}  // namespace

ClipTrack::ClipTrack(const OutlineLine& line) {
    const std::vector<Word>& words = line.words;
    if (words.size() != 2 || line.children.empty()) words[0].Fail("must be followed by one property, and have keys");
    if (words[0].text != ".") m_path = words[0].text;
    m_property = words[1].text;
    if (!ClipTarget::IsProperty(m_property)) words[1].Fail("is no property that a clip can move");
    // The path and the property must be set by now, because ReadKey reads each value according to
    // the property.
    for (const OutlineLine& key : line.children) ReadKey(key);
}

ClipTarget ClipTrack::TargetBelow(const Node& player) const {
    return ClipTarget(player.Find(m_path), m_property);
}

void ClipTrack::ReadKey(const OutlineLine& line) {
    const std::vector<Word>& words = line.words;
    if (words.size() < 2 || words.size() > 3 || !line.children.empty()) {
        words[0].Fail("must be a key's time, followed by its value and perhaps an ease");
    }

    Key key{ReadAs<float>(words[0]), ClipTarget::ReadValue(m_property, words[1])};
    // Written as a negation so that a time that is not a number fails too. Equal times pass, which
    // lets a value jump.
    if (!(key.time >= (m_keys.empty() ? 0 : LastKeyTime()))) words[0].Fail("lies before the key above it");
    if (words.size() == 3) {
        const std::optional<Ease> ease = ParseEnum<Ease>(words[2].text);
        if (!ease) words[2].Fail("is no ease");
        key.ease = *ease;
    }
    m_keys.push_back(key);
}

// Finds the first key later than the time. With keys at 0 and 0.4, a time of 0.1 gives a share of
// 0.25, bent by the ease of the later key. Of two keys at the same time the lower one counts from
// that time on. The divisor can't be 0, since the next key lies after the time and the one before
// doesn't.
Vec3 ClipTrack::ValueAt(float time, const ClipTarget& target) const {
    const auto next = std::ranges::upper_bound(m_keys, time, {}, &Key::time);
    if (next == m_keys.begin()) return next->value;
    const Key& before = next[-1];
    if (next == m_keys.end() || target.Jumps()) return before.value;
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
        // Tracks that end at 0.4 and 0.2 make a clip of 0.4. A written length of 0 has the same
        // effect.
        if (head.length == 0) m_length = std::max(m_length, track.LastKeyTime());
    }
}
