/*
 * Carries the shared settings between this record, the sound and skill managers, and a JSON text
 * among the preferences. Load fills the record from the managers and lays the stored text over it.
 * It changes no manager, so Apply must follow before stored values take effect. Draw applies and
 * saves after a change.
 */
#include "tools/hub/total_edit_setting.h"

#include "base/log.h"
#include "base/numbers.h"
#include "base/record_json.h"
#include "battle/view/m_skill_mgr.h"
#include "core/sound_mgr.h"
#include "platform/debug/gui.h"
#include "platform/device/prefs.h"

using Kiln::SoundMgr;

namespace {

constexpr int SMALLEST_FONT = 8;
constexpr int LARGEST_FONT = 30;

bool OnOff(const std::string& label, bool& value) {
    // The toggles are all captioned ON or OFF, so the hash of the label tells them apart.
    const Gui::Id id(static_cast<int>(std::hash<std::string>()(label)));
    const Gui::Row row;
    Gui::Label(label);
    return Gui::Toggle(value ? "ON" : "OFF", value);
}

}  // namespace

void TotalEditSetting::Load() {
    const MSkillMgr& skills = *MSkillMgr::inst();
    m_f_efx_sound_volume = SoundMgr::inst()->efxVolume();
    m_f_bgm_sound_volume = SoundMgr::inst()->bgmVolume();
    m_b_enable_skill_motion = skills.m_b_enable_skill_motion;
    m_b_enable_active_zoom_cam_motion = skills.m_b_enable_active_zoom_cam_motion;
    m_b_enable_char_dash_motion = skills.m_b_enable_char_dash_motion;

    const std::string text = Prefs::GetText(KEY);
    if (text.empty()) return;
    // Reading into a copy keeps the managers' values whole when the text turns out to be damaged
    // halfway.
    TotalEditSetting stored = *this;
    std::string why;
    if (!ReadJson(TypeOf<TotalEditSetting>(), &stored, text, &why)) return Log::Error("{0} is damaged: {1}", KEY, why);
    *this = stored;
    // A stored size of 50 becomes 30. The early returns above can skip this, since the default of
    // 11 is within the range.
    m_n_skill_desc_font_size = std::clamp(m_n_skill_desc_font_size, SMALLEST_FONT, LARGEST_FONT);
}

void TotalEditSetting::Apply() const {
    SoundMgr::inst()->SetEfxVolume(m_f_efx_sound_volume);
    SoundMgr::inst()->SetBgmVolume(m_f_bgm_sound_volume);
    MSkillMgr& skills = *MSkillMgr::inst();
    skills.m_b_enable_skill_motion = m_b_enable_skill_motion;
    skills.m_b_enable_active_zoom_cam_motion = m_b_enable_active_zoom_cam_motion;
    skills.m_b_enable_char_dash_motion = m_b_enable_char_dash_motion;
}

void TotalEditSetting::Draw() {
    bool has_changed = Gui::Slider("EFX Volume : ", m_f_efx_sound_volume, 0, 1);
    has_changed |= Gui::Slider("BGM Volume : ", m_f_bgm_sound_volume, 0, 1);
    has_changed |= OnOff("액티브 카메라 줌 연출 : ", m_b_enable_active_zoom_cam_motion);
    // The dash has no switch of its own and follows the zoom. It is set on each pass, but reaches
    // the managers and the preferences only with the next change.
    m_b_enable_char_dash_motion = m_b_enable_active_zoom_cam_motion;
    has_changed |= OnOff("스킬 연출 : ", m_b_enable_skill_motion);
    float font_size = m_n_skill_desc_font_size;
    has_changed |= Gui::Slider("스킬 설명 폰트 사이즈 : ", font_size, SMALLEST_FONT, LARGEST_FONT);
    // The slider works on a float, and the fraction is dropped: 14.9 is kept as 14.
    m_n_skill_desc_font_size = Truncate(font_size);
    if (!has_changed) return;
    Apply();
    Prefs::SetText(KEY, ToJson(*this));
}
