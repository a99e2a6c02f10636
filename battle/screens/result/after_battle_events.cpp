/*
 * Works out which pop-ups a finished battle calls for, and later shows them. OfStage and OfRaid
 * read the reply and the game's state while the result is being filled, and leave a field empty
 * where there is nothing to tell. Present takes that record by value and walks through it, waiting
 * for one pop-up to close before it opens the next.
 */
#include "battle/screens/result/after_battle_events.h"

#include "battle/screens/notices/first_clear_panel.h"
#include "battle/screens/result/result_stage.h"
#include "battle/view/battle_mode.h"
#include "features/summons/door.h"
#include "flow/door.h"
#include "net/account/account_requests.h"
#include "protocol/dungeon.h"
#include "state/local_save_data.h"
#include "state/progress/chapters.h"
#include "state/remote_save_data.h"
#include "ui/announcements/lv_dlg_panel.h"
#include "ui/announcements/open_contents_panel.h"
#include "ui/rewards.h"
#include "ui/screen.h"

using namespace GameData;

namespace {

// For the first clear of the current stage.
std::optional<DataDungeonType> OpenNextDifficulty() {
    const DataDungeonType type = CurrentChapter().m_type;
    // With three difficulties, numbered from 0, the one at 2 would give 3 and so open nothing.
    const int next = Chapters::DifficultyOf(type) + 1;
    if (next >= Chapters::DIFFICULTY_COUNT) return std::nullopt;
    const DataDungeonType harder = Chapters::AtDifficulty(type, next);
    const bool is_story = Mode().is_story;
    // In the story the stage must be the last of its whole difficulty. Elsewhere the last of its
    // chapter is enough, but the harder dungeon must exist for the event.
    const bool opens =
        is_story ? Chapters::IsLastOfDifficulty(CurrentDungeon().m_n_current_stage_id)
                 : Chapters::IsLastOfChapter(CurrentDungeon()) && Chapters::CheckHaveDungeonTypeForEvent(harder);
    if (!opens) return std::nullopt;
    // The schedule's id tells one event from another; the story has none and uses 0.
    LocalData().AddDifficultyOpen(harder, is_story ? 0 : GameStates::Get().event.m_n_select_schedule_id);
    return harder;
}

// The store's page opens whatever becomes of the request.
Routine OfferReviewReward() {
    if (!co_await ShowOnetimeReward(ONETIME_REWARD_TYPE::REVIEW)) co_return;
    co_await Busy(ReqOneTimeRewardCollect(NumberOf(ONETIME_REWARD_TYPE::REVIEW)));
    if (const std::string page = Flow::StorePageUrl(); !page.empty()) ShowBrowser(page);
}

}  // namespace

AfterBattleEvents AfterBattleEvents::OfStage(bool is_win, const protos::DungeonExitResponse& reply) {
    AfterBattleEvents events;
    const protos::ExpDelta& exp = OrEmpty(reply.user_exp);
    // Going from level 11 to 12 counts, staying at 11 does not. A reply without experience is read
    // as an empty one, with no rise in it.
    if (is_win && exp.lv_after > exp.lv_before) events.level_up = exp;
    // Not tied to a win: whatever characters the reply holds are revealed.
    if (Mode().is_story && reply.drops && Summons::NeedCharMotion(*reply.drops)) events.new_characters = *reply.drops;

    const JoChapterStageRow* stage = Tables().GetChapterStageData(CurrentDungeon().m_n_current_stage_id);
    // A loss, a stage without a row or a repeated clear keeps only what was noted above.
    if (!is_win || !stage || !CurrentDungeon().m_b_first_clear) return events;
    events.first_clear = {stage->m_first_clear_reward, stage->m_n_first_clear_char_exp};
    events.new_difficulty = OpenNextDifficulty();
    events.opens_content = Mode().is_story && Tables().GetContentOpenInfo(stage->m_n_id);
    events.offers_review = Mode().is_story && stage->m_n_id == Tables().ConstData().m_n_review_stage_id;
    return events;
}

AfterBattleEvents AfterBattleEvents::OfRaid() {
    SoloRaid& raid = Player().m_solo_raid;
    const JoSoloRaidBossStatRow* boss = Tables().GetSoloRaidBoss(raid.m_n_season_boss_id, raid.m_n_clear_boss_lv);
    AfterBattleEvents events;
    // The flag is taken and cleared in one step, before the row is looked at, so the reward is
    // noted once even if the panel is filled again. The experience stays 0, which hides its line
    // in the pop-up.
    if (std::exchange(raid.m_b_first_clear, false) && boss) events.first_clear = {boss->m_clear_reward};
    return events;
}

Routine Present(AfterBattleEvents events) {
    if (events.new_characters) co_await Summoning::RevealCharacters(*events.new_characters);
    if (events.first_clear) co_await ShowPopUp<FirstClearPanel>(events.first_clear->reward, events.first_clear->exp);
    if (events.new_difficulty) co_await ShowPopUp<OpenContentsPanel>(*events.new_difficulty);
    if (events.opens_content) co_await ShowPopUp<OpenContentsPanel>(DataDungeonType::NONE);
    // Waiting for this pop-up to be closed would hold up a series, as the countdown starts only
    // after Present.
    if (events.level_up && !IsChainActive())
        co_await ShowPopUp<LvDlgPanel>(events.level_up->lv_before, events.level_up->lv_after);
    if (events.offers_review) co_await OfferReviewReward();
}
