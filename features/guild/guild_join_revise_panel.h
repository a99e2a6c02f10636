// The form with a guild's terms and introduction.
#pragma once

#include "state/social/guild_records.h"
#include "ui/assistant_panel.h"

class TextInput;
class Toggle;

// Closes with 1 when it has changed them.
class GuildJoinRevisePanel : public AssistantPanel {
public:
    COMPONENT(GuildJoinRevisePanel, AssistantPanel);

    void UpdateView(JoinCondition condition, const std::string& introduction);

private:
    bool VerifyInputString() const;

    HANDLER(OnToggle_rdb_)(int number, bool on);
    CO_HANDLER(OnClick_btn_confirm)();
    HANDLER(OnClick_btn_cancel)() { Close(); }

    std::vector<Ref<Toggle>> NODE(m_choices, "rdb_*");
    Ref<TextInput> NODE(m_input, "grp_input");

    JoinCondition m_current_cond = JoinCondition::CLOSED;
};
