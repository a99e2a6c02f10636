// Camera works without a battle.
#pragma once

#include <vector>

#include "platform/scene/node.h"

class CamWorkPrfData;
class CharPrfData;

// Plays one camera work at a time on the map's camera. Without a current one every call does nothing.
class CameraWorkPlayer {
public:
    // During a close-up only `in_sight` is drawn.
    void Play(CamWorkPrfData& work, CharPrfData& main_target, CharPrfData& dst_target,
              std::vector<Ref<Node>> in_sight = {});
    void Stop();
    // Both give the seconds that it still has to run.
    float UnHold() const;
    float Resume() const;

    bool IsCurrent() const { return static_cast<bool>(m_current_camwork); }
    bool IsHeld() const;
    // Whether a hold point may still come.
    bool IsRunning() const;

private:
    Ref<CamWorkPrfData> m_current_camwork;
};
