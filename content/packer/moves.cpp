#include "content/packer/moves.h"

#include <algorithm>

#include "base/text.h"

namespace {

Vec3 ReadOffset(const Word& word) {
    return word.text.find(',') == std::string::npos ? Vec3(ReadAs<float>(word), 0) : ReadAs<Vec3>(word);
}

Move::Key ReadKey(const OutlineLine& line, const Stance& before, const Rig& rig) {
    Move::Key key{.frame = ReadAs<int>(line.words[0]), .pose = Stance::AtRest(rig)};
    Stance& pose = key.pose;
    pose.face = before.face;
    for (const Word& word : std::span(line.words).subspan(1)) {
        if (word.key == "face") {
            if (!std::ranges::count(rig.faces, word.text)) word.Fail("is no face of the rig");
            pose.face = word.text;
        } else if (word.key == "squash") {
            pose.scale = pose.scale * Vec2(1 / ReadAs<float>(word), ReadAs<float>(word));
        } else if (word.key == "size") {
            pose.scale *= ReadAs<float>(word);
        } else if (!word.key.empty()) {
            pose.offsets[rig.IndexOf(word)] = ReadOffset(word);
        } else if (word.text == "hold") {
            pose.offsets = before.offsets;
        } else if (word.text == "flash") {
            pose.flash = true;
        } else {
            key.ease = static_cast<Ease>(AuthoredDetail::ReadEnum(word, EnumTableOf<Ease>()));
        }
    }
    return key;
}

Move ReadMove(const OutlineLine& line, const Rig& rig) {
    Move move;
    ReadFields(std::span(line.words).subspan(1), FieldsOf(move), {});
    const Stance rest = Stance::AtRest(rig);
    for (const OutlineLine& key_line : line.children) {
        Move::Key key = ReadKey(key_line, move.keys.empty() ? rest : move.keys.back().pose, rig);
        if (!move.keys.empty() && key.frame <= move.FrameCount()) key_line.words[0].Fail("is not after the key before");
        move.keys.push_back(std::move(key));
    }
    if (move.keys.empty()) line.words[0].Fail("has no key");
    return move;
}

}  // namespace

Stance Stance::AtRest(const Rig& rig) {
    return {std::vector<Vec3>(rig.bones.size()), {1, 1}, rig.faces.front()};
}

float Stance::TurnOf(const Rig& rig, size_t bone) const {
    const Bone& rest = rig.bones[bone];
    return rest.turn + offsets[bone].x - (rest.steady && rest.parent >= 0 ? TurnOf(rig, rest.parent) : 0);
}

Vec2 Stance::PlaceOf(const Rig& rig, size_t bone) const {
    return rig.bones[bone].place + Vec2(offsets[bone].y, offsets[bone].z);
}

Stance Move::PoseAt(float frame) const {
    const auto next = std::ranges::upper_bound(keys, frame, {}, &Key::frame);
    if (next == keys.begin()) return next->pose;
    const Key& before = next[-1];
    Stance pose = before.pose;
    if (next == keys.end()) return pose;

    const float share = Eased(next->ease, (frame - before.frame) / (next->frame - before.frame));
    for (size_t i = 0; i < pose.offsets.size(); ++i)
        pose.offsets[i] += (next->pose.offsets[i] - pose.offsets[i]) * share;
    pose.scale += (next->pose.scale - pose.scale) * share;
    return pose;
}

std::map<std::string, Move> ReadMoves(const Source& source, const std::vector<std::string>& sets, const Rig& rig) {
    std::map<std::string, Move> moves;
    for (const std::string& set : sets) {
        const std::string file = Text::Fill("cast/{0}.moves", set);
        const std::string text = source.Read(file);
        InFile(file, [&] {
            for (const OutlineLine& line : ParseOutline(text)) moves[line.words[0].text] = ReadMove(line, rig);
        });
    }
    return moves;
}
