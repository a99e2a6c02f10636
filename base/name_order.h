// The order in which people look for names.
#pragma once

#include <functional>
#include <string_view>

// Whether a name comes before another, by the rules of the language that the texts are in. Accents and capitals only
// tell names apart that are equal without them.
std::function<bool(std::string_view, std::string_view)> NameOrder();
