// What happens on a timeline. A new kind of clip is a class with its settings as fields:
//
//     class FlashClip : public ClipKind<FlashClip> {
//     public:
//         RECORD(FlashClip, TimelineClip);
//
//         void OnStart(const ClipMoment& moment) override;
//
//         Color FIELD(color);
//     };
//     REGISTER_CLASS(TimelineClip, FlashClip);
#pragma once

#include <memory>

#include "base/registry.h"
#include "platform/content/authored.h"

class TimelinePlayer;

// What every call to a clip knows.
struct ClipMoment {
    TimelinePlayer& player;
    // What its track is bound to, or none.
    Ref<Object> binding;
    // In seconds since the clip's start.
    double time = 0;
    // How far the timeline has just moved; 0 when it has paused, has stopped or was set to its time.
    double step = 0;
    // From 0 to 1, as the clip eases in and out.
    float weight = 1;
};

// A stretch of a track. Each play works on a fresh copy, so a clip may keep notes in its other members. No clip is ever
// stepped over, however slow a frame is.
class TimelineClip {
public:
    RECORD(TimelineClip);

    virtual ~TimelineClip() = default;

    virtual std::unique_ptr<TimelineClip> Copy() const = 0;
    virtual AuthoredFields Fields() = 0;

    // The timeline has entered it, or goes on inside it after a pause.
    virtual void OnStart(const ClipMoment&) {}
    virtual void OnFrame(const ClipMoment&) {}
    // The timeline has left it, or has paused or stopped inside it.
    virtual void OnEnd(const ClipMoment&) {}
    // The whole play is over, whether it has reached this clip or not.
    virtual void OnStop(const ClipMoment&) {}

    float End() const { return at + length; }
    bool Covers(double time) const { return time >= at && time < End(); }
    float WeightAt(double time) const;

    // All in seconds.
    float FIELD(at);
    float FIELD(length);
    float FIELD(ease_in);
    float FIELD(ease_out);
};

// The base of every class of clip.
template <class Kind>
class ClipKind : public TimelineClip {
public:
    std::unique_ptr<TimelineClip> Copy() const final { return std::make_unique<Kind>(static_cast<const Kind&>(*this)); }
    AuthoredFields Fields() final { return FieldsOf(static_cast<Kind&>(*this)); }
};
