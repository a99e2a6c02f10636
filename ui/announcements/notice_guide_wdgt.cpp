#include "ui/announcements/notice_guide_wdgt.h"

#include "data/local_game_data.h"
#include "platform/tween/node_tween.h"
#include "state/hooks.h"
#include "ui/color_preset.h"
#include "ui/screen.h"

REGISTER_COMPONENT(NoticeGuideWdgt);

namespace {

// The pause after each of the two motions.
constexpr float NOTICE_DELAY_TIME = 0.5f;

// The picture has colours of its own, so the kind's colour goes to the disc behind it.
struct KindIcon {
    std::string_view sprite;
    Color color;
};

// None for a kind that keeps the icon before it.
std::optional<KindIcon> IconOf(GameData::QuestType type) {
    switch (type) {
        using enum GameData::QuestType;
        case DAILY:
        case WEEKLY: return KindIcon{"quest_info_normal", ColorPreset::quest_icon_daily};
        case MAIN: return KindIcon{"quest_info_normal", ColorPreset::quest_icon_main};
        case PACT: return KindIcon{"quest_info_pact", ColorPreset::quest_icon_pact};
        case GUILD: return KindIcon{"quest_info_guild", ColorPreset::quest_icon_guild};
        case EVENT: return KindIcon{"quest_info_event_story", ColorPreset::quest_icon_event};
        case GUIDE: return KindIcon{"quest_info_guide", ColorPreset::quest_icon_guide};
        default: return {};
    }
}

}  // namespace

Routine NoticeGuideWdgt::CoNotice(QuestNotice notice, float delay) {
    SetText(m_title, notice.title);
    SetText(m_message, notice.message);
    if (const std::optional<KindIcon> icon = IconOf(notice.type)) {
        m_icon->SetSpriteName(icon->sprite);
        m_disc->SetColor(icon->color);
    }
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
