// What the other rooms may ask of the mail.
#pragma once

namespace Post {

// Shows the mailbox as a pop-up.
void OpenMailbox();

}  // namespace Post
