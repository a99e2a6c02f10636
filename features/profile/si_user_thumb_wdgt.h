// A row of the avatar chooser.
#pragma once

#include <span>

#include "protocol/common.h"
#include "ui/assistant_widget.h"

class PlayerPortrait;

// Up to three faces. A tap makes one the player's avatar.
class SiUserThumbWdgt : public AssistantWidget {
public:
    COMPONENT(SiUserThumbWdgt, AssistantWidget);

    // Shows its three of all the candidates.
    void UpdateView(int n_real_index, std::span<const protos::Avatar> candidates);

private:
    CO_HANDLER(OnClick_btn_thumb_)(int slot);

    std::vector<Ref<PlayerPortrait>> NODE(m_faces, "grp_thumb_*");

    std::vector<protos::Avatar> m_avatars;
};
