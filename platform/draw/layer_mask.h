// A choice of layers.
#pragma once

#include <cstdint>

#include "platform/scene/layers.h"

struct Word;

// One bit for each layer; all are on at first.
struct LayerMask {
    uint32_t bits = ~uint32_t{0};

    bool Has(int layer) const { return (bits & Layers::Mask(layer)) != 0; }
    void Set(int layer, bool on) { bits = on ? bits | Layers::Mask(layer) : bits & ~Layers::Mask(layer); }
};

// a layer's name or number, or a list of them
void ReadWord(const Word& word, LayerMask& value);
