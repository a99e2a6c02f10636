// The part of the door that belongs to the title and the notices. Until those are built, both steps are passed over.
#include "flow/door.h"

Job<> Flow::PlayTitleTweens(bool) {
    return Job<>::Done();
}

Job<bool> Flow::ShowNotices(bool) {
    return Job<bool>::Done(false);
}
