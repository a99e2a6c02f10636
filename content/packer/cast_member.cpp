/*
 * Reads a character's description and turns it into markup that the studio can draw. The
 * constructor reads traits first, since the rig depends on the build and the moves on both, and
 * then takes what is worn and which meanings apply. Piece stacks the worn parts of one bone about
 * its joint, and Posed sets the pieces of all bones in place for one stance. InkOf draws markup
 * coarsely to find the area it covers.
 */
#include "content/packer/cast_member.h"

#include <algorithm>
#include <numeric>

#include "base/text.h"

namespace {

// The dark line around every shape.
constexpr std::string_view PIECE = R"(<g stroke="line" stroke-width="5">{0}</g>)";
constexpr std::string_view FLAT_PART = R"(<use href="#{0}"/>)";
// The svg delimiter is needed because the text itself holds a bracket followed by a quote, which
// would end a plain raw string.
constexpr std::string_view SHADED_PART = R"svg(<g filter="url(#shade)"><use href="#{0}"/></g>)svg";

Traits ReadTraits(const OutlineLine& figure) {
    Traits traits;
    // The first word is the line's own name, not a field.
    ReadFields(std::span(figure.words).subspan(1), FieldsOf(traits), {});
    return traits;
}

}  // namespace

CastMember::CastMember(const Source& source, const OutlineLine& figure, Studio& studio)
    : traits(ReadTraits(figure)),
      rig(source, traits.build),
      moves(ReadMoves(source, traits.moves, rig)),
      m_parts(studio.Parts()) {
    for (const OutlineLine& line : figure.children) {
        const std::span<const Word> words = std::span(line.words).subspan(1);
        if (line.words[0].text == "with") {
            meanings.merge(ReadMeanings(words));
        } else if (line.words[0].text == "wears") {
            for (const Word& word : words) Wear(word);
        } else {
            line.words[0].Fail("is neither wears nor with");
        }
    }
    // Comes last because inserting leaves names that are already there: the character's own
    // meanings win over the rig's.
    meanings.insert(rig.meanings.begin(), rig.meanings.end());
}

std::string CastMember::Piece(const Bone& bone, std::string_view face) const {
    std::string layers;
    for (const std::string& worn : m_worn) {
        // Parts are painted in the order they were named, so later ones cover earlier ones. A part
        // that doesn't exist for this bone is passed over.
        const std::string id = Text::Fill("{0}.{1}", worn, bone.kind == BoneKind::Face ? face : bone.shows);
        if (m_parts.Find(id)) layers += Text::Fill(bone.kind == BoneKind::Plain ? SHADED_PART : FLAT_PART, id);
    }
    // Stays empty without the wrapper, so that callers can tell a bare bone by it.
    return layers.empty() ? layers : Text::Fill(PIECE, layers);
}

std::string CastMember::Posed(const Stance& pose) const {
    std::vector<int> from_back(rig.bones.size());
    std::iota(from_back.begin(), from_back.end(), 0);
    // Sorting is stable, so bones of equal order keep the rig's order. Each bone gets its whole
    // placement, not one nested in its parent's group, which lets a child lie behind its parent.
    std::ranges::stable_sort(from_back, {}, [&](int bone) { return rig.bones[bone].order; });

    std::string markup;
    for (const int bone : from_back) {
        if (rig.bones[bone].kind == BoneKind::Flash && !pose.flash) continue;
        markup +=
            Text::Fill(R"(<g transform="{0}">{1}</g>)", PlacementOf(pose, bone), Piece(rig.bones[bone], pose.face));
    }
    return markup;
}

const Move& CastMember::GetMove(const std::string& name) const {
    if (!moves.contains(name)) throw ContentError("it has no move " + name);
    return moves.at(name);
}

void CastMember::Wear(const Word& word) {
    // Piece skips missing parts silently, so a mistyped name has to be caught here.
    const auto has_part = [&](const std::string& ending) { return m_parts.Find(word.text + '.' + ending) != nullptr; };
    if (!std::ranges::any_of(rig.bones, has_part, &Bone::shows) && !std::ranges::any_of(rig.faces, has_part)) {
        word.Fail("has no part for any bone");
    }
    m_worn.push_back(word.text);
}

// In a drawing y runs downward, which also turns angles round.
std::string CastMember::PlacementOf(const Stance& pose, int bone) const {
    const int parent = rig.bones[bone].parent;
    const Vec2 place = pose.PlaceOf(rig, bone);
    const std::string own =
        Text::Fill("translate({0:0.##} {1:0.##}) rotate({2:0.##})", place.x, -place.y, -pose.TurnOf(rig, bone));
    // The leftmost transform is the outermost, so parents go first. A bone at 10,20 turned by 30
    // adds "translate(10 -20) rotate(-30)". Only the root adds the scale, which thereby reaches
    // all bones below it.
    if (parent >= 0) return PlacementOf(pose, parent) + ' ' + own;
    return Text::Fill("{0} scale({1:0.###} {2:0.###})", own, pose.scale.x, pose.scale.y);
}

Rect InkOf(Studio& studio, std::string_view markup, const Meanings& meanings) {
    constexpr float STEP = 4;
    constexpr Rect REACH = Rect::Around({}, {1280, 1280});
    const Image sketch = studio.Draw(markup, REACH, REACH.Size() / STEP, meanings);
    std::optional<Rect> ink;
    for (int y = 0; y < sketch.Height(); ++y) {
        for (int x = 0; x < sketch.Width(); ++x) {
            if (sketch.At(x, y).a == 0) continue;
            // One pixel stands for 4 units, and half a pixel leads to its middle. The spot is
            // wider than its pixel, to leave room for edges that the coarse sketch misses.
            const Rect spot = Rect::Around(REACH.Min() + Vec2(x + 0.5f, y + 0.5f) * STEP, {3 * STEP, 3 * STEP});
            ink = ink ? ink->Joined(spot) : spot;
        }
    }
    if (!ink) throw ContentError("a part shows nothing");
    return *ink;
}
