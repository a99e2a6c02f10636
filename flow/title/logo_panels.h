// What may be shown before the title.
#pragma once

#include "flow/account/switch_pref.h"
#include "ui/assistant_panel.h"

class AlphaTween;
class VideoPlayer;

// A logo that fades in. It has no way back.
class LogoPanel : public AssistantPanel {
public:
    COMPONENT(LogoPanel, AssistantPanel);

    // How long it wants to be seen.
    float Duration() const;
    void OnClickBack() override {}

protected:
    void Init() override;

    Ref<AlphaTween> NODE(m_logo, "spr_logo");
};

// The studio's.
class CompanyLogoPanel : public LogoPanel {
public:
    COMPONENT(CompanyLogoPanel, LogoPanel);
};

// The publisher's, on a ground of its own. No state shows it.
class PublisherLogoPanel : public LogoPanel {
public:
    COMPONENT(PublisherLogoPanel, LogoPanel);

    static constexpr SwitchPref muteValeSound{"VALE_SOUND_MUTE"};

    // The logo has been seen for its time.
    bool endIntroMotion() const { return m_end_intro_motion; }
    // Prepares the second publisher's video, so that it covers the screen. Playing it is up to the caller.
    VideoPlayer& ResetVidTillo();
    void UnloadAssets(AssistantPanel* next_panel) override;

private:
    void OnEnableProcess() override { Start(*this, CoIntro()); }
    Routine CoIntro();

    Ref<Node> NODE(m_ground, "spr_bg");
    Ref<VideoPlayer> NODE(m_video, "vid_tillo");

    bool m_end_intro_motion = false;
};

// Tells which of the device's permissions the game asks for. No state shows it.
class AuthorityPanel : public AssistantPanel {
public:
    COMPONENT(AuthorityPanel, AssistantPanel);

    void OnClickBack() override;

private:
    // Whoever shows the panel takes it away.
    HANDLER(OnClick_btn_touch)() {}
};
