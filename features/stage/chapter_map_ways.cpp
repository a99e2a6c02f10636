// The chapter map: where its buttons lead.
#include "battle/view/battle_mode.h"
#include "data/local_game_data.h"
#include "features/common/shared_texts.h"
#include "features/events/door.h"
#include "features/growth/door.h"
#include "features/party/door.h"
#include "features/shop/door.h"
#include "features/stage/chapter_map_panel.h"
#include "features/stage/chapter_name_pane.h"
#include "features/stage/chests_pane.h"
#include "features/stage/door.h"
#include "features/stage/stage_list_pane.h"
#include "features/stage/stage_reward_info_panel.h"
#include "net/goods/shop_requests.h"
#include "state/local_save_data.h"
#include "state/party/stage_enemy.h"
#include "state/progress/chapters.h"
#include "state/remote_save_data.h"
#include "ui/rewards.h"
#include "ui/screen.h"

using namespace GameData;

namespace {

constexpr UiText STAGE_IS_LOCKED{1053};

}  // namespace

// For a rune dungeon the lobby opens the selection again from which that was entered.
void ChapterMapPanel::OnClickBack() {
    if (Content() == ContentsType::RUNE_DUNGEON) GameStates::Get().lobby.m_goto_content_type = ContentsType::MISSION;
    Close();
}

// The glow and the chapter list go before the base class's leaving routine starts, so neither is
// left standing while that runs.
Routine ChapterMapPanel::CoLeave() {
    SetShown(m_hard_glow, false);
    m_name->Fold();
    co_await AssistantPanel::CoLeave();
}

// Only an event can be closed, so the story and rune dungeons pass at once. The two refusals
// differ: with the battles over the map stays open, since rewards may still be collected, but once
// the rewards are over too the dialog also closes the map. The answer is returned without waiting
// for the dialog.
bool ChapterMapPanel::CheckDungeonAvailable(Period period) {
    if (Content() != ContentsType::EVENT_DUNGEON || Chapters::CheckEventEntrance(period == Period::REWARDS))
        return true;
    if (period == Period::BATTLES) {
        Dialog::Tell(DUNGEON_IS_CLOSED);
    } else {
        Dialog::Tell(EVENT_HAS_ENDED).Then(this, [this] { Close(); });
    }
    return false;
}

// Stamina and the room for characters are the party editor's to check.
bool ChapterMapPanel::MayEnter() {
    // The selected index counts from 0 and the cleared stages from 1, so the first uncleared stage
    // is still allowed: with 3 cleared, indexes 0 to 3 pass and 4 is refused.
    if (m_stages->Selected() > Player().m_dungeons.GetChapterInfo(m_chapter_id)->m_n_clear_stage_num) {
        Dialog::Tell("", STAGE_IS_LOCKED);
        return false;
    }
    if (Content() != ContentsType::RUNE_DUNGEON) {
        // The longer period is asked first. An event that is wholly over then gets the dialog that
        // closes the map, and the player sees one dialog, not two.
        return CheckDungeonAvailable(Period::REWARDS) && CheckDungeonAvailable(Period::BATTLES);
    }
    return Stage::VerifyEnterDungeon(GAME_STATE_TYPE::RuneState, [this](bool) { Close(); });
}

// Writes the choice where the party editor's opening and the making of the battle read it, so it
// has to run before either. The story also keeps its last entrance in the local save data; rune
// dungeons and events stop at their record.
void ChapterMapPanel::NoteEntrance() const {
    GameStates::Dungeon& record = Record();
    record.m_n_current_chapter_id = m_chapter_id;
    record.m_n_current_stage_index = m_stages->Selected();
    record.m_n_current_stage_id = Chapter().m_l_stage_ids.at(m_stages->Selected());
    if (Content() != ContentsType::CHAPTER) return;
    GameStates::Get().world.m_b_goto_current_stage = true;
    LocalData().m_n_recent_entrance_chapter_id = m_chapter_id;
    LocalData().m_n_recent_entrance_stage_index = m_stages->Selected();
}

void ChapterMapPanel::OpenChest(int index) {
    if (!CheckDungeonAvailable(Period::REWARDS)) return;
    // The chest is drawn again after the reward dialog, because its state may have changed from
    // claimable to received.
    ShowChestReward(m_chests->StateOf(index), m_chapter_id, index).Then(this, [this, index] {
        m_chests->UpdateChestState(index);
    });
}

Routine ChapterMapPanel::OnClick_btn_entrance() {
    if (!MayEnter()) co_return;
    // Held until the routine ends, across every wait below, so no second tap can change the stage
    // that has been noted.
    const InputHold hold;
    NoteEntrance();
    CheckChangeMap();
    co_await PlayBasicTween({.forward = false, .with_top_bar = true});
    // The map may still be loading when the closing motion is over. The loading screen appears
    // only then, and the editor opens once the flag has dropped.
    if (m_b_map_loading) {
        co_await ShowLoading(LoadingImgType::loading_blur_force);
        co_await Wait::Until([this] { return !m_b_map_loading; });
        co_await HideLoading();
    }
    Party::OpenPartyEdit(ModeOf(Chapters::StateOf(Chapter().m_type)),
                         &EnemyPartyOfStage(Record().m_n_current_stage_id));
}

void ChapterMapPanel::OnClick_btn_stage_reward_info() {
    if (!CheckDungeonAvailable(Period::REWARDS)) return;
    if (Content() != ContentsType::RUNE_DUNGEON) {
        ShowPopUp<StageRewardInfoPanel>(m_chapter_id);
    } else if (const JoChapterStageRow* first = Tables().GetChapterStageData(Chapter().m_l_stage_ids.at(0))) {
        Growth::ShowRuneDrops(first->m_l_rune_drop_reward);
    }
}

void ChapterMapPanel::OnClick_btn_event_quest() {
    if (CheckDungeonAvailable(Period::REWARDS)) Events::OpenDungeonQuests(Chapter().m_n_schedule_id);
}

// The map stays as it is until the products have come.
Routine ChapterMapPanel::OnClick_btn_event_shop() {
    if (!CheckDungeonAvailable(Period::REWARDS)) co_return;
    // If the request fails, the player stays on the map and the shop is not opened.
    if (!co_await Busy(ReqDungeonShopInfo(GameStates::Get().event.m_n_select_schedule_id))) co_return;
    LeaveFor([] { Shop::Open(ShopType::SHOP_EVENT); });
}

void ChapterMapPanel::OnClick_btn_stalls() {
    if (CheckDungeonAvailable(Period::REWARDS)) Events::OpenEventShop(Event()->n_id);
}

void ChapterMapPanel::OnClick_btn_exchange() {
    if (CheckDungeonAvailable(Period::REWARDS)) Events::OpenExchange(Event()->n_id);
}

void ChapterMapPanel::OnToggle_tgb_push(bool on) {
    LocalData().m_b_replay_event_story = on;
}
