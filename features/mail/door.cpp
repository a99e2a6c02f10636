/*
 * Answers a request for the mailbox with a not-ready notice.
 */
#include "features/mail/door.h"

#include "ui/dialog.h"

namespace Post {

void OpenMailbox() {
    Dialog::TellNotReady();
}

}  // namespace Post
