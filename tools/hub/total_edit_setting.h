// The settings that all editors share.
#pragma once

#include "base/record.h"

// They are kept as JSON among the preferences.
struct TotalEditSetting {
    RECORD(TotalEditSetting);

    static constexpr std::string_view KEY = "TOTALEDIT_SETTINGS";

    // Takes what is stored, and all else from the managers as they stand.
    void Load();
    // Hands them to the managers.
    void Apply() const;
    // Their panel, which applies and saves each change.
    void Draw();

    float FIELD(m_f_efx_sound_volume);
    float FIELD(m_f_bgm_sound_volume);
    bool FIELD(m_b_enable_skill_motion);
    bool FIELD(m_b_enable_active_zoom_cam_motion);
    bool FIELD(m_b_enable_char_dash_motion);
    int FIELD_DEFAULT(m_n_skill_desc_font_size, 11);
};
