// One side of the comparison in the pop-up where pieces are fused.
#pragma once

#include "data/enums.h"
#include "ui/assistant_widget.h"

class ArmorStats;
class PieceSlot;
class WearerPlate;
struct CharInfo;
struct Piece;

// A piece, who wears it, and what it brings a character.
class PieceDetails : public AssistantWidget {
public:
    COMPONENT(PieceDetails, AssistantWidget);

    // A piece that is not the character's yet is judged as if it were added, in the place of another if there is one.
    // No piece shows a note.
    void UpdateView(const Piece& piece, const CharInfo& character, GameData::ArtifactType type, int replaced = 0);
    // Shows the gold that its button costs, or hides it.
    void ShowCost(int cost, bool is_shown);

private:
    void ShowSkill(const CharInfo& character, bool matches, int match_count, int mismatch_count);

    Ref<Node> NODE(m_none, "grp_noti");
    Ref<Node> NODE(m_contents, "grp_contents");
    Ref<PieceSlot> NODE(m_picture, "grp_item");
    Ref<Label> NODE(m_name, "lbl_piece_name");
    Ref<Label> NODE(m_owner, "lbl_owner_name");
    Ref<Node> NODE(m_unworn, "lbl_equip_noti");
    Ref<WearerPlate> NODE(m_wearer, "grp_equip_info");
    Ref<Label> NODE(m_matching, "lbl_matching");
    Ref<Node> NODE(m_skill, "grp_wpn_info");
    Ref<Sprite> NODE(m_skill_icon, "spr_skill");
    Ref<Label> NODE(m_skill_text, "lbl_skill_desc");
    Ref<ArmorStats> NODE(m_stats, "grp_arm_info");
    Ref<Node> NODE(m_price, "spr_price");
    Ref<Label> NODE(m_cost, "spr_price/lbl_amount");
};
