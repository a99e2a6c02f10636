// What the loop asks of the routines.
#pragma once

namespace Scheduler {

// Resumes the routines whose wait is over, in the order in which they were started.
void ResumeDue();
// The same for those that wait for the end of the frame.
void ResumeAtEndOfFrame();
void StopAll();

}  // namespace Scheduler
