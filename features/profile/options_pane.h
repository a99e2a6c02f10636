// The profile's options.
#pragma once

#include "features/profile/options.h"
#include "ui/assistant_widget.h"

// Declares the pane that ties each option to a switch. A simple switch hands its new state to Set,
// which changes one field of the current options and applies them, while the three quality
// switches pass through a check of the device first. UpdateView goes the other way, from the
// options to the switches, and is to be called whenever the pane is shown anew.
class Label;
class Toggle;

// Switches for quality, sound and notifications, each with its help. They take effect at once.
class OptionsPane : public AssistantWidget {
public:
    COMPONENT(OptionsPane, AssistantWidget);

    // Sets the switches as the options stand, and shows the version and the player's number.
    void UpdateView();

private:
    // Greys out the qualities that this device cannot draw. It is done once, as the device's class
    // does not depend on the options.
    void Init() override;
    void ShowQuality() const;
    void OnToggleQuality(DeviceQality quality, bool on);
    // Puts one option in force.
    template <class T>
    static void Set(T DeviceOptions::* option, T value) {
        // Starting from the current options keeps the other fields as they are.
        // Set(&DeviceOptions::music, false), for example, applies a full set in which only music
        // differs, and Apply then stops the music without touching the reminders.
        DeviceOptions options = DeviceOptions::Current();
        options.*option = value;
        options.Apply();
    }

    // The quality handlers do not call Set themselves, since a quality can be refused.
    HANDLER(OnToggle_tgb_high)(bool on) { OnToggleQuality(DeviceQality::HIGH, on); }
    HANDLER(OnToggle_tgb_middle)(bool on) { OnToggleQuality(DeviceQality::MIDDLE, on); }
    HANDLER(OnToggle_tgb_low)(bool on) { OnToggleQuality(DeviceQality::LOW, on); }
    HANDLER(OnToggle_tgb_sound_bg)(bool on) { Set(&DeviceOptions::music, on); }
    HANDLER(OnToggle_tgb_sound_effect)(bool on) { Set(&DeviceOptions::effects, on); }
    HANDLER(OnToggle_tgb_stamina)(bool on) { Set(&DeviceOptions::stamina, on); }
    HANDLER(OnToggle_tgb_explore)(bool on) { Set(&DeviceOptions::explore, on); }
    // The nodes say "active_skill" where the code says continuous_battle; both mean this same
    // option.
    HANDLER(OnToggle_tgb_active_skill)(bool on) { Set(&DeviceOptions::continuous_battle, on); }
    HANDLER(OnToggle_tgb_push)(bool on) { Set(&DeviceOptions::remote, on); }
    HANDLER(OnToggle_tgb_night_push)(bool on) { Set(&DeviceOptions::night, on); }
    HANDLER(OnToggle_tgb_arena)(bool on) { Set(&DeviceOptions::arena, on); }

    HANDLER(OnClick_btn_help)();
    HANDLER(OnClick_btn_sound_bg_help)();
    HANDLER(OnClick_btn_sound_effect_help)();
    HANDLER(OnClick_btn_stamina_help)();
    HANDLER(OnClick_btn_explore_help)();
    HANDLER(OnClick_btn_active_skill_help)();
    HANDLER(OnClick_btn_push_help)();
    HANDLER(OnClick_btn_night_push_help)();
    HANDLER(OnClick_btn_arena_help)();
    HANDLER(OnClick_btn_copy)();

    Ref<Toggle> NODE(m_high, "tgb_high");
    Ref<Toggle> NODE(m_middle, "tgb_middle");
    Ref<Toggle> NODE(m_low, "tgb_low");
    // Only these two qualities can be greyed out, so the low one needs no label here.
    Ref<Label> NODE(m_high_label, "lbl_high");
    Ref<Label> NODE(m_middle_label, "lbl_middle");
    Ref<Toggle> NODE(m_music, "tgb_sound_bg");
    Ref<Toggle> NODE(m_effects, "tgb_sound_effect");
    Ref<Toggle> NODE(m_stamina, "tgb_stamina");
    Ref<Toggle> NODE(m_explore, "tgb_explore");
    Ref<Toggle> NODE(m_continuous_battle, "tgb_active_skill");
    Ref<Toggle> NODE(m_remote, "tgb_push");
    Ref<Toggle> NODE(m_night, "tgb_night_push");
    Ref<Toggle> NODE(m_arena, "tgb_arena");
    Ref<Label> NODE(m_version, "lbl_version");
    Ref<Node> NODE(m_number_group, "grp_number");
    Ref<Label> NODE(m_number, "lbl_number");
};
