// The layer of the toasts.
#pragma once

#include <functional>
#include <string>
#include <vector>

#include "core/single_ton.h"
#include "platform/routine/routine.h"

class NoticeMsgWdgt;

// Pops each toast up in the middle of the screen and slides the older ones upward. Every end action runs once: when its
// toast has faded or is cleared, or at once when it is refused.
class NoticeMgr : public Kiln::SingleTon<NoticeMgr> {
public:
    COMPONENT(NoticeMgr, SingleTon);

    // Posts a toast, after seconds of game time. A text that is up already is refused, and so is any while clearing.
    void Notice(std::string str_msg, std::function<void()> act_on_end = {}, float f_delay = 0);
    void ClearAllNotice();
    // Hides or shows the layer. The toasts keep their time.
    void ToggleNoticeMgr(bool b_on) const;

private:
    struct Entry {
        std::string text;
        std::function<void()> on_end;
        // None during its delay.
        Ref<NoticeMsgWdgt> widget;
    };

    Routine Run(std::string text, float delay);
    void SlideOlderToasts() const;
    void End(const std::string& text);

    // Oldest first.
    std::vector<Entry> m_l_active_notices;
    bool m_b_in_clearing = false;
};
