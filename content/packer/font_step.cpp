// The sources of fonts. A .font file is stored as it is written (see font.h), and a .typeface file makes a dynamic font
// from font files of the machine that builds, cut down to the characters that are listed:
//
//     typeface regular=/usr/share/fonts/Some-Regular.otf bold=/usr/share/fonts/Some-Bold.otf
//       0020-007E 00A9
//
// Of a collection of fonts the first one is taken.
#include <charconv>
#include <memory>

#include <hb-subset.h>

#include "base/text.h"
#include "content/packer/pack_step.h"
#include "platform/widgets/font.h"

namespace {

template <class T>
using Owned = std::unique_ptr<T, void (*)(T*)>;

struct TypefaceFiles {
    RECORD(TypefaceFiles);

    std::string FIELD(regular);
    std::string FIELD(bold);
};

hb_codepoint_t ReadCharacter(const Word& word, std::string_view digits) {
    hb_codepoint_t character = 0;
    const auto [end, error] = std::from_chars(digits.begin(), digits.end(), character, 16);
    if (error != std::errc() || end != digits.end() || character > 0x10FFFF) word.Fail("is no range such as 0020-007E");
    return character;
}

Owned<hb_subset_input_t> ChooseCharacters(const std::vector<OutlineLine>& lines) {
    Owned<hb_subset_input_t> choice(hb_subset_input_create_or_fail(), hb_subset_input_destroy);
    hb_subset_input_set_flags(choice.get(), HB_SUBSET_FLAGS_NOTDEF_OUTLINE);
    // Labels draw one glyph for each character, so the forms that a shaper could put in its place are of no use.
    hb_set_add(hb_subset_input_set(choice.get(), HB_SUBSET_SETS_DROP_TABLE_TAG), HB_TAG('G', 'S', 'U', 'B'));
    for (const OutlineLine& line : lines) {
        for (const Word& word : line.words) {
            const std::vector<std::string_view> ends = Text::Split(word.text, '-');
            hb_set_add_range(hb_subset_input_unicode_set(choice.get()), ReadCharacter(word, ends.front()),
                             ReadCharacter(word, ends.back()));
        }
    }
    return choice;
}

std::string CutDown(const std::string& path, const hb_subset_input_t& choice) {
    const Owned<hb_blob_t> file(hb_blob_create_from_file(path.c_str()), hb_blob_destroy);
    const Owned<hb_face_t> whole(hb_face_create(file.get(), 0), hb_face_destroy);
    if (hb_face_get_glyph_count(whole.get()) == 0) throw ContentError(Text::Fill("there is no font at \"{0}\"", path));
    const Owned<hb_face_t> part(hb_subset_or_fail(whole.get(), &choice), hb_face_destroy);
    if (!part) throw ContentError(Text::Fill("the font {0} can't be cut down", path));

    const Owned<hb_blob_t> result(hb_face_reference_blob(part.get()), hb_blob_destroy);
    unsigned size = 0;
    const char* bytes = hb_blob_get_data(result.get(), &size);
    return {bytes, size};
}

void PackTypeface(const Source& source, PackOutput& output) {
    const std::vector<OutlineLine> lines = ParseOutline(source.bytes);
    const OutlineLine& line = OnlyLine(lines, "typeface");
    TypefaceFiles files;
    ReadFields(std::span(line.words).subspan(1), FieldsOf(files), {});

    const Owned<hb_subset_input_t> choice = ChooseCharacters(line.children);
    const std::string bold = files.bold.empty() ? "" : CutDown(files.bold, *choice);
    output.Add(source.name, Font::KIND, Font::Store(CutDown(files.regular, *choice), bold));
}

void PackFont(const Source& source, PackOutput& output) {
    output.AddOutline(source.name, Font::KIND, source.bytes);
}

const PackStep FONTS(".font", PackFont);
const PackStep TYPEFACES(".typeface", PackTypeface);

}  // namespace
