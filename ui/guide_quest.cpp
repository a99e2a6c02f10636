/*
 * Pays out guide quests and leads the player to where one is done. Collecting checks for room,
 * sends the request, shows the rewards of the reply and then refreshes the top bar, each step
 * waiting for the one before. Going to a quest first asks the panel on top to show the content
 * itself; otherwise that panel is left, and the way goes through the lobby or the go_to_contents
 * hook.
 */
#include "ui/guide_quest.h"

#include "data/local_game_data.h"
#include "net/progress/quest_requests.h"
#include "state/game_states.h"
#include "state/progress/chapters.h"
#include "state/remote_save_data.h"
#include "ui/hooks.h"
#include "ui/loading/loading_img_mgr.h"
#include "ui/panel_type.h"
#include "ui/rewards.h"
#include "ui/room_checks.h"
#include "ui/screen.h"
#include "ui/top_bar/common_top_bar_panel.h"

using GameData::ContentsType;

namespace {

// Several contents share a panel, so a matching kind alone doesn't prove that the content is in
// view. A content that isn't listed gives None.
GAME_PANEL_TYPE GetGotoPanelType(ContentsType content) {
    using Kind = GAME_PANEL_TYPE;
    switch (content) {
        using enum ContentsType;
        case CHAPTER:
        case RUNE_DUNGEON: return Kind::CHAPTER_MAP;
        case CHAR_RECYCLE:
        case CHAR_STAR_UP:
        case CHAR_LV_UP: return Kind::TEAM_EDIT_GATE;
        case CHAR_ARTI_LV_UP:
        case ARTI_WPN_EQUIP:
        case RUNE_EQUIP: return Kind::TEAM_EDIT;
        case INVENTORY_CONSUME:
        case ARTI_RECYCLE_WPN:
        case RUNE_LV_UP: return Kind::INVENTORY;
        case EXPLORE: return Kind::EXPLORE;
        case GACHA_ARTI_WPN: return Kind::GACHA_ARTI;
        case SHOP_ARTI: return Kind::SHOP;
        case ARENA: return Kind::ARENA;
        case SOLO_RAID: return Kind::SOLO_RAID;
        case CRUSADE: return Kind::CRUSADE_EXPLORE;
        case GUILD: return Kind::GUILD;
        case PACT: return Kind::GACHA_CHAR;
        default: return Kind::None;
    }
}

// The list of guilds is a pop-up of the lobby, so who has none goes there first.
void LobbyGoto(ContentsType content) {
    const bool needs_lobby = content == ContentsType::GUILD && !Player().m_guilds.IsGuildExist();
    if (needs_lobby && CurrentPanelType() != GAME_PANEL_TYPE::LOBBY) {
        // The wanted content is stored before the panel changes, so that it is already there when
        // the lobby comes up.
        GameStates::Get().lobby.m_goto_content_type = content;
        GotoPanel(GAME_PANEL_TYPE::LOBBY);
    } else {
        // No second loading screen is asked for while one is active.
        UiHooks::go_to_contents(content, true, !LoadingImgMgr::inst()->isLoadingImgActive());
    }
}

}  // namespace

// The last quest of a step brings the step's reward, too.
Job<bool> CheckRoomForGuideQuest(int quest_id) {
    const GameData::GuideInfo* quest = Tables().GetQuestGuideInfo(quest_id);
    std::vector<ItemInfo> rewards = quest ? quest->m_arr_reward : std::vector<ItemInfo>();
    const int step = Tables().GetQuestGuideStep(quest_id);
    const auto* of_step = Tables().GetQuestGuideReward(step);
    // Only the quest at the end of the step's list adds the step's reward; an earlier one is
    // checked for its own items alone.
    if (of_step && Tables().GetQuestGuideInfos(step).back().m_n_id == quest_id) {
        rewards.push_back(of_step->m_main_reward);
        rewards.insert(rewards.end(), of_step->m_arr_sub_reward.begin(), of_step->m_arr_sub_reward.end());
    }
    return CheckMaxItemCountPopup(rewards);
}

Routine CollectGuideQuest() {
    // The id is read once, before the waits, so the check and the request concern the same quest
    // even if the next one changes meanwhile.
    const int quest_id = Player().m_guide.GetNextGuideQuestId();
    if (!co_await CheckRoomForGuideQuest(quest_id)) co_return;
    const auto board = protos::QuestCollectRewardRequest::QuestType::Guide;
    // Without a reply nothing is shown.
    if (const auto reply = co_await Busy(ReqQuestReward(board, quest_id))) co_await ShowGuideRewards(*reply);
}

// The reply is taken by value because it must outlive the waits of this routine.
Routine ShowGuideRewards(protos::QuestCollectRewardResponse reply) {
    co_await ShowRewards(reply.from_clear);
    if (!reply.from_step.empty()) co_await ShowRewards(reply.from_step, ReceiveRewardType::GUIDE_QUEST_REWARD);
    const GuideQuests& guide = Player().m_guide;
    // The guide is asked only after the rewards have been shown, and the notice is for the quest
    // that is next by then.
    if (guide.guideQuestRewardable()) ShowQuestNoticeMsg(guide.GetNextGuideQuestId(), GameData::QuestType::GUIDE);
    if (const auto bar = FindPanel<CommonTopBarPanel>()) bar->UpdateGuideQuest();
}

void GoToGuideQuest(const GameData::GuideInfo& quest) {
    const ContentsType content = quest.m_goto;
    // The stage is reserved first, since both ways below may open the chapter map.
    if (content == ContentsType::CHAPTER) Chapters::ReserveStage(quest.m_n_clear_terms_value);
    const Ref<AssistantPanel> panel = FindPanel(CurrentPanelType());
    if (!panel || (panel->Kind() == GetGotoPanelType(content) && panel->ShowContentsInPlace(content))) return;
    // The callbacks may run after this function has returned, so they hold copies of the content
    // and the panel, not the quest's reference.
    panel->LeaveForContents(content, [=] { panel->LeaveFor([=] { LobbyGoto(content); }); });
}
