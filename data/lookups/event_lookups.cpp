// Events and attendance.
#include "data/local_game_data.h"
#include "data/lookups/query.h"

namespace GameData {

namespace {

using Event = JoEventScheduleRow;

}  // namespace

// Both list overloads require b_active, so inactive events are left out. The single-event look-ups
// below do not test that flag.
RowList<JoEventScheduleRow> LocalGameData::GetEventScheduleInfos(EventType type) const {
    return All(m_event_schedule, Is(&Event::event_type, type), Is(&Event::b_active, true));
}

RowList<JoEventScheduleRow> LocalGameData::GetEventScheduleInfos(EventSheetType sheet_type) const {
    return All(m_event_schedule, Is(&Event::sheet_type, sheet_type), Is(&Event::b_active, true));
}

// An inactive event can be returned, so a caller that needs a running one must check b_active
// itself.
const JoEventScheduleRow* LocalGameData::GetEventScheduleInfo(int event_id) const {
    return First(m_event_schedule, Is(&Event::n_id, event_id));
}

// Gives one row even when several events share the sheet type. Use the overload with a group
// number to tell them apart.
const JoEventScheduleRow* LocalGameData::GetEventScheduleInfo(EventSheetType sheet_type) const {
    return First(m_event_schedule, Is(&Event::sheet_type, sheet_type));
}

const JoEventScheduleRow* LocalGameData::GetEventScheduleInfo(EventSheetType sheet_type, int group_no) const {
    // Both conditions must hold on the same row, so equal group numbers under different sheet
    // types do not get mixed up.
    return First(m_event_schedule, Is(&Event::sheet_group_no, group_no), Is(&Event::sheet_type, sheet_type));
}

const JoEventScheduleRow* LocalGameData::GetEventScheduleInfoByChapterGroupNo(int group_no) const {
    return GetEventScheduleInfo(EventSheetType::CHAPTER, group_no);
}

// The result is a reference and not a copy, so it must not be kept across a reload of the table.
const std::vector<HotTime>& LocalGameData::GetHotTimeInfos(int group_no) const {
    return FieldOrNothing(First(m_hot_time, Is(&JoHotTimeRow::group_no, group_no)), &JoHotTimeRow::l_hot_time_data);
}

int LocalGameData::GetHotTimeid(HotTimeType type) const {
    // The type is stored on the entries inside each row's list, not on the row, so the search goes
    // through the lists and yields the entry itself. Its id is what the caller gets.
    const HotTime* found =
        FirstEntry(m_hot_time, Holds(&JoHotTimeRow::l_hot_time_data, Is(&HotTime::event_type, type)));
    return FieldOrNothing(LogMiss(found, "HOT_TIME 시트에 [{0}] 타입의 row 정보가 없습니다.", type), &HotTime::id);
}

// Rows are chosen by position: the first is for an open festival, the second for one that is not
// open. Reordering the table swaps the two rewards, and both rows must be present to serve both
// cases.
const JoFestivalPointRewardRow& LocalGameData::GetFestivalPointReward(bool open_festival) const {
    return ExistingAt(m_festival_point_reward.m_rows, open_festival ? 0 : 1);
}

// The group must exist, unlike in GetHotTimeInfos, which passes a missing row on to
// FieldOrNothing. The list is returned by reference into the table row.
const std::vector<MissionData>& LocalGameData::GetEventMissionDatas(int group_no) const {
    return Existing(First(m_event_mission, Is(&JoEventMissionRow::group_no, group_no)), group_no).l_mission_data;
}

// Searches the missions of all groups and returns a copy, so changing the result leaves the table
// as it was.
MissionData LocalGameData::GetEventMissionRowData(int mission_id) const {
    const MissionData* mission =
        FirstEntry(m_event_mission, HoldsKey(&JoEventMissionRow::l_mission_data, Is(&MissionData::id, mission_id)));
    // An unknown id gives a default-constructed mission and no log entry, so the caller can
    // recognise a miss only by the fields.
    return mission ? *mission : MissionData();
}

const JoEventShopRow* LocalGameData::GetEventShopRowsByGroupNo(int group_no) const {
    return First(m_event_shop, Is(&JoEventShopRow::m_n_group_no, group_no));
}

const JoEventTradeRow* LocalGameData::GetEventTradeRowsByGroupNo(int group_no) const {
    return First(m_event_trade, Is(&JoEventTradeRow::m_n_group_no, group_no));
}

// The day is compared with the row's id here and in the comeback table, while the open and event
// attendance tables have a daily column for it.
const JoAttendanceRewardMonthRow* LocalGameData::GetAttendRewardRow(int day) const {
    return First(m_attend_reward, Is(&JoAttendanceRewardMonthRow::m_n_id, day));
}

const JoAttendanceRewardComebackRow* LocalGameData::GetCombackRewardRow(int day) const {
    return First(m_comeback_reward, Is(&JoAttendanceRewardComebackRow::m_n_id, day));
}

const JoAttendanceRewardOpenRow* LocalGameData::GetOpenAttendanceData(int day) const {
    return First(m_open_attendance, Is(&JoAttendanceRewardOpenRow::daily, day));
}

const JoAttendanceRewardEventnRow* LocalGameData::GetEventAttendaceData(int day) const {
    return First(m_attend_event_reward, Is(&JoAttendanceRewardEventnRow::daily, day));
}

// The id column holds a plain number, so the enum value is converted before the comparison.
const JoOnetimeRewardRow* LocalGameData::GetOnetimeReward(ONETIME_REWARD_TYPE type) const {
    return First(m_onetime_reward, Is(&JoOnetimeRewardRow::id, NumberOf(type)));
}

}  // namespace GameData
