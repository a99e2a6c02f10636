// What the other rooms may ask of the expeditions.
#pragma once

namespace Explore {

// Opens the screen of the expeditions.
void Open();

}  // namespace Explore
