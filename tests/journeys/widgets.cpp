// Set-ups for the common widgets and pop-ups.
#include "core/native/notification_mgr.h"
#include "state/game_states.h"
#include "state/hooks.h"
#include "state/remote_save_data.h"
#include "tests/drive/driver.h"
#include "ui/announcements/lv_dlg_panel.h"
#include "ui/announcements/open_contents_panel.h"
#include "ui/dormant/gui_motion_mgr.h"
#include "ui/dormant/help_panel.h"
#include "ui/rewards.h"
#include "ui/screen.h"
#include "ui/widgets/stat_rows.h"
#include "ui/widgets/thumb_rune_wdgt.h"

namespace {

// Ids are a kind and a number joined by a colon, followed by the quantity. Four different kinds,
// so that one list shows several sorts of thumbnail; three of the set-ups below share it.
const std::vector<ItemInfo> SOME_ITEMS = {{"GOLD:0", 5000}, {"CHAR:19", 1}, {"POTION_EXP:2", 3}, {"ARTI_ARM:19", 1}};

}  // namespace

SET_UP(rewards) {
    ShowRewards(SOME_ITEMS);
}

// Each entry has the same id but its own count, from 1 to 1000, so a single cell can be told from
// its neighbours. Were they merged into one, it would read 500500.
SET_UP(thousand_rewards) {
    std::vector<ItemInfo> items;
    for (int count = 1; count <= 1000; ++count) items.emplace_back("GOLD:0", count);
    ShowRewards(items);
}

// Passes a single item and a receive type, where the set-ups above pass a list and leave the type
// to its default.
SET_UP(more_rewards) {
    ShowRewards(ItemInfo("DIA:0", 77), ReceiveRewardType::PACT_ITEM_GIVE);
}

SET_UP(chest) {
    ShowChestReward(RewardState::UnLock, 1, 0);
}

// The period is left empty; tier, level and score are fixed, so the pop-up looks the same on each
// run.
SET_UP(season_reward) {
    ShowSeasonReward(SOME_ITEMS, {.period = {}, .tier = GameData::TierType::GOLD, .tier_level = 2, .score = 1480});
}

SET_UP(reward_toast) {
    ShowRewardToast(SOME_ITEMS, "For the road");
}

SET_UP(level_up) {
    ShowPopUp<LvDlgPanel>(9, 10);
}

// Puts the world at stage 5 before the pop-up is built, and names no dungeon. The set-up for a
// difficulty does the reverse: it names a dungeon and leaves the stage alone.
SET_UP(opened_content) {
    GameStates::Get().world.m_n_current_stage_id = 5;
    ShowPopUp<OpenContentsPanel>(GameData::DataDungeonType::NONE);
}

SET_UP(opened_difficulty) {
    ShowPopUp<OpenContentsPanel>(GameData::DataDungeonType::HELL_HARD);
}

// Raises three toasts, two quest notices and two messages in one go, with no wait between them, so
// the screens must cope with several arriving together.
SET_UP(notices) {
    for (const char* line : {"First toast", "Second toast", "Third toast"}) Toast(line);
    // Goes through the hook rather than to a widget, so what appears depends on who listens to it.
    StateHooks::on_quest_notice.Run({GameData::QuestType::DAILY, "Daily quest done", "Spend 30 stamina"});
    StateHooks::on_quest_notice.Run({GameData::QuestType::GUILD, "Guild quest done", "Clear 50 stages"});
    Kiln::NotificationMgr::inst()->OnLocalMessage("Your expedition is back.");
    Kiln::NotificationMgr::inst()->OnMessage(
        "The moths are gathering at the Old Gate tonight, and all who come before the moon sets will find a gift.");
}

// Both widgets are put on the motion manager's layer, filled, and shown last. The player must own
// at least one rune, or at(0) throws.
SET_UP(rune_and_status) {
    Node* const layer = &GuiMotionMgr::inst()->GetNode();
    const auto rune = CreateWidget<ThumbRuneWdgt>("wdgt_thumb_rune", layer);
    rune->UpdateView(RuneLook::Of(*Player().runes.m_l_own_rune.at(0)));
    const auto status = CreateWidget<SiStatusIconWdgt>("wdgt_si_status_icon", layer);
    status->UpdateView(BattleEngine::AlteredStatusType::STUN, 51);
    // Moved 240 units to the left, so that it stands apart from the rune, which keeps its place.
    status->GetNode().SetLocalPosition({-240, 0, 0});
    SetShown(rune, true);
    SetShown(status, true);
}

// The panel is filled in the callback that OpenPanel is given, from the first character owned;
// at(0) throws if the roster is empty.
SET_UP(stat_help) {
    OpenPanel<HelpPanel>(As::POP_UP, [](auto& panel) {
        panel.UpdateViewStatInfo(Player().roster.m_l_own_char_info.at(0), true, "Stats");
    });
}

// Needs both a character and a rune, since it reads the first of each.
SET_UP(rune_help) {
    OpenPanel<HelpPanel>(As::POP_UP, [](auto& panel) {
        panel.UpdateViewForRune(Player().roster.m_l_own_char_info.at(0), *Player().runes.m_l_own_rune.at(0), false,
                                "Rune", "Wear", "Leave", {});
    });
}
