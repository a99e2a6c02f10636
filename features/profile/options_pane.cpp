/*
 * Draws the option switches from the options in force and sends the player's changes back to them.
 * The pane keeps no copy of the options: each redraw and each change reads them afresh. Quality
 * takes a longer way than the rest, because a device may be too weak for the one chosen; the
 * switch then returns to the quality in force. The help buttons differ only in the text they show.
 */
#include "features/profile/options_pane.h"

#include "core/settings/current_bundle_version.h"
#include "flow/door.h"
#include "state/global_app.h"
#include "state/remote_save_data.h"
#include "ui/color_preset.h"
#include "ui/screen.h"

REGISTER_COMPONENT(OptionsPane);

namespace {

// HELP_TITLE heads the help dialogs, and the ABOUT_ texts are their messages, except ABOUT_NUMBER,
// which is told without a title.
constexpr UiText HELP_TITLE{1852};
constexpr UiText ABOUT_STAMINA{2198};
constexpr UiText ABOUT_CONTINUOUS_BATTLE{2200};
constexpr UiText ABOUT_REMOTE{2203};
constexpr UiText ABOUT_MUSIC{2206};
constexpr UiText ABOUT_EFFECTS{2207};
constexpr UiText ABOUT_QUALITY{2534};
constexpr UiText ABOUT_EXPLORE{2544};
constexpr UiText ABOUT_NIGHT{2546};
constexpr UiText ABOUT_ARENA{2548};
constexpr UiText ABOUT_NUMBER{2660};
constexpr UiText DEVICE_TOO_WEAK{2689};

bool IsOffered(DeviceQality quality) {
    return CanDraw(GlobalApp::inst()->m_rqs.qualityLv(), quality);
}

// This changes colours only. The switch can still be tapped, so OnToggleQuality has to check the
// device again.
void GreyOut(Toggle& toggle, Label& label) {
    toggle.GetNode().Get<Sprite>()->SetColor(ColorPreset::gray);
    label.SetColor(ColorPreset::gray);
}

void UpdateViewHelp(TextKey text) {
    Dialog::Show({.icon = NOTICE_TYPE::HELP, .title = HELP_TITLE, .msg = text});
}

}  // namespace

// LOW needs no test here, since CanDraw accepts it for every device.
void OptionsPane::Init() {
    if (!IsOffered(DeviceQality::HIGH)) GreyOut(*m_high, *m_high_label);
    if (!IsOffered(DeviceQality::MIDDLE)) GreyOut(*m_middle, *m_middle_label);
}

void OptionsPane::UpdateView() {
    const DeviceOptions options = DeviceOptions::Current();
    ShowQuality();
    // The switches are set silently because their handlers apply options, and here the options are
    // only being shown.
    m_music->SetSilently(options.music);
    m_effects->SetSilently(options.effects);
    m_stamina->SetSilently(options.stamina);
    m_explore->SetSilently(options.explore);
    m_continuous_battle->SetSilently(options.continuous_battle);
    m_remote->SetSilently(options.remote);
    m_night->SetSilently(options.night);
    m_arena->SetSilently(options.arena);

    SetText(m_version, CurrentBundleVersion::bundleVersion);
    SetText(m_number, std::to_string(Player().m_user_info.userid));
    // A guest does not get to see the number, so the whole group is hidden and not just the label.
    SetShown(m_number_group, !Flow::IsGuestAccount());
}

// Sets only the switch that matches and leaves the other two alone. Whatever is neither HIGH nor
// MIDDLE falls to the low one.
void OptionsPane::ShowQuality() const {
    const DeviceQality quality = DeviceOptions::Current().quality;
    (quality == DeviceQality::HIGH ? m_high : quality == DeviceQality::MIDDLE ? m_middle : m_low)->SetSilently(true);
}

void OptionsPane::OnToggleQuality(DeviceQality quality, bool on) {
    // Going from low to high can report both switches. Only the one that goes on carries a choice,
    // so the "off" is dropped.
    if (!on) return;
    if (IsOffered(quality)) {
        Set(&DeviceOptions::quality, quality);
    } else {
        Dialog::Tell(DEVICE_TOO_WEAK);
        // The tapped switch has already moved, while the stored quality has not, so the display is
        // put back to what is in force.
        ShowQuality();
    }
}

void OptionsPane::OnClick_btn_help() {
    UpdateViewHelp(ABOUT_QUALITY);
}

void OptionsPane::OnClick_btn_sound_bg_help() {
    UpdateViewHelp(ABOUT_MUSIC);
}

void OptionsPane::OnClick_btn_sound_effect_help() {
    UpdateViewHelp(ABOUT_EFFECTS);
}

void OptionsPane::OnClick_btn_stamina_help() {
    UpdateViewHelp(ABOUT_STAMINA);
}

void OptionsPane::OnClick_btn_explore_help() {
    UpdateViewHelp(ABOUT_EXPLORE);
}

void OptionsPane::OnClick_btn_active_skill_help() {
    UpdateViewHelp(ABOUT_CONTINUOUS_BATTLE);
}

void OptionsPane::OnClick_btn_push_help() {
    UpdateViewHelp(ABOUT_REMOTE);
}

void OptionsPane::OnClick_btn_night_push_help() {
    UpdateViewHelp(ABOUT_NIGHT);
}

void OptionsPane::OnClick_btn_arena_help() {
    UpdateViewHelp(ABOUT_ARENA);
}

void OptionsPane::OnClick_btn_copy() {
    Dialog::Tell(ABOUT_NUMBER);
}
