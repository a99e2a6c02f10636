/*
 * Finds the mode of a battle by the state it returns to, and supplies what a mode does where it
 * overrides nothing. Most of the default routines end at once, so a screen can await them without
 * knowing whether the mode has its own. CoLeaveBattle and CloseBattleBehindLoading both wait for
 * the loading screen before they close the battle.
 */
#include "battle/view/battle_mode.h"

#include <map>

#include "battle/engine/battle_open_param.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/map/m_map_mgr.h"
#include "data/local_game_data.h"
#include "features/common/states/passage.h"
#include "platform/tween/node_tween.h"
#include "protocol/result_codes.h"
#include "state/present.h"
#include "state/remote_save_data.h"
#include "ui/dialog.h"
#include "ui/loading.h"

namespace {

constexpr std::string_view REPORT_REFUSED = "DungeonExitResponse is Not OK\n Move To ChapterMap , result : {0}";
// Stands in where no mode is found, so Mode and ModeOf can return a reference and their callers
// need no test for null.
constexpr BattleMode NO_MODE{{}};

std::map<GAME_STATE_TYPE, const BattleMode*>& Modes() {
    // Built on first use, because modes register from static initializers of other sources, and
    // the order of those across sources isn't fixed.
    static std::map<GAME_STATE_TYPE, const BattleMode*> modes;
    return modes;
}

}  // namespace

const BattleMode& Mode() {
    const BattleMode* mode = BattleMgr::inst()->m_mode;
    return mode ? *mode : NO_MODE;
}

const BattleMode& ModeOf(GAME_STATE_TYPE state) {
    const auto found = Modes().find(state);
    return found == Modes().end() ? NO_MODE : *found->second;
}

bool RegisterBattleMode(const BattleMode& mode) {
    // Keeps the address, so the mode must outlive the table. The first mode of a state stays: a
    // second one changes nothing and gives false.
    return Modes().emplace(mode.state, &mode).second;
}

std::optional<BattleEngine::BattleOpenParam> BattleMode::MakeBattle() const {
    return std::nullopt;
}

std::string BattleMode::Map() const {
    return Tables().ConstData().stage_prf_arena;
}

std::vector<CharRef> BattleMode::Candidates() const {
    std::vector<CharRef> owned = Player().roster.m_l_own_char_info;
    std::erase_if(owned, [](const CharRef& character) { return character->m_char_type == GameData::CharType::EXP; });
    return owned;
}

Routine BattleMode::CoStart() const {
    co_return;
}

Routine BattleMode::CoBackFromEditor(bool) const {
    MMapMgr::inst()->UnLoadCurrentMap();
    ForwardState(GAME_STATE_TYPE::LobbyState);
    co_return;
}

Routine BattleMode::CoFinish(bool) const {
    MMapMgr::inst()->ToggleMapCamera(false);
    co_await CoLeaveBattle();
}

Routine BattleMode::CoWhileEditing() const {
    co_return;
}

Routine BattleMode::CoPresentPlayers() const {
    co_return;
}

Routine BattleMode::CoWhileFighting() const {
    co_return;
}

Routine BattleMode::CoNextOfSeries(Job<bool> made) const {
    // Whoever awaits the job would otherwise wait forever.
    made.Finish(false);
    co_return;
}

ResultOffer BattleMode::Offer(bool) const {
    return {};
}

void BattleMode::GoOn(bool) const {}

bool IsChainActive() {
    return BattleMgr::inst()->chainBattle.active;
}

void SlideIn(const Node& node, float delay) {
    for (NodeTween* tween : node.GetAll<NodeTween>()) {
        tween->delay = delay;
        tween->Replay();
    }
}

Routine CoLeaveBattle() {
    co_await ShowLoading(LoadingImgType::loading);
    BattleMgr::inst()->CloseBattle();
}

void CloseBattleBehindLoading(std::function<void()> next_step) {
    // Stored before the loading screen is asked for, so it is in place when the close begins. An
    // empty one clears any earlier step.
    BattleMgr::inst()->m_next_step = std::move(next_step);
    ShowLoading(LoadingImgType::loading).Then([] { BattleMgr::inst()->CloseBattle(); });
}

bool IsLossKnown(const Outcome& report) {
    // A temporary error counts as unknown even if it was told, so CoLeaveUnreported still shows
    // its dialog for it.
    return report.IsTold() && report.Code() != ResultCode::TEMPORARY_ERROR;
}

Routine CoLeaveUnreported(Outcome outcome) {
    const ResultCode code = outcome.TakeCode();
    if (!IsLossKnown(outcome)) co_await Dialog::Tell(Text::Fill(REPORT_REFUSED, code));
    BattleMgr::inst()->CloseBattle();
}
