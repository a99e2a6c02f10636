#include "platform/draw/render_texture.h"

#include <algorithm>
#include <array>
#include <cmath>

#include "base/log.h"
#include "base/numbers.h"
#include "platform/draw/display.h"
#include "platform/draw/image_filters.h"
#include "platform/draw/material.h"
#include "platform/loop/loop.h"

REGISTER_ASSET(RenderTexture);

namespace {

std::vector<AssetRef<RenderTexture>> borrowed;

const PhaseHook CLOSE(Phase::Close, [] { borrowed.clear(); });

int Side(int wanted) {
    return std::clamp(wanted, 1, Image::MAX_SIDE);
}

}  // namespace

RenderTexture::RenderTexture(int width, int height, const Object* owner)
    : Texture(Side(width), Side(height)), m_owner(Ref<Object>::FromId(owner ? owner->Id() : ObjectId())) {}

AssetRef<RenderTexture> RenderTexture::Create(int width, int height, const Object* owner) {
    return new RenderTexture(width, height, owner);
}

AssetRef<RenderTexture> RenderTexture::Borrow(int width, int height, const Object* owner) {
    return borrowed.emplace_back(Create(width, height, owner));
}

void RenderTexture::GiveBack(RenderTexture* texture) {
    const auto found = std::ranges::find(borrowed, texture, &AssetRef<RenderTexture>::Get);
    if (!texture || found == borrowed.end()) return Log::Error("A render texture was given back that is not borrowed");
    texture->Release();
    borrowed.erase(found);
}

std::vector<AssetRef<RenderTexture>> RenderTexture::Borrowed() {
    return borrowed;
}

void RenderTexture::CopyFrom(Texture& source, const Material* material, int pass) {
    if (!Display::DrawsPixels()) return DiscardContents();
    const Finish finish = material ? material->GetFinish() : Finish();
    const bool is_across = pass == Material::BLUR_ACROSS_PASS;
    if (finish.look == Look::Blurred && (is_across || pass == Material::BLUR_DOWN_PASS)) {
        return BlurFrom(source, is_across, finish.strength);
    }
    const Image pixels = source.Pixels();
    if (pixels.IsEmpty()) return DiscardContents();
    SetPixels(ImageFilters::Apply(ImageFilters::Resize(pixels, Width(), Height()), finish));
}

void RenderTexture::CopyFrom(const Image& source) {
    if (!Display::DrawsPixels() || source.IsEmpty()) return DiscardContents();
    Aim({0, 0, Width(), Height()});
    Canvas::Cover(CanvasTexture(source), ToPixel(Color::White()), Blend::Replace);
}

// Each pixel becomes a weighted mean of its row or column. The renderer adds up moved copies of the whole, since so
// many pixels would take the processor longer than a frame. Source and target may be the same.
void RenderTexture::BlurFrom(Texture& source, bool is_across, float radius) {
    const CanvasTexture& sharp = source.OnCanvas({});
    if (!sharp) return DiscardContents();
    CanvasTexture blurred(Width(), Height());
    Canvas::Aim(&blurred, {0, 0, Width(), Height()});

    // Adds a share of the source, from one place of each row or column to another.
    const auto add = [&](Vec2 places, Vec2 uvs, int share) {
        const auto byte = static_cast<uint8_t>(share);
        const auto corner = [&](float place, float uv, float side) {
            return is_across ? Vertex{{place, side * Height()}, {byte, byte, byte, byte}, {uv, side}}
                             : Vertex{{side * Width(), place}, {byte, byte, byte, byte}, {side, uv}};
        };
        const std::array quad{corner(places.x, uvs.x, 0), corner(places.y, uvs.y, 0), corner(places.y, uvs.y, 1),
                              corner(places.x, uvs.x, 1)};
        Canvas::Draw(quad, &sharp, Blend::Sum);
    };
    const float length = is_across ? Width() : Height();
    const int reach = RoundUp(2 * std::max(radius, 0.0f));
    const auto weight = [&](int steps) { return std::exp(-0.5f * steps * steps / (radius * radius)); };
    float sum = 1;
    for (int steps = 1; steps <= reach; ++steps) sum += 2 * weight(steps);

    int rest = 255;
    for (int steps = 1; steps <= reach; ++steps) {
        const int share = RoundHalfEven(255 * weight(steps) / sum);
        rest -= 2 * share;
        // The edge's own colour fills the gap behind a copy.
        add({steps + 0.0f, length + steps}, {0, 1}, share);
        add({0, steps + 0.0f}, {0, 0}, share);
        add({-steps + 0.0f, length - steps}, {0, 1}, share);
        add({length - steps, length}, {1, 1}, share);
    }
    // What rounding has lost goes to the middle, so that the picture stays as bright as it was.
    add({0, length}, {0, 1}, rest);
    Take(std::move(blurred));
}
