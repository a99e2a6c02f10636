#include "state/notices.h"

StateNotices& Notices() {
    // Never destroyed, since the application's root may go after the statics.
    static StateNotices& notices = *new StateNotices;
    return notices;
}
