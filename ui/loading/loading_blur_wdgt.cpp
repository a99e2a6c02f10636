/*
 * Puts up the touch blocker at once, and the blurred picture with its spinner after 0.2 seconds or
 * without delay. The picture's texture is held until the widget is disabled.
 */
#include "ui/loading/loading_blur_wdgt.h"

#include "platform/draw/render_texture.h"
#include "platform/widgets/texture_widget.h"
#include "ui/dialogs/common_modal_panel.h"
#include "ui/loading/loading_img_mgr.h"
#include "ui/manager/gui_mgr.h"

REGISTER_COMPONENT(LoadingBlurWdgt);

namespace {

constexpr float BLUR_DELAY = 0.2f;

}  // namespace

void LoadingBlurWdgt::Show(bool b_not_need_blurtimer) {
    const bool blurs = LoadingImgMgr::inst()->m_b_use_blur;
    SetShown(m_blocker, blurs);
    SetShown(m_blur, false);
    SetShown(m_spinner, false);
    if (blurs) Start(*this, CoShowBlur(b_not_need_blurtimer));
}

void LoadingBlurWdgt::OnDisableProcess() {
    // The member is emptied as the texture is returned, so a second call, or one before any blur,
    // returns nothing.
    if (m_modal_blurred_texture) RenderTexture::GiveBack(std::exchange(m_modal_blurred_texture, nullptr));
}

Routine LoadingBlurWdgt::CoShowBlur(bool at_once) {
    if (!at_once) co_await Wait::Seconds(BLUR_DELAY);
    m_modal_blurred_texture = GuiMgr::inst()->modalPanel()->ResetBlur();
    CommonModalPanel::ShowSnapshot(*m_blur, m_modal_blurred_texture);
    SetShown(m_spinner, true);
}
