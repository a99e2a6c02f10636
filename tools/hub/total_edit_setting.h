// The settings that all editors share.
#pragma once

#include "base/record.h"

// They are kept as JSON among the preferences.
struct TotalEditSetting {
    RECORD(TotalEditSetting);

    static constexpr std::string_view KEY = "TOTALEDIT_SETTINGS";

    // Applies what is stored. Whatever is not, is taken from the managers as they stand.
    void Load();
    // Hands them to the managers, and saves them.
    void Apply() const;
    // Their panel, which applies each change.
    void Draw();

    float FIELD(m_f_efx_sound_volume);
    float FIELD(m_f_bgm_sound_volume);
    bool FIELD(m_b_enable_skill_motion);
    bool FIELD(m_b_enable_active_zoom_cam_motion);
    bool FIELD(m_b_enable_char_dash_motion);
    int FIELD_DEFAULT(m_n_skill_desc_font_size, 11);
};
