/*
 * Awaits the manual if the save points lack it, so the notice comes after it.
 */
#include "features/common/lesson.h"

#include "state/present.h"
#include "state/remote_save_data.h"
#include "story/door.h"

Routine CoTeach(GameData::TutorialType manual, GameData::HardCodingGuideQuest quest) {
    if (!Player().m_save_points.CheckTutorial(manual)) co_await Stories::PlayManualOnce(manual);
    Player().m_guide.ShowGuideNoticeMsg(quest);
}
