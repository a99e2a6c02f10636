// Sounds for the events of a node:
//
//     btn_buy  :button KUPlaySound sound_clip_name=snd_efx_content_buy
#pragma once

#include <string>

#include "platform/input/input_listener.h"

namespace Kiln {

// Plays an effect sound at one kind of event. A button or toggle without one gets the common click.
class KUPlaySound : public Component, public InputListener {
public:
    COMPONENT(KUPlaySound, Component);

    NESTED_ENUM(Trigger, Click, HoverOver, HoverOut, Press, Release, Custom, Enable, Disable);

    // Whether the sounds' bundles have come.
    static inline bool s_is_ready = false;

    void Play() const;

    std::string FIELD(m_sound_clip_name);
    Trigger FIELD(m_trigger);

private:
    void OnClick() override { PlayAt(Trigger::Click); }
    void OnHoverOver() override { PlayAt(Trigger::HoverOver); }
    void OnHoverOut() override { PlayAt(Trigger::HoverOut); }
    void OnPress() override { PlayAt(Trigger::Press); }
    void OnRelease() override { PlayAt(Trigger::Release); }
    void OnEnable() override { PlayAt(Trigger::Enable); }
    void OnDisable() override;

    void PlayAt(Trigger event) const;
};

}  // namespace Kiln
