// Plays timelines:
//
//     cam_work  TimelinePlayer $tml_close_up plays_by_itself=false
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "platform/scene/component.h"
#include "platform/timeline/timeline.h"

// One that has ended or was stopped reads as paused.
enum class PlayState { Paused, Playing };

// Runs one timeline on game time, and stops at its end or when it is hidden. Its clips may call any of its functions.
class TimelinePlayer : public Component {
public:
    COMPONENT(TimelinePlayer, Component);

    // For the loop: moves all that play on.
    static void AdvanceAll();

    // Starts from the beginning with fresh clips, unless a play is under way; that one goes on.
    void Play();
    void Pause();
    // Goes on after a pause. One that was stopped stays so.
    void Resume();
    void Stop();
    PlayState State() const { return m_state; }

    // In seconds.
    double Time() const { return m_next_time.value_or(m_time); }
    // The next pass shows exactly this time.
    void SetTime(double seconds) { m_next_time = seconds; }
    double Duration() const { return m_timeline ? m_timeline->Duration() : 0; }

    int TrackCount() const { return m_timeline ? static_cast<int>(m_timeline->Tracks().size()) : 0; }
    const std::string& TrackName(int track) const { return m_timeline->Tracks()[track].name; }
    // None while it is not bound.
    Ref<Object> Binding(int track) const { return m_bindings.at(track); }
    void SetBinding(int track, Object* binding) { m_bindings.at(track) = binding; }

    // Whether it starts each time its node is shown.
    bool FIELD_DEFAULT(plays_by_itself, true);

private:
    // A clip of the present play.
    struct Part {
        std::unique_ptr<TimelineClip> clip;
        int track = 0;
        bool is_running = false;
    };
    // Shared with the pass under way, since a clip may stop the play.
    using Parts = std::shared_ptr<std::vector<Part>>;

    void OnCreate() override;
    void OnEnable() override;
    void OnDisable() override;

    void Advance(double seconds);
    double FurthestStep(double seconds) const;
    void Call(Part& part, void (TimelineClip::*call)(const ClipMoment&), double step);
    void BreakOff(Part& part);

    AssetRef<Timeline> FIELD(m_timeline);
    std::vector<Ref<Object>> m_bindings;
    // None while it is stopped.
    Parts m_parts;
    PlayState m_state = PlayState::Paused;
    double m_time = 0;
    std::optional<double> m_next_time;
};
