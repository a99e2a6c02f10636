// Plays single clips on interface nodes:
//
//     wdgt_center_center  ClipPlayer $lv_dlg_1 clips=[$lv_dlg_close]
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "platform/animation/animation_clip.h"
#include "platform/scene/component.h"

// Moves the nodes below its own by one clip at a time, on game time. Its clips are known by their asset names.
// Disabled, it stands still; hidden, it stops.
class ClipPlayer : public Component {
public:
    COMPONENT(ClipPlayer, Component);

    // For the loop: moves all live players on.
    static void AdvanceAll();

    // Shows a clip's first frame and plays it; at a negative speed its last frame, and backward. The clip that is
    // playing already goes on from where it is. An unknown name is logged.
    void Play(std::string_view name);
    // The same for the default clip.
    void Play();
    // Shows a clip's last frame, or at a negative speed its first, and stops. It need not have played before.
    void JumpToEnd(std::string_view name);
    // Leaves the nodes as they are.
    void Stop();
    bool IsPlaying() const { return static_cast<bool>(m_playing); }

    // One of its clips, or none.
    AssetRef<AnimationClip> Find(std::string_view name) const;
    // In seconds; 0 for a clip that it doesn't have.
    float Length(std::string_view name) const;
    // The length of the default clip.
    float Length() const { return clip ? clip->Length() : 0; }
    // Each clip has a speed of its own, at first 1.
    float Speed(std::string_view name) const;
    void SetSpeed(std::string_view name, float speed);

    // The default clip, and further ones.
    AssetRef<AnimationClip> FIELD(clip);
    std::vector<AssetRef<AnimationClip>> FIELD(clips);
    // Whether the default clip starts from its first frame each time the node is shown.
    bool FIELD_DEFAULT(plays_by_itself, true);

private:
    void OnEnable() override;
    void OnDisable() override;

    AssetRef<AnimationClip> FindOrLog(std::string_view name) const;
    void Start(const AssetRef<AnimationClip>& next, bool from_end);
    void Bind(const AnimationClip& next);
    void Advance(float seconds);
    void Show(const AnimationClip& shown);

    std::map<std::string, float, std::less<>> m_speeds;
    AssetRef<AnimationClip> m_playing;
    // What each track moves, of the clip that was started last.
    std::vector<ClipTarget> m_targets;
    float m_time = 0;
};
