// The states that show a logo.
#include "features/common/states/assistant_game_state.h"
#include "features/common/states/passage.h"
#include "flow/title/logo_panels.h"
#include "platform/content/bundle.h"
#include "ui/panel_type.h"
#include "ui/panels.h"

// The first state of every run. The studio's logo stays until the login has put up the title.
class IntroState : public AssistantGameState {
public:
    COMPONENT(IntroState, AssistantGameState);

    void OnEnter(GAME_STATE_TYPE) override { Start(*this, CoIntro()); }
    void OnLeave(GAME_STATE_TYPE) override { Bundle::ReleaseUnused(); }

private:
    static Routine CoIntro();
};

// A glimpse of the title before the intro. It has no GAME_STATE_TYPE, so no transition leads to it.
class StudioLogoState : public AssistantGameState {
public:
    COMPONENT(StudioLogoState, AssistantGameState);

    void OnEnter(GAME_STATE_TYPE) override { Start(*this, CoOpen()); }

private:
    static Routine CoOpen();
};

REGISTER_COMPONENT(IntroState);
REGISTER_COMPONENT(StudioLogoState);

Routine IntroState::CoIntro() {
    PushPanel(GAME_PANEL_TYPE::COMPANY_LOGO, As::OVERLAY);
    co_await Wait::Seconds(FindPanel<CompanyLogoPanel>()->Duration());
    ForwardState(GAME_STATE_TYPE::LoginState);
}

Routine StudioLogoState::CoOpen() {
    co_await Wait::EndOfFrame();
    GotoPanel(GAME_PANEL_TYPE::TITLE);
    co_await Wait::Seconds(1);
    ForwardState(GAME_STATE_TYPE::IntroState);
}
