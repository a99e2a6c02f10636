// A content's manual, and the guide notice that follows it.
#include "state/present.h"
#include "state/remote_save_data.h"
#include "story/door.h"

void Stories::Teach(GameData::TutorialType manual, GameData::HardCodingGuideQuest quest) {
    const auto give_notice = [quest] { Player().m_guide.ShowGuideNoticeMsg(quest); };
    if (Player().m_save_points.CheckTutorial(manual)) return give_notice();
    PlayManualOnce(manual).Then(give_notice);
}
