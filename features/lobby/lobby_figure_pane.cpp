/*
 * Shows the avatar's figure through the one character viewer that is shared with other screens.
 * UpdateChar and CoAppear both load through LoadFigure, which remembers the figure's name, and
 * OnDisableProcess uses that name to tell whether the viewer still holds this pane's figure.
 * CoGreet takes whatever figure is in the viewer, so it belongs after the loading.
 */
#include "features/lobby/lobby_figure_pane.h"

#include "battle/view/figure/m_char.h"
#include "battle/view/figure/u_char_mgr.h"
#include "data/local_game_data.h"
#include "platform/animation/animator.h"
#include "protocol/proto_ex.h"
#include "state/remote_save_data.h"
#include "ui/screen.h"

REGISTER_COMPONENT(LobbyFigurePane);

namespace {

constexpr float PAUSE_AFTER_GREETING = 0.2f;

std::string AvatarFigure() {
    const protos::Avatar& avatar = Player().profile().avatar;
    return Tables().GetCharPrfName(ProtoEx::GetAvatarCharNo(avatar), avatar.skin_id);
}

}  // namespace

// While the lobby is hidden the viewer may still belong to the screen above it.
void LobbyFigurePane::UpdateChar() {
    if (IsShown()) LoadFigure();
}

Job<> LobbyFigurePane::LoadFigure() {
    UCharMgr& viewer = *UCharMgr::inst();
    viewer.ShowOn(*m_picture, *m_spin);

    const std::string name = AvatarFigure();
    const std::string before = std::exchange(m_last_loaded_char_prf, name);
    const Job<> loaded = viewer.UpdateMChar({.name = name, .is_modal = false});
    // An empty old name means the first load since the pane was hidden, whose entrance CoAppear
    // plays itself. An unchanged name replays nothing.
    if (!before.empty() && before != name) loaded.Then(this, [] { UCharMgr::inst()->CharAppearMotion(); });
    return loaded;
}

Routine LobbyFigurePane::CoAppear() {
    co_await LoadFigure();
    m_slide->Replay();
    if (UCharMgr::inst()->currentMChar) UCharMgr::inst()->CharAppearMotion();
}

Routine LobbyFigurePane::CoGreet() {
    // The figure can disappear during the waits below, so it is checked again after them before it
    // is used.
    const Ref<MChar> figure = UCharMgr::inst()->currentMChar;
    if (!figure) co_return;
    co_await Wait::Seconds(figure->GetAnimationLength(ANIM_TYPE::appear));
    // The length alone may fall short of the real end, so this also waits until the animator has
    // left the entrance. A vanished figure ends the wait too.
    co_await Wait::Until([&] { return !figure || !figure->GetAnimator()->IsIn(NameOf(ANIM_TYPE::appear)); });
    if (!figure) co_return;
    figure->AnimateCrossFade(ANIM_TYPE::emotion_ui, 0);
    co_await Wait::Seconds(figure->GetAnimationLength(ANIM_TYPE::emotion_ui) + PAUSE_AFTER_GREETING);
}

// The next screen may have put a figure of its own into the viewer already.
void LobbyFigurePane::OnDisableProcess() {
    m_picture->SetTexture({});
    // Taking the name out also clears it, so the next LoadFigure counts as a first load.
    const std::string name = std::exchange(m_last_loaded_char_prf, {});
    const Ref<UCharMgr> viewer = UCharMgr::inst();
    if (viewer && viewer->currentMChar && viewer->currentMChar->GetNode().Name() == name) viewer->Release();
}

void LobbyFigurePane::OnClick_btn_spin_char() {
    UCharMgr::inst()->OnClickMChar();
}
