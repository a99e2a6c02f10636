// The sources of what is drawn with; painting.h tells how a picture is described.
//
//     .picture    one picture, whose line opens with "picture"; it becomes a texture
//     .pictures   any number, each opening with its name; each becomes a texture in a bundle of that name
//     .atlas      any number of sprites, each opening with its name; `border=` makes one stretch in the middle only
//     .sprites    more sprites for the atlas of the same name, from any folder; one without parts has the atlas's
//     .atlases    any number of atlases, each a name with its sprites below; each gets a bundle of that name
//     .material   see material.h
#include <algorithm>

#include "content/packer/painting.h"
#include "content/packer/sprite_sheet.h"
#include "platform/draw/material.h"
#include "platform/draw/packed_image.h"

namespace {

Edges BorderOf(const OutlineLine& line, const Image& image) {
    const auto word = std::ranges::find(line.words, "border", &Word::key);
    if (word == line.words.end()) return {};
    const Edges border = ReadAs<Edges>(*word);
    if (border.left + border.right >= image.Width() || border.bottom + border.top >= image.Height()) {
        line.words[0].Fail("has no middle between its borders");
    }
    return border;
}

void AddSprites(SpriteSheet& sheet, const std::vector<OutlineLine>& lines, Studio& studio) {
    for (const OutlineLine& line : lines) {
        if (sheet.Has(line.words[0].text)) line.words[0].Fail("is named twice");
        Image image = Paint(line, studio);
        const Edges border = BorderOf(line, image);
        sheet.Add(line.words[0].text, std::move(image), border);
    }
}

void PackAtlas(const Source& source, PackOutput& output) {
    SpriteSheet sheet;
    Studio studio(source);
    AddSprites(sheet, ParseOutline(source.bytes), studio);
    for (const std::filesystem::path& file : source.List("", '/' + source.name + ".sprites")) {
        const std::filesystem::path folder = file.parent_path();
        const bool has_own_parts = !source.List((folder / "parts").string(), ".svg").empty();
        Studio guest = has_own_parts ? Studio(source, folder) : Studio(source);
        InFile(file, [&] { AddSprites(sheet, ParseOutline(source.Read(file)), guest); });
    }
    output.Add(source.name, Atlas::KIND, sheet.Store());
}

void PackAtlases(const Source& source, PackOutput& output) {
    Studio studio(source);
    for (const OutlineLine& atlas : ParseOutline(source.bytes)) {
        SpriteSheet sheet;
        AddSprites(sheet, atlas.children, studio);
        output.AddBundle(atlas.words[0].text, Atlas::KIND, sheet.Store());
    }
}

void PackPicture(const Source& source, PackOutput& output) {
    Studio studio(source);
    const std::vector<OutlineLine> lines = ParseOutline(source.bytes);
    output.Add(source.name, Texture::KIND, PackedImage(Paint(OnlyLine(lines, "picture"), studio)).Bytes());
}

void PackPictures(const Source& source, PackOutput& output) {
    Studio studio(source);
    for (const OutlineLine& line : ParseOutline(source.bytes)) {
        output.AddBundle(line.words[0].text, Texture::KIND, PackedImage(Paint(line, studio)).Bytes());
    }
}

void PackMaterial(const Source& source, PackOutput& output) {
    output.AddOutline(source.name, Material::KIND, source.bytes);
}

const PackStep ATLAS(".atlas", PackAtlas);
const PackStep ATLASES(".atlases", PackAtlases);
const PackStep MATERIAL(".material", PackMaterial);
const PackStep PICTURE(".picture", PackPicture);
const PackStep PICTURES(".pictures", PackPictures);

}  // namespace
