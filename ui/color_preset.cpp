#include "ui/color_preset.h"

#include <algorithm>
#include <cstdio>

#include "base/numbers.h"
