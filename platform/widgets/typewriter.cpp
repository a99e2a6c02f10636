/*
 * Adds the rate times the game-time step to a running count in each frame, and uncovers that many
 * whole characters of the label.
 */
#include "platform/widgets/typewriter.h"

#include "base/numbers.h"
#include "platform/loop/clock.h"
#include "platform/scene/node.h"
#include "platform/widgets/label.h"

REGISTER_COMPONENT(Typewriter);

void Typewriter::Restart() {
    m_writing = true;
    m_written = 0;
    GetNode().Get<Label>()->SetDrawnCount(0);
}

void Typewriter::Finish() {
    // Clears the flag before the handlers run, so one of them may call Restart.
    if (!std::exchange(m_writing, false)) return;
    GetNode().Get<Label>()->SetDrawnCount(std::nullopt);
    on_finished.Run();
}

void Typewriter::OnFrame() {
    if (!m_writing) return;
    Label& label = *GetNode().Get<Label>();
    m_written += std::max(rate, 1) * Clock::Delta();
    if (m_written >= label.CharacterCount()) return Finish();
    label.SetDrawnCount(Truncate(m_written));
}
