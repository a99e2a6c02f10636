// The manager of skill motions.
#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "core/single_ton.h"
#include "data/battle_enums.h"
#include "platform/math/color.h"
#include "platform/tween/ease.h"

class CamWorkPrfData;
class Camera;
class MChar;
class MeSkillBase;
struct QualityFlags;

namespace BattleEngine {
class MSkillDesc;
}

// Gives each cast to the director that its skill's row names, or to that of its type. It also owns the camera works
// that directors play, the root of the cut-in, and the settings and switches that all motions share.
class MSkillMgr : public Kiln::SingleTon<MSkillMgr> {
public:
    COMPONENT(MSkillMgr, SingleTon);

    using BE_SKILL_TYPE = BattleEngine::BE_SKILL_TYPE;

    // MAX stands for none.
    NESTED_ENUM(CameraWork, NORMAL_MELEE, NORMAL_RANGE, ACTIVE_MELEE, ACTIVE_RANGE, MAX);

    // Makes the directors and the four camera works, unless they are there. It needs the tables.
    void Open();
    // At the end of a battle: ends the motion that is playing, without handing its step back.
    void Close();

    // Plays one cast. Without a director its step is handed back at once.
    void Perform(BattleEngine::MSkillDesc& desc);
    bool IsActiveSkillPlaying() const;

    // Directors. Makes the one of a class unless it is there; false for a name that is no director's.
    bool AddSkillMotionScript(std::string_view motion_script_name);
    // Empty for a type that has none.
    static std::string_view GetDefaultMeSkillNameBySkillType(BE_SKILL_TYPE type);
    // The director of a name; for the empty name and "MeSkill_0", that of the type. Or none.
    Ref<MeSkillBase> GetMeSkillBase(std::string_view motion_script_name, BE_SKILL_TYPE type) const;

    // Camera works, which all do nothing while they are switched off. During a close-up only `in_sight` is drawn.
    void PlayCameraWork(CameraWork type, const MChar& src, const MChar* dst, std::vector<Ref<Node>> in_sight = {});
    void StopCameraWork(CameraWork type);
    // A character's own film, far from the map. It lasts from its preparing to the battle's close.
    // FilmOf gives its name, or the empty one.
    std::string FilmOf(int char_no) const;
    void PrepareSpecialCameraWork(const std::string& name);
    void PlaySpecialCameraWork(const std::string& name, const MChar& src, const MChar* dst);
    void StopSpecialCameraWork();
    // Gives the seconds that the current one still has to run; 0 when it was not held, or there is none.
    float UnHoldCameraWork();

    bool m_b_skill_motion_playing = false;
    BE_SKILL_TYPE m_last_played_skill_type{};
    Ref<CamWorkPrfData> currentCamWork;
    bool specialCamWorkPlaying = false;
    Vec3 FIELD_DEFAULT(m_special_camwork_position, Vec3(3000, 0, 0));
    // Films that characters have beyond those of the tables, by their data ids.
    std::map<int, std::string> films;

    // The cut-in: whether one is about to play or playing, and for how long.
    bool m_b_enable_active_cutin = true;
    bool m_b_active_cutin_activate = false;
    float FIELD_DEFAULT(m_f_cutin_total_duration, 3.833f);
    Ref<Node> FIELD(m_active_cutin_root);
    Ref<Camera> FIELD(activeCutinCamera);
    Ref<Node> FIELD(m_tf_active_cutin_panel_root);

    // The slow motion in which the last of a side falls: its time scale, and the game time of its three parts.
    bool m_b_last_target_motion_is_playing = false;
    float FIELD_DEFAULT(m_f_last_target_motion_time_scale, 0.1f);
    float FIELD_DEFAULT(m_f_last_target_motion_change_time_scale_duration, 0.5f);
    float FIELD_DEFAULT(m_f_last_target_motion_delay, 0.5f);
    float FIELD_DEFAULT(m_f_last_target_motion_change_time_scale_back_duration, 0.25f);

    // The dash: where it stops beside a target of either side, its seconds for ten units, and its delay.
    Vec3 FIELD_DEFAULT(m_dash_motion_offset_for_ally, Vec3(-1.5f, 0, -0.25f));
    Vec3 FIELD_DEFAULT(m_dash_motion_offset_for_enemy, Vec3(1.5f, 0, -0.25f));
    float FIELD_DEFAULT(m_f_dash_motion_duration, 0.3f);
    float FIELD_DEFAULT(m_f_reverse_dash_delay, 0.1f);
    Ease FIELD_DEFAULT(m_dash_motion_ease, Ease::CircIn);

    // The shake of a critical hit.
    float FIELD_DEFAULT(m_f_damaged_camera_shake_power, 0.5f);
    float FIELD_DEFAULT(m_f_damaged_camera_shake_duration, 0.15f);
    // The tint of those who have no part in a motion.
    Color FIELD_DEFAULT(m_nonmain_motion_char_color, Color(105 / 255.0f, 105 / 255.0f, 105 / 255.0f, 1));
    // The seconds over which the fallen dissolve.
    float FIELD_DEFAULT(m_f_char_dead_duration, 2);
    float FIELD(m_f_skill_end_delay);
    bool FIELD(m_b_use_active_anim_in_normal);

    bool m_b_enable_active_zoom_cam_motion = true;
    bool m_b_enable_char_dash_motion = true;
    bool m_b_enable_camerawork = true;
    bool m_b_enable_map_black_motion = true;
    bool m_b_enable_skill_motion = true;
    bool m_b_enable_cutscene_sound = true;
    bool m_b_enable_skill_voice_sound = true;
    bool m_b_enable_src_sound = true;
    bool m_b_enable_hit_sound = true;
    bool m_b_enable_dst_sound = true;
    // The looping effects of statuses hang on this switch too.
    bool m_b_enable_altered_status_sound = true;
    bool m_b_enable_weapon_effect = true;
    bool m_b_enable_src_effect = true;
    bool m_b_enable_dst_effect = true;
    bool m_b_enable_add_effect = true;
    bool m_b_enable_hit_effect = true;

private:
    void OnWake() override;
    void ApplyQuality(const QualityFlags& flags);
    Ref<MeSkillBase> DirectorOf(const BattleEngine::MSkillDesc& desc) const;
    void PrepareCameraWork();
    Ref<CamWorkPrfData> FindCameraWork(CameraWork type) const;

    std::map<std::string, Ref<MeSkillBase>, std::less<>> m_skills;
    std::map<CameraWork, Ref<CamWorkPrfData>> m_d_camwork_data;
    std::map<std::string, Ref<CamWorkPrfData>> m_d_special_camwork_data;
};
