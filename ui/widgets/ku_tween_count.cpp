/*
 * Runs a label's number from 0 to a value.
 */
#include "ui/widgets/ku_tween_count.h"

#include "platform/widgets/label.h"

REGISTER_COMPONENT(KUTweenCount);

Ref<KUTweenCount> KUTweenCount::Begin(Node& node, float value, float seconds) {
    if (const Ref<Label> label = node.Get<Label>()) label->SetText("0");
    return BeginOn<KUTweenCount>(node, 0.0f, value, seconds);
}

void KUTweenCount::Apply(float share) {
    // Cuts off decimals: from 0 to 50, a share of 0.25 gives 12.5, shown as 12.
    if (const Ref<Label> label = GetNode().Get<Label>())
        label->SetText(Text::Format(Truncate((1 - share) * from + share * to)));
}
