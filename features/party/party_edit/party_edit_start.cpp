// What the party editor's start button does for each content, up to the battle's first step.
#include "battle/screens/door.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/map/m_map_mgr.h"
#include "features/arena/door.h"
#include "features/common/shared_texts.h"
#include "features/party/party_edit/party_draft.h"
#include "features/party/party_edit/party_edit_panel.h"
#include "features/party/party_edit/party_edit_start_buttons.h"
#include "flow/door.h"
#include "net/modes/arena_requests.h"
#include "net/modes/dungeon_requests.h"
#include "net/modes/solo_raid_requests.h"
#include "protocol/result_codes.h"
#include "state/remote_save_data.h"
#include "ui/loading/loading_img_mgr.h"
#include "ui/screen.h"

namespace {

constexpr UiText PARTY_IS_EMPTY{1686};
constexpr UiText RAID_IS_CLOSED{1928};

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
    } else if (m_party_type == PartyType::ARENA_DEF) {
        co_await SaveDefence();
    } else if (m_draft->enemy.GetPartyCharCount() == 0) {
        Dialog::Show({.msg = PARTY_IS_EMPTY});
    } else if (m_party_type == PartyType::ARENA_ATK) {
        co_await StartArenaAttack();
    } else if (m_party_type == PartyType::CRUSADE) {
        co_await StartCrusade();
    } else if (m_party_type == PartyType::SOLO_RAID) {
        co_await StartRaid();
    } else if (m_party_type == PartyType::PVP) {
        co_await StartPractice();
    } else {
        co_await StartStage();
    }
    // Or the next plain start would run the whole series.
    if (!m_has_started) BattleMgr::inst()->chainBattle.active = false;
}

Routine PartyEditPanel::StartStage() {
    // A rune dungeon that has closed, and an event that is gone, have no map to go back to.
    const auto on_closed = [this](bool has_map) { Start(*this, GoBack(!has_map)); };
    if (!Flow::VerifyEnterDungeon(on_closed)) co_return;
    m_draft->Commit();
    const auto entered = co_await Busy(ReqDungeonEnterRequest(m_draft->Stage()->m_n_id, m_party_type));
    if (entered.Take(ResultCode::DUNGEON_NOT_NOW)) {
        Dialog::Show({.title = NOTICE_TITLE, .msg = DUNGEON_IS_CLOSED, .act_yes = [this] { Leave(); }});
    }
    if (entered) co_await MoveToBattle();
}

Routine PartyEditPanel::StartRaid() {
    if (!Flow::VerifyRaidTicket()) co_return;
    m_draft->Commit();
    const auto entered = co_await Busy(ReqSoloRaidEnter());
    if (entered.Take(ResultCode::SOLORAID_NOT_NOW)) Dialog::Show({.msg = RAID_IS_CLOSED});
    if (entered) co_await MoveToBattle();
}

Routine PartyEditPanel::StartPractice() {
    m_draft->Commit();
    co_await MoveToBattle();
}

Routine PartyEditPanel::StartCrusade() {
    if (Flow::CheckCrusadeDaySpan([this] { Start(*this, GoBack(true)); })) co_return;
    m_draft->Commit();
    Player().m_crusade.UpdateCrusadeOrigin();
    co_await MoveToBattle();
}

Routine PartyEditPanel::StartArenaAttack() {
    m_co_arena_match_timeout.Stop();
    if (!Flow::VerifyEnterArena() || !co_await Flow::CheckTimeArenaClosed()) co_return;
    m_draft->Commit();
    if (co_await Flow::FightArenaMatch()) co_await MoveToBattle();
}

// The upload reads the saved party. One that the server doesn't take is put back, or it would pass for saved.
Routine PartyEditPanel::SaveDefence() {
    if (m_draft->mine.m_b_is_changed) {
        const PartyInfo before = Player().parties.GetClonePartyInfo(m_party_type);
        m_draft->Commit();
        const bool is_saved = static_cast<bool>(co_await Busy(ReqArenaDefPartyRefresh()));
        if (!is_saved) StoreParty(before);
        m_draft->mine.m_b_is_changed = !is_saved;
        if (!is_saved) co_return;
    }
    Leave();
}

// The editor stays until the battle hides it. Its figures wait on the map for the characters to take their places.
Routine PartyEditPanel::MoveToBattle() {
    const InputHold hold;
    const ClearView clear_view;
    m_has_started = true;
    Refresh();
    m_grid->Select(nullptr);
    m_grid->PlayAll(CharPartyeditWdgt::State::NONE);

    Flow::ForwardState(GAME_STATE_TYPE::StageState);
    const BattleMgr& battle = *BattleMgr::inst();
    co_await Wait::Until([&] { return battle.IsLoadComplete() || !battle.m_b_is_opened; });
    if (!battle.IsLoadComplete()) co_return;

    MMapMgr::inst()->ToggleGridGroup(false);
    if (m_party_type == PartyType::ARENA_ATK) {
        co_await MoveCorners(false);
        co_await Arenas::PresentMatch();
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
