// The word filters, for callers who need not know the word.
#pragma once

#include "state/global_app.h"

// Whether a name or a sentence has a forbidden word.
inline bool CheckExistSlangInWord(std::string_view word) {
    return !GlobalApp::inst()->FindFirstSlangInWord(word).empty();
}
inline bool CheckExistSlangInSentence(std::string_view sentence) {
    return !GlobalApp::inst()->FindFirstSlangInSentence(sentence).empty();
}
