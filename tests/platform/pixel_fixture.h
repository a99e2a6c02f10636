// The fixture for tests that look at what is drawn.
#pragma once

#include <cstdlib>
#include <ostream>
#include <string>

#include <gmock/gmock.h>

#include "platform/draw/camera.h"
#include "platform/draw/display.h"
#include "tests/support/platform_test.h"

inline constexpr Pixel BLACK{0, 0, 0, 255};
inline constexpr Pixel WHITE{255, 255, 255, 255};
inline constexpr Pixel RED{255, 0, 0, 255};
inline constexpr Pixel GREEN{0, 255, 0, 255};
inline constexpr Pixel BLUE{0, 0, 255, 255};

inline void PrintTo(Pixel pixel, std::ostream* out) {
    *out << Text::Fill("({0} {1} {2} {3})", +pixel.r, +pixel.g, +pixel.b, +pixel.a);
}

MATCHER_P4(IsAbout, r, g, b, tolerance, "") {
    return std::abs(arg.r - r) <= tolerance && std::abs(arg.g - g) <= tolerance && std::abs(arg.b - b) <= tolerance;
}

// A black screen of 200 by 100 pixels with an interface root on which one unit is one pixel.
class PixelFixture : public PlatformTest {
protected:
    PixelFixture() {
        Device::SetResolution(200, 100);
        root = Build("root Root 200x100 layer=UI\n  camera Camera interface layers=UI");
        camera = root->GetBelow<Camera>();
    }

    // Builds a tree on the interface. In it BOX stands for a sprite of plain colour.
    Ref<Node> Show(const std::string& text) {
        const Ref<Node> node = Build(Text::Replace(text, "BOX", "Sprite $atl_common:fill"), root);
        node->SetLayerOfSubtree(Layers::UI);
        return node;
    }

    template <class T>
    Ref<T> Named(std::string_view name) const {
        return root->FindBelow(name)->Get<T>();
    }

    // The pixel to the top right of a point that counts from the middle, with y upward.
    static Pixel At(const Image& image, int x, int y) {
        return image.At(image.Width() / 2 + x, image.Height() / 2 - 1 - y);
    }
    static Pixel At(int x, int y) { return At(Display::Capture(), x, y); }

    // Red at the top left, green at the top right, blue at the bottom left and white at the bottom right.
    static Image Quarters(int side = 20) {
        Image image(side, side, WHITE);
        image.Paste(Image(side / 2, side / 2, RED), 0, 0);
        image.Paste(Image(side / 2, side / 2, GREEN), side / 2, 0);
        image.Paste(Image(side / 2, side / 2, BLUE), 0, side / 2);
        return image;
    }

    // The pixels around the middle, in the order of those quarters.
    static std::vector<Pixel> AroundMiddle(const Image& image = Display::Capture()) {
        return {At(image, -5, 5), At(image, 5, 5), At(image, -5, -5), At(image, 5, -5)};
    }

    Ref<Node> root;
    Ref<Camera> camera;
};
