// The formulas in a template's words, which the packer works out.
#pragma once

#include <map>
#include <string>

#include "platform/content/outline.h"

// What the letters in a formula stand for.
struct FormulaScope {
    std::map<char, double> letters;
    // Which of a repeat's nodes this is, from 0.
    size_t turn = 0;
};

// The text of a word with each part in parentheses replaced: "(w/2-48)" by its value, and "(a|b|c)" by the choice for
// this turn. A formula has numbers, letters, + - * / % and parentheses; with any letter but "i" it is a length, and is
// rounded. Raises a ContentError.
std::string WorkOut(const Word& word, const FormulaScope& scope);
