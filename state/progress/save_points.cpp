/*
 * Turns the server's flags into two sets of point numbers and answers from them what the player
 * has done. A login rebuilds a set through PointsIn, and single points are added later through
 * Mark, both bounded by the count in the tables.
 */
#include "state/progress/save_points.h"

#include "base/log.h"
#include "data/local_game_data.h"
#include "protocol/save_points.h"
#include "state/present.h"

using GameData::TutorialType;

namespace {

std::set<int> PointsIn(const Optional<Bytes>& flags, int last_point) {
    std::set<int> points;
    for (int point = 1; point <= last_point; ++point) {
        if (protos::HasSavePoint(flags, point)) points.insert(point);
    }
    return points;
}

void Mark(std::set<int>& points, int point, int last_point) {
    // Point 0 passes this test and is stored, but it changes no answer, since both checks settle 0
    // before they look into their set.
    if (point < 0 || point > last_point) return Log::Error("BitArray에 충분한 공간이 없습니다.");
    points.insert(point);
}

}  // namespace

void SavePoints::UpdateStoryPoint(const Optional<Bytes>& flags) {
    m_story_bit = PointsIn(flags, Tables().GetTotalStoryRewardCount());
}

void SavePoints::UpdateManualPoint(const Optional<Bytes>& flags) {
    m_tutorial_bit = PointsIn(flags, Tables().GetTotalTutorialCount());
}

void SavePoints::UpdateStoryId(int save_point) {
    Mark(m_story_bit, save_point, Tables().GetTotalStoryRewardCount());
}

void SavePoints::UpdateManualPoint(int save_point) {
    Mark(m_tutorial_bit, save_point, Tables().GetTotalTutorialCount());
}

bool SavePoints::CheckStory(std::string_view story_id) const {
    const int point = Tables().GetStorySavePoint(story_id);
    return point != 0 && m_story_bit.contains(point);
}

bool SavePoints::CheckTutorial(TutorialType type) const {
    // NONE is settled here without asking the tables, and counts as a tutorial without a save
    // point.
    const int point = type == TutorialType::NONE ? 0 : Tables().GetTutorialSavePoint(type);
    return point == 0 || m_tutorial_bit.contains(point);
}
