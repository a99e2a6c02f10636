/*
 * Runs the result screen from its opening to the player's next step; the views have filled it
 * before. Enabling starts one routine: CoMove lifts the loading screen and plays the motions, then
 * CoEventProcess shows the noted events and starts the countdown. Until the motions are over
 * m_b_tween_finished stays false, and the back key does nothing.
 */
#include "battle/screens/result/battle_result_panel.h"

#include "base/utility_time.h"
#include "battle/screens/notices/stage_chain_panel.h"
#include "battle/screens/result/chain_countdown.h"
#include "battle/screens/result/result_actions.h"
#include "battle/screens/result/result_stage.h"
#include "battle/screens/result/result_standing.h"
#include "battle/view/battle_mgr.h"
#include "battle/view/battle_mode.h"
#include "battle/view/map/m_map_mgr.h"
#include "core/sound_mgr.h"
#include "platform/device/device.h"
#include "platform/tween/node_tween.h"
#include "state/remote_save_data.h"
#include "story/door.h"
#include "ui/base/layering.h"
#include "ui/panel_type.h"
#include "ui/screen.h"
#include "ui/top_bar/common_top_bar_panel.h"

REGISTER_COMPONENT(BattleResultPanel);

namespace {

constexpr UiText SEASON_OVER_TITLE{1964};
constexpr UiText NEXT_SEASON_IN{1965};

void ShowPlusButtons(bool shown) {
    if (const auto bar = FindPanel<CommonTopBarPanel>()) bar->TogglePlusBtn(shown);
}

void TellSeasonIsOver() {
    const int64_t next_season = UtilityTime::GetRemainTimeToInt(ResetTimeType::WEEKLY, UtilityTime::curUnixTime());
    Dialog::Show(
        {.title = SEASON_OVER_TITLE, .msg = NEXT_SEASON_IN, .end_time = next_season, .act_yes = ResultActions::Leave});
}

}  // namespace

void BattleResultPanel::OnClickBack() {
    if (!m_b_tween_finished || ResultActions::IsRefusedByChain()) return;
    // The mode's offer may name a place for the back key; without one the key leaves the result in
    // the usual way.
    m_back_action ? ResultActions::GoOn(*m_back_action, m_b_is_win) : ResultActions::Leave();
}

void BattleResultPanel::LeaveForContents(GameData::ContentsType content, std::function<void()>) {
    ResultActions::GotoContents(content);
}

// The next battle of a series will need them again.
void BattleResultPanel::UnloadAssets(AssistantPanel* next_panel) {
    // Without a next panel the assets are freed too; only the way to the stage battle keeps them.
    if (!next_panel || next_panel->Kind() != GAME_PANEL_TYPE::STAGE_BATTLE) AssistantPanel::UnloadAssets(next_panel);
}

void BattleResultPanel::Init() {
    m_b_use_fade_motion = false;
    AddPreLoadAtlasList(GameData::SpriteType::CHAR_THUMB);
    AddPreLoadAtlasList(GameData::SpriteType::ITEM);
}

void BattleResultPanel::OnEnableProcess() {
    ShowPlusButtons(false);
    Start(*this, CoEnableProcess());
}

void BattleResultPanel::OnDisableProcess() {
    // Reset on hiding, so that the next showing again refuses the back key until its motions are
    // over.
    m_b_tween_finished = false;
    ShowPlusButtons(true);
}

// The player gets the input also when a motion has failed.
Routine BattleResultPanel::CoEnableProcess() {
    co_await CoMove();
    // Set before the events, which may wait long for the player.
    m_b_tween_finished = true;
    KUCamera::ClearIgnoreAllEvents();
    co_await CoEventProcess();
}

Routine BattleResultPanel::CoMove() {
    // Held until this routine ends, on whichever path it ends.
    const InputHold hold;
    if (IsChainActive()) {
        // Overrides what the mode's offer set while the view was filled.
        m_b_enable_topbar = false;
        ShowChainStrip();
    }
    co_await HideLoading();
    Celebrate();

    const PositionTween& slide = *m_contents.front()->Get<PositionTween>();
    // The bars begin to fill when the first group has slid in. With a delay of 0.3 and a duration
    // of 0.5 that is after 0.8 seconds.
    const float slide_seconds = slide.delay + slide.duration;
    co_await Wait::Seconds(slide_seconds);
    m_player->PlayExpMotion();
    m_arena_player->PlayScoreMotion(m_b_is_win);
    m_party->PlayExpMotion();
    // Only the rest of the mode's time is waited for: of 2 seconds, after 0.8 for the slide, 1.2
    // remain.
    co_await Wait::Seconds(Mode().motion_seconds - slide_seconds);
}

void BattleResultPanel::ShowChainStrip() const {
    StageChainPanel& strip = *FindPanel<StageChainPanel>();
    strip.SetDepthRecursive(GetMaxDepth() + 1 - Layering::PANEL_STEP);
    strip.UpdateLeftTime(ChainCountdown::NEXT_CHAIN_BATTLE_DELAY);
    SetShown(&strip, true);
}

void BattleResultPanel::Celebrate() {
    // Only a series that has stopped calls the player back this way; one that goes on stays quiet.
    if (countdown->HasStopped() && BattleMgr::inst()->chainBattle.hasOption(ChainOption::VIBRATION)) Device::Vibrate();
    MMapMgr::inst()->ToggleMapCamera(false);
    Kiln::SoundMgr& sound = *Kiln::SoundMgr::inst();
    m_b_is_win ? sound.PlayBgm("snd_bgm_battle_win", 0, false) : sound.PlayBgmOnce("snd_bgm_battle_lose");
    if (m_b_is_win && Mode().is_story)
        Player().m_guide.ShowGuideNoticeMsg(GuideQuests::Step::GQ_STORY_DUNGEON_FIRST_CLEAR);
}

Routine BattleResultPanel::CoEventProcess() {
    // The field is emptied before the first pop-up opens, so a second enabling cannot show the
    // same events again.
    co_await Present(std::exchange(m_events, {}));
    // Begun after the pop-ups, so that reading them uses up none of its seconds. It is also begun
    // for a series that has just stopped.
    if (IsChainActive() || countdown->HasStopped()) countdown->Begin();
    if (m_b_need_arena_close) TellSeasonIsOver();
    if (m_lesson) Stories::PlayTutorial(*m_lesson);
}
