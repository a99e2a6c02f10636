/*
 * Packs pictures into a single texture and stores it with their names and places. Sprites and
 * pictures lie in two lists that share their indexes, so both must grow together and keep their
 * order. Store tries one width after another; for each, Arrange writes new places into the
 * sprites, and the first layout that is no higher than wide is painted and stored.
 */
#include "content/packer/sprite_sheet.h"

#include <algorithm>
#include <limits>

#include "platform/content/outline.h"

namespace {

// Around each sprite its outermost pixels are repeated, so that stretching it never picks up a neighbour.
constexpr int RIM = 2;
constexpr int WIDTH_STEP = 64;

void PasteWithRim(Image& sheet, const Image& image, PixelRect area) {
    for (int y = -RIM; y < area.height + RIM; ++y) {
        for (int x = -RIM; x < area.width + RIM; ++x) {
            sheet.At(area.x + x, area.y + y) =
                image.At(std::clamp(x, 0, area.width - 1), std::clamp(y, 0, area.height - 1));
        }
    }
}

}  // namespace

bool SpriteSheet::Has(std::string_view name) const {
    return std::ranges::find(m_sprites, name, &AtlasSprite::name) != m_sprites.end();
}

void SpriteSheet::Add(std::string name, Image image, Edges border) {
    // The size is read here, before the next line moves the picture away.
    m_sprites.push_back({std::move(name), {0, 0, image.Width(), image.Height()}, border});
    m_images.push_back(std::move(image));
}

std::string SpriteSheet::Store() {
    for (int width = WIDTH_STEP; width <= Image::MAX_SIDE; width += WIDTH_STEP) {
        const int height = Arrange(width);
        // A width too narrow for some sprite comes back as the largest int, so it is passed over
        // here too.
        if (height > width) continue;
        Image texture(width, height);
        for (size_t i = 0; i < m_sprites.size(); ++i) PasteWithRim(texture, m_images[i], m_sprites[i].area);
        return Atlas::Store(texture, m_sprites);
    }
    throw ContentError("its pictures don't fit on one texture");
}

// Sets the sprites in rows of a width, the highest first, and gives the height that they take.
int SpriteSheet::Arrange(int width) {
    std::vector<AtlasSprite*> by_height;
    for (AtlasSprite& sprite : m_sprites) by_height.push_back(&sprite);
    // Pointers are sorted, not the sprites themselves, whose indexes must go on matching those of
    // the pictures.
    std::ranges::stable_sort(by_height, std::greater(), [](const AtlasSprite* sprite) { return sprite->area.height; });

    int x = 0;
    int row_top = 0;
    int height = 1;
    for (AtlasSprite* sprite : by_height) {
        PixelRect& area = sprite->area;
        if (area.width + 2 * RIM > width) return std::numeric_limits<int>::max();
        // At a width of 64, two sprites 30 wide take 34 each with their rims; the second would end
        // at 68, so it opens a row below the lowest rim so far.
        if (x + area.width + 2 * RIM > width) x = 0, row_top = height;
        area.x = x + RIM;
        area.y = row_top + RIM;
        x += area.width + 2 * RIM;
        height = std::max(height, area.y + area.height + RIM);
    }
    return height;
}
