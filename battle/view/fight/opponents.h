// What the battle's screen tells of the other side while no card is open.
#pragma once

#include "battle/view/on_show.h"
#include "ui/assistant_widget.h"

class Button;
class Label;
class PlayerPlate;
class ProgressBar;
class StatusStrip;

// A raid's boss: its HP and statuses, and the active skill that it will use next.
class RaidBossInfo : public AssistantWidget {
public:
    COMPONENT(RaidBossInfo, AssistantWidget);

    // For a new battle.
    void UpdateView(const BeChar& boss) const;
    void UpdateHp(const BeChar& boss, float share) const;
    void UpdateStatuses(const BeChar& boss) const;
    // It warns when only one mana is missing.
    void UpdateNextSkill() const;
    void HideWarning() const;

private:
    HANDLER(OnHoldPress_hdb_next_active_skill)(Button& held);
    HANDLER(OnHoldRelease_hdb_next_active_skill)();

    Ref<Label> NODE(m_hp, "lbl_own");
    Ref<Label> NODE(m_max_hp, "lbl_max");
    Ref<ProgressBar> NODE(m_gauge, "prg_hp_gauge");
    Ref<Sprite> NODE(m_skill, "spr_skill");
    Ref<Label> NODE(m_missing_mana, "lbl_time");
    Ref<Label> NODE(m_warning, "lbl_warning");
    Ref<StatusStrip> NODE(m_statuses, "grp_boss_altered_status");
};

// The two players of an arena battle, and the speeds of their parties.
class ArenaPlayers : public AssistantWidget {
public:
    COMPONENT(ArenaPlayers, AssistantWidget);

    void UpdateView() const;

private:
    Ref<PlayerPlate> NODE(m_player, "grp_user_info_l");
    Ref<PlayerPlate> NODE(m_opponent, "grp_user_info_r");
    Ref<Label> NODE(m_ally_speed, "lbl_ally_speed");
    Ref<Label> NODE(m_enemy_speed, "lbl_enemy_speed");
};
