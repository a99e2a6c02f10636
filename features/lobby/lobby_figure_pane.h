// The player's character in the middle of the lobby.
#pragma once

#include "platform/controls/drag_spin.h"
#include "platform/tween/node_tween.h"
#include "platform/widgets/texture_widget.h"
#include "ui/assistant_widget.h"

// Shows the avatar through the character viewer, which it gives back when it is hidden. The figure can be tapped and
// turned.
class LobbyFigurePane : public AssistantWidget {
public:
    COMPONENT(LobbyFigurePane, AssistantWidget);

    // Has the avatar's figure loaded while the lobby is shown. Another one than before makes its entrance.
    void UpdateChar();
    // Steps off the screen, until it appears.
    void Withdraw() const { m_slide->StopAtStart(); }
    // Comes in with its entrance. It ends as that begins, also when the figure can't be loaded.
    Routine CoAppear();
    // Waits for the end of the entrance, and greets a new player.
    Routine CoGreet();

    const Widget& Picture() const { return *m_picture; }
    Node* SpinArea() const { return &m_spin->GetNode(); }

private:
    void OnDisableProcess() override;
    Job<> LoadFigure();
    HANDLER(OnClick_btn_spin_char)();

    Ref<TextureWidget> NODE(m_picture, "spr_3d_char");
    Ref<DragSpin> NODE(m_spin, "btn_spin_char");
    Ref<PositionTween> FIELD(m_slide);

    std::string m_last_loaded_char_prf;
};
