// The sound device.
#pragma once

class Mixer;

namespace Speakers {

// The mixer that feeds the device, which opens at the first call, and anew when it has gone and come back. None when
// headless, and until there has been a device.
Mixer* GetMixer();

}  // namespace Speakers
