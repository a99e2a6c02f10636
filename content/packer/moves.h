// The moves of figures, written pose by pose in the files cast/*.moves:
//
//     normalattack
//       0
//       8   QuadOut  body=6,-14,0 arm_near=-90 squash=0.94 face=fierce
//       12  QuadIn   body=-8,30,0 arm_near=120 flash
//       26  SineInOut face=calm
//
// A key has a frame, counted 30 a second, and perhaps the ease of the way to it. `bone=turn` or `bone=turn,x,y` moves a
// bone from its rest; all others are at rest, or with `hold` as in the key before. `squash=` stretches the whole figure
// in height and keeps its bulk, `size=` scales it. A face stays until the next. The last key ends the move, which
// then starts again if its line says `loop`, and stands still if it says `stays`. A `still` is for portraits only.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "content/packer/rig.h"
#include "platform/tween/ease.h"

// How a figure stands at one moment.
struct Stance {
    static Stance AtRest(const Rig& rig);

    // A bone's angle and place on its parent.
    float TurnOf(const Rig& rig, size_t bone) const;
    Vec2 PlaceOf(const Rig& rig, size_t bone) const;

    // For each bone the turn and the two shifts from its rest.
    std::vector<Vec3> offsets;
    Vec2 scale{1, 1};
    std::string face;
    bool flash = false;
};

// One motion of a whole figure.
struct Move {
    RECORD(Move);

    static constexpr float FRAMES_PER_SECOND = 30;

    struct Key {
        int frame = 0;
        Ease ease = Ease::SineInOut;
        Stance pose;
    };

    int FrameCount() const { return keys.back().frame; }
    Stance PoseAt(float frame) const;

    bool FIELD(loop);
    bool FIELD(stays);
    bool FIELD(still);
    // At least one, in the order of time.
    std::vector<Key> keys;
};

// The moves of some sets, by name. Those of a later set replace their namesakes. Raises a ContentError.
std::map<std::string, Move> ReadMoves(const Source& source, const std::vector<std::string>& sets, const Rig& rig);
