/*
 * Registers the probe component once for the tests that include its header.
 */
#include "tests/platform/scene_probe.h"

REGISTER_COMPONENT(SceneProbe);
