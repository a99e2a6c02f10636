// The manager of skill motions.
#pragma once

#include "core/single_ton.h"

// Holds the settings that all motions share.
class MSkillMgr : public Kiln::SingleTon<MSkillMgr> {
public:
    COMPONENT(MSkillMgr, SingleTon);

    // The slow motion in which the last of a side falls: its time scale, and the game time of its three parts.
    bool m_b_last_target_motion_is_playing = false;
    float FIELD_DEFAULT(m_f_last_target_motion_time_scale, 0.1f);
    float FIELD_DEFAULT(m_f_last_target_motion_change_time_scale_duration, 0.5f);
    float FIELD_DEFAULT(m_f_last_target_motion_delay, 0.5f);
    float FIELD_DEFAULT(m_f_last_target_motion_change_time_scale_back_duration, 0.25f);

    // The seconds over which the fallen dissolve.
    float FIELD_DEFAULT(m_f_char_dead_duration, 2);
    // The looping effects of statuses hang on this switch too.
    bool FIELD_DEFAULT(m_b_enable_altered_status_sound, true);
};
