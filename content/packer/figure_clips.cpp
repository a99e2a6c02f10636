/*
 * Writes a move as the text of a clip: a head line, then one track for each node and property that
 * the move changes. ClipWriter goes through the rig's bones, and every track passes through
 * AddTrack, which asks a small function for the value in each key's stance. Node paths must match
 * those that the figure's template gives its nodes.
 */
#include "content/packer/figure_clips.h"

#include <algorithm>
#include <functional>

#include "base/text.h"

namespace {

class ClipWriter {
public:
    ClipWriter(const CastMember& character, const Move& move)
        : m_character(character), m_rig(character.rig), m_move(move) {}

    std::string Write() {
        m_text = Text::Fill("clip length={0:0.#####} rate={1} {2}\n", m_move.FrameCount() / Move::FRAMES_PER_SECOND,
                            Move::FRAMES_PER_SECOND, m_move.loop ? "loop" : "");
        // The scale sits on the first bone alone and reaches the others through it.
        AddTrack(m_rig.bones.front().path, "scale",
                 [](const Stance& pose) { return Text::Fill("{0:0.###},{1:0.###},1", pose.scale.x, pose.scale.y); });
        for (size_t bone = 0; bone < m_rig.bones.size(); ++bone) AddBone(bone);
        return m_text;
    }

private:
    void AddBone(size_t index) {
        const Bone& bone = m_rig.bones[index];
        AddTrack(bone.path, "turn",
                 [&](const Stance& pose) { return Text::Format(pose.TurnOf(m_rig, index), "0.##"); });
        AddTrack(bone.path, "position", [&](const Stance& pose) { return InWorld(pose.PlaceOf(m_rig, index)); });
        if (bone.kind == BoneKind::Flash) AddSwitch(bone.path, [](const Stance& pose) { return pose.flash; });
        if (bone.kind == BoneKind::Face) AddFaces(bone);
    }

    void AddFaces(const Bone& bone) {
        const std::vector<std::string>& faces = m_rig.faces;
        if (m_character.traits.face_sheet) {
            AddTrack(Text::Fill("{0}/{1}", bone.path, FACE_SHEET_NODE), "SetCharFaceByIndex.n_index",
                     [&](const Stance& pose) {
                         // Only the first four faces have a cell. The third gives 2, while the
                         // sixth would give 5 and so falls back to 0.
                         const auto index = std::ranges::find(faces, pose.face) - faces.begin();
                         return Text::Format(index < FACES_ON_SHEET ? index : 0);
                     });
            return;
        }
        // Without a sheet each face is a node of its own, so each gets a switch that is on only
        // while the stance shows that face.
        for (const std::string& face : faces)
            AddSwitch(bone.path + '/' + face, [&](const Stance& pose) { return pose.face == face; });
    }

    void AddSwitch(const std::string& path, const std::function<bool(const Stance&)>& is_on) {
        AddTrack(path, "active", [&](const Stance& pose) { return std::string(is_on(pose) ? "true" : "false"); });
    }

    // What stays at rest throughout needs no track.
    void AddTrack(const std::string& path, std::string_view property,
                  const std::function<std::string(const Stance&)>& value_of) {
        const std::string at_rest = value_of(Stance::AtRest(m_rig));
        // Compares the values as written, after rounding, so a turn that differs from rest by less
        // than the format shows makes no track. The node then keeps what the template gave it. A
        // move without keys gets no tracks either.
        if (std::ranges::all_of(m_move.keys, [&](const Move::Key& key) { return value_of(key.pose) == at_rest; }))
            return;
        m_text += Text::Fill("  {0} {1}\n", path, property);
        // Once one key differs, all are written, also those at rest, or the way back to rest would
        // be lost.
        for (const Move::Key& key : m_move.keys) {
            m_text += Text::Fill("    {0:0.#####} {1} {2}\n", key.frame / Move::FRAMES_PER_SECOND, value_of(key.pose),
                                 key.ease);
        }
    }

    // Held by reference, so character and move must outlive the writer; WriteClip uses it within
    // one statement.
    const CastMember& m_character;
    const Rig& m_rig;
    const Move& m_move;
    std::string m_text;
};

}  // namespace

std::string InWorld(Vec2 units) {
    // Here y keeps its sign, unlike in CastMember::PlacementOf, which writes for a drawing.
    return Text::Fill("{0:0.####},{1:0.####}", units.x / Rig::UNITS_PER_WORLD, units.y / Rig::UNITS_PER_WORLD);
}

std::string WriteClip(const CastMember& character, const Move& move) {
    return ClipWriter(character, move).Write();
}
