// Flip-book animations on a sprite.
#pragma once

#include <string>
#include <vector>

#include "platform/scene/component.h"

// Shows those sprites of the atlas whose names begin alike, one after the other in the atlas's order, on real time.
class UISpriteAnimationAdvanced : public Component {
public:
    COMPONENT(UISpriteAnimationAdvanced, Component);

    void Play() { m_is_playing = true; }
    void Pause() { m_is_playing = false; }
    bool isPlaying() const { return m_is_playing; }
    // Shows the first frame and plays from there.
    void ResetToBeginning();
    void SetNamePrefix(std::string prefix);
    void RebuildSpriteList();
    int frames() const { return static_cast<int>(m_names.size()); }

    int FIELD_DEFAULT(m_framerate, 30);
    bool FIELD_DEFAULT(m_loop, true);
    // The sprite takes the size of each frame.
    bool FIELD_DEFAULT(m_snap, true);
    // A pass goes there and back.
    bool FIELD_DEFAULT(m_pingpong, true);

private:
    void OnStart() override { RebuildSpriteList(); }
    void OnDisable() override { ResetToBeginning(); }
    void OnFrame() override;
    void ShowFrame() const;

    std::string FIELD(m_name_prefix);

    std::vector<std::string> m_names;
    int m_index = 0;
    float m_seconds = 0;
    bool m_is_playing = true;
};
