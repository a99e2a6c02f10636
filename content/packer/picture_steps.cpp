// The sources of what is drawn with; painting.h tells how a picture is described.
//
//     .picture    one picture, whose line opens with "picture"; it becomes a texture
//     .atlas      any number, each opening with its name; `border=` after the size makes one stretch in the middle only
//     .material   see material.h
#include <algorithm>
#include <limits>
#include <set>

#include "base/sort.h"
#include "content/packer/pack_step.h"
#include "content/packer/painting.h"
#include "platform/draw/atlas.h"
#include "platform/draw/material.h"

namespace {

// Around each sprite its outermost pixels are repeated, so that stretching it never picks up a neighbour.
constexpr int RIM = 2;

struct SpriteOptions {
    RECORD(SpriteOptions);

    Edges FIELD(border);
};

AtlasSprite Describe(const OutlineLine& line, const Image& image) {
    SpriteOptions options;
    ReadFields(std::span(line.words).subspan(2), FieldsOf(options), {});
    const Edges& border = options.border;
    if (border.left + border.right >= image.Width() || border.bottom + border.top >= image.Height()) {
        line.words[0].Fail("has no middle between its borders");
    }
    return {line.words[0].text, {0, 0, image.Width(), image.Height()}, border};
}

// Sets the sprites in rows of a width, the highest first, and gives the height that they take.
int Arrange(std::vector<AtlasSprite>& sprites, int width) {
    std::vector<AtlasSprite*> by_height;
    for (AtlasSprite& sprite : sprites) by_height.push_back(&sprite);
    StableSort(by_height, std::greater(), [](const AtlasSprite* sprite) { return sprite->area.height; });

    int x = 0;
    int row_top = 0;
    int height = 1;
    for (AtlasSprite* sprite : by_height) {
        PixelRect& area = sprite->area;
        if (area.width + 2 * RIM > width) return std::numeric_limits<int>::max();
        if (x + area.width + 2 * RIM > width) x = 0, row_top = height;
        area.x = x + RIM;
        area.y = row_top + RIM;
        x += area.width + 2 * RIM;
        height = std::max(height, area.y + area.height + RIM);
    }
    return height;
}

Image SheetFor(std::vector<AtlasSprite>& sprites) {
    for (int width = 64; width <= Image::MAX_SIDE; width *= 2) {
        if (const int height = Arrange(sprites, width); height <= width) return Image(width, height);
    }
    throw ContentError("its pictures don't fit on one texture");
}

void PasteWithRim(Image& sheet, const Image& image, PixelRect area) {
    for (int y = -RIM; y < area.height + RIM; ++y) {
        for (int x = -RIM; x < area.width + RIM; ++x) {
            sheet.At(area.x + x, area.y + y) =
                image.At(std::clamp(x, 0, area.width - 1), std::clamp(y, 0, area.height - 1));
        }
    }
}

void PackAtlas(const Source& source, PackOutput& output) {
    std::vector<Image> images;
    std::vector<AtlasSprite> sprites;
    std::set<std::string> names;
    for (const OutlineLine& line : ParseOutline(source.bytes)) {
        if (!names.insert(line.words[0].text).second) line.words[0].Fail("is named twice");
        sprites.push_back(Describe(line, images.emplace_back(Paint(line))));
    }
    Image sheet = SheetFor(sprites);
    for (size_t i = 0; i < sprites.size(); ++i) PasteWithRim(sheet, images[i], sprites[i].area);
    output.Add(source.name, Atlas::KIND, Atlas::Store(sheet, sprites));
}

void PackPicture(const Source& source, PackOutput& output) {
    const std::vector<OutlineLine> lines = ParseOutline(source.bytes);
    output.Add(source.name, Texture::KIND, Paint(OnlyLine(lines, "picture")).ToPng());
}

void PackMaterial(const Source& source, PackOutput& output) {
    output.AddOutline(source.name, Material::KIND, source.bytes);
}

const PackStep ATLASES(".atlas", PackAtlas);
const PackStep MATERIALS(".material", PackMaterial);
const PackStep PICTURES(".picture", PackPicture);

}  // namespace
