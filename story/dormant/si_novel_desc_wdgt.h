// A row of a story that is read as text. No screen lists them yet.
#pragma once

#include <string_view>

#include "ui/assistant_widget.h"

class Label;

// One passage, beside its speaker's face or without a speaker.
class SiNovelDescWdgt : public AssistantWidget {
public:
    COMPONENT(SiNovelDescWdgt, AssistantWidget);

    // The speaker -1 is the narrator. A "{0}" in the text stands for the player.
    void UpdateView(int speaker_id, std::string_view atlas_name, int locale_key) const;

private:
    void OnDisableProcess() override { ShowOnly(m_forms, -1); }

    std::vector<Ref<Node>> NODE(m_forms, "grp_type_*");
    Ref<Sprite> NODE(m_face, "grp_type_0/spr_thumb");
    Ref<Label> NODE(m_spoken, "grp_type_0/lbl_desc");
    Ref<Label> NODE(m_narrated, "grp_type_1/lbl_desc");
};
