// A guild in the list of those that can be joined.
#pragma once

#include "state/social/guild_records.h"
#include "ui/assistant_widget.h"
#include "ui/tap_action.h"

// Offers to apply, or to withdraw the application that waits there.
class SiGuildListWdgt : public AssistantWidget {
public:
    COMPONENT(SiGuildListWdgt, AssistantWidget);

    using Action = TapAction<Own::Guild>;

    void UpdateView(const Own::Guild& guild, Action apply, Action withdraw);

private:
    HANDLER(OnClick_btn_join)() { m_apply(m_guild); }
    HANDLER(OnClick_btn_cancel)() { m_withdraw(m_guild); }

    Ref<Sprite> NODE(m_icon, "spr_icon");
    Ref<Label> NODE(m_level, "lbl_level");
    Ref<Label> NODE(m_name, "lbl_guild_name");
    Ref<Label> NODE(m_member_count, "lbl_number");
    Ref<Label> NODE(m_condition, "lbl_condition");
    Ref<Label> NODE(m_introduction, "lbl_guild_info");
    Ref<Node> NODE(m_closed, "lbl_not_join");
    Ref<Node> NODE(m_waiting, "grp_waiting");
    Ref<Node> NODE(m_join, "btn_join");
    Ref<Label> NODE(m_join_label, "btn_join/lbl_text");

    Own::Guild m_guild;
    Action m_apply;
    Action m_withdraw;
};
