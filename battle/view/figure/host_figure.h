// The secretary who stands beside a screen. The style :host brings her.
#pragma once

#include "data/enums.h"
#include "ui/assistant_widget.h"

class DragSpin;
class TextureWidget;

// Shows her through the character viewer, which it gives back when it is hidden. She can be tapped and turned.
class HostFigure : public AssistantWidget {
public:
    COMPONENT(HostFigure, AssistantWidget);

    // Also after a pop-up has had the viewer. The job ends even when she can't be loaded.
    Job<> LoadChar();
    // Her entrance, with her greeting.
    void PlayEntrance() const;
    // Ends what she is saying.
    void Hush() const;

private:
    void OnDisableProcess() override;
    bool HasViewer() const;

    HANDLER(OnClick_btn_spin_char)();

    // The content whose voices she has.
    GameData::ContentsType FIELD(m_content);
    Ref<TextureWidget> NODE(m_picture, "spr_3d_char");
    Ref<DragSpin> NODE(m_spin, "btn_spin_char");
};
