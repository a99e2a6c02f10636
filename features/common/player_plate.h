// A player as others see them.
#pragma once

#include "data/tables/mode_tables.h"
#include "state/modes/arena.h"
#include "ui/assistant_widget.h"

class Label;
class ProgressBar;

// The player with a standing in the arena.
Arena::ArenaUser PlayerAt(int rank, int score);
// The player of an entry in the arena's ranking, without a party.
protos::ArenaUser UserOf(const protos::ArenaLeaderboardResponse::Rank& entry);
// Writes the player's level, and how far the next one is.
void ShowPlayerLevel(Label& level, Label& percent, ProgressBar& bar);

// A place in a ranking, on a medal or on a plain plate (the style :rank_medal).
class RankMedal : public AssistantWidget {
public:
    COMPONENT(RankMedal, AssistantWidget);

    // The place decides the medal. Rank 0 is none, and has no number.
    void UpdateView(int rank, int place) const;
    void UpdateView(int rank) const { UpdateView(rank, rank); }

private:
    Ref<Sprite> NODE(m_plate, "spr_rank");
    Ref<Label> NODE(m_number, "lbl_ranking");
};

// A player's face in the frame of its rarity (the style :portrait).
class PlayerPortrait : public AssistantWidget {
public:
    COMPONENT(PlayerPortrait, AssistantWidget);

    void UpdateView(const protos::Avatar& avatar) const;

private:
    Ref<Sprite> NODE(m_face, "spr_thumb");
    Ref<Sprite> NODE(m_frame, "spr_frame");
    Ref<Node> OPTIONAL_NODE(m_recoloured, "spr_another");
};

// A name, with whatever else its template has room for: portrait, level, tier, score and guild. The style
// :player_block is the usual one.
class PlayerPlate : public AssistantWidget {
public:
    COMPONENT(PlayerPlate, AssistantWidget);

    void UpdateView(const Arena::ArenaUser& user) const;
    // The tier of a standing in the arena, or any other.
    void ShowTier(int rank, int score) const;
    void ShowTier(GameData::TierType tier, int level) const;

private:
    Ref<Label> NODE(m_name, "lbl_name");
    Ref<PlayerPortrait> OPTIONAL_NODE(m_portrait, "grp_portrait");
    Ref<Label> OPTIONAL_NODE(m_level, "lbl_level");
    Ref<Sprite> OPTIONAL_NODE(m_tier, "spr_tier");
    Ref<Label> OPTIONAL_NODE(m_tier_name, "lbl_tier");
    Ref<Label> OPTIONAL_NODE(m_score, "lbl_score");
    Ref<Sprite> OPTIONAL_NODE(m_guild_icon, "spr_guild_icon");
    Ref<Label> OPTIONAL_NODE(m_guild_name, "lbl_guild_name");
    Ref<Label> OPTIONAL_NODE(m_guild_level, "lbl_guild_level");
};
