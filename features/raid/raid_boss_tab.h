// The first tab of the raid's screen.
#pragma once

#include <functional>

#include "ui/assistant_widget.h"

class ThumbBasicWdgt;

// The boss at the level that is to be fought, what beating it brings, and the buffs against it, which it also sells.
class RaidBossTab : public AssistantWidget {
public:
    COMPONENT(RaidBossTab, AssistantWidget);

    void UpdateView();

    // A buff has been bought.
    std::function<void()> on_ticket_spent;

private:
    void UpdateBuff();

    CO_HANDLER(OnClick_btn_mark)();

    Ref<Label> NODE(m_name, "lbl_boss_name");
    Ref<Label> NODE(m_level, "lbl_boss_level");
    Ref<Sprite> NODE(m_picture, "spr_boss");
    Ref<Node> NODE(m_reward_group, "grp_clear_reward");
    Ref<ThumbBasicWdgt> NODE(m_reward, "grp_clear_reward/dummy_thumb");
    Ref<Label> NODE(m_buff_count, "lbl_mark_count");
    Ref<Label> NODE(m_buff_strength, "lbl_mark_info");
};
