// The title screen.
#pragma once

#include "flow/account/switch_pref.h"
#include "net/request.h"
#include "state/account/sign_in_types.h"
#include "ui/assistant_panel.h"

class RadioList;
class SoundSource;

// It has three views: the bare picture while the servers are looked for, the login with its buttons and servers, and
// the title with the touch that starts the game. It begins each sign-in and takes its result.
class TitlePanel : public AssistantPanel {
public:
    COMPONENT(TitlePanel, AssistantPanel);

    // Its music plays before any player's settings are known.
    static constexpr SwitchPref muteTitleSound{"TITLE_SOUND_MUTE"};

    void UpdateViewForDefault() { ShowView(View::BARE); }
    void UpdateViewForLogin();
    void UpdateViewForTitle();
    void PlayTitleBgm();

    // A service has failed to sign in; the servers have answered a sign-in.
    void CallBackAfterLogin(PlatformServiceType type, AuthCode result);
    void CallBackAfterLogin(PlatformServiceType type, ResultCode result);

    // Clears the picture of all controls and moves into it, towards the lobby or the first tutorial.
    RoutineHandle PlayTweens(bool b_tutorial);

    void OnClickBack() override;
    void UnloadAssets(AssistantPanel* next_panel = nullptr) override;

private:
    enum class View { BARE, LOGIN, TITLE };

    void Init() override;
    void OnEnableProcess() override { MoveBackground(*m_static_group); }
    void OnDisableProcess() override;
    Routine CoEnter() override;

    void ShowView(View view);
    void UpdateServer() const;
    void UpdateLanguage() const;
    void MoveBackground(Node& parent) const;
    Routine CoPlayTweens(bool b_tutorial);
    Routine SelectServer(int entry);
    Routine SelectLanguage(int entry);
    void TouchToStart();

    HANDLER(OnClick_btn_server)();
    HANDLER(OnToggle_rdb_server_sort_)(int number, bool on);
    HANDLER(OnClick_btn_language)();
    HANDLER(OnToggle_rdb_language_sort_)(int number, bool on);
    HANDLER(OnClick_btn_fold)();
    CO_HANDLER(OnClick_btn_guest)();
    HANDLER(OnClick_btn_google)() { RequestLogin(PlatformServiceType::GooglePlay); }
    HANDLER(OnClick_btn_facebook)() { RequestLogin(PlatformServiceType::Facebook); }
    HANDLER(OnClick_btn_gamecenter)() { RequestLogin(PlatformServiceType::AppleGameCenter); }
    HANDLER(OnClick_btn_touch)() { TouchToStart(); }
    HANDLER(OnClick_btn_exit)();

    static void RequestLogin(PlatformServiceType type);
    static void AskToRetry(PlatformServiceType type);

    Ref<Node> NODE(m_sign_in, "grp_vale");
    Ref<Node> NODE(m_google, "btn_google");
    Ref<Node> NODE(m_touch, "btn_touch");
    Ref<NodeTween> NODE(m_login_tween, "grp_login");
    Ref<NodeTween> NODE(m_exit, "grp_exit");
    Ref<Label> NODE(m_server_info, "lbl_server_info");
    Ref<Label> NODE(m_nickname, "lbl_username_info");
    Ref<Label> NODE(m_version, "lbl_version");
    Ref<RadioList> NODE(m_servers, "grp_server");
    Ref<RadioList> NODE(m_languages, "grp_language");
    Ref<NodeTween> NODE(m_logo, "spr_title");
    Ref<Node> NODE(m_background, "grp_title_bg");
    Ref<Node> NODE(m_static_group, "grp_title_static");
    Ref<Node> NODE(m_login_group, "grp_title_tween_1");
    Ref<Node> NODE(m_tutorial_group, "grp_title_tween_2");
    Ref<SoundSource> NODE(m_music, "snd_bgm_login");

    // The wait before the controls come in.
    float m_f_tween_start_delay = 0;
    RoutineHandle m_co_login_process;
};
