// The part of HTML that the game shows.
#pragma once

#include <string>
#include <string_view>

// Rewrites a page from the web as texts, headings, lists, tables, pictures and links, with the `class` and `id` of
// each, all in order and within bounds. Scripts, forms and the page's own style are left out. Empty for what is no such
// page: one that shows nothing, is too large or too deep, or is not UTF-8.
std::string PlainHtml(std::string_view page);
