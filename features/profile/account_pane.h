// The profile's buttons for the account.
#pragma once

#include "base/texts.h"
#include "state/account/sign_in_types.h"
#include "ui/assistant_widget.h"

class Sprite;

// Links the account to a sign-in service, logs out, resets or deletes it, and leads to the notices and the web pages.
class AccountPane : public AssistantWidget {
public:
    COMPONENT(AccountPane, AssistantWidget);

    // Shows which services are linked, if any can be.
    void UpdateView() const;

private:
    Routine OnButtonLinking(PlatformServiceType service, TextKey link_question, TextKey unlink_question);

    CO_HANDLER(OnClick_btn_google)();
    CO_HANDLER(OnClick_btn_facebook)();
    CO_HANDLER(OnClick_btn_gamecenter)();
    HANDLER(OnClick_btn_logout)();
    HANDLER(OnClick_btn_reset)();
    HANDLER(OnClick_btn_delet)();
    HANDLER(OnClick_btn_notic)();
    HANDLER(OnClick_btn_center)();
    HANDLER(OnClick_btn_account)();
    HANDLER(OnClick_btn_policy)();

    Ref<Node> NODE(m_link_group, "grp_link");
    Ref<Sprite> NODE(m_google, "btn_google");
    Ref<Sprite> NODE(m_facebook, "btn_facebook");
};
