// Outlines: the indented text in which templates and other content are written.
//
//     name word "a quoted\ntext" key=value list=[1 2 3] record={a=1 b=2} $asset   // a comment
//         + more=words for=the_line_above
//       a_child_line
#pragma once

#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "platform/math/color.h"
#include "platform/math/rect.h"
#include "platform/math/rotation.h"

// Content that is damaged or wrongly written. Whoever loads it logs the text and gives none.
class ContentError : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// One word of a line, with or without a key.
struct Word {
    enum class Form { Plain, Quoted, AssetName, List, Record };

    // Raises a ContentError that names the line and the word.
    [[noreturn]] void Fail(std::string_view complaint) const;

    Form form = Form::Plain;
    std::string key;
    // Without its quotes or its dollar sign.
    std::string text;
    // What stands between the brackets or braces.
    std::vector<Word> items;
    int line = 0;
};

// One line, which has at least one word, with the lines that are indented below it.
struct OutlineLine {
    std::vector<Word> words;
    std::vector<OutlineLine> children;
};

// The outermost lines of a text. Raises a ContentError.
std::vector<OutlineLine> ParseOutline(std::string_view text);
// The outermost line of an outline that must have just one, which opens with a certain word. Raises a ContentError.
const OutlineLine& OnlyLine(const std::vector<OutlineLine>& lines, std::string_view first_word);

// Each reads a word as one kind of value or raises a ContentError. Overload it to give a new type a written form.
// true, false
void ReadWord(const Word& word, bool& value);
void ReadWord(const Word& word, int& value);
void ReadWord(const Word& word, unsigned& value);
void ReadWord(const Word& word, float& value);
void ReadWord(const Word& word, std::string& value);
// 3,4 or 3x4, or one number for both
void ReadWord(const Word& word, Vec2& value);
// 3,4,5, or 3,4 with z as it was, or one number for all
void ReadWord(const Word& word, Vec3& value);
// degrees about z, or about x,y,z
void ReadWord(const Word& word, Rotation& value);
// x,y,width,height
void ReadWord(const Word& word, Rect& value);
// #rrggbb or #rrggbbaa
void ReadWord(const Word& word, Color& value);

// The same as a function. What the word leaves out, such as a z, is taken from `value`.
template <class T>
T ReadAs(const Word& word, T value = {}) {
    ReadWord(word, value);
    return value;
}

// A layer's name or number.
int ReadLayer(const Word& word);
