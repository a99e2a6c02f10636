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
#include "net/event_store_requests.h"
#include "state/present.h"
#include "ui/busy.h"
#include "ui/panels.h"

namespace Events {

namespace {

Routine CoOpenStall(int schedule_id, bool is_shop) {
    if (!co_await Busy(is_shop ? ReqEventShopInfo({schedule_id}) : ReqEventTradeInfo({schedule_id}))) co_return;
    if (const GameData::JoEventScheduleRow* schedule = Tables().GetEventScheduleInfo(schedule_id))
        ShowPopUp<EdPopupPanel>(*schedule, is_shop);
}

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

void OpenEvents(BannerType type) {
    ShowPopUp<EventPanel>(type);
}

void OpenFestival(GameData::EventSheetType festival) {
    ShowPopUp<FestivalPanel>(festival);
}

void OpenEventShop(int schedule_id) {
    StartFlow(CoOpenStall(schedule_id, true));
}

void OpenExchange(int schedule_id) {
    StartFlow(CoOpenStall(schedule_id, false));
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
