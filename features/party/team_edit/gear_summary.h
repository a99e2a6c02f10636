// The right half of the details' first tab.
#pragma once

#include "platform/math/color.h"
#include "state/characters/char_info.h"
#include "ui/assistant_widget.h"

class ArtifactBox;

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
