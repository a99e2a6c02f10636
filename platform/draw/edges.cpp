/*
 * Reads edges from a word, choosing the form by whether it holds a comma.
 */
#include "platform/draw/edges.h"

#include "platform/content/outline.h"

void ReadWord(const Word& word, Edges& value) {
    if (word.text.find(',') == std::string::npos) {
        ReadWord(word, value.left);
        value.bottom = value.right = value.top = value.left;
        return;
    }
    // The Rect is a mere carrier: its width and height become right and top.
    Rect numbers;
    ReadWord(word, numbers);
    value = {numbers.x, numbers.y, numbers.width, numbers.height};
}
