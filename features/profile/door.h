// What the other rooms may ask of the player's profile.
#pragma once

namespace Profile {

// Shows the profile and the settings as a pop-up.
void Open();

}  // namespace Profile
