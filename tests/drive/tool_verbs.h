// The verbs for the windows of the developer tools.
#pragma once

#include <functional>
#include <string>

#include "tests/drive/script.h"

class Driver;

namespace ToolVerbs {

void Click(Driver& driver, Step& step);
void Enter(Driver& driver, Step& step);
void Slide(Driver& driver, Step& step);
// For `expect control`.
std::function<bool()> TakeCondition(Step& step);
// A line with all controls; empty without any.
std::string Look();

}  // namespace ToolVerbs
