// The player's profile and settings.
#pragma once

#include "protocol/common.h"
#include "ui/assistant_panel.h"

// Declares the profile panel, which draws the player's own data itself and leaves the options and
// the account to two panes inside it. The avatar chooser is a part of the panel that is shown and
// hidden in place.
class AccountPane;
class OptionsPane;
class PlayerPortrait;
class ProgressBar;
class UICustomWrap;

// Shows name, level and avatar beside the options and the account's buttons.
class UserInfoPanel : public AssistantPanel {
public:
    COMPONENT(UserInfoPanel, AssistantPanel);

    void UpdateView();
    // Public because the rows of the chooser call it. The avatar is taken by value, so it stays
    // valid while the request is awaited.
    Routine CoChooseAvatar(protos::Avatar avatar);

private:
    void Init() override;
    // Hides the chooser with the panel, so that it is closed at the next opening.
    void OnDisableProcess() override { SetShown(m_chooser, false); }

    void UpdateNickName() const;
    void UpdateLevel() const;
    void UpdateCosts() const;

    CO_HANDLER(OnClick_btn_change_thumb)();
    CO_HANDLER(OnClick_btn_edit_name)();
    HANDLER(OnClick_btn_confirm)() { Close(); }

    Ref<Label> NODE(m_name, "lbl_user_name");
    Ref<Node> NODE(m_free_change_dot, "grp_dot_edit_name");
    Ref<Label> NODE(m_level, "lbl_level");
    Ref<Label> NODE(m_percent, "lbl_lv_percent");
    Ref<Label> NODE(m_remaining, "lbl_remain_to_next");
    Ref<ProgressBar> NODE(m_exp, "prg_current_exp");
    Ref<PlayerPortrait> NODE(m_portrait, "grp_user_thumb");
    Ref<Node> NODE(m_chooser, "grp_change_thumb");
    Ref<UICustomWrap> NODE(m_wrap_avatar, "scv_user_thumb/grid");
    Ref<OptionsPane> NODE(m_options, "grp_options");
    Ref<AccountPane> NODE(m_account, "grp_logins");
    Ref<Label> NODE(m_free_diamonds, "lbl_free_cash");
    Ref<Label> NODE(m_paid_diamonds, "lbl_charged_cash");
    Ref<Label> NODE(m_free_summons, "lbl_free_gacha");
    Ref<Label> NODE(m_paid_summons, "lbl_charged_gacha");

    // Built anew each time the chooser opens. The rows copy the avatars they show, so replacing
    // the list does not affect a tap.
    std::vector<protos::Avatar> m_candidates;
};
