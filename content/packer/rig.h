// The skeleton that all figures share, in several builds. It is written in cast/figures.rig:
//
//     faces calm blink glad hurt           the first is the one at rest
//     with sleeve=cloth                    what names stand for, unless a character tells
//     skeleton
//       body
//         leg_far  order=3 shows=leg
//     build slim  leg_far=18,88            where each bone sits on its parent
//     build broad like=slim leg_far=26,88
//
// Lengths are those of the drawings, but y runs upward. Angles are degrees against the clock.
#pragma once

#include <string>
#include <vector>

#include "content/packer/studio.h"
#include "platform/content/authored.h"

ENUM(BoneKind, Plain, Face, Flash);

// One joint, and the piece of paper that hangs on it.
struct Bone {
    RECORD(Bone);

    // Its piece is made of the parts whose ids end in a dot and this; by default the bone's name.
    std::string FIELD(shows);
    // A face has one piece for each of the rig's faces. A flash is seen only in the poses that ask for it.
    BoneKind FIELD(kind);
    // Pieces of a higher order lie in front.
    int FIELD(order);
    // The angle at rest.
    float FIELD(turn);
    // Whether it keeps its angle while its parent turns, as a hand does with what it holds.
    bool FIELD(steady);

    std::string name;
    // From the figure's model node down.
    std::string path;
    // An earlier bone, or -1.
    int parent = -1;
    int depth = 0;
    Vec2 place;
};

// The bones in one build, each before its children.
struct Rig {
    // So many units of a drawing make one of the world.
    static constexpr float UNITS_PER_WORLD = 200;

    // Raises a ContentError.
    Rig(const Source& source, const std::string& build);

    // The index of the bone that a word's key names. Raises a ContentError.
    size_t IndexOf(const Word& word) const;
    // Where a bone is at rest, from the feet.
    Vec2 RestPlaceOf(std::string_view name) const;

    std::vector<Bone> bones;
    std::vector<std::string> faces;
    Meanings meanings;

private:
    void AddBones(const std::vector<OutlineLine>& lines, int parent);
    void Place(const std::vector<OutlineLine>& lines, const std::string& build);
};
