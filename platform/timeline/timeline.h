// Timelines: filmed sequences of tracks. One is written as an outline, in a file that ends in ".timeline":
//
//     timeline length=1.4
//       track "Camrig Track"
//         CameraShot at=0 length=1.4 ease_in=0.3 ease_out=0.3 camera=lens
//       track Lens binding=lens
//         MotionClip at=0.2 length=1 clip=$clp_push_in
//
// Without a length it ends with its last clip. A track may be bound to a node below the player by its path; code can
// bind it to anything. A clip's line names its class, its place in time, and the fields of that class.
#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "platform/timeline/timeline_clip.h"

// The clips of one track, as they were authored.
struct TimelineTrack {
    std::string name;
    // A path from the player's node, or empty.
    std::string binding;
    std::vector<std::unique_ptr<TimelineClip>> clips;
};

// It is never run itself: each play works on copies of its clips.
class Timeline : public Asset {
public:
    ASSET(Timeline, Asset, "timeline");
    AUTHORED(Timeline);

    // In seconds.
    double Duration() const { return m_length; }
    std::span<const TimelineTrack> Tracks() const { return m_tracks; }

private:
    void Read(std::string bytes, const Links& links) override;

    float FIELD(m_length);
    std::vector<TimelineTrack> m_tracks;
};
