/*
 * Opens the panels of quests, events, attendance and guides for other rooms, which therefore
 * needn't include the panels' own headers. The quests get a screen of their own, the rest are
 * pop-ups, and arguments go straight through to the panel. Only ShowGuideQuests and ShowAttendance
 * give the pop-up's job back for the caller to wait on.
 */
#include "features/events/door.h"

#include "features/events/attend_normal_panel.h"
#include "features/events/book_panel.h"
#include "features/events/ed_popup_panel.h"
#include "features/events/event_dungeon_select_panel.h"
#include "features/events/event_panel.h"
#include "features/events/event_quest_panel.h"
#include "features/events/festival_panel.h"
#include "features/events/guide_panel.h"
#include "features/events/guide_quest_panel.h"
#include "features/events/hottime_panel.h"
#include "features/events/quest_panel.h"
#include "ui/panels.h"

namespace Events {

void OpenQuests() {
    ShowScreen<QuestPanel>();
}

Job<int> ShowGuideQuests() {
    return ShowPopUp<GuideQuestPanel>();
}

bool IsGuideListDrawn() {
    const Ref<GuideQuestPanel> panel = FindPanel<GuideQuestPanel>();
    // Also false while there is no such panel, so it may be asked before the pop-up is open.
    return panel && panel->IsReadyForTutorial();
}

Job<int> ShowAttendance(Board board, std::optional<std::vector<protos::Item>> rewards) {
    // No rewards and an empty list come to the same: the board holds nothing, and so draws its
    // days without a reward pop-up.
    const std::vector<protos::Item> items = rewards.value_or(std::vector<protos::Item>());
    if (board == Board::DAILY) return ShowPopUp<AttendNormalPanel>(items);
    if (board == Board::EVENT) return ShowPopUp<AttendEventPanel>(items);
    // OPENING and COMEBACK share a panel; the flag chooses its head and its table.
    return ShowPopUp<AttendComebackPanel>(items, board == Board::OPENING);
}

void OpenEventChoice() {
    ShowPopUp<EventDungeonSelectPanel>();
}

void OpenEvents(BannerType type) {
    ShowPopUp<EventPanel>(type);
}

void OpenFestival(GameData::EventSheetType festival) {
    ShowPopUp<FestivalPanel>(festival);
}

void OpenEventShop(int schedule_id) {
    ShowPopUp<EdPopupPanel>(schedule_id, EdPopupPanel::Stall::SHOP);
}

void OpenExchange(int schedule_id) {
    ShowPopUp<EdPopupPanel>(schedule_id, EdPopupPanel::Stall::EXCHANGE);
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
