// The loading screen for short waits.
#pragma once

#include "ui/base/ui_base.h"

class RenderTexture;
class TextureWidget;

// At first only a touch blocker. When the wait goes on, it shows the screen blurred, with a spinner.
class LoadingBlurWdgt : public UiBase {
public:
    COMPONENT(LoadingBlurWdgt, UiBase);

    // Begins the short delay, or shows the blurred screen at once.
    void Show(bool b_not_need_blurtimer);

private:
    void OnDisableProcess() override;
    Routine CoShowBlur(bool at_once);

    Ref<Node> NODE(m_blocker, "spr_bg");
    Ref<TextureWidget> NODE(m_blur, "spr_blur");
    Ref<Node> NODE(m_spinner, "spr_modal_center");

    AssetRef<RenderTexture> m_modal_blurred_texture;
};
