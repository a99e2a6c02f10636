// The lobby: the root of the history of panels.
#include "ui/gui_mgr.h"
#include "ui/screen.h"

// Where the player stands between all other screens. The back key there asks whether to quit.
class LobbyPanel : public AssistantPanel {
public:
    COMPONENT(LobbyPanel, AssistantPanel);

    void OnClickBack() override {
        Dialog::AskToQuit();
        GuiMgr::inst()->ResetLastCallBanBack();
    }
};

REGISTER_COMPONENT(LobbyPanel);
