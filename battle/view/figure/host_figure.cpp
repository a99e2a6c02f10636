#include "battle/view/figure/host_figure.h"

#include "battle/view/figure/m_char.h"
#include "battle/view/figure/u_char_mgr.h"
#include "platform/controls/drag_spin.h"
#include "platform/widgets/texture_widget.h"

REGISTER_COMPONENT(HostFigure);

namespace {

constexpr char FIGURE[] = "cha_secretary";

// She may go from one screen straight to the next, and then the first must not send her away.
Ref<HostFigure> last_to_load;

}  // namespace

Job<> HostFigure::LoadChar() {
    UCharMgr& viewer = *UCharMgr::inst();
    // On another screen she has other voices.
    if (last_to_load && last_to_load.Get() != this && last_to_load->HasViewer()) viewer.Release();
    last_to_load = this;
    viewer.ShowOn(*m_picture, *m_spin);
    return viewer.UpdateNPC(FIGURE, m_content, false);
}

void HostFigure::PlayEntrance() const {
    if (HasViewer()) UCharMgr::inst()->CharAppearMotion();
}

void HostFigure::Hush() const {
    if (HasViewer()) UCharMgr::inst()->StopCharSound();
}

void HostFigure::OnDisableProcess() {
    m_picture->SetTexture({});
    Hush();
    if (HasViewer()) UCharMgr::inst()->Release();
}

bool HostFigure::HasViewer() const {
    const Ref<UCharMgr> viewer = UCharMgr::inst();
    return last_to_load.Get() == this && viewer && viewer->currentMChar &&
           viewer->currentMChar->GetNode().Name() == FIGURE;
}

void HostFigure::OnClick_btn_spin_char() {
    if (HasViewer()) UCharMgr::inst()->OnClickMChar();
}
