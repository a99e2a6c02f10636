/*
 * Answers both requests to show a character with a not-ready notice and a finished job.
 */
#include "features/growth/door.h"
#include "platform/routine/finished_job.h"
#include "ui/dialog.h"

namespace Growth {

Job<int> ShowCharacter(int) {
    Dialog::TellNotReady();
    return FinishedJob(0);
}

Job<int> ShowSummoned(int char_id, Ref<MChar>) {
    return ShowCharacter(char_id);
}

}  // namespace Growth
