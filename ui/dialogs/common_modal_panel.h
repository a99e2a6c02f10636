// The layer below a pop-up.
#pragma once

#include "ui/assistant_panel.h"

class RenderTexture;
class TextureWidget;

// Catches the touches beside a pop-up, and shows a blurred picture of what was on the screen before it. There is one,
// which GuiMgr moves below whichever pop-up is on top.
class CommonModalPanel : public AssistantPanel {
public:
    COMPONENT(CommonModalPanel, AssistantPanel);

    // Takes a blurred picture of the screen, which the caller gives back. None while blur is off.
    AssetRef<RenderTexture> ResetBlur() const;
    void SetBlurTexture(const AssetRef<RenderTexture>& texture);
    // Puts such a picture on a widget that fills the interface, or hides the widget for none.
    static void ShowSnapshot(TextureWidget& widget, const AssetRef<RenderTexture>& texture);

    bool useBlur = true;

private:
    void Init() override { m_b_use_fade_motion = false; }
    void OnDisableProcess() override;

    HANDLER(OnClick_btn_modal)();

    Ref<TextureWidget> NODE(m_blur, "spr_blur");
};
