#include "features/events/door.h"

#include "features/events/attend_normal_panel.h"
#include "features/events/book_panel.h"
#include "features/events/event_dungeon_select_panel.h"
#include "features/events/event_quest_panel.h"
#include "features/events/guide_panel.h"
#include "features/events/guide_quest_panel.h"
#include "features/events/hottime_panel.h"
#include "features/events/quest_panel.h"
#include "state/notices.h"
#include "ui/dialog.h"
#include "ui/gui_mgr.h"
#include "ui/hooks.h"

namespace Events {

namespace {

// A guide quest whose content is still locked sends the player here.
void GoToDailyQuests() {
    if (CurrentPanelType() == GAME_PANEL_TYPE::QUEST) return FindPanel<QuestPanel>()->UpdateView();
    GuiMgr::inst()->GotoPanelOnlyHistory(GAME_PANEL_TYPE::LOBBY);
    OpenQuests();
}

void ListenForDailyQuests() {
    Notices().on_go_to_daily_quests.Add(GoToDailyQuests);
}

AT_BOOT(ListenForDailyQuests);

}  // namespace

void OpenQuests() {
    ShowScreen<QuestPanel>();
}

Job<int> ShowGuideQuests() {
    return ShowPopUp<GuideQuestPanel>();
}

bool IsGuideListDrawn() {
    const Ref<GuideQuestPanel> panel = FindPanel<GuideQuestPanel>();
    return panel && panel->IsReadyForTutorial();
}

Job<int> ShowAttendance(Board board, std::optional<std::vector<protos::Item>> rewards) {
    const std::vector<protos::Item> items = rewards.value_or(std::vector<protos::Item>());
    if (board == Board::DAILY) return ShowPopUp<AttendNormalPanel>(items);
    if (board == Board::EVENT) return ShowPopUp<AttendEventPanel>(items);
    return ShowPopUp<AttendComebackPanel>(items, board == Board::OPENING);
}

void OpenEventChoice() {
    ShowPopUp<EventDungeonSelectPanel>();
}

void OpenEvents(BannerType) {
    Dialog::TellNotReady();
}

void OpenFestival(GameData::EventSheetType) {
    Dialog::TellNotReady();
}

void OpenHotTime() {
    ShowPopUp<HottimePanel>();
}

void OpenBook() {
    ShowPopUp<BookPanel>();
}

void OpenGuideAt(int major_tab) {
    ShowPopUp<GuidePanel>(major_tab);
}

void OpenGuide() {
    OpenGuideAt(0);
}

void OpenDungeonQuests(int schedule_id) {
    ShowPopUp<EventQuestPanel>(EventQuestPanel::Source::EVENT, schedule_id);
}

void OpenGuildQuests() {
    ShowPopUp<EventQuestPanel>(EventQuestPanel::Source::GUILD);
}

}  // namespace Events
