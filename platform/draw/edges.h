// Four numbers, one for each edge of a rectangle.
#pragma once

struct Word;

// Offsets, margins or shares, in the order left, bottom, right, top.
struct Edges {
    float left = 0;
    float bottom = 0;
    float right = 0;
    float top = 0;

    bool operator==(const Edges&) const = default;
};

// left,bottom,right,top, or one number for all
void ReadWord(const Word& word, Edges& value);
