// What an item is called.
#pragma once

#include <string>
#include <string_view>

// Empty for one that the tables don't know.
std::string GetItemName(std::string_view rcode);
