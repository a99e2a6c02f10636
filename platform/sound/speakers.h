// The sound device.
#pragma once

class Mixer;

namespace Speakers {

// The mixer that feeds the device, which opens at the first call. None when headless or when there is no device.
Mixer* GetMixer();

}  // namespace Speakers
