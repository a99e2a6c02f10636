// The strip for notifications that arrive while the game runs.
#pragma once

#include <deque>
#include <string>

#include "ui/assistant_panel.h"

class KUMarqueeEffect;

// Shows each message for ten seconds, those of a server before the device's own, and copies it into the chat. It never
// enters the history.
class IngamePushPanel : public AssistantPanel {
public:
    COMPONENT(IngamePushPanel, AssistantPanel);

    void AddPush(const std::string& message, bool is_local);

private:
    struct Message {
        std::string text;
        bool is_local;
    };

    void Init() override;
    void OnEnableProcess() override { ShowFromFirst(); }
    void ShowFromFirst();
    Routine ShowAll();

    Ref<Label> NODE(m_text, "lbl_msg");
    Ref<KUMarqueeEffect> NODE(m_marquee, "lbl_msg");

    // The first is on the screen.
    std::deque<Message> m_l_message;
    RoutineHandle m_showing;
};
