// What the party editor's start button does, up to the battle's first step.
#include "battle/screens/door.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/battle_mode.h"
#include "battle/view/map/m_map_mgr.h"
#include "features/party/party_edit/party_draft.h"
#include "features/party/party_edit/party_edit_panel.h"
#include "features/party/party_edit/party_edit_start_buttons.h"
#include "ui/loading/loading_img_mgr.h"
#include "ui/screen.h"

namespace {

constexpr UiText PARTY_IS_EMPTY{1686};

// While it lives, what is being loaded doesn't blur the screen.
class ClearView {
public:
    ClearView() { SetBlur(false); }
    ClearView(const ClearView&) = delete;
    ClearView& operator=(const ClearView&) = delete;
    ~ClearView() { SetBlur(true); }

private:
    static void SetBlur(bool on) {
        if (LoadingImgMgr* screens = LoadingImgMgr::inst()) screens->m_b_use_blur = on;
    }
};

void RefuseEmptyParty(Button& button) {
    button.SetEnabled(false);
    Toast(PARTY_IS_EMPTY).Then(&button, [&button] { button.SetEnabled(true); });
}

}  // namespace

Routine PartyEditPanel::StartBattle() {
    const InputHold hold;
    m_has_started = false;
    if (m_draft->mine.GetPartyCharCount() == 0) {
        RefuseEmptyParty(*m_start->StartButton());
    } else if (!m_mode->is_set_up_only && m_draft->enemy.GetPartyCharCount() == 0) {
        Dialog::Show({.msg = PARTY_IS_EMPTY});
    } else {
        m_while_editing.Stop();
        co_await m_mode->CoStart();
    }
    // Or the next plain start would run the whole series.
    if (!m_has_started) BattleMgr::inst()->chainBattle.active = false;
}

// The editor stays until the battle hides it. Its figures wait on the map for the characters to take their places.
Routine PartyEditPanel::MoveToBattle() {
    const InputHold hold;
    const ClearView clear_view;
    m_has_started = true;
    Refresh();
    m_grid->Select(nullptr);
    m_grid->PlayAll(CharPartyeditWdgt::State::NONE);

    EnterBattle(*m_mode);
    const BattleMgr& battle = *BattleMgr::inst();
    co_await Wait::Until([&] { return battle.IsLoadComplete() || !battle.m_b_is_opened; });
    if (!battle.IsLoadComplete()) co_return;

    MMapMgr::inst()->ToggleGridGroup(false);
    if (m_mode->names_players) {
        co_await MoveCorners(false);
        co_await m_mode->CoPresentPlayers();
        m_grid->MoveFiguresOntoMap();
    } else {
        m_grid->MoveFiguresOntoMap();
        SetShown(m_grid, false);
        co_await BattleScreens::PlayStartBanner();
        co_await MoveCorners(false);
    }
    MMapMgr::inst()->ToggleGridGroup(true);
    BattleMgr::inst()->MotionEnd();
}
