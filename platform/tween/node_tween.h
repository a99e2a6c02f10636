// Tweens that are authored on nodes:
//
//     grp_title  PositionTween from=0,80 to=0,0 duration=0.3 curve=SineInOut  AlphaTween from=0 delay=0.1
#pragma once

#include <vector>

#include "platform/math/color.h"
#include "platform/math/vector.h"
#include "platform/scene/handler_list.h"
#include "platform/scene/node.h"
#include "platform/tween/ease.h"

ENUM(TweenStyle, Once, Loop, BackAndForth);

// Moves one value of its node between two ends. It runs while it is enabled on an active node, on real time, so that
// dialogs move while the game stands still. Hidden and shown again it starts anew; disabled, it keeps its value.
class NodeTween : public Component {
public:
    COMPONENT(NodeTween, Component);

    // The tweens of a group on one node, and those on it and below it.
    static std::vector<Ref<NodeTween>> InGroup(const Node& node, int group);
    static std::vector<Ref<NodeTween>> InGroupBelow(const Node& node, int group);

    // Each goes on from where the value is. From standstill the delay comes first.
    void PlayForward() { Play(true); }
    void PlayBackward() { Play(false); }
    void Play(bool forward);
    void Stop() { SetEnabled(false); }
    // Shows the start of the present direction, which is the end value when set backward, and arms the delay again.
    void Rewind();
    // Plays in a direction from that direction's start.
    void Replay(bool forward = true);
    // Each shows one end and switches off, without running the finish list.
    void StopAtStart() { StopAt(0); }
    void StopAtEnd() { StopAt(1); }

    float FIELD(delay);
    float FIELD_DEFAULT(duration, 1);
    Ease FIELD_DEFAULT(curve, Ease::Linear);
    TweenStyle FIELD(style);
    int FIELD(group);
    // For a tween that a routine waits for in game time.
    bool FIELD(game_time);
    // Runs at the end of a one-shot tween, after it has switched itself off.
    HandlerList<> FIELD(on_finished);

protected:
    // Writes the value at a share of the way.
    virtual void Apply(float share) = 0;

    void OnDisable() override;
    void OnFrame() override;
    void OnLateFrame() override;

private:
    void StopAt(float share);
    void GoToStart();
    float AfterDelay(float seconds);
    void Advance(float step);
    void Show();
    void Finish();

    float m_share = 0;
    float m_waited = 0;
    bool m_forward = true;
    bool m_in_delay = true;
    // Whether the node has got the value since the tween last stood still.
    bool m_shown = false;
};

// Moves its node's local position.
class PositionTween : public NodeTween {
public:
    COMPONENT(PositionTween, NodeTween);

    Vec3 FIELD(from);
    Vec3 FIELD(to);

private:
    void Apply(float share) override;
};

// Scales its node.
class ScaleTween : public NodeTween {
public:
    COMPONENT(ScaleTween, NodeTween);

    Vec3 FIELD_DEFAULT(from, Vec3::All(1));
    Vec3 FIELD_DEFAULT(to, Vec3::All(1));

private:
    void Apply(float share) override;
};

// Fades the widget or drawing panel on its node.
class AlphaTween : public NodeTween {
public:
    COMPONENT(AlphaTween, NodeTween);

    float FIELD_DEFAULT(from, 1);
    float FIELD_DEFAULT(to, 1);

private:
    void Apply(float share) override;
};

// Tints the widget on its node, alpha included.
class ColorTween : public NodeTween {
public:
    COMPONENT(ColorTween, NodeTween);

    Color FIELD(from);
    Color FIELD(to);

private:
    void Apply(float share) override;
};
