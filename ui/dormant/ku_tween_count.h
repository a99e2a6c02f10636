// Numbers that count up.
#pragma once

#include "platform/tween/node_tween.h"

// Counts the label on its node from one value to another, in whole numbers. Its finish list runs at the end.
class KUTweenCount : public NodeTween {
public:
    COMPONENT(KUTweenCount, NodeTween);

    // Counts from 0. Without a duration it is done inside this call.
    static Ref<KUTweenCount> Begin(Node& node, float value, float seconds);

    float FIELD(from);
    float FIELD(to);

private:
    void Apply(float share) override;
};
