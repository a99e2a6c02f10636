#include "content/packer/glyphs.h"

#include <freetype/freetype.h>
#include <glib.h>

#include "base/text.h"
#include "platform/content/outline.h"
#include "platform/draw/image.h"

namespace {

constexpr std::string_view FONT_FILE = "/usr/share/fonts/truetype/noto/NotoColorEmoji.ttf";
constexpr int SIDE = 128;

// FreeType gives blue, green, red and alpha, with the colours multiplied by alpha.
Image ImageOf(const FT_Bitmap& bitmap) {
    Image image(bitmap.width, bitmap.rows);
    for (int y = 0; y < image.Height(); ++y) {
        for (int x = 0; x < image.Width(); ++x) {
            const unsigned char* bytes = bitmap.buffer + y * bitmap.pitch + x * 4;
            if (bytes[3] == 0) continue;
            const auto channel = [&](int index) { return static_cast<uint8_t>(bytes[index] * 255 / bytes[3]); };
            image.At(x, y) = {channel(2), channel(1), channel(0), bytes[3]};
        }
    }
    return image;
}

std::string Base64(const std::string& bytes) {
    const std::unique_ptr<char, void (*)(void*)> text(
        g_base64_encode(reinterpret_cast<const guchar*>(bytes.data()), bytes.size()), g_free);
    return text.get();
}

}  // namespace

Glyphs::Glyphs(const Source& source) : m_file(source.Read(FONT_FILE)) {
    const auto* bytes = reinterpret_cast<const FT_Byte*>(m_file.data());
    if (FT_Init_FreeType(&m_library) || FT_New_Memory_Face(m_library, bytes, m_file.size(), 0, &m_face) ||
        FT_Select_Size(m_face, 0)) {
        FT_Done_FreeType(m_library);
        throw ContentError(Text::Fill("{0} is no font of pictures", FONT_FILE));
    }
}

Glyphs::~Glyphs() {
    FT_Done_FreeType(m_library);
}

std::optional<std::string> Glyphs::Markup(char32_t character) const {
    const FT_UInt index = FT_Get_Char_Index(m_face, character);
    if (index == 0 || FT_Load_Glyph(m_face, index, FT_LOAD_COLOR)) return std::nullopt;
    if (m_face->glyph->bitmap.pixel_mode != FT_PIXEL_MODE_BGRA) return std::nullopt;
    const Image image = ImageOf(m_face->glyph->bitmap);
    return Text::Fill(R"(<image x="{0}" y="{1}" width="{2}" height="{3}" href="data:image/png;base64,{4}"/>)",
                      (SIDE - image.Width()) / 2, (SIDE - image.Height()) / 2, image.Width(), image.Height(),
                      Base64(image.ToPng()));
}
