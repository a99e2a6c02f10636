// The shaman who stands beside the roster.
#pragma once

#include "platform/controls/drag_spin.h"
#include "platform/widgets/texture_widget.h"
#include "ui/assistant_widget.h"

// Shows her through the character viewer. Once after a login she may greet the player from the middle of the screen.
class TeamEditGateHost : public AssistantWidget {
public:
    COMPONENT(TeamEditGateHost, AssistantWidget);

    // Ends when she stands in her place, or has failed to come.
    Routine CoEnter();
    // Gives the viewer up, unless another screen has put its own figure there.
    void Leave();

private:
    void Init() override;
    Routine CoGreet();

    HANDLER(OnClick_btn_spin_char)();

    Ref<TextureWidget> NODE(m_picture, "spr_3d_char");
    Ref<DragSpin> NODE(m_spin, "btn_spin_char");

    Vec3 m_char_first_pos;
};
