// Sets many pictures on one texture.
#pragma once

#include <string>
#include <vector>

#include "platform/draw/atlas.h"

// An atlas under way. Its sprites keep the order in which they were added.
class SpriteSheet {
public:
    bool Has(std::string_view name) const;
    // The border is the margin that keeps its size when the sprite is stretched.
    void Add(std::string name, Image image, Edges border = {});
    // The atlas in its stored form. Raises a ContentError if the pictures don't fit.
    std::string Store();

private:
    int Arrange(int width);

    std::vector<AtlasSprite> m_sprites;
    std::vector<Image> m_images;
};
