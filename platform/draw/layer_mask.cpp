#include "platform/draw/layer_mask.h"

#include "base/text.h"
#include "platform/content/outline.h"

void ReadWord(const Word& word, LayerMask& value) {
    value.bits = 0;
    for (const Word& item : word.form == Word::Form::List ? std::span(word.items) : std::span(&word, 1)) {
        const int layer = Text::Parse<int32_t>(item.text).value_or(Layers::Find(item.text));
        if (Layers::Mask(layer) == 0) item.Fail("is no layer");
        value.Set(layer, true);
    }
}
