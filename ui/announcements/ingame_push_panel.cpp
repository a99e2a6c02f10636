/*
 * Keeps a queue of messages and shows them one after another in a strip that hides itself when the
 * queue is empty. AddPush sorts a message in and shows the strip; enabling the strip starts the
 * run, and a message that lands at the front restarts it.
 */
#include "ui/announcements/ingame_push_panel.h"

#include "core/native/notification_mgr.h"
#include "platform/widgets/markup.h"
#include "state/social/chat_mgr.h"
#include "ui/screen.h"
#include "ui/widgets/ku_marquee_effect.h"

REGISTER_COMPONENT(IngamePushPanel);

namespace {

constexpr float SECONDS_A_MESSAGE = 10;

}  // namespace

void IngamePushPanel::Init() {
    m_b_dont_use_in_hideallpanels = true;
    Kiln::NotificationMgr::inst()->m_on_push.Add(this, &IngamePushPanel::AddPush);
}

void IngamePushPanel::AddPush(const std::string& message, bool is_local) {
    // A server's message goes before the first local one: with S1, L1 waiting, S2 makes it S1, S2,
    // L1.
    const auto place = is_local ? m_l_message.end() : std::ranges::find(m_l_message, true, &Message::is_local);
    // Compared before the insertion, which makes the iterators of a deque invalid.
    const bool comes_first = place == m_l_message.begin();
    m_l_message.insert(place, {message, is_local});
    // A local message that is pushed from the front stays queued and later gets its full time
    // again.
    if (comes_first && IsShown()) ShowFromFirst();
    SetShown(this, true);
    ChatMgr::inst()->UpdateChat(ChatType::SYSTEM, Text::Fill("[c][ffcf0e]{0}[-][/c]", Markup::Escape(message)));
}

void IngamePushPanel::ShowFromFirst() {
    // Two runs at once would both pop from the one queue.
    m_showing.Stop();
    m_showing = Start(*this, ShowAll());
}

Routine IngamePushPanel::ShowAll() {
    // A message is popped after its time is up, so one that was cut off is still first for the
    // next run.
    for (; !m_l_message.empty(); m_l_message.pop_front()) {
        SetText(m_text, m_l_message.front().text);
        m_marquee->Init();
        co_await Wait::Seconds(SECONDS_A_MESSAGE);
    }
    SetShown(this, false);
}
