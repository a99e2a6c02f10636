/*
 * Answers a request to open the profile with the not-ready notice.
 */
#include "features/profile/door.h"

#include "ui/dialog.h"

namespace Profile {

void Open() {
    Dialog::TellNotReady();
}

}  // namespace Profile
