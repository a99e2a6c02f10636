/*
 * Updates a raid ranking, the event missions and the festival goals from counts and scores that
 * are passed in. The ranking part finds or makes the player's row, fills it from the profile and
 * the raid party, and sorts only then. The other two look up the goals of an event in the tables
 * and mark the matching entries in the player's state.
 */
#include "state/dormant/own_counts.h"

#include <algorithm>
#include <tuple>

#include "base/log.h"
#include "data/dormant/lookups.h"
#include "state/remote_save_data.h"

using GameData::FestivalRowData;
using GameData::JoEventMissionRow;
using GameData::MissionData;
using enum EventEntry::EventState;

namespace {

constexpr size_t RANKING_LENGTH = 100;

// The reference points into the ranking, so it must be filled before the rows are sorted or the
// list grows.
SoloRaid::Rank& OwnRow(std::vector<SoloRaid::Rank>& ranking) {
    const int64_t user_id = Player().m_user_info.userid;
    const auto found = std::ranges::find(ranking, user_id, &SoloRaid::Rank::user_id);
    if (found != ranking.end()) return *found;
    // With 100 rows the last one goes first, so the list doesn't grow past that length.
    if (ranking.size() == RANKING_LENGTH) ranking.pop_back();
    return ranking.emplace_back(SoloRaid::Rank{.user_id = user_id});
}

void WriteOwnParty(std::vector<protos::SoloRaidLeaderboardResponse::Party>& party) {
    size_t place = 0;
    for (const CharRef& member : Player().parties.GetPartyInfo(PartyType::SOLO_RAID).m_l_inparty_chars) {
        // The party is read from the front, and the first empty slot ends it.
        if (!member) return;
        auto& entry = place < party.size() ? party[place] : party.emplace_back();
        entry.char_no = member->m_n_db_id;
        entry.level = member->m_n_level;
        entry.star = member->m_n_star;
        entry.awaken = member->m_n_awaken;
        ++place;
    }
}

}  // namespace

void CompareRank(int64_t best_score, int boss_level, int rank, std::vector<SoloRaid::Rank>& ranking) {
    const auto& profile = Player().profile();
    SoloRaid::Rank& own = OwnRow(ranking);
    own.nickname = profile.nickname;
    own.level = profile.level;
    own.avatar = profile.avatar;
    own.rank = rank;
    own.score = best_score;
    own.tier = boss_level;
    WriteOwnParty(own.party);
    // The crossed sides put high scores first and, among equal scores, low ranks first: 900 with
    // rank 3, 900 with rank 4, then 800.
    std::ranges::stable_sort(
        ranking, [](const auto& a, const auto& b) { return std::tie(b.score, a.rank) < std::tie(a.score, b.rank); });
}

void UpdateMissionState(EventMissions& missions, const EventMissions::EventMission& progress) {
    const GameData::JoEventScheduleRow* schedule = Tables().GetEventScheduleInfo(progress.m_n_banner_id);
    const std::vector<JoEventMissionRow>& groups = Tables().GetEventMissionDatas();
    // A missing schedule gives the end as well, so the one check below covers both failures.
    const auto group =
        schedule ? std::ranges::find(groups, schedule->sheet_group_no, &JoEventMissionRow::group_no) : groups.end();
    if (group == groups.end()) return Log::Error("The event {0} has no missions", progress.m_n_banner_id);

    for (const MissionData& mission : group->l_mission_data) {
        // The group holds missions for other counts too, and only those for this event id are
        // touched.
        if (mission.event_terms_id != progress.m_event_id) continue;
        EventEntry* entry = FindEntry(missions.m_l_total_mission_infos, mission.id);
        if (!entry) return;
        // Reaching the goal exactly is enough: a count of 5 meets a value of 5.
        entry->UpdateGoal(progress.m_n_count >= mission.terms_value);
    }
}

void UpdateFestivalState(Festival& festival, protos::EventClearTermID event_id, int64_t count) {
    for (const FestivalRowData& goal : GetFestivalDatas(Tables(), event_id)) {
        EventEntry* entry = FindEntry(festival.m_l_total_festival_infos, goal.id);
        if (!entry) return;
        // A goal that is already COMPLETE is left alone, as it would otherwise go back to RECEIVE.
        if (entry->m_state == COMPLETE || count < goal.terms_value) continue;
        entry->m_state = RECEIVE;
        festival.m_b_active_festival_red_dot = true;
    }
}
