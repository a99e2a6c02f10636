// The rows of the guild's board and of its news.
#pragma once

#include "state/social/guild_records.h"
#include "ui/assistant_widget.h"

// A member's post.
class SiGuildChatWdgt : public AssistantWidget {
public:
    COMPONENT(SiGuildChatWdgt, AssistantWidget);

    void UpdateView(const GuildMsg& post) const;

private:
    Ref<Sprite> NODE(m_ground, "spr_bg");
    Ref<Label> NODE(m_position, "lbl_position");
    Ref<Label> NODE(m_name, "lbl_name");
    Ref<Label> NODE(m_time, "lbl_time");
    Ref<Label> NODE(m_text, "lbl_chat");
};

// Something that has happened in the guild.
class SiGuildNotiWdgt : public AssistantWidget {
public:
    COMPONENT(SiGuildNotiWdgt, AssistantWidget);

    void UpdateView(const GuildMsg& notice) const;

private:
    Ref<Label> NODE(m_time, "lbl_time");
    Ref<Label> NODE(m_text, "lbl_noti");
};
