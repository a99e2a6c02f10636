// Clips: keyed motions of the nodes below a player. One is written as an outline, in a file that ends in ".clip":
//
//     clip length=1.2 rate=30 loop
//       grp_title/lbl_level position
//         0    0,-40
//         0.4  0,0    QuadOut
//       . alpha
//         0    0
//         0.2  1
//
// Without a length the clip ends with its last key. A track names a node by its path, "." for the player's own, and
// one property. A key has a time, a value and perhaps the ease of the way to it from the key before.
//
//     position, scale   local; written as in a template
//     turn              degrees about z, or about x,y,z; a track may count past 360
//     alpha             of the node's widget, drawing panel or quad
//     color             #rrggbb of its widget or quad; the alpha stays
//     active            true or false, from the key's time on
//     Class.field       a real of a component; or a whole number or a flag, from the key's time on
#pragma once

#include <span>
#include <string>
#include <vector>

#include "platform/animation/clip_target.h"
#include "platform/content/asset.h"
#include "platform/tween/ease.h"

struct OutlineLine;

// The keys of one property of one node.
class ClipTrack {
public:
    // Raises a ContentError.
    explicit ClipTrack(const OutlineLine& line);

    // What it moves below a player's node.
    ClipTarget TargetBelow(const Node& player) const;
    float LastKeyTime() const { return m_keys.back().time; }
    // The value of a moment. Before the first key and after the last it is theirs.
    Vec3 ValueAt(float time, const ClipTarget& target) const;

private:
    struct Key {
        float time = 0;
        Vec3 value;
        Ease ease = Ease::Linear;
    };

    void ReadKey(const OutlineLine& line);

    // From the player's node; empty for that node itself.
    std::string m_path;
    std::string m_property;
    // At least one, in the order of time.
    std::vector<Key> m_keys;
};

// A motion of several nodes over a fixed time. It holds no state, so any number of players can share it.
class AnimationClip : public Asset {
public:
    ASSET(AnimationClip, Asset, "clip");

    // In seconds.
    float Length() const { return m_length; }
    float FrameRate() const { return m_frame_rate; }
    bool Loops() const { return m_loops; }
    std::span<const ClipTrack> Tracks() const { return m_tracks; }

    // Fills a fresh clip from its text. Raises a ContentError.
    void Parse(std::string_view text);

private:
    void Read(std::string bytes, const Links&) override { Parse(bytes); }

    std::vector<ClipTrack> m_tracks;
    float m_length = 0;
    float m_frame_rate = 0;
    bool m_loops = false;
};
