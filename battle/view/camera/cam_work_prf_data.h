// Camera works: the short films that are played around a skill.
//
//     motion_short_normal_timeline  TimelinePlayer $tml_short_normal plays_by_itself=false
//                                   + CamWorkPrfData director=.
//                                   + l_cam_settings=[{camera=lens b_use_follow follow_target_type=SRC_CHAR}]
//       lens  VirtualCamera size=4.5
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "data/tables/character_tables.h"
#include "platform/draw/layer_mask.h"
#include "platform/timeline/camera_rig.h"
#include "platform/timeline/timeline_player.h"

class CharPrfData;

// Stands on the root of a camera work. The caller fills `m_param` and plays it; it binds its timeline to the rig and to
// the two figures, and aims its virtual cameras at them. Without a director every call does nothing.
class CamWorkPrfData : public Component {
public:
    // The attacker, or the target.
    NESTED_ENUM(CameraTarget, NONE, SRC_CHAR, DST_CHAR);

    // How one virtual camera is aimed. One whose figure is missing stays at rest.
    struct VirtualCameraSetting {
        RECORD(VirtualCameraSetting);

        Ref<VirtualCamera> FIELD(m_camera);
        bool FIELD(m_b_use_follow);
        CameraTarget FIELD(m_follow_target_type);
        GameData::CharDummyType FIELD(m_follow_target_part);
        bool FIELD(m_b_use_lookat);
        CameraTarget FIELD(m_lookat_target_type);
        GameData::CharDummyType FIELD(m_lookat_target_part);
        float m_f_org_lens_ortho_size = 0;
    };

    // What one play is given. Stop empties it.
    struct CamWorkOpenParam {
        // The attacker's or the target's figure, or none.
        Ref<CharPrfData> FigureOf(CameraTarget target) const;

        Ref<CameraRig> m_camrig_brain;
        // Whether the virtual cameras are aimed at the figures.
        bool m_b_use_auto_settarget = false;
        Ref<CharPrfData> m_main_target;
        Ref<CharPrfData> m_dst_target;
        // For as long as a hide clip lasts the first are hidden, and the second are all that the camera draws.
        std::vector<Ref<Node>> m_l_disactive_objects;
        std::vector<Ref<Node>> m_l_changelayer_objects;
    };

    COMPONENT(CamWorkPrfData, Component);

    PlayState state() const { return m_director ? m_director->State() : PlayState::Paused; }
    // Whether it has a spot on which the target stands while it plays.
    bool useDstChar() const { return static_cast<bool>(m_go_dst_char_dummy); }
    // The seconds that it still has to run.
    float SecondsLeft() const;

    // Scales the virtual cameras as the map's camera was scaled to fit the screen.
    void FitCamSizeToMapCamera(float org_size, float new_size);
    // Switches the template's own cameras.
    void ToggleCameras(bool on) const;

    // Its node must be active.
    void Play();
    // Puts back what it has hidden and moved.
    void Stop();
    // Stops, and switches the virtual cameras off until the next play.
    void Close();
    // For the pause clip. It is passed over when Resume came first.
    void Pause();
    void Resume();
    // Lets the timeline run on from its hold clip. Before that clip is reached it does nothing.
    void UnHold() { m_b_holded = false; }
    // For the hide clip: off leaves only the chosen objects in sight, on brings all back.
    void ToggleObjects(bool active);

    CamWorkOpenParam m_param;
    // A hold clip pins the timeline, which still counts as playing.
    bool m_b_holded = false;
    Ref<TimelinePlayer> FIELD(m_director);
    // What its clips play, for the caller to load ahead.
    std::vector<std::string> FIELD(m_l_sound_clips);
    std::vector<std::string> FIELD(m_l_effect_clips);

private:
    struct Placement {
        Vec3 position;
        Rotation rotation;
        Vec3 scale;
    };

    void OnCreate() override;

    void BindTracks() const;
    void Aim(const VirtualCameraSetting& setting) const;
    void MoveTargetToSpot();
    void MoveTargetBack();

    Ref<Node> FIELD(m_go_dst_char_dummy);
    std::vector<Ref<Camera>> FIELD(m_l_cameras);
    std::vector<VirtualCameraSetting> FIELD(m_l_cam_settings);

    bool m_b_is_paused = false;
    bool m_b_skip_pause_clip = false;
    // Where the target stood, while it stands on the spot.
    std::optional<Placement> m_dst_char_org;
    // What the rig's camera drew, while objects are hidden.
    std::optional<LayerMask> m_prev_cullingmask;
};
