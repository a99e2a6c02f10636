/*
 * Fills the pop-up with the new level, both limits of stamina and the stamina given, and ties the
 * fanfare to the time that it is shown: played on enabling, unloaded on disabling.
 */
#include "ui/announcements/lv_dlg_panel.h"

#include "core/sound_mgr.h"
#include "data/local_game_data.h"
#include "ui/screen.h"

REGISTER_COMPONENT(LvDlgPanel);

using Kiln::SoundMgr;

namespace {

constexpr UiText STAMINA_GIVEN{3233};
constexpr std::string_view FANFARE = "snd_efx_content_user_up";

}  // namespace

void LvDlgPanel::UpdateView(int level_before, int level_after) {
    const auto& constants = Tables().ConstData();
    SetText(m_level, level_after);
    // The limit is the level plus a constant: with a constant of 100, going from level 10 to 11
    // shows 110 and 111.
    SetText(m_limit_before, level_before + constants.m_n_stamina_soft_limit);
    SetText(m_limit_after, level_after + constants.m_n_stamina_soft_limit);
    SetText(m_gift, STAMINA_GIVEN(constants.m_n_level_up_recovery_stamina));
}

void LvDlgPanel::OnEnableProcess() {
    SoundMgr::inst()->PlayEfx(FANFARE);
}

void LvDlgPanel::OnDisableProcess() {
    // The sound manager may be gone already when the panel is disabled.
    if (SoundMgr::inst()) SoundMgr::inst()->UnloadEfx(FANFARE);
}
