// The converter's settings.
#pragma once

#include <string>

#include "base/record.h"

namespace Kiln {

// The game's two hooks into the converter, each as a class name, a point and a function name. An empty one is skipped.
struct JsonOption {
    RECORD(JsonOption);

    std::string FIELD_DEFAULT(m_pre_define_func, "CorvaneConvertJson.PreDefineFunction");
    std::string FIELD_DEFAULT(m_game_func, "CorvaneConvertJson.LoadGameDataFunction");
};

}  // namespace Kiln
