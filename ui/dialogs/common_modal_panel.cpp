/*
 * Takes a reduced picture of the screen, blurs it and shows it below a pop-up. ResetBlur draws the
 * battle cameras first and the interface over them, then blurs the result; the caller passes the
 * texture on to SetBlurTexture. With `useBlur` off no picture is taken and the widget is hidden.
 */
#include "ui/dialogs/common_modal_panel.h"

#include "core/game_layers.h"
#include "platform/content/bundle.h"
#include "platform/device/device.h"
#include "platform/draw/camera.h"
#include "platform/draw/material.h"
#include "platform/widgets/texture_widget.h"
#include "ui/hooks.h"
#include "ui/manager/gui_mgr.h"
#include "ui/panel_type.h"

REGISTER_COMPONENT(CommonModalPanel);

namespace {

constexpr int DOWNSAMPLE = 2;
constexpr int BLUR_ROUNDS = 3;

void DrawInterfaceInto(RenderTexture& texture) {
    Camera& camera = *GuiMgr::inst()->uiCamera();
    if (!camera.GetNode().IsActive()) return;
    const LayerMask layers = camera.layers;
    // Touch effects and the loading screen stay out of the picture. The mask is put back
    // afterwards, since the same camera draws the interface itself.
    camera.layers.Set(GameLayers::UI_TOUCH_EFF, false);
    camera.layers.Set(GameLayers::UI_LOADING, false);
    camera.DrawInto(texture);
    camera.layers = layers;
}

void Blur(RenderTexture& texture) {
    const AssetRef<Material> material = Bundle::FindAnywhere("mat_modal_blur").As<Material>();
    // Three rounds with radii of 1, 2 and 3, each across and then down, make six passes.
    for (int radius = 1; radius <= BLUR_ROUNDS; ++radius) {
        material->SetReal(Material::BLUR_RADIUS, radius);
        texture.CopyFrom(texture, material, Material::BLUR_ACROSS_PASS);
        texture.CopyFrom(texture, material, Material::BLUR_DOWN_PASS);
    }
}

}  // namespace

AssetRef<RenderTexture> CommonModalPanel::ResetBlur() const {
    if (!useBlur) return nullptr;
    const AssetRef<RenderTexture> texture =
        RenderTexture::Borrow(Device::ScreenWidth() / DOWNSAMPLE, Device::ScreenHeight() / DOWNSAMPLE, this);
    for (Camera* camera : UiHooks::battle_cameras()) {
        if (camera) camera->DrawInto(*texture);
    }
    DrawInterfaceInto(*texture);
    Blur(*texture);
    return texture;
}

void CommonModalPanel::SetBlurTexture(const AssetRef<RenderTexture>& texture) {
    ShowSnapshot(*m_blur, useBlur ? texture : nullptr);
}

// The picture is of the whole screen, bars included.
void CommonModalPanel::ShowSnapshot(TextureWidget& widget, const AssetRef<RenderTexture>& texture) {
    widget.SetTexture(texture);
    // Used as texture coordinates, the viewport cuts the bars off.
    widget.SetUv(GuiMgr::inst()->uiCamera()->viewport);
    SetShown(&widget, static_cast<bool>(texture));
}

void CommonModalPanel::OnDisableProcess() {
    // The widget must not hold on to a texture that its caller gives back.
    if (m_blur) m_blur->SetTexture(nullptr);
}

void CommonModalPanel::OnClick_btn_modal() {
    if (CurrentPanelType() == GAME_PANEL_TYPE::TUTORIAL) UiHooks::advance_manual();
}
