// The rows of the guild's members and applicants. A tap shows the player. Of decisions they only tell: rows are
// recycled, so the hall acts.
#pragma once

#include <functional>

#include "state/social/guild_records.h"
#include "ui/assistant_widget.h"

class Button;
class PlayerPlate;

// A member with rank, last attendance and contribution.
class SiGuildMemberWdgt : public AssistantWidget {
public:
    COMPONENT(SiGuildMemberWdgt, AssistantWidget);

    struct Management {
        // The rank was tapped.
        std::function<void(GuildMember)> flip;
        std::function<void(GuildMember, GuildPosition)> appoint;
        std::function<void(GuildMember)> ban;
    };

    void UpdateView(const GuildMember& member);
    // After that: makes the rank a button, and shows or hides the buttons of the player's own rank.
    void Manage(Management management, bool is_open);

private:
    void UpdateButtonGroupState(bool is_open) const;

    CO_HANDLER(OnClick_btn_basic)();
    HANDLER(OnClick_btn_authority)();
    HANDLER(OnClick_btn_sort_)(int number);
    HANDLER(OnClick_btn_out)() { m_management.ban(m_member); }

    Ref<PlayerPlate> NODE(m_player, "grp_player");
    Ref<Label> NODE(m_attended, "lbl_date");
    Ref<Label> NODE(m_contribution, "lbl_contribute");
    Ref<Label> NODE(m_position, "lbl_position");
    Ref<Node> NODE(m_authority, "btn_authority");
    Ref<Label> NODE(m_authority_label, "btn_authority/lbl_text");
    Ref<Node> NODE(m_shade, "spr_modal");
    Ref<Node> NODE(m_master_group, "grp_master");
    std::vector<Ref<Button>> NODE(m_appointments, "btn_sort_*");
    Ref<Node> NODE(m_sub_master_group, "grp_sub_master");
    Ref<Button> NODE(m_ban, "btn_out");

    GuildMember m_member;
    Management m_management;
};

// A player who asks to join.
class SiGuildJoinListWdgt : public AssistantWidget {
public:
    COMPONENT(SiGuildJoinListWdgt, AssistantWidget);

    using Decide = std::function<void(int64_t user_id, bool accept)>;

    void UpdateView(const RequestMember& applicant, Decide decide);

private:
    CO_HANDLER(OnClick_btn_basic)();
    HANDLER(OnClick_btn_accept)() { m_decide(m_user_id, true); }
    HANDLER(OnClick_btn_refusal)() { m_decide(m_user_id, false); }

    Ref<PlayerPlate> NODE(m_player, "grp_player");
    Ref<Label> NODE(m_applied, "lbl_request");

    int64_t m_user_id = 0;
    Decide m_decide;
};
