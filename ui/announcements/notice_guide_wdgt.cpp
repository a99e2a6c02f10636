#include "ui/announcements/notice_guide_wdgt.h"

#include "data/local_game_data.h"
#include "platform/tween/node_tween.h"
#include "state/notices.h"
#include "ui/screen.h"

REGISTER_COMPONENT(NoticeGuideWdgt);

namespace {

// The pause after each of the two motions.
constexpr float NOTICE_DELAY_TIME = 0.5f;

// Empty for a kind that keeps the icon before it.
std::string_view IconOf(GameData::QuestType type) {
    switch (type) {
        using enum GameData::QuestType;
        case DAILY:
        case WEEKLY:
        case MAIN: return "quest_info_normal";
        case PACT: return "quest_info_pact";
        case GUILD: return "quest_info_guild";
        case EVENT: return "quest_info_event_story";
        case GUIDE: return "quest_info_guide";
        default: return {};
    }
}

}  // namespace

Routine NoticeGuideWdgt::CoNotice(QuestNotice notice, float delay) {
    SetText(m_title, notice.title);
    SetText(m_message, notice.message);
    if (const std::string_view icon = IconOf(notice.type); !icon.empty()) m_icon->SetSpriteName(icon);
    const Ref<AlphaTween> fade = GetNode().Get<AlphaTween>();
    m_tween_pos->StopAtStart();
    fade->StopAtStart();
    SetShown(this, true);

    if (delay > 0) co_await Wait::Seconds(delay);
    for (const Ref<NodeTween> tween : {Ref<NodeTween>(m_tween_pos), Ref<NodeTween>(fade)}) {
        tween->PlayForward();
        co_await Wait::Seconds(tween->duration + NOTICE_DELAY_TIME);
    }
}
