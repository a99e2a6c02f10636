// What the daily attendance pays at each level of a guild.
#pragma once

#include "ui/assistant_panel.h"
#include "ui/assistant_widget.h"

class ThumbBasicWdgt;
class UICustomWrap;
namespace GameData {
struct JoGuildInfoRow;
}

// Opens at the level of the player's guild.
class GuildAttendRewardPanel : public AssistantPanel {
public:
    COMPONENT(GuildAttendRewardPanel, AssistantPanel);

private:
    void Init() override;
    void OnEnableProcess() override;

    HANDLER(OnClick_btn_confirm)() { Close(); }

    Ref<UICustomWrap> NODE(m_wrap, "scv_guild_list/grid");
};

// One level, marked if it is the guild's.
class SiGuildAttendRewardWdgt : public AssistantWidget {
public:
    COMPONENT(SiGuildAttendRewardWdgt, AssistantWidget);

    void UpdateView(const GameData::JoGuildInfoRow& level) const;

private:
    Ref<Label> NODE(m_level, "grp_level/lbl_level");
    Ref<Sprite> NODE(m_frame, "spr_mark");
    std::vector<Ref<ThumbBasicWdgt>> NODE(m_thumbs, "dummy_thumb_*");
};
