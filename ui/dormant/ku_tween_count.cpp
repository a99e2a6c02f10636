/*
 * Counts a label up to a value: Begin adds or reuses the node's tween and starts it, and Apply
 * writes the number for each share.
 */
#include "ui/dormant/ku_tween_count.h"

#include "base/numbers.h"
#include "base/text.h"
#include "platform/widgets/label.h"

REGISTER_COMPONENT(KUTweenCount);

Ref<KUTweenCount> KUTweenCount::Begin(Node& node, float value, float seconds) {
    if (const Ref<Label> label = node.Get<Label>()) label->SetText("0");
    const Ref<KUTweenCount> tween = node.GetOrAdd<KUTweenCount>();
    if (!tween) return nullptr;
    tween->from = 0;
    tween->to = value;
    tween->duration = seconds;
    tween->Replay();
    // The finish list runs inside this call, so a handler added to the returned tween comes too
    // late for it.
    if (seconds <= 0) {
        tween->StopAtEnd();
        tween->on_finished.Run();
    }
    return tween;
}

void KUTweenCount::Apply(float share) {
    if (const Ref<Label> label = GetNode().Get<Label>())
        label->SetText(Text::Format(Truncate((1 - share) * from + share * to)));
}
