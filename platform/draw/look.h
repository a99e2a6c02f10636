// The closed list of ways in which a texture is put on the screen.
#pragma once

#include "base/enum.h"

// Additive only ever brightens. Solid heeds no alpha.
ENUM(Look, Normal, Additive, Grey, Solid, Blurred, Dissolving);

// A look, and how strong it is: the radius in pixels for Blurred, the share that is gone for Dissolving.
struct Finish {
    Look look = Look::Normal;
    float strength = 0;

    bool operator==(const Finish&) const = default;
};
