// A player as others see them.
#pragma once

#include "state/arena.h"
#include "ui/assistant_widget.h"

class Label;

// The player with a standing in the arena.
Arena::ArenaUser PlayerAt(int rank, int score);

// A name, with whatever else its template has room for: level, tier, score and guild.
class PlayerPlate : public AssistantWidget {
public:
    COMPONENT(PlayerPlate, AssistantWidget);

    void UpdateView(const Arena::ArenaUser& user) const;
    void ShowTier(int rank, int score) const;

private:
    Ref<Label> NODE(m_name, "lbl_name");
    Ref<Label> OPTIONAL_NODE(m_level, "lbl_level");
    Ref<Sprite> OPTIONAL_NODE(m_tier, "spr_tier");
    Ref<Label> OPTIONAL_NODE(m_tier_name, "lbl_tier");
    Ref<Label> OPTIONAL_NODE(m_score, "lbl_score");
    Ref<Sprite> OPTIONAL_NODE(m_guild_icon, "spr_guild_icon");
    Ref<Label> OPTIONAL_NODE(m_guild_name, "lbl_guild_name");
};
