// The right half of the details' first tab.
#pragma once

#include "platform/math/color.h"
#include "state/char_info.h"
#include "ui/assistant_widget.h"

// One artifact: its picture, its name, and a light for each piece in it.
class ArtifactBox : public AssistantWidget {
public:
    COMPONENT(ArtifactBox, AssistantWidget);

    void UpdateView(const CharInfo& character, GameData::ArtifactType type);

private:
    Color FIELD(m_match_color);
    Color FIELD(m_mismatch_color);

    Ref<Sprite> NODE(m_picture, "spr_arti");
    Ref<Label> NODE(m_name, "lbl_arti_name");
    Ref<Node> NODE(m_none, "lbl_special");
    std::vector<Ref<Sprite>> NODE(m_pieces, "grp_awaken_*/spr_light");
};

// A character's artifacts, fates and runes in short.
class GearSummary : public AssistantWidget {
public:
    COMPONENT(GearSummary, AssistantWidget);

    void UpdateView(const CharInfo& character);

private:
    Ref<ArtifactBox> NODE(m_weapon, "grp_arti_wpn");
    Ref<ArtifactBox> NODE(m_armor, "grp_arti_arm");
    Ref<Node> NODE(m_artifact_help, "btn_arti_wpn_add");
    Ref<Node> NODE(m_fate_help, "btn_fate_add");
    std::vector<Ref<Node>> NODE(m_fates, "spr_fate_slot_*/spr_light");
    std::vector<Ref<Sprite>> NODE(m_rune_frames, "grp_rune_*/spr_frame");
    std::vector<Ref<Sprite>> NODE(m_rune_signs, "grp_rune_*/spr_rune");
};
