// A skill's text as its designers wrote it.
#pragma once

#include <string>
#include <string_view>

// All of it, with the marks that part its upgrades, and with the arguments as they are before any growth.
std::string GetSkillDescription(int skill_id);
// An argument without the "A" that may close it.
std::string ConvertArgByType(std::string_view arg);
