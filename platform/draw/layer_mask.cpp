/*
 * Builds a mask from one layer word or a list of them.
 */
#include "platform/draw/layer_mask.h"

#include <span>

#include "platform/content/outline.h"

void ReadWord(const Word& word, LayerMask& value) {
    // A new mask has all bits on, so they are cleared first.
    value.bits = 0;
    for (const Word& item : word.form == Word::Form::List ? std::span(word.items) : std::span(&word, 1)) {
        value.Set(ReadLayer(item), true);
    }
}
